#include "game/pages/Ranking/RankingSeasonMNG.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Tunables/OvValues.h"
#include "game/pages/Ranking/RankingLeaguesMNG.h"
#include "game/pages/Ranking/RankingService.h"
#include "game/system/Saving/ProfileKeys.h"
#include "game/system/Saving/SeasonKeys.h"

namespace kickvane {

using namespace engine;

ENGINE_LASTING(RankingSeasonMNG);

namespace {

// Day 0 of the calendar was a Monday.
int CurrentWeek() { return static_cast<int>(Clock::UtcNow().ticks / TimeSpan::Days(7).ticks); }

// Every match counts, also those of events.
int CareerGoals() {
    return DataManager::Required().CareerTotal(&Statistics::Goals) +
           Settings::GetInt(PlayerPrefKeys::CHALLENGE_GOALS());
}

}  // namespace

void RankingSeasonMNG::OnStart() {
    PlayerMNG::Required().OnUserProfileDataLoadedCallback.AddOnce(this, &RankingSeasonMNG::OnCareerLoaded);
}

void RankingSeasonMNG::OnCareerLoaded() {
    const auto stored = Json::Parse(Settings::GetText(PlayerPrefKeys::RANKING_WEEK()));
    m_record = stored && stored->IsObject() ? *stored : Json::Object();
    if (League().empty()) m_record.Set("league", OvValues::DEFAULT_RANKING_LEAGUE);
    ShowInProfile();
}

int RankingSeasonMNG::Goals() const {
    const int goals = std::max(0, CareerGoals());
    return m_record.Has("week") ? goals - std::clamp(m_record["before"].Int(), 0, goals) : 0;
}

void RankingSeasonMNG::BeginWeek(int week) {
    m_record.Set("week", week).Set("before", CareerGoals()).Set("place", 0).Set("seenPlace", 0);
}

bool RankingSeasonMNG::FollowCalendar() {
    if (m_record.IsNone()) return false;  // his career is still being read
    const int week = CurrentWeek(), last = m_record.Has("week") ? m_record["week"].Int() : week;
    if (m_record.Has("week") && last == week) return false;
    if (last > week) {  // the clock was wrong, or is: his goals count all the same
        m_record.Set("week", week);
    } else {
        // A week whose end nobody could tell him yet is given up for the one after it.
        if (last < week) m_record.Set("ended", Json().Set("week", last).Set("league", League()).Set("goals", Goals()));
        BeginWeek(week);
    }
    Save();
    return last < week;
}

Task<> RankingSeasonMNG::CheckWeek() {
    FollowCalendar();
    const std::string career = PlayerPrefKeys::RANKING_WEEK();
    RankingLeaguesMNG& leagues = RankingLeaguesMNG::Required();
    if (!leagues.Initialized()) co_await leagues.GetLeagues();  // his profile compares them too
    // Another service may have others.
    if (leagues.Initialized() && !leagues.GetLeagueInfo(League()))
        m_record.Set("league", leagues.GetLeagueCodes().front());
    NoteLeague();
    if (!m_record.Has("ended")) co_return;
    const auto result = co_await RankingService::Ask("season", m_record["ended"]);
    const bool isSameCareer = PlayerPrefKeys::RANKING_WEEK() == career;
    if (result && isSameCareer && m_record.Has("ended") && leagues.GetLeagueInfo((*result)["NextSeasonLeague"].Text()))
        Finish(*result);
}

void RankingSeasonMNG::Finish(const Json& result) {
    const int place = result["Position"].Int(), goals = result["LastSeasonGoals"].Int();
    const std::string &played = result["LastSeasonLeague"].Text(), &next = result["NextSeasonLeague"].Text();
    const Json change = Json()
                            .Set("LastSeasonGoals", goals)
                            .Set("LastSeasonLeague", played)
                            .Set("NextSeasonLeague", next)
                            .Set("Position", place)
                            .Set("Week", m_record["ended"]["week"].Int());
    m_record.Remove("ended");
    m_record.Set("league", next);
    NoteLeague();
    m_record.Set("bestGoals", std::max(goals, m_record["bestGoals"].Int()));
    NotePlace(place, goals);
    const LeagueInfo* league = RankingLeaguesMNG::Required().GetLeagueInfo(played);
    const int prize = PendingPrize() + (league && goals > 0 ? league->PrizeOf(place) : 0);
    if (prize > 0) Settings::SetText(PlayerPrefKeys::PENDING_RANKING_LEAGUE_REWARD(), std::to_string(prize));
    const bool isNews = goals > 0 || next != played;  // nothing happened to him in a week that he was away
    if (isNews) Settings::SetText(PlayerPrefKeys::RANKING_SEASON_CHANGED(), change.WriteTyped());
    for (const auto& [key, more] : {std::pair{PlayerPrefKeys::VIEWS_PROFILE(), result["ProfileViews"].Int()},
                                    std::pair{PlayerPrefKeys::LIKES_PROFILE(), result["Likes"].Int()}})
        if (more > 0) Settings::SetInt(key, Settings::GetInt(key) + more);
    Save();
    ShowInProfile();
}

void RankingSeasonMNG::NoteLeague() {
    const RankingLeaguesMNG& leagues = RankingLeaguesMNG::Required();
    if (leagues.GetLeagueIndex(League()) > leagues.GetLeagueIndex(m_record["bestLeague"].Text()))
        m_record.Set("bestLeague", League());
}

void RankingSeasonMNG::NotePlace(int place, int goals) {
    const int best = m_record["bestPlace"].Int();
    if (goals > 0 && place > 0 && (best == 0 || place < best)) m_record.Set("bestPlace", place);
}

void RankingSeasonMNG::ShowInProfile() const {
    PlayerMNG& player = PlayerMNG::Required();
    player.SetRankingLeague(League());
    UserProfileData& profile = player.GetUserProfileData();
    profile.RankingLeague = League();
    profile.BestLeague = m_record["bestLeague"].Text();
    profile.BestPosition = m_record["bestPlace"].Int();
    profile.BestGoals = std::max(Goals(), m_record["bestGoals"].Int());
}

void RankingSeasonMNG::Save() const { Settings::SetText(PlayerPrefKeys::RANKING_WEEK(), m_record.WriteTyped()); }

// --- how the last week ended

std::string RankingSeasonMNG::SeasonChange() { return Settings::GetText(PlayerPrefKeys::RANKING_SEASON_CHANGED()); }

void RankingSeasonMNG::ForgetSeasonChange() { Settings::Delete(PlayerPrefKeys::RANKING_SEASON_CHANGED()); }

int RankingSeasonMNG::PendingPrize() {
    return ToInt(Settings::GetText(PlayerPrefKeys::PENDING_RANKING_LEAGUE_REWARD()));
}

void RankingSeasonMNG::PayPrize() {
    const int prize = PendingPrize();
    if (prize <= 0) return;
    const Files::Together together;
    Settings::Delete(PlayerPrefKeys::PENDING_RANKING_LEAGUE_REWARD());
    PlayerMNG::Required().AddGems(prize);
}

// --- this week

void RankingSeasonMNG::SetPlace(int place) {
    m_record.Set("place", place);
    NotePlace(place, Goals());
    Save();
}

int RankingSeasonMNG::TakeClimb() {
    const int before = m_record["seenPlace"].Int(), place = m_record["place"].Int();
    if (before == place) return 0;
    m_record.Set("seenPlace", place);
    Save();
    return before == 0 ? 0 : before - place;
}

Json RankingSeasonMNG::LastFollowed() const {
    constexpr int Most = 300;  // each becomes a row
    const Json& all = m_record["follows"];
    Json last = Json::List();
    for (int place = std::max(0, all.Count() - Most); place < all.Count(); ++place) last.Add(all[place]);
    return last;
}

bool RankingSeasonMNG::Follows(const std::string& id) const {
    return std::ranges::any_of(m_record["follows"].Items(),
                               [&](const Json& followed) { return followed.Text() == id; });
}

void RankingSeasonMNG::Follow(const std::string& id) {
    if (Follows(id) || id == OwnId) return;
    Json follows = m_record["follows"].IsList() ? m_record["follows"] : Json::List();
    m_record.Set("follows", std::move(follows.Add(id)));
    Save();
}

}  // namespace kickvane

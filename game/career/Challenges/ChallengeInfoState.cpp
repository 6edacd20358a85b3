#include "game/career/Challenges/ChallengeInfoState.h"

#include <algorithm>
#include <exception>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/storage/Json.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Content/TableLoading.h"
#include "game/system/Saving/SeasonKeys.h"

namespace kickvane {

using engine::Settings;
using Change = ChallengeHistoricalData::Change;

namespace {

// The runs and the history.
const CareerFile EventsFile("ChallengeEvents");
constexpr const char* RunRecord = "ChallengeEvent";
constexpr const char* WaitingRunRecord = "ChallengeEventWaiting";
constexpr const char* HistoryRecord = "ChallengeEventHistorical";

// He plays for the home side, whichever is his club.
class EventMatch : public Encuentro {
public:
    using Encuentro::Encuentro;
    bool PlayerIsLocal() const override { return true; }
};

// Earlier versions kept each record as a text, which outgrew what a file may hold.
engine::Json Unpacked(const engine::Json& record) {
    return record.GetKind() == engine::Json::Kind::Text ? engine::Json::ParseOrThrow(record.Text()) : record;
}

}  // namespace

ChallengeInfoState::ChallengeInfoState() = default;
ChallengeInfoState::~ChallengeInfoState() = default;

bool ChallengeInfoState::IsChallengeState(ChallengeState state) {
    const ChallengeMNG* events = ChallengeMNG::Instance();  // a play or a season may run alone, as in the gallery
    return events && events->State().CurrentChallengeState == state;
}

bool ChallengeInfoState::IsChallengeMatch() {
    return IsChallengeState(ChallengeState::PreMatchChallengeMenu) ||
           IsChallengeState(ChallengeState::PlayingMatchChallenge);
}

std::shared_ptr<Encuentro> ChallengeInfoState::ComingMatch() {
    return IsChallengeMatch() ? ChallengeMNG::Required().State().MatchData : NextFixture();
}

// --- catalogue and run

void ChallengeInfoState::LoadCareer(int profile) {
    Reset();
    ChallengeHistorical = {};
    MatchData.reset();
    m_run.reset();
    m_waitingRun.reset();
    EventsFile.Load(profile, [this](const engine::Json& record) {
        // A run that can't be read is damage like any other.
        const Run run = ParseChallengePlayerDataFromJson(Unpacked(record[RunRecord])),
                  waiting = ParseChallengePlayerDataFromJson(record[WaitingRunRecord]);
        ChallengeHistorical = ChallengeHistoricalData(Unpacked(record[HistoryRecord]));
        m_run = run;
        m_waitingRun = waiting;
    });
    // The run of an ended event was stored before its mark.
    CommitRewardGivenSaved();
    LoadCatalogue();
    if (LoadOfflineProgress() && m_run->LastResult == ChallengePlayerData::ChallengeMatchResultNullable::LOSE)
        Stakes::OnLeftHalfway()(engine::Localized("K_LeftEventMatch"));
}

void ChallengeInfoState::LoadCatalogue() {
    m_catalogueRead = engine::Clock::Now();
    if (!ParseChallengeDataFromJson(LoadTableText(CatalogueAddress).value_or(""))) TryLoadFallbackChallengeData("");
    if (!EventOf(m_run) && EventOf(m_waitingRun)) std::swap(m_run, m_waitingRun);
    TakeUpRun();
    DropEventsPlayedOnce();
    ChallengeMNG::Required().DownloadIcons();
}

void ChallengeInfoState::DropEventsPlayedOnce() {
    ListChallengesData = ListChallengesData.FilterDataListByEventsNotPlayed(
        ChallengeHistorical.ListIdEventsPlayedOneTimeOnly, m_challenge ? m_challenge->IdChallenge : "");
}

bool ChallengeInfoState::IsCatalogueOutdated() const {
    const auto hasPassed = [this](engine::DateTime date) {
        return m_catalogueRead < date && date <= engine::Clock::Now();
    };
    return std::ranges::any_of(ListChallengesData, [&](const auto& event) {
        return hasPassed(event->BeginChallengeDate) || (!event->IsNeverEnd && hasPassed(event->EndChallengeDate));
    });
}

void ChallengeInfoState::Reflesh(const std::function<void()>& callback) {
    CurrentChallengeState = ChallengeState::RefleshChallengeMenu;
    Reset();
    LoadCatalogue();
    if (callback) callback();
}

void ChallengeInfoState::Reset() {
    ListChallengesData = {};
    m_challenge.reset();
}

bool ChallengeInfoState::ParseChallengeDataFromJson(const std::string& text) {
    if (text.empty()) return false;
    try {
        ListChallengesData = ChallengeDataList(engine::Json::ParseOrThrow(text));
        return true;
    } catch (const std::exception& error) {
        engine::LogError("The catalogue of events can't be read: {}", error.what());
        return false;
    }
}

bool ChallengeInfoState::TryLoadFallbackChallengeData(const std::string&) {
    return ParseChallengeDataFromJson(FallbackChallengeEventJson());
}

ChallengeInfoState::Run ChallengeInfoState::ParseChallengePlayerDataFromJson(const engine::Json& record) {
    return record.Has("ID") ? Run(record) : std::nullopt;
}

std::shared_ptr<ChallengeData> ChallengeInfoState::EventOf(const Run& run) const {
    return run ? ListChallengesData.SearchChallengeDataById(run->IdEventChallenge) : nullptr;
}

void ChallengeInfoState::TakeUpRun() {
    m_challenge = EventOf(m_run);
    if (!m_challenge) {
        ListChallengesData = ListChallengesData.FilterDataListByEnable();
        return;
    }
    ListChallengesData = ListChallengesData.FilterDataListByEnableNotCheckChallengePlayer(*m_run);
    ListChallengesData.PutFirstChallengePlayerData(
        ListChallengesData.SearchChallengeDataIndexById(m_run->IdEventChallenge));
    PrepareMatch(FindNextOpponent());
}

void ChallengeInfoState::PrepareMatch(int opponent) {
    MatchData = std::make_shared<EventMatch>(m_run->IdTeamPlayer, opponent);
}

void ChallengeInfoState::FollowOwnClub() {
    if (!m_challenge || m_challenge->Type != ChallengeData::ChallengeType::OWN_TEAM) return;
    const int club = PlayerMNG::Required().EquipoID();
    m_run->IdTeamPlayer = club;
    PrepareMatch(TeamIDOpponent() == club ? FindNextOpponent() : TeamIDOpponent());
}

int ChallengeInfoState::FindNextOpponent() {
    ChallengePlayerData& run = *m_run;
    const ChallengeData& event = *m_challenge;
    const bool hasLost = run.LastResult == ChallengePlayerData::ChallengeMatchResultNullable::LOSE;
    if (hasLost && run.LastTeamOpponent != run.IdTeamPlayer) return run.LastTeamOpponent;
    if (run.TeamsPlayed.size() >= event.Teams.size()) run.TeamsPlayed.clear();
    const bool lastStage = run.NumVictoriesPlayer >= event.TotalStages - 1;
    if (event.Type == ChallengeData::ChallengeType::ONE_VS_ONE && lastStage && event.TeamToChoose.size() >= 2)
        return event.TeamToChoose[event.TeamToChoose[0] == run.IdTeamPlayer ? 1 : 0];

    const auto candidates = [&] {
        std::vector<int> teams = event.Teams;
        std::erase_if(teams, [&](int team) { return team == run.IdTeamPlayer || Contains(run.TeamsPlayed, team); });
        return teams;
    };
    auto teams = candidates();
    if (teams.empty() || (teams.size() == 1 && teams[0] == run.LastTeamOpponent)) {
        run.TeamsPlayed.clear();
        teams = candidates();
    }
    if (teams.size() > 1) std::erase(teams, run.LastTeamOpponent);
    if (teams.empty()) return 0;
    // What is stored decides, so that each start draws the one whom he has read of.
    const std::string stored = ChallengeHistorical.Text() + std::to_string(run.NumMatchesPlayed());
    return engine::RandomStream(static_cast<std::uint32_t>(std::hash<std::string>()(stored))).Pick(teams);
}

// --- joining and leaving

void ChallengeInfoState::InscribeInChallenger(const std::string& event, bool isFree) {
    const auto data = ListChallengesData.SearchChallengeDataById(event);
    if (const int team = data ? data->GetGivenTeam() : 0; team != 0) InscribeInChallenger(event, team, isFree);
}

void ChallengeInfoState::InscribeInChallenger(const std::string& event, int team, bool isFree) {
    const auto data = ListChallengesData.SearchChallengeDataById(event);
    if (!data) return;
    if (!m_challenge && m_run) m_waitingRun = m_run;
    m_run.emplace();
    m_run->IdEventChallenge = event;
    m_run->IdTeamPlayer = team;
    m_run->IsPlayingFree = isFree;
    Store(ChallengeHistorical.GetSaveRecordingData(*data, Change::Joined));
    TakeUpRun();
}

void ChallengeInfoState::DeletedSuscripcionInChallenger() {
    if (!m_challenge) return;
    const bool won = m_run->NumVictoriesPlayer >= m_challenge->TotalStages && m_run->NumLosesPlayer < 3;
    auto records = ChallengeHistorical.GetSaveRecordingData(*m_challenge, won ? Change::Won : Change::Lost);
    m_run.reset();
    m_challenge.reset();
    Store(std::move(records));
}

void ChallengeInfoState::Store(engine::Json records) {
    const auto record = [](const Run& run) { return run ? run->Record() : engine::Json::Object(); };
    EventsFile.Save(records.Set(RunRecord, record(m_run)).Set(WaitingRunRecord, record(m_waitingRun)));
}

// --- results

void ChallengeInfoState::SaveOfflineProgress(ChallengeMatchResult result) {
    if (!m_challenge) return;
    Settings::SetText(PlayerPrefKeys::CHALLENGE_PENDING_RESULT(),
                      engine::format("{}#{}#{}", m_run->IdEventChallenge,
                                     result == ChallengeMatchResult::WIN ? "WIN" : "LOSE", TeamIDOpponent()));
}

bool ChallengeInfoState::LoadOfflineProgress() {
    const std::string key = PlayerPrefKeys::CHALLENGE_PENDING_RESULT();
    if (!m_challenge) {
        Settings::Delete(key);
        return false;
    }
    const auto parts = engine::Split(Settings::GetText(key), '#');
    if (parts.size() < 3 || parts[0] != m_run->IdEventChallenge) return false;
    UpdateChallengePostMatch(parts[1] == "WIN" ? ChallengeMatchResult::WIN : ChallengeMatchResult::LOSE,
                             engine::ToInt(parts[2]));
    PrepareMatch(FindNextOpponent());
    return true;
}

void ChallengeInfoState::UpdateChallengePostMatch(ChallengeMatchResult result, int opponent) {
    using Result = ChallengePlayerData::ChallengeMatchResultNullable;
    if (result == ChallengeMatchResult::WIN) {
        ++m_run->NumVictoriesPlayer;
        m_run->LastResult = Result::WIN;
    } else {
        ++m_run->NumLosesPlayer;
        m_run->UpdateDifficultyAfterLose();
        m_run->LastResult = Result::LOSE;
    }
    m_run->LastTeamOpponent = opponent;
    AddOnce(m_run->TeamsPlayed, opponent);
    SaveProgressInChallenge();
}

void ChallengeInfoState::SaveProgressInChallenge() {
    // The mark goes first: a match counts once at most.
    Settings::Delete(PlayerPrefKeys::CHALLENGE_PENDING_RESULT());
    Settings::Save();
    Store(ChallengeHistorical.GetSaveRecordingData(*m_challenge, Change::Played));
}

void ChallengeInfoState::FinishChallengeMatchMode() {
    CurrentChallengeState = ChallengeState::NoneButInitialized;
    if (m_challenge) BackupOldInfoPreMatch = InfoNow();
    LoadOfflineProgress();
}

ChallengeInfoState::TweeneableInfoChallenge ChallengeInfoState::InfoNow() const {
    return {.CurrentCoinReward = m_run->GetCurrentReward(),
            .NextCoinReward = m_run->GetNextReward(),
            .NumVictoriesPlayer = m_run->NumVictoriesPlayer,
            .Progress = m_run->GetCurrentProgresss()};
}

// --- prizes

void ChallengeInfoState::SaveOfflineRewardGiven() {
    const std::string key = PlayerPrefKeys::CHALLENGE_GIFT_GIVEN();
    Settings::SetText(key, key);
}
bool ChallengeInfoState::IsOnlyOfflineRewardGiven() const {
    return Settings::Has(PlayerPrefKeys::CHALLENGE_GIFT_GIVEN());
}

void ChallengeInfoState::CommitRewardGivenSaved() {
    if (!IsOnlyOfflineRewardGiven()) return;
    // The game was closed between the prize and the end of its run.
    if (!m_challenge && m_run) {
        m_run.reset();
        Store(engine::Json::Object().Set(HistoryRecord, ChallengeHistorical.Record()));
    }
    Settings::Delete(PlayerPrefKeys::CHALLENGE_GIFT_GIVEN());
}

}  // namespace kickvane

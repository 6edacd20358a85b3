#include "game/pages/Ranking/RankedProfile.h"

#include "engine/core/Clock.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/World/CompetitionIds.h"
#include "game/career/World/CustomTypes.h"
#include "game/career/World/TeamNames.h"
#include "game/pages/Ranking/RankingSeasonMNG.h"
#include "game/pages/Ranking/RankingService.h"
#include "game/system/Saving/ProfileKeys.h"

namespace kickvane {

using namespace engine;

// The service tells of league titles and awards, won with his present club or his country.
static void ReadTrophies(const Json& record, UserProfileData& profile) {
    const std::string club = TeamNames::OfClub(profile.Club);
    profile.Cups.Clear();
    profile.Awards.Clear();
    const Json& titles = record["Cups"];
    for (const Json& title : titles["cups"].Items()) {
        auto& league = profile.Cups[titles["TLA"].Text()];
        league.spriteName = titles["spriteName"].Text();
        league.TLA = titles["TLA"].Text();
        league.cups.push_back({title["year"].Int(), title["phase"].Int(), club, title["teamNationTLA"].Text()});
    }
    const EquipoBase* nation = DataManager::Required().FindEquipo(profile.Nation);
    for (const Json& won : record["Awards"].Items()) {
        if (!IsPlayerAward(won["award"].Int())) continue;
        const auto award = static_cast<PlayerAward>(won["award"].Int());
        const bool isNational = award == PlayerAward::POTY_National && nation;
        profile.Awards[award].push_back({won["year"].Int(), isNational ? Localized(nation->TLA()) : club});
    }
}

Task<RankedProfile::Ptr> RankedProfile::Find(std::string id) {
    if (id == RankingSeasonMNG::OwnId) co_return std::make_unique<UserProfileData>();
    const auto record = co_await RankingService::Ask("profile", Json().Set("id", id));
    co_return record ? Read(*record) : nullptr;
}

RankedProfile::Ptr RankedProfile::Read(const Json& record) {
    auto profile = std::make_unique<UserProfileData>();
    const std::pair<const char*, std::string UserProfileData::*> texts[] = {
        {"PFId", &UserProfileData::PFId},
        {"Name", &UserProfileData::Name},
        {"HairStyle", &UserProfileData::HairStyle},
        {"HairColor", &UserProfileData::HairColor},
        {"FacialHairStyle", &UserProfileData::FacialHairStyle},
        {"FacialHairColor", &UserProfileData::FacialHairColor},
        {"Tattoo", &UserProfileData::Tattoo},
        {"SkinColor", &UserProfileData::SkinColor},
        {"Hat", &UserProfileData::Hat},
        {"Shirt", &UserProfileData::Shirt},
        {"Pants", &UserProfileData::Pants},
        {"Shoes", &UserProfileData::Shoes},
        {"Boots", &UserProfileData::Boots},
        {"BestLeague", &UserProfileData::BestLeague},
        {"RankingLeague", &UserProfileData::RankingLeague},
    };
    for (const auto& [name, field] : texts) (*profile).*field = record[name].Text();
    const std::pair<const char*, int UserProfileData::*> numbers[] = {
        {"Number", &UserProfileData::Number},
        {"Level", &UserProfileData::Level},
        {"Club", &UserProfileData::Club},
        {"Nation", &UserProfileData::Nation},
        {"TransferValue", &UserProfileData::TransferValue},
        {"Goals", &UserProfileData::Goals},
        {"Matches", &UserProfileData::Matches},
        {"SocialPercent", &UserProfileData::SocialPercent},
        {"LifestylePercent", &UserProfileData::LifestylePercent},
        {"BestGoals", &UserProfileData::BestGoals},
        {"BestPosition", &UserProfileData::BestPosition},
        {"ProfileViews", &UserProfileData::ProfileViews},
        {"Likes", &UserProfileData::Likes},
    };
    for (const auto& [name, field] : numbers) (*profile).*field = record[name].Int();
    profile->Likes += RankingSeasonMNG::Required().Follows(profile->PFId);  // the service doesn't hear of it
    profile->StatPower = record["StatPower"].Float();
    profile->StatTechnique = record["StatTechnique"].Float();
    profile->StatFreeKicks = record["StatFreeKicks"].Float();
    profile->StatVision = record["StatVision"].Float();
    profile->UpdateShirtColor();
    ReadTrophies(record, *profile);
    return profile;
}

std::vector<TrophyCabinet::Trophy> RankedProfile::TrophiesOf(const UserProfileData& profile) {
    std::vector<TrophyCabinet::Trophy> trophies;
    for (const auto& [tla, competition] : profile.Cups) {
        TrophyCabinet::Trophy& trophy = trophies.emplace_back(competition.spriteName);
        for (const auto& cup : competition.cups)
            trophy.wins.push_back({TrophyCabinet::YearOf(cup.year),
                                   CompetitionWords(tla, CompetitionName::FirstLeague, cup.phase).Title(), cup.team,
                                   TeamNames::OfStored(cup.teamNationTLA)});
    }
    for (const auto& [award, wins] : profile.Awards) {
        TrophyCabinet::Trophy& trophy = trophies.emplace_back(UtilsGUI::CalculateAwardSpriteName(award));
        for (const auto& win : wins)
            trophy.wins.push_back({TrophyCabinet::YearOf(win.year), Localized(TrophyCabinet::KeyOf(award)), win.team});
    }
    return trophies;
}

// --- likes

bool ProfileLikes::CanLike(const std::string& id) {
    constexpr int MostADay = 5;
    const DateTime now = Clock::Now(), utc = Clock::UtcNow();
    const auto last = DateTime::Parse(Settings::GetText(PlayerPrefKeys::DATE_LAST_LIKE())).value_or(utc);
    if ((last + (now - utc)).Date() != now.Date()) Settings::SetInt(PlayerPrefKeys::GIVEN_LIKES(), 0);
    return Settings::GetInt(PlayerPrefKeys::GIVEN_LIKES()) < MostADay && !RankingSeasonMNG::Required().Follows(id);
}

void ProfileLikes::Like(const UserProfileData& profile) {
    const std::string names = PlayerPrefKeys::LIKED_PROFILES();  // by which earlier versions go
    Settings::SetText(names, Settings::GetText(names) + "," + profile.Name);
    Settings::SetInt(PlayerPrefKeys::GIVEN_LIKES(), Settings::GetInt(PlayerPrefKeys::GIVEN_LIKES()) + 1);
    Settings::SetText(PlayerPrefKeys::DATE_LAST_LIKE(), Clock::UtcNow().Text());
    RankingSeasonMNG::Required().Follow(profile.PFId);
}

}  // namespace kickvane

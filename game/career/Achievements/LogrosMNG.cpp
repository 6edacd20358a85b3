#include "game/career/Achievements/LogrosMNG.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Waits.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Basics/Director.h"
#include "game/system/Content/TableLoading.h"

namespace kickvane {

namespace {
const CareerFile AchievementsFile("Achievements");
constexpr const char* Table = "Assets/ArtRes/GameRes/data/Data_Achievements";
}  // namespace

void LogrosMNG::DescribeFields(engine::FieldList& fields) { fields("disableAchievements", DisableAchievements); }

void LogrosMNG::OnCreated() {
    if (!DisableAchievements) LoadTable();
}

void LogrosMNG::LoadTable() {
    const auto rows = engine::Json::Parse(LoadTableText(Table).value_or(""));
    if (!rows) engine::LogError("The table of achievements {} can't be read", Table);
    for (const engine::Json& row : rows ? rows->Items() : std::vector<engine::Json>()) {
        auto achievement = JsonSerializer::DeserializeAchievement(row);
        if (!achievement) continue;
        if (GetAchievementById(achievement->ID()))
            engine::LogError("There are two achievements {}; the second is left out", achievement->ID());
        else
            m_achievements.push_back(std::move(achievement));
    }
}

void LogrosMNG::OnStart() {
    if (DisableAchievements) return;
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &LogrosMNG::OnProfileLoaded);
    RelacionesMNG::Required().OnAnyRelationUpdated.AddOnce(this, &LogrosMNG::SocialAchievementsCheck);
    HabilidadesMNG::Required().OnHabilitiesUpdatedCallback.AddOnce(this, &LogrosMNG::AbilityAchievementsCheck);
    PatrocinadoresMNG::Required().OnSponsorUnlockCallback.AddOnce(this, &LogrosMNG::SponsorAchievementsCheck);
    AgentePersonalMNG::Required().OnAgentPurchasedCallback.AddOnce(this, &LogrosMNG::AgentAchievementsCheck);
    EntrenadorPersonalMNG::Required().OnTrainerPurchasedCallback.AddOnce(this, &LogrosMNG::TrainerAchievementsCheck);
    LujoMNG::Required().OnLuxuryItemBoughtCallback.AddOnce(this, &LogrosMNG::LuxuryAchievementsCheck);
    CompetitionManager::Required().OnPlayerAwardWonCallback.AddOnce(this, &LogrosMNG::POTYLogrosCheck);
    Director::Required().OnMenuShownCallback.AddOnce(this, &LogrosMNG::OnMenuShown);
}

void LogrosMNG::OnProfileLoaded(int profile) {
    LoadPlayerProgress(profile);
    Temporada* season = CompetitionManager::Required().TemporadaActual();
    if (!season) return;
    season->OnCompetitionWon.AddOnce(this, &LogrosMNG::CompetitionAchievementsCheck);
    season->OnLeagueFinished.AddOnce(this, &LogrosMNG::CompetitionAchievementsCheck);
    season->OnSeasonFinished.AddOnce(this, &LogrosMNG::SeasonEndAchievementsCheck);
    season->OnTeamAscension.AddOnce(this, &LogrosMNG::TeamAscensionAchievementsCheck);
}

void LogrosMNG::OnMenuShown() {
    TransferValueAchievementsCheck();
    NewAchievementsCheck();
    SelectionAchievementsCheck();
    MatchAchievementsCheck();
}

// --- checks

bool LogrosMNG::CheckAchievementsCompletion(std::initializer_list<AchievementTypes> types, bool announce) {
    if (!m_loaded) return false;
    bool any = false;
    for (const AchievementTypes type : types)
        for (const auto& achievement : m_achievements)
            if (achievement->Type() == type && achievement->CheckCompletion()) {
                achievement->Complete();
                any = true;
            }
    if (any) SavePlayerAchievementProgress();
    if (any && announce) NewAchievementsCheck();
    return any;
}

using enum AchievementTypes;
void LogrosMNG::MatchAchievementsCheck() { CheckAchievementsCompletion({Goals, Assists, Hattrick, Starman}, true); }
void LogrosMNG::SocialAchievementsCheck() { CheckAchievementsCompletion({SocialMaxed}, true); }
void LogrosMNG::AbilityAchievementsCheck() { CheckAchievementsCompletion({TrainingStars}, true); }
void LogrosMNG::SponsorAchievementsCheck() { CheckAchievementsCompletion({SponsorCount}, true); }
void LogrosMNG::CompetitionAchievementsCheck(int) { CheckAchievementsCompletion({CompetitionWin, Triplete}, false); }
void LogrosMNG::SeasonEndAchievementsCheck() { CheckAchievementsCompletion({Invictus}, false); }
void LogrosMNG::TeamAscensionAchievementsCheck() { CheckAchievementsCompletion({TeamAscension}, false); }
void LogrosMNG::POTYLogrosCheck() { CheckAchievementsCompletion({POTY}, false); }
void LogrosMNG::AgentAchievementsCheck() { CheckAchievementsCompletion({AgentPurchase}, true); }
void LogrosMNG::TrainerAchievementsCheck() { CheckAchievementsCompletion({TrainerPurchase}, true); }
void LogrosMNG::LuxuryAchievementsCheck() { CheckAchievementsCompletion({LuxuryPurchase}, true); }
void LogrosMNG::TransferValueAchievementsCheck() { CheckAchievementsCompletion({TransferValue}, true); }
void LogrosMNG::SelectionAchievementsCheck() { CheckAchievementsCompletion({SelectionSummon}, true); }

void LogrosMNG::NewAchievementsCheck() { Run(Announce()); }

engine::Task<> LogrosMNG::Announce() {
    co_await engine::Seconds(0.5);
    if (!GuideProgress::Required().PlayingTutorial()) OnAchievementsAnnounced();
}

std::vector<const Achievement*> LogrosMNG::TakeNews() {
    std::vector<const Achievement*> news;
    for (const auto& achievement : m_achievements)
        if (achievement->Tell()) news.push_back(achievement.get());
    if (!news.empty()) SavePlayerAchievementProgress();
    return news;
}

// --- rewards

void LogrosMNG::CollectReward(Achievement& achievement) {
    PlayerMNG* player = &PlayerMNG::Required();
    if (!achievement.Completed()) return;
    const int experience = achievement.GetExpReward(), coins = achievement.GetCoinReward(),
              energy = achievement.GetEnergyReward(), gems = achievement.GetGemsReward();
    const engine::Files::Together together;
    achievement.StepAdvance();
    SavePlayerAchievementProgress();
    if (coins >= 1)
        player->AddCoins(coins);
    else if (energy >= 1)
        player->AddEnergyPieces(energy);
    else if (gems >= 1)
        player->AddGems(gems);
    if (experience >= 1) player->AddExperience(experience, "Achievement");
}

// --- questions

std::vector<Achievement*> LogrosMNG::AchievementList() const {
    std::vector<Achievement*> list;
    for (const auto& achievement : m_achievements) list.push_back(achievement.get());
    return list;
}

Achievement* LogrosMNG::GetAchievementById(int id) const {
    const auto found = std::ranges::find_if(m_achievements, [&](const auto& one) { return one->ID() == id; });
    return found == m_achievements.end() ? nullptr : found->get();
}

int LogrosMNG::AchievementCount() const {
    int steps = 0;
    for (const auto& achievement : m_achievements) steps += achievement->MaxSteps();
    return steps;
}

int LogrosMNG::GetCompletedAchievementCount() const {
    int steps = 0;
    for (const auto& achievement : m_achievements)
        steps += achievement->Finished() ? achievement->MaxSteps()
                                         : achievement->CurrentStep() + (achievement->Completed() ? 1 : 0);
    return steps;
}

float LogrosMNG::GetProgressPercentage() const {
    const int steps = AchievementCount();
    return steps == 0 ? 0 : static_cast<float>(GetCompletedAchievementCount()) / static_cast<float>(steps);
}

bool LogrosMNG::CheckLogrosPendientes() const {
    return std::ranges::any_of(m_achievements, [](const auto& achievement) { return achievement->Completed(); });
}

// --- file

void LogrosMNG::LoadPlayerProgress(int profile) {
    const auto forget = [this] {
        for (const auto& achievement : m_achievements) achievement->SetProgress({});
    };
    AchievementsFile.Load(profile, forget, [this](const engine::Json& record) {
        for (const AchievementProgress& progress : JsonSerializer::DeserializePlayerAchievements(record))
            if (Achievement* achievement = GetAchievementById(progress.ID)) achievement->SetProgress(progress);
    });
    m_loaded = true;
}

void LogrosMNG::SavePlayerAchievementProgress() {
    if (DisableAchievements) return;
    AchievementsFile.SaveOwned(JsonSerializer::SerializePlayerAchievements(AchievementList()));
}

void LogrosMNG::ResetData() {
    AchievementsFile.Remove();
    LoadPlayerProgress(CareerFile::Profile());
}

ENGINE_LASTING(LogrosMNG);

}  // namespace kickvane

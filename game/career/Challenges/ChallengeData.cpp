#include "game/career/Challenges/ChallengeData.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/EnumNames.h"
#include "engine/core/EnumTable.h"
#include "engine/core/Text.h"
#include "engine/storage/Json.h"
#include "engine/ui/Localization.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

namespace {

std::vector<int> UniqueNumbers(const engine::Json& list) {
    std::vector<int> numbers;
    for (const engine::Json& item : list.Items()) AddOnce(numbers, item.Int());
    return numbers;
}

template <typename Enum>
Enum Named(const std::string& name, Enum fallback) {
    if (name.empty()) return fallback;
    if (const auto member = engine::EnumNamed<Enum>(name)) return *member;
    throw engine::JsonError(engine::format("'{}' is no kind of prize or holiday", name));
}

// All languages in the catalogue itself, or the key of a text.
std::string TextOf(const engine::Json& value) {
    if (value.IsObject()) return value[engine::Localization::Language()].Text();
    return value.Text().empty() ? "" : engine::Localization::Get(value.Text());
}

engine::DateTime DateOf(const engine::Json& value) {
    const auto date = ChallengeMNG::ParseDateTimeFromString(value.Text(), true);
    if (!date) throw engine::JsonError("'" + value.Text() + "' is no date of an event");
    return *date;
}

const ChallengePlayerData* CurrentRun() { return ChallengeMNG::Required().State().CurrentChallengePlayerData(); }

}  // namespace

ChallengeData::ChallengeData(const engine::Json& object) {
    IdChallenge = object["IDChallenge"].Text();
    Name = TextOf(object["Name"]);
    Description = TextOf(object["Description"]);
    const int type = object["ChallengeType"].Int();
    Type = type >= 0 && type <= 3 ? static_cast<ChallengeType>(type) : ChallengeType::OWN_TEAM;
    Teams = UniqueNumbers(object["Teams"]);
    TotalStages = object["TotalStages"].Int();
    EntryPrice = object["EntryPrice"].Int();
    MaxNumLose = object["MaxNumLose"].Int();
    FinalReward = object["FinalReward"].Text();
    TotalCoinsReward = object["CoinsReward"].Int();
    MinCoinRewards = object["MinCoinRewards"].Int();
    for (const engine::Json& difficulty : object["DifficultyForEachStage"].Items())
        DifficultyForEachStage.push_back(difficulty.Float());
    IconPath = object["Icon"].Text();
    PlayerTeamChallenge = object["PlayerTeam"].Int();
    TeamToChoose = UniqueNumbers(object["TeamsToChoose"]);
    BeginChallengeDate = DateOf(object["EnableDate"]);
    EndChallengeDate = DateOf(object["DisableDate"]);
    IsNeverEnd = object["IsNeverEnd"].Flag();
    IsEnableChallenge = object["IsEnabled"].Flag();
    MoveToCurrentEdition(object["RepeatDays"].Int(), object["RepeatYearly"].Flag());
    IsFirstPlayFree = object["IsFirstPlayFree"].Flag();
    const std::string prize = object["FinalRewardType"].Text();
    FinalRewardType =
        engine::ToUpperAscii(prize).contains("TATTOO") ? RewardType::TATTOO : Named(prize, RewardType::AGENT);
    HolidayType = Named(object["HolidayType"].Text(), HolidayEType::NONE);
    for (const engine::Json& item : object["FinalRewardAlt"].Items()) AddOnce(FinalRewardAlt, item.Text());
    for (const engine::Json& item : object["FinalRewardJsonList"].Items()) {
        const FinalRewardData set(item);
        if (std::ranges::none_of(FinalRewardJsonList, [&](const auto& known) { return known.Equals(set); }))
            FinalRewardJsonList.push_back(set);
    }
    for (const engine::Json& coins : object["CoinsByStage"].Items()) CoinsByStage.push_back(coins.Int());
    IsPaidWithSoftCoins = object["IsPaidWithSoftCoins"].Flag();
    IsOnlyOneTimePlay = object["IsOnlyOneTimePlay"].Flag();
    IsWorldCupTShirtRewards = object["IsWorldCupTShirtRewards"].Flag();
    if (IsWorldCupTShirtRewards) AddWorldCupTShirtRewards();
}

// An event that comes again has the dates of its present edition, or of the next one, which is announced a week ahead.
void ChallengeData::MoveToCurrentEdition(int repeatDays, bool repeatsYearly) {
    const engine::DateTime now = engine::Clock::Now();
    if (IsNeverEnd || (repeatDays <= 0 && !repeatsYearly)) return;
    const auto next = [&](engine::DateTime date) {
        return repeatsYearly
                   ? engine::DateTime::Of(date.Year() + 1, date.Month(), date.Day(), date.Hour(), date.Minute())
                   : date + engine::TimeSpan::Days(repeatDays);
    };
    while (EndChallengeDate <= now) {
        BeginChallengeDate = next(BeginChallengeDate);
        EndChallengeDate = next(EndChallengeDate);
    }
    constexpr int DaysAhead = 7;
    if (now + engine::TimeSpan::Days(DaysAhead) < BeginChallengeDate) IsEnableChallenge = false;
}

void ChallengeData::AddWorldCupTShirtRewards() {
    if (FinalRewardJsonList.empty()) {
        FinalRewardData set;
        for (const std::string& item : FinalRewardAlt) set.AddReward(FinalRewardType, item);
        if (FinalRewardAlt.empty() && !FinalReward.empty()) set.AddReward(FinalRewardType, FinalReward);
        FinalRewardJsonList.push_back(set);
    }
    for (FinalRewardData& set : FinalRewardJsonList) set.AddReward(RewardType::WORLDCUPTSHIRT, "custom");
}

std::string ChallengeData::GetNameIconEvent() const {
    if (Type == ChallengeType::OWN_TEAM) return "Icon_Event_You";
    return Type == ChallengeType::ONE_VS_ONE ? "Icon_Event_OneVsOne" : "Icon_Event_Other";
}

std::string ChallengeData::GetTypeInString(RewardType type) {
    constexpr engine::EnumTable<RewardType, const char*> Words{{"Agent", "Energy24", "Item", "Luxury", "Trainer",
                                                                "Appearance", "Xpbooster", "Gems", "Tacticbooster",
                                                                "Appearance"}};
    return engine::EnumName(type).empty() ? "" : Words[type];
}

int ChallengeData::GetGivenTeam() const {
    if (Type == ChallengeType::OWN_TEAM) return PlayerMNG::Required().EquipoID();
    if (Type != ChallengeType::OTHER_TEAM) return 0;
    return PlayerTeamChallenge == 0 && !TeamToChoose.empty() ? TeamToChoose.front() : PlayerTeamChallenge;
}

bool ChallengeData::IsAWorldMatch() const {
    if (Type == ChallengeType::OWN_TEAM) return false;
    const int side =
        Type == ChallengeType::OTHER_TEAM ? GetGivenTeam() : (TeamToChoose.empty() ? 0 : TeamToChoose.front());
    const EquipoBase* team = DataManager::Required().FindEquipo(side);
    return team && team->IsNation();
}

// --- has it begun, and has it ended

bool ChallengeData::IsBeginEvent(const ChallengeData& data) {
    const engine::DateTime now = engine::Clock::Now();
    return data.BeginChallengeDate <= now && (data.IsNeverEnd || now < data.EndChallengeDate);
}

bool ChallengeData::IsTimeUp(const ChallengeData& data, const ChallengeHistoricalData& records) {
    const auto* record = records.Records.Find(data.IdChallenge);
    return !data.IsNeverEnd && record &&
           (data.EndChallengeDate <= engine::Clock::Now() ||
            !ChallengeHistoricalData::IsSameDate(record->EndChallengeDate, data.EndChallengeDate));
}

bool ChallengeData::IsPlayerWin(const ChallengeData& data, const ChallengePlayerData& run,
                                const ChallengeHistoricalData& records) {
    return run.NumVictoriesPlayer >= data.TotalStages && run.NumLosesPlayer < data.MaxNumLose &&
           !IsTimeUp(data, records);
}

bool ChallengeData::IsPlayerLose(const ChallengeData& data, const ChallengePlayerData& run,
                                 const ChallengeHistoricalData& records) {
    return IsTimeUp(data, records) || run.NumLosesPlayer >= data.MaxNumLose;
}

bool ChallengeData::IsFinishedCurrentEvent() {
    const ChallengeInfoState& state = ChallengeMNG::Required().State();
    if (!state.IsPlayerInscribedInChallenge()) return false;
    const ChallengeData& data = *state.CurrentChallenge();
    const ChallengePlayerData& run = *state.CurrentChallengePlayerData();
    return IsPlayerLose(data, run, state.ChallengeHistorical) || IsPlayerWin(data, run, state.ChallengeHistorical);
}

// --- the run that the player is in

// Lost matches make the first three quarters easier.
float ChallengeData::GetCurrentDifficulty() const {
    const ChallengePlayerData* run = CurrentRun();
    if (DifficultyForEachStage.empty() || !run) return 1;
    const int wins = run->NumVictoriesPlayer;
    const auto last = DifficultyForEachStage.size() - 1;
    const float difficulty = DifficultyForEachStage[std::min(static_cast<std::size_t>(std::max(0, wins)), last)];
    const int balancedStages = static_cast<int>(static_cast<float>(TotalStages * 3) * 0.25F);
    return wins < balancedStages ? std::max(difficulty - run->DifficultyBalance, 0.5F) : difficulty;
}

const FinalRewardData* ChallengeData::GetCurrentFinalRewardJson() const {
    if (FinalRewardJsonList.empty()) return nullptr;
    const auto* record = ChallengeMNG::Required().State().ChallengeHistorical.Records.Find(IdChallenge);
    const auto wins = static_cast<std::size_t>(record ? record->NumWin : 0);
    return &FinalRewardJsonList[std::min(wins, FinalRewardJsonList.size() - 1)];
}

int ChallengeData::CountFinalRewardsJson() const {
    const FinalRewardData* set = GetCurrentFinalRewardJson();
    return set ? set->CountRewards() : 0;
}

bool ChallengeData::IsKitAlone() const {
    const FinalRewardData* set = GetCurrentFinalRewardJson();
    return set && set->CountRewards() == 1 && set->Data.Has(RewardType::WORLDCUPTSHIRT);
}

std::string ChallengeData::GetCurrentJSONRewardCode() const {
    const FinalRewardData* set = GetCurrentFinalRewardJson();
    return set ? set->GetCurrentRewardCode() : std::string();
}

}  // namespace kickvane

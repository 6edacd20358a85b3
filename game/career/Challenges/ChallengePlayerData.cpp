#include "game/career/Challenges/ChallengePlayerData.h"

#include <algorithm>
#include <array>

#include "engine/core/Text.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/DataManager.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

namespace {

constexpr std::array ResultNames{"NULL", "WIN", "LOSE"};

const ChallengeData* CurrentEvent() { return ChallengeMNG::Required().State().CurrentChallenge(); }

}  // namespace

ChallengePlayerData::ChallengePlayerData(const engine::Json& object) { ExtractChallengePlayerDataFromJson(object); }

void ChallengePlayerData::ExtractChallengePlayerDataFromJson(const engine::Json& object) {
    IdEventChallenge = object["ID"].Text();
    IdTeamPlayer = object["Team"].Int();
    NumVictoriesPlayer = object["NumVictory"].Int();
    NumLosesPlayer = object["NumLose"].Int();
    LastTeamOpponent = object["LastTeamOpponent"].Int();
    IsPlayingFree = object["IsPlayingFree"].Flag();
    DifficultyBalance = object["DifficultyBalance"].Float();
    for (const engine::Json& team : object["TeamsPlayed"].Items()) AddOnce(TeamsPlayed, team.Int());
    const std::string& result = object["LastResult"].Text();
    const auto found = std::ranges::find(ResultNames, result);
    if (found == ResultNames.end() && !result.empty()) throw engine::JsonError("'" + result + "' is no result");
    if (found != ResultNames.end()) LastResult = static_cast<ChallengeMatchResultNullable>(found - ResultNames.begin());
}

// The last win brings about half of what can be won, the one before a quarter, and so on.
std::vector<int> ChallengePlayerData::RewardLadder(const ChallengeData& data) {
    const int wins = std::max(0, data.TotalStages);
    std::vector<int> ladder(static_cast<std::size_t>(wins) + 1, data.MinCoinRewards);
    auto part = static_cast<float>(data.TotalCoinsReward - data.MinCoinRewards);
    std::vector<int> steps(ladder.size());
    for (std::size_t win = ladder.size() - 1; win >= 1; --win) {
        part /= 2;
        steps[win] = engine::RoundToEven(part);
    }
    for (std::size_t win = 1; win < ladder.size(); ++win) ladder[win] = ladder[win - 1] + steps[win];
    if (wins > 0) ladder.back() = data.TotalCoinsReward;
    return ladder;
}

int ChallengePlayerData::GetRewardByStage(int wins) const {
    const ChallengeData* event = CurrentEvent();
    if (!event) return 0;
    return RewardLadder(*event)[static_cast<std::size_t>(std::clamp(wins, 0, std::max(0, event->TotalStages)))];
}

int ChallengePlayerData::GetCurrentReward() const {
    const ChallengeData* event = CurrentEvent();
    if (!event) return 0;
    if (static_cast<int>(event->CoinsByStage.size()) < event->TotalStages || event->CoinsByStage.empty())
        return std::max(GetRewardByStage(NumVictoriesPlayer), event->MinCoinRewards);
    if (NumVictoriesPlayer >= event->TotalStages) return event->TotalCoinsReward;
    return event->CoinsByStage[static_cast<std::size_t>(std::max(0, NumVictoriesPlayer))];
}

int ChallengePlayerData::GetNextReward() const {
    const ChallengeData* event = CurrentEvent();
    if (!event) return 0;
    int next = event->TotalCoinsReward;
    if (static_cast<int>(event->CoinsByStage.size()) < event->TotalStages || event->CoinsByStage.empty()) {
        next = std::max(GetRewardByStage(NumVictoriesPlayer + 1), event->MinCoinRewards);
    } else if (NumVictoriesPlayer < event->TotalStages) {
        const auto last = event->CoinsByStage.size() - 1;
        next = event->CoinsByStage[std::min(static_cast<std::size_t>(NumVictoriesPlayer) + 1, last)];
    }
    return next - GetCurrentReward();
}

float ChallengePlayerData::GetCurrentProgresss() const {
    const ChallengeData* event = CurrentEvent();
    if (!event || NumVictoriesPlayer >= event->TotalStages) return 1;
    return static_cast<float>(NumVictoriesPlayer) / static_cast<float>(event->TotalStages);
}

bool ChallengePlayerData::IsInAWorldMatch() const {
    const EquipoBase* team = IdTeamPlayer != 0 ? DataManager::Required().FindEquipo(IdTeamPlayer) : nullptr;
    return team && team->IsNation();
}

engine::Json ChallengePlayerData::Record() const {
    engine::Json teams = engine::Json::List();
    for (const int team : TeamsPlayed) teams.Add(team);
    engine::Json record;
    record.Set("ID", IdEventChallenge)
        .Set("Team", IdTeamPlayer)
        .Set("NumVictory", NumVictoriesPlayer)
        .Set("NumLose", NumLosesPlayer);
    // A run that has just begun has one member more, and another order.
    if (NumMatchesPlayed() == 0) record.Set("Progress", 0).Set("LastResult", "").Set("DifficultyBalance", 0);
    return record.Set("LastResult", ResultNames[static_cast<std::size_t>(LastResult)])
        .Set("IsPlayingFree", IsPlayingFree)
        .Set("DifficultyBalance", DifficultyBalance)
        .Set("LastTeamOpponent", LastTeamOpponent)
        .Set("TeamsPlayed", teams);
}

}  // namespace kickvane

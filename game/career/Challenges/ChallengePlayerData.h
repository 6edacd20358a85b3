#pragma once

#include <string>
#include <vector>

#include "engine/storage/Json.h"

namespace kickvane {

class ChallengeData;

// The player's run in the event that he has joined.
class ChallengePlayerData {
public:
    enum class ChallengeMatchResultNullable { NONE, WIN, LOSE };  // the first is stored as "NULL"
    static constexpr float DifficultyDecrement = 0.2F;

    ChallengePlayerData() = default;
    explicit ChallengePlayerData(const engine::Json& object);

    std::string IdEventChallenge;
    int IdTeamPlayer = 0;
    int NumVictoriesPlayer = 0, NumLosesPlayer = 0;
    std::vector<int> TeamsPlayed;
    ChallengeMatchResultNullable LastResult = ChallengeMatchResultNullable::NONE;
    int LastTeamOpponent = 0;
    bool IsPlayingFree = false;
    float DifficultyBalance = 0;

    int NumMatchesPlayed() const { return NumVictoriesPlayer + NumLosesPlayer; }
    int GetCurrentReward() const;
    int GetNextReward() const;
    float GetCurrentProgresss() const;
    int GetRewardByStage(int wins) const;
    static std::vector<int> RewardLadder(const ChallengeData& data);  // by number of wins
    void UpdateDifficultyAfterLose() { DifficultyBalance += DifficultyDecrement; }
    bool IsInAWorldMatch() const;

    engine::Json Record() const;

private:
    void ExtractChallengePlayerDataFromJson(const engine::Json& object);
};

}  // namespace kickvane

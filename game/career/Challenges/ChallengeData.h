#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/Ref.h"
#include "engine/graphics/Texture.h"
#include "game/career/Challenges/FinalRewardData.h"

namespace kickvane {

class ChallengeHistoricalData;
class ChallengePlayerData;

// One event: a series of matches with an entry price and a prize.
class ChallengeData : public engine::Trackable {
public:
    enum class ChallengeType { OWN_TEAM, OTHER_TEAM, CHOOSE_TEAM, ONE_VS_ONE };
    enum class HolidayEType { NONE, HALLOWEEN, CHRISTMAS, EASTER };
    using RewardType = ChallengeRewardType;

    // Raises JsonError for what can't be read.
    explicit ChallengeData(const engine::Json& object);

    std::vector<FinalRewardData> FinalRewardJsonList;
    std::string IdChallenge, Name, Description;
    std::string Header;  // title of its group
    ChallengeType Type = ChallengeType::OWN_TEAM;
    HolidayEType HolidayType = HolidayEType::NONE;
    std::vector<int> Teams;  // opponents
    int TotalStages = 0;     // wins that complete it
    int EntryPrice = 0;
    int MaxNumLose = 0;  // defeats that end it: 3 in all of them, since his records and the event's page count to three
    RewardType FinalRewardType = RewardType::AGENT;
    std::string FinalReward;
    std::vector<std::string> FinalRewardAlt;
    int MinCoinRewards = 0, TotalCoinsReward = 0;
    std::vector<int> CoinsByStage;
    std::vector<float> DifficultyForEachStage;
    std::string IconPath;                              // web address, or empty
    std::shared_ptr<engine::Texture> ImageDownloaded;  // the picture from there, once it has come
    int PlayerTeamChallenge = 0;
    std::vector<int> TeamToChoose;
    engine::DateTime BeginChallengeDate, EndChallengeDate;  // local time
    bool IsNeverEnd = false, IsEnableChallenge = false, IsFirstPlayFree = false, IsPaidWithSoftCoins = false,
         IsOnlyOneTimePlay = false, IsWorldCupTShirtRewards = false;
    static constexpr int MinStageSecureReward = 0;  // wins that the least coins take

    bool IsAHollidayEvent() const { return HolidayType != HolidayEType::NONE; }  // nothing asks yet
    std::string GetNameIconEvent() const;
    bool IsDownloadedImage() const { return !IconPath.empty(); }
    bool IsAWorldMatch() const;
    // The word of the reward code.
    static std::string GetTypeInString(RewardType type);
    bool AreALotOfRewards() const { return !FinalRewardJsonList.empty(); }
    // The side that the player has without choosing one; 0 when he must choose.
    int GetGivenTeam() const;

    static bool IsEnableEvent(const ChallengeData& data) { return data.IsEnableChallenge; }
    static bool IsBeginEvent(const ChallengeData& data);
    static bool IsTimeUp(const ChallengeData& data, const ChallengeHistoricalData& records);
    static bool IsInTimeCheckPlayerRecords(const ChallengeData& data, const ChallengeHistoricalData& records) {
        return !IsTimeUp(data, records);
    }
    static bool IsPlayerWin(const ChallengeData& data, const ChallengePlayerData& run,
                            const ChallengeHistoricalData& records);
    static bool IsPlayerLose(const ChallengeData& data, const ChallengePlayerData& run,
                             const ChallengeHistoricalData& records);
    static bool IsFinishedCurrentEvent();

    // --- of the run that the player is in
    float GetCurrentDifficulty() const;
    const FinalRewardData* GetCurrentFinalRewardJson() const;
    int CountFinalRewardsJson() const;
    bool IsKitAlone() const;  // that of his side, and nothing else
    std::string GetCurrentJSONRewardCode() const;

private:
    void AddWorldCupTShirtRewards();
    void MoveToCurrentEdition(int repeatDays, bool repeatsYearly);
};

}  // namespace kickvane

// What the events panel offers when no catalogue can be had.
#include "game/Challenges/ChallengeInfoState.h"

namespace kickvane {

// The text is one JSON array with two kinds of element. The first holds the panel's settings and a
// header whose IdChallenge list names the events; the other four are the events themselves, each
// with its own IDChallenge. The two keys differ in case, and the ids have to match letter for
// letter: an event that is added or renamed needs the same change in the header's list. For
// example, DEV_EVENT_1V1 stands fourth in the list and is the last element of the array.
const std::string& ChallengeInfoState::FallbackChallengeEventJson() {
    // The events differ only in id, name and ChallengeType, which runs from 0 to 3 in the order of
    // the list; a change to the shared values has to be made four times. TotalStages is 3 and
    // DifficultyForEachStage has three numbers, 0.8, 0.9 and 1.0, so change both together.
    // FinalReward and CoinsReward both carry the amount 1000. The raw literal ends only at its
    // json delimiter, so quotes need no escapes, but a note written inside would become part of
    // the text, and JSON has no comments.
    static const std::string text = R"json([
  {
    "MinLevelLimit": 0,
    "IsEnabledEvents": true,
    "EventHeaders": [
      {
        "TextHeader": "DEV",
        "IdChallenge": ["DEV_EVENT_OWN_TEAM", "DEV_EVENT_OTHER_TEAM", "DEV_EVENT_CHOOSE_TEAM", "DEV_EVENT_1V1"]
      }
    ]
  },
  {
    "IDChallenge": "DEV_EVENT_OWN_TEAM",
    "Name": {
      "English": "Dev Event Own Team",
      "Spanish": "Evento Dev Equipo Propio",
      "Chinese": "开发活动-本队",
      "ChineseSimplified": "开发活动-本队"
    },
    "Description": {
      "English": "Local fallback event for debugging.",
      "Spanish": "Evento local para depuracion.",
      "Chinese": "用于本地调试的兜底活动。",
      "ChineseSimplified": "用于本地调试的兜底活动。"
    },
    "ChallengeType": 0,
    "Teams": [1, 2, 3, 4],
    "TotalStages": 3,
    "EntryPrice": 0,
    "MaxNumLose": 3,
    "FinalReward": "Coins,1000",
    "CoinsReward": 1000,
    "MinCoinRewards": 50,
    "DifficultyForEachStage": [0.8, 0.9, 1.0],
    "Icon": "",
    "PlayerTeam": 0,
    "TeamsToChoose": [1, 2],
    "EnableDate": "01/01/2020 00:00",
    "DisableDate": "01/01/2099 00:00",
    "IsNeverEnd": true,
    "IsEnabled": true,
    "IsFirstPlayFree": true,
    "IsPaidWithSoftCoins": false,
    "IsOnlyOneTimePlay": false
  },
  {
    "IDChallenge": "DEV_EVENT_OTHER_TEAM",
    "Name": {
      "English": "Dev Event Other Team",
      "Spanish": "Evento Dev Otro Equipo",
      "Chinese": "开发活动-对方队",
      "ChineseSimplified": "开发活动-对方队"
    },
    "Description": {
      "English": "Local fallback event for debugging.",
      "Spanish": "Evento local para depuracion.",
      "Chinese": "用于本地调试的兜底活动。",
      "ChineseSimplified": "用于本地调试的兜底活动。"
    },
    "ChallengeType": 1,
    "Teams": [1, 2, 3, 4],
    "TotalStages": 3,
    "EntryPrice": 0,
    "MaxNumLose": 3,
    "FinalReward": "Coins,1000",
    "CoinsReward": 1000,
    "MinCoinRewards": 50,
    "DifficultyForEachStage": [0.8, 0.9, 1.0],
    "Icon": "",
    "PlayerTeam": 0,
    "TeamsToChoose": [1, 2],
    "EnableDate": "01/01/2020 00:00",
    "DisableDate": "01/01/2099 00:00",
    "IsNeverEnd": true,
    "IsEnabled": true,
    "IsFirstPlayFree": true,
    "IsPaidWithSoftCoins": false,
    "IsOnlyOneTimePlay": false
  },
  {
    "IDChallenge": "DEV_EVENT_CHOOSE_TEAM",
    "Name": {
      "English": "Dev Event Choose Team",
      "Spanish": "Evento Dev Elegir Equipo",
      "Chinese": "开发活动-选队",
      "ChineseSimplified": "开发活动-选队"
    },
    "Description": {
      "English": "Local fallback event for debugging.",
      "Spanish": "Evento local para depuracion.",
      "Chinese": "用于本地调试的兜底活动。",
      "ChineseSimplified": "用于本地调试的兜底活动。"
    },
    "ChallengeType": 2,
    "Teams": [1, 2, 3, 4],
    "TotalStages": 3,
    "EntryPrice": 0,
    "MaxNumLose": 3,
    "FinalReward": "Coins,1000",
    "CoinsReward": 1000,
    "MinCoinRewards": 50,
    "DifficultyForEachStage": [0.8, 0.9, 1.0],
    "Icon": "",
    "PlayerTeam": 0,
    "TeamsToChoose": [1, 2],
    "EnableDate": "01/01/2020 00:00",
    "DisableDate": "01/01/2099 00:00",
    "IsNeverEnd": true,
    "IsEnabled": true,
    "IsFirstPlayFree": true,
    "IsPaidWithSoftCoins": false,
    "IsOnlyOneTimePlay": false
  },
  {
    "IDChallenge": "DEV_EVENT_1V1",
    "Name": {
      "English": "Dev Event 1v1",
      "Spanish": "Evento Dev 1v1",
      "Chinese": "开发活动-1v1",
      "ChineseSimplified": "开发活动-1v1"
    },
    "Description": {
      "English": "Local fallback event for debugging.",
      "Spanish": "Evento local para depuracion.",
      "Chinese": "用于本地调试的兜底活动。",
      "ChineseSimplified": "用于本地调试的兜底活动。"
    },
    "ChallengeType": 3,
    "Teams": [1, 2, 3, 4],
    "TotalStages": 3,
    "EntryPrice": 0,
    "MaxNumLose": 3,
    "FinalReward": "Coins,1000",
    "CoinsReward": 1000,
    "MinCoinRewards": 50,
    "DifficultyForEachStage": [0.8, 0.9, 1.0],
    "Icon": "",
    "PlayerTeam": 0,
    "TeamsToChoose": [1, 2],
    "EnableDate": "01/01/2020 00:00",
    "DisableDate": "01/01/2099 00:00",
    "IsNeverEnd": true,
    "IsEnabled": true,
    "IsFirstPlayFree": true,
    "IsPaidWithSoftCoins": false,
    "IsOnlyOneTimePlay": false
  }
])json";
    // The static string is built on the first call and lives until the program ends, so the
    // returned reference stays valid.
    return text;
}

}  // namespace kickvane

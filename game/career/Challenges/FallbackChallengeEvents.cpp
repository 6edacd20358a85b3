#include "engine/core/Text.h"
#include "game/career/Challenges/ChallengeInfoState.h"

// What the events panel offers when no catalogue can be had: one event of each type.
namespace kickvane {
namespace {

constexpr std::string_view Head = R"json([
  {"MinLevelLimit": 0, "IsEnabledEvents": true,
   "EventHeaders": [{"TextHeader": "DEV", "IdChallenge":
     ["DEV_EVENT_OWN_TEAM", "DEV_EVENT_OTHER_TEAM", "DEV_EVENT_CHOOSE_TEAM", "DEV_EVENT_1V1"]}]})json";

constexpr std::string_view Event = R"json(,
  {"IDChallenge": "$id",
   "Name": {"English": "Dev Event $english", "Spanish": "Evento Dev $spanish", "Chinese": "开发活动-$chinese",
            "ChineseSimplified": "开发活动-$chinese"},
   "Description": {"English": "Local fallback event for debugging.",
                   "Spanish": "Evento local para depuracion.",
                   "Chinese": "用于本地调试的兜底活动。", "ChineseSimplified": "用于本地调试的兜底活动。"},
   "ChallengeType": $type, "Teams": [1, 2, 3, 4], "TotalStages": 3, "EntryPrice": 0, "MaxNumLose": 3,
   "FinalReward": "Coins,1000", "CoinsReward": 1000, "MinCoinRewards": 50, "DifficultyForEachStage": [0.8, 0.9, 1.0],
   "Icon": "", "PlayerTeam": 0, "TeamsToChoose": [1, 2],
   "EnableDate": "01/01/2020 00:00", "DisableDate": "01/01/2099 00:00", "IsNeverEnd": true, "IsEnabled": true,
   "IsFirstPlayFree": true, "IsPaidWithSoftCoins": false, "IsOnlyOneTimePlay": false})json";

struct EventKind {
    const char *id, *english, *spanish, *chinese;
};
constexpr EventKind EventKinds[] = {{"DEV_EVENT_OWN_TEAM", "Own Team", "Equipo Propio", "本队"},
                                    {"DEV_EVENT_OTHER_TEAM", "Other Team", "Otro Equipo", "对方队"},
                                    {"DEV_EVENT_CHOOSE_TEAM", "Choose Team", "Elegir Equipo", "选队"},
                                    {"DEV_EVENT_1V1", "1v1", "1v1", "1v1"}};

std::string Write() {
    std::string text(Head);
    for (int type = 0; const auto& [id, english, spanish, chinese] : EventKinds) {
        std::string event(Event);
        for (const auto& [mark, value] : {std::pair<const char*, std::string>{"$id", id},
                                          {"$english", english},
                                          {"$spanish", spanish},
                                          {"$chinese", chinese},
                                          {"$type", std::to_string(type)}})
            event = engine::ReplaceAll(std::move(event), mark, value);
        text += event;
        ++type;
    }
    return text + "\n]";
}

}  // namespace

const std::string& ChallengeInfoState::FallbackChallengeEventJson() {
    static const std::string text = Write();
    return text;
}

}  // namespace kickvane

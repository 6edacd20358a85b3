#include "game/pages/Ranking/RankingService.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "game/system/Saving/BuildSettings.h"

namespace kickvane {

engine::Task<std::optional<engine::Json>> RankingService::Ask(std::string what, engine::Json question) {
    constexpr double TimeLimit = 10;
    constexpr std::size_t Largest = 1 << 20;
    if (BuildSettings::RankingService().empty()) co_return std::nullopt;
    question.Set("time", engine::Clock::UtcNow().Text());
    const engine::HttpReply reply = co_await engine::HttpPostJson(BuildSettings::RankingService() + "/ranking/" + what,
                                                                  question.WriteTyped(), Largest, {}, TimeLimit);
    std::string error = reply.error;
    auto answer = reply.IsSuccess() ? engine::Json::Parse(reply.body, &error) : std::nullopt;
    if (!answer) engine::LogWarning("[RankingService] no {}: {}", what, error);
    if (answer && (*answer)["code"].Int() != 0) {
        engine::LogInfo("[RankingService] {} refused: {}", what, (*answer)["msg"].Text());
        answer.reset();
    }
    co_return answer;
}

}  // namespace kickvane

#pragma once

#include <optional>
#include <string>

#include "engine/storage/Json.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// Asks the service that ranks the players of the week.
class RankingService {
public:
    // "players", with what it needs to know. None without a usable answer; the log says why.
    static engine::Task<std::optional<engine::Json>> Ask(std::string what, engine::Json question);
};

}  // namespace kickvane

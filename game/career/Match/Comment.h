#pragma once

namespace kickvane {

// What a line of commentary tells, besides its words.
enum class Comment { Plain, Chance, Goal, Boo, Bench };

}  // namespace kickvane

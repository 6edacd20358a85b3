#pragma once

namespace kickvane {

// What a line of commentary tells, besides its words. The screen words a tactic's line itself.
enum class Comment { Plain, Chance, Goal, Boo, Bench, Tactic };

}  // namespace kickvane

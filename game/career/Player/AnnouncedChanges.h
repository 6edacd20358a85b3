#pragma once

#include <string_view>

namespace kickvane {

// What he has read that he gains or loses, and what comes true a moment later, so that he sees his bars move. It waits
// in his career: when the game ends in between, it comes true at the next start.
class AnnouncedChanges {
public:
    static constexpr const char* Energy = "Energy";

    static void Add(std::string_view what, int points);  // a relation, named as in RelacionesMNG, or Energy
    static int PointsFor(std::string_view what);         // that still wait
    static bool MakeNextTrue();                          // the oldest; false when there is none
    static void MakeAllTrue();
};

}  // namespace kickvane

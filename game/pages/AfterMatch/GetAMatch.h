#pragma once

#include <memory>

namespace kickvane {

class CompeticionBase;
class Encuentro;

// Another match of the matchday that the player has just played: that of the rival in the table if there is one. None
// when it can't be told.
std::shared_ptr<Encuentro> GetAMatch(const CompeticionBase& competition);

}  // namespace kickvane

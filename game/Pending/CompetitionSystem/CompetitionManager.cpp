/*
 * Defines Career as an empty class ahead of the defaulted constructor and destructor, with
 * start-up hooks that do nothing.
 */
#include "game/CompetitionSystem/CompetitionManager.h"

#include "game/CompetitionSystem/Temporada.h"

namespace kickvane {

class CompetitionManager::Career {};
CompetitionManager::CompetitionManager() = default;
CompetitionManager::~CompetitionManager() = default;
void CompetitionManager::OnCreated() {}
void CompetitionManager::OnStart() {}

}  // namespace kickvane

/*
 * Reports a menu at each call, and describes no fields.
 */
#include "game/Framework/OvGameManager.h"

namespace kickvane {

void OvGameManager::DescribeFields(engine::FieldList&) {}
void OvGameManager::OnCreated() {}
bool OvGameManager::IsMenu() const { return true; }

}  // namespace kickvane

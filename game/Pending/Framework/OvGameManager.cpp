#include "game/Framework/OvGameManager.h"

namespace kickvane {

void OvGameManager::DescribeFields(engine::FieldList&) {}
void OvGameManager::OnCreated() {}

}  // namespace kickvane

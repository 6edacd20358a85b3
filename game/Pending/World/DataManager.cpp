/*
 * Saving, describing fields and creation do nothing here; Notifications is an empty type, complete
 * before the destructor.
 */
#include "game/World/DataManager.h"

namespace kickvane {

struct DataManager::Notifications {};
DataManager::DataManager() = default;
DataManager::~DataManager() = default;
void DataManager::SavePlayerPrefs() {}
void DataManager::DescribeFields(engine::FieldList&) {}
void DataManager::OnCreated() {}

}  // namespace kickvane

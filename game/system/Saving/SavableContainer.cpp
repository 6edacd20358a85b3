#include "game/system/Saving/SavableContainer.h"

#include <algorithm>
#include <stdexcept>

#include "game/system/Basics/Contains.h"

namespace kickvane {

const SavableContainer::Held* SavableContainer::Find(std::type_index type) const {
    return FindIn(m_records, type, &Held::type);
}

SavableData* SavableContainer::TryGet(std::type_index type) const {
    const Held* held = Find(type);
    return held ? held->record.get() : nullptr;
}
SavableData& SavableContainer::Get(std::type_index type, const std::string& name) const {
    if (SavableData* record = TryGet(type)) return *record;
    throw std::out_of_range("[SavableContainer] 未注册类型 " + name);
}
SavableData* SavableContainer::TryGetByModuleId(std::string_view id) const {
    const auto found = std::ranges::find(m_records, id, &Held::moduleId);
    return found == m_records.end() ? nullptr : found->record.get();
}
SavableData& SavableContainer::GetByModuleId(std::string_view id) const {
    if (SavableData* record = TryGetByModuleId(id)) return *record;
    throw std::out_of_range("[SavableContainer] 未注册模块 " + std::string(id));
}
const std::string* SavableContainer::TryGetModuleId(std::type_index type) const {
    const Held* held = Find(type);
    return held ? &held->moduleId : nullptr;
}

SavableData& SavableContainer::GetOrCreate(const SavableType& type, const std::string& moduleId) {
    if (!Find(type.type)) Register(type.make(), moduleId);
    return *TryGet(type.type);
}

void SavableContainer::Register(std::unique_ptr<SavableData> record, const std::string& moduleId) {
    const SavableData& fresh = *record;
    const std::type_index type = typeid(fresh);
    const auto found = std::ranges::find(m_records, type, &Held::type);
    if (found == m_records.end()) {
        m_records.push_back({type, moduleId, std::move(record)});
        return;
    }
    found->moduleId = moduleId;
    std::swap(found->record, record);
    m_replaced.push_back(std::move(record));
}

std::vector<SavableData*> SavableContainer::All() const {
    std::vector<SavableData*> all;
    for (const Held& held : m_records) all.push_back(held.record.get());
    return all;
}

void SavableContainer::Dispose() {
    Entity::Dispose();
    m_records.clear();
    m_replaced.clear();
}

}  // namespace kickvane

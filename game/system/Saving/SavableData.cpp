#include "game/system/Saving/SavableData.h"

#include "game/system/Basics/Contains.h"
#include "game/system/Saving/SavableContainer.h"
#include "game/system/Saving/SaveCoordinator.h"

namespace kickvane {

std::string SavableData::ModuleId() const {
    const std::type_info& type = typeid(*this);
    if (ComponentFactory::HasSingletonComponent<SavableContainer>())
        if (const std::string* id = ComponentFactory::GetSingletonComponent<SavableContainer>()->TryGetModuleId(type))
            return *id;
    return ShortClassName(type);
}

void SavableData::RequestSave(SavePriority priority) const {
    if (ComponentFactory::HasSingletonComponent<SaveCoordinator>())
        ComponentFactory::GetSingletonComponent<SaveCoordinator>()->RequestSave(ModuleId(), priority);
}

std::vector<SavableType>& SavableDiscovery::All() {
    static std::vector<SavableType> all;
    return all;
}
const std::vector<SavableType>& SavableDiscovery::Discover() { return All(); }

const SavableType* SavableDiscovery::ResolveType(std::string_view name) {
    return FindIn(All(), name, &SavableType::name);
}

bool SavableDiscovery::Register(SavableType type) {
    All().insert(std::ranges::upper_bound(All(), type.name, {}, &SavableType::name), std::move(type));
    return true;
}

}  // namespace kickvane

/*
 * Passes an object's save request to the coordinator under its module id, and keeps a list of
 * savable types sorted by name. The id is looked up by the object's dynamic type, with the short
 * class name as fallback. Without a coordinator a request is dropped silently.
 */
#include "game/Persistence/SavableData.h"

#include <algorithm>

#include "game/Persistence/SavableContainer.h"
#include "game/Persistence/SaveCoordinator.h"

namespace kickvane {

std::string SavableData::ModuleId() const {
    const std::type_info& type = typeid(*this);
    if (ComponentFactory::HasSingletonComponent<SavableContainer>())
        if (const std::string* id = ComponentFactory::GetSingletonComponent<SavableContainer>()->FindModuleId(type))
            return *id;
    return ShortClassName(type);
}

void SavableData::RequestSave(SavePriority priority) const {
    if (ComponentFactory::HasSingletonComponent<SaveCoordinator>())
        ComponentFactory::GetSingletonComponent<SaveCoordinator>()->RequestSave(ModuleId(), priority);
}

std::vector<SavableType>& SavableType::All() {
    // Created at the first call, so types can register during static initialization, whatever the
    // order of the source files.
    static std::vector<SavableType> all;
    return all;
}
const std::vector<SavableType>& SavableType::Discover() { return All(); }

// The pointer goes into the vector: a later Register may move the elements and leave it dangling.
const SavableType* SavableType::Find(std::string_view name) {
    const auto found = std::ranges::find(All(), name, &SavableType::name);
    return found == All().end() ? nullptr : &*found;
}

bool SavableType::Register(SavableType type) {
    // Inserting behind equal names keeps the order of registration among them, so Find gives the
    // one registered first.
    All().insert(std::ranges::upper_bound(All(), type.name, {}, &SavableType::name), std::move(type));
    return true;
}

}  // namespace kickvane

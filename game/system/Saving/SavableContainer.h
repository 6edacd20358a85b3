#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "game/system/Saving/SavableData.h"
#include "game/system/Services/Entity.h"

namespace kickvane {

// Holds the one living record of each class. A loaded record replaces the fresh one, so ask for it whenever you need
// it:
//   SavableContainer::Instance()->Get<TTSideBarData>()
class SavableContainer : public Entity, public ISingleton {
public:
    static SavableContainer* Instance() { return ComponentFactory::GetSingletonComponent<SavableContainer>(); }

    // Raises std::out_of_range for a class that is not registered.
    SavableData& Get(std::type_index type, const std::string& name) const;
    template <typename T>
    T& Get() const {
        return static_cast<T&>(Get(typeid(T), ShortClassName<T>()));
    }
    template <typename T>
    T* TryGet() const {
        return static_cast<T*>(TryGet(std::type_index(typeid(T))));
    }
    SavableData* TryGet(std::type_index type) const;
    SavableData* TryGetByModuleId(std::string_view id) const;
    SavableData& GetByModuleId(std::string_view id) const;
    const std::string* TryGetModuleId(std::type_index type) const;  // none for a class that is not registered

    SavableData& GetOrCreate(const SavableType& type, const std::string& moduleId);
    // Replaces the record of the same class.
    void Register(std::unique_ptr<SavableData> record, const std::string& moduleId);
    // In the order in which their classes were first registered.
    std::vector<SavableData*> All() const;

    void Dispose() override;

private:
    struct Held {
        std::type_index type;
        std::string moduleId;
        std::unique_ptr<SavableData> record;
    };
    const Held* Find(std::type_index type) const;

    std::vector<Held> m_records;
    // Replaced ones: a screen that still holds one is not left with freed memory.
    std::vector<std::unique_ptr<SavableData>> m_replaced;
};

}  // namespace kickvane

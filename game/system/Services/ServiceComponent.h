#pragma once

#include <any>
#include <cstdint>
#include <memory>
#include <type_traits>
#include <typeindex>

#include "engine/core/Ref.h"
#include "game/system/Services/ClassNames.h"
#include "game/system/Services/FlowGroup.h"

namespace kickvane {

// Marks the classes of which one instance may serve the whole process, see ComponentFactory.
struct ISingleton {
protected:
    ~ISingleton() = default;
};

// A piece of the framework that is handed out and taken back by ComponentFactory, which owns it and uses it again.
class ServiceComponent : public engine::Trackable {
public:
    ServiceComponent* Parent = nullptr;  // the entity that owns it; none while free or unowned

    std::int64_t Id() const { return m_id; }  // of the current use, unique in the process
    bool IsDisposed() const { return m_id == 0; }
    // Work that ends when the component is released.
    FlowGroup& Flows() { return m_flows; }

    // Builds what one use needs. Overrides call the base first.
    virtual void OnAcquire(const std::any& userData);
    // Tears it down again.
    virtual void Dispose();

private:
    friend class ComponentFactory;
    std::int64_t m_id = 0;
    FlowGroup m_flows;
};

// What the factory must know of a class. All look-ups go by the exact class.
struct ComponentClass {
    const std::type_info* info;
    bool isSingleton;
    std::unique_ptr<ServiceComponent> (*make)();

    template <typename T>
    static const ComponentClass& Of() {
        static const ComponentClass one{&typeid(T), std::is_base_of_v<ISingleton, T>,
                                        []() -> std::unique_ptr<ServiceComponent> { return std::make_unique<T>(); }};
        return one;
    }
    const std::string& Name() const { return FullClassName(*info); }
};

}  // namespace kickvane

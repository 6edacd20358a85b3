#pragma once

#include <exception>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>

#include "engine/scene/Scenes.h"

namespace engine {

// How things of one class are read. Every class with a Load(address) that gives a shared pointer is an asset.
struct AssetType {
    std::type_index type;
    std::shared_ptr<const void> (*load)(std::string_view address);
    void (*forget)(std::string_view address);  // drops what the class keeps of it; may be none

    template <typename T>
    static const AssetType& Of() {
        static const AssetType one{
            typeid(T), [](std::string_view address) -> std::shared_ptr<const void> { return T::Load(address); },
            ForgetOf<T>()};
        return one;
    }

private:
    template <typename T>
    static auto ForgetOf() -> void (*)(std::string_view) {
        if constexpr (requires { T::Forget(std::string_view()); })
            return [](std::string_view address) { T::Forget(address); };
        return nullptr;
    }
};

// A hold on one thing of a package, from the moment when its load begins. What no handle holds can be unloaded.
class PackageHandle {
public:
    enum class Kind { Asset, RawFile, Scene };

    ~PackageHandle() { Release(); }
    PackageHandle(const PackageHandle&) = delete;
    PackageHandle& operator=(const PackageHandle&) = delete;

    Kind GetKind() const { return m_kind; }
    const std::string& Address() const { return m_address; }
    bool IsDone() const { return m_isDone; }       // loaded or failed
    float Progress() const { return m_progress; }  // 0 to 1; a suspended scene waits at 0.9
    // False once it is released, and for a scene once that is unloaded.
    bool IsValid() const;
    // Done, and there is something. Throws what its load threw.
    bool HasLoaded() const;
    void Release();

    // --- by kind; none for another kind, for another class, and after a failure
    template <typename T>
    std::shared_ptr<const T> Asset() const {
        return std::static_pointer_cast<const T>(Asset(&AssetType::Of<T>()));
    }
    std::shared_ptr<const void> Asset(const AssetType* type) const {
        return IsValid() && type && type == m_type ? m_asset : nullptr;
    }
    std::optional<std::string> Bytes() const;
    std::string LocalPath() const;  // the raw file on disk; it is written there when it lies in a bundle
    engine::Scene* Scene() const { return IsValid() ? m_scene.Get() : nullptr; }
    bool Unsuspend();  // lets a scene that was loaded suspended begin
    void UnloadScene();

private:
    friend class Package;
    friend class AssetQueue;
    PackageHandle(Kind kind, std::string address, const AssetType* type)
        : m_kind(kind), m_address(std::move(address)), m_type(type) {}

    Kind m_kind;
    std::string m_address;
    const AssetType* m_type;
    std::shared_ptr<const void> m_asset, m_hold;
    std::exception_ptr m_error;
    Ref<engine::Scene> m_scene;
    std::string m_copyFolder;  // for files that need a place on disk
    float m_progress = 0;
    bool m_isDone = false, m_isReleased = false, m_isSuspended = false;
};

}  // namespace engine

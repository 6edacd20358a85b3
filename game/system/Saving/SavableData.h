#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/core/Text.h"
#include "engine/storage/BinaryRecord.h"
#include "engine/tasks/Task.h"
#include "game/system/Services/ClassNames.h"

namespace kickvane {

// How long a change may wait for more before it is written: 10, 3 or 1 seconds, or not at all.
enum class SavePriority { Low, Normal, High, Critical };

// A small record of which one lives for the whole run, loaded at login and written after every change. Its class names
// its members and is registered in its .cpp file:  KICKVANE_SAVABLE(TTSideBarData);
class SavableData : public engine::Record {
public:
    std::string ModuleId() const;

protected:
    // Called by the record's own setters.
    void RequestSave(SavePriority priority) const;
};

// A record that finishes its set-up once all records are loaded.
class IInit {
public:
    virtual void Init() = 0;

protected:
    ~IInit() = default;
};
class IInitAsync {
public:
    virtual engine::Task<> InitAsync() = 0;

protected:
    ~IInitAsync() = default;
};

// What is known of a savable class.
struct SavableType {
    std::type_index type = typeid(void);
    std::string name;
    std::unique_ptr<SavableData> (*make)() = nullptr;
};

// How a record is kept unless its entry in the data system says otherwise.
struct SavableDefaults {
    static constexpr std::string_view Folder = "Saves";
    static std::string GetModuleId(const SavableType& type) { return type.name; }
    static std::string GetRelativePath(const SavableType& type) {
        return engine::format("{}/{}.mpack", Folder, GetModuleId(type));
    }
};

// Knows all savable classes of the program.
class SavableDiscovery {
public:
    static const std::vector<SavableType>& Discover();             // sorted by name
    static const SavableType* ResolveType(std::string_view name);  // none for a name that there is not

    template <typename T>
    static bool Register() {
        return Register(
            {typeid(T), ShortClassName<T>(), []() -> std::unique_ptr<SavableData> { return std::make_unique<T>(); }});
    }

private:
    static bool Register(SavableType type);
    static std::vector<SavableType>& All();
};

#define KICKVANE_SAVABLE(Class) static const bool Class##_savable = ::kickvane::SavableDiscovery::Register<Class>()

}  // namespace kickvane

#pragma once

#include <string_view>

namespace engine {
class ComponentType;
}

namespace kickvane {

// A relation, skill or other value that popups show as a bar.
struct BarKind {
    std::string_view type;  // one of PopUpBarConfig's
    const char *key, *icon;
    const engine::ComponentType& (*updater)();  // the component that lets a bar follow the career, or none
};

const BarKind* FindBarKind(std::string_view type);  // or none

}  // namespace kickvane

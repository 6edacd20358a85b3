#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"

namespace kickvane {

class ProgressBarUpdater;

// A relation, skill or other value that is shown as a bar.
struct BarKind {
    std::string_view type;  // one of PopUpBarConfig's
    const char *key, *icon;
    const engine::ComponentType& (*updater)();  // the component that lets a bar follow the career, or none

    ProgressBarUpdater* AddUpdater(engine::SceneObject& bar) const;
};

const BarKind* FindBarKind(std::string_view type);  // or none

// By how much a bar moves, in the colour of rising or falling.
void WriteChange(engine::Label& label, int percent);

}  // namespace kickvane

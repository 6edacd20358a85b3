#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/pitch/Basics/ActionType.h"

namespace kickvane {

// What a play changes about one action of one footballer. A reaction without action takes the transition away.
struct IACFGReactions {
    IATransition razon = IATransition::None;
    ActionType accion = ActionType::None;
    void DescribeFields(engine::FieldList& fields) {
        fields("razon", razon);
        fields("accion", accion);
    }
};

struct IAConfigure {
    ActionType IA = ActionType::None;
    std::string ConfigType = "None";  // "Waypoint/" and how to walk the points
    engine::Ref<engine::SceneObject> Gameobject;
    float Value = 0;  // pause at each point in seconds; 888 for a different one each time
    std::vector<IACFGReactions> reactions;
    void DescribeFields(engine::FieldList& fields) {
        fields("IA", IA);
        fields("ConfigType", ConfigType);
        fields.Optional("Gameobject", Gameobject);
        fields("Value", Value);
        fields("reactions", reactions);
    }
};

}  // namespace kickvane

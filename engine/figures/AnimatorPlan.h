#pragma once

#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

class Model;
struct ClipData;

// What an animator can do: its parameters, states and the ways between them. A file NAME.animator:
//
//   <animator clips="Assets/…/match_clips_field; Assets/…/match_clips_joy">
//     <parameter name="Speed"/>                            every one is a number; a trigger falls back to 0 once used
//     <parameter name="CogerCentro" trigger="true"/>
//     <state name="Idle"/>                                 the first state is where it starts; its clip has its name
//     <state name="Jump" clip="AnimSaltos" then="Idle"/>   goes on by itself at its end
//     <state name="Dive" then="Idle" by="Altura"> <clip name="Dive.Low" at="0"/> <clip name="Dive.High" at="1"/>
//     </state> <go from="Idle" to="Jump" if="Height > 2 and !Tired" fade="0.1"/>
//   </animator>
//
// from="Locomotion.*" means every state that starts so, from="*" any. The first way that is open is taken.
// A state moves its object as its clips do. With pace="4" it moves by that many units a second for each unit of the
// parameter `speed`, and picks among its clips those that were made for this velocity:
//   speed="Speed" way="Direction"        ahead, turned by an angle in degrees; way can be a number, too
//   wayX="DirectionX" wayZ="DirectionZ"  towards a point given in its own space
//   if="LookAtMotion"                    the way counts only then
//   turn="AngularSpeed"                  turns by that many degrees a second, unless the way counts
//   until="0.35"                         stands still after that many seconds
class AnimatorPlan {
public:
    static std::shared_ptr<const AnimatorPlan> Load(std::string_view address);
    static std::shared_ptr<const AnimatorPlan> FromText(std::string_view text, std::string name = "a text");

    struct Parameter {
        std::string name;
        float value = 0;
        bool trigger = false;
    };
    struct Condition {
        enum class Kind { Above, Below, Equal, NotEqual } kind = Kind::NotEqual;
        int parameter = 0;
        float value = 0;
    };
    // A parameter, or else a fixed number.
    struct Value {
        int parameter = -1;
        float number = 0;
    };
    struct StateClip {
        std::shared_ptr<const ClipData> data;
        float at = 0;
    };
    struct State {
        std::string name;
        std::vector<StateClip> clips;
        int by = -1, then = -1;
        float fade = 0.15F, rate = 1;
        float pace = 0, until = std::numeric_limits<float>::max();
        Value speed{-1, 1}, way, wayX, wayZ, turn;
        std::vector<Condition> wayIf;
        bool towards = false;                            // wayX and wayZ count
        float most = std::numeric_limits<float>::max();  // of the speed
    };
    struct Step {
        std::string from;
        int to = 0;
        float fade = 0.15F;
        std::vector<Condition> conditions;
    };

    const std::string& Name() const { return m_name; }
    const std::vector<Parameter>& Parameters() const { return m_parameters; }
    const std::vector<State>& States() const { return m_states; }
    const std::vector<Step>& Steps() const { return m_steps; }
    int FindParameter(std::string_view name) const;
    int FindState(std::string_view name) const;

private:
    friend class AnimatorPlanReader;
    std::string m_name;
    std::vector<std::shared_ptr<const Model>> m_models;
    std::vector<Parameter> m_parameters;
    std::vector<State> m_states;
    std::vector<Step> m_steps;
};

}  // namespace engine

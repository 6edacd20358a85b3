#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct ClipData;

// The clips that an animator can play. A file NAME.animator:
//
//   <animator clips="Assets/…/menu_clips_menu; Assets/…/menu_clips_joy">
//     <state name="Idle"/>                          plays the clip of its name; the first one is where it starts
//     <state name="AnimSaltos" then="AnimAnimar"/>  goes on by itself at its end
//   </animator>
class AnimatorPlan {
public:
    static std::shared_ptr<const AnimatorPlan> Load(std::string_view address);

    struct State {
        std::string name;
        std::shared_ptr<const ClipData> clip;
        int then = -1;
    };
    const std::string& Name() const { return m_name; }
    const std::vector<State>& States() const { return m_states; }
    int FindState(std::string_view name) const;  // -1 for none

private:
    std::string m_name;
    std::vector<State> m_states;
};

}  // namespace engine

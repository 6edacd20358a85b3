#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/tasks/Scheduler.h"

namespace kickvane {

// The girl who shows a new player around: her face at one side of the page, what she says in a balloon at one of four
// heights. The menu and the match have one each.
class TutorialGuide : public engine::Component {
public:
    enum class Side { None = -1, Left, Right };
    enum class Height { Bottom = -1, Middle, Top, Middle2 };  // others: where she last spoke

    // Comes in after the delay, in real time.
    void Show(Side side, Height height, const std::string& text, float delay);
    void ChangeText(const std::string& text);
    void Hide(bool instant);
    bool IsShown() const { return m_isShown; }
    // Keeps taps from what lies below.
    void TakeTaps();
    // Says that a tap leads on.
    void AwaitTap();

    void OnCreated() override;
    void OnLateFrame() override;

private:
    engine::Task<> Enter(float delay);
    engine::Task<> Leave();

    engine::Ref<engine::SceneObject> m_girl, m_balloon, m_collider;
    engine::TaskHandle m_move;
    bool m_isShown = false;
};

}  // namespace kickvane

#include "game/pages/Guide/UIFadePanel.h"

#include "engine/input/Input.h"
#include "engine/tasks/Waits.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

ENGINE_COMPONENT(UIFadePanel);

void UIFadePanel::BeginFadeIn() {
    Object().SetActive(true);
    Run(Stay(*Find<engine::TweenAlpha>("Base_Collider")));
}

engine::Task<> UIFadePanel::Stay(engine::TweenAlpha& fade) {
    constexpr float DeafSeconds = 0.5F, StaySeconds = 2;
    co_await engine::Seconds(DeafSeconds);
    co_await engine::Until([&fade] { return !fade.IsPlaying() || engine::Input::PressBegan(); });
    fade.JumpToEnd();
    co_await engine::NextFrame();  // a press that hurried it in doesn't send it away
    co_await WaitForSecondsOrTap(StaySeconds);
    co_await BeginFadeOut(fade);
}

engine::Task<> UIFadePanel::BeginFadeOut(engine::TweenAlpha& fade) {
    fade.PlayReverse();
    OnFadeEndCallback();
    co_await engine::Until([&fade] { return !fade.IsPlaying(); });
    Object().SetActive(false);
}

}  // namespace kickvane

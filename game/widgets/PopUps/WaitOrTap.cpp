#include "game/widgets/PopUps/WaitOrTap.h"

#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/LateTap.h"
#include "engine/ui/Touch.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Bars/OvUpdater.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

static bool PressBegan() {
    if (!engine::TapBegan()) return false;
    const engine::SceneObject* pressed = engine::Touch::ObjectAt(engine::Input::Position());
    return !pressed || !pressed->IsBelow(OvPopUpMNG::Required().CurrentPopUp());
}

engine::Task<bool> WaitForSecondsOrTap(float seconds, std::function<void()> onPress) {
    while (seconds > 0) {
        if (!engine::Clock::IsHeld()) seconds -= engine::Clock::RealFrameSeconds();
        const bool pressed = PressBegan();
        if (pressed && onPress) onPress();
        co_await engine::NextFrame();
        if (pressed) co_return true;
    }
    co_return false;
}

engine::Task<bool> WaitForSecondsOrTap(float seconds, LabelLerper* label) {
    return WaitForSecondsOrTap(seconds, [counted = engine::Ref<LabelLerper>(label)] { counted->Stop(); });
}

engine::Task<bool> WaitForSecondsOrTapUpdaters(float seconds, OvUpdater* updater) {
    return WaitForSecondsOrTap(seconds, [moved = engine::Ref<OvUpdater>(updater)] { moved->SetValue(); });
}

engine::Task<> WaitForTap() {
    while (!PressBegan()) co_await engine::NextFrame();
    co_await engine::NextFrame();
}

}  // namespace kickvane

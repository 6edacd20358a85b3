/*
 * Coroutines that hold a sequence for some seconds or until a press. The two longer forms build on
 * the plain wait and act only when a press has cut it short.
 */
#include "game/MatchScreens/PostMatch/WaitOrTap.h"

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/input/Input.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "game/Menus/Updaters/BaseLerper.h"
#include "game/Menus/Updaters/OvUpdater.h"

namespace kickvane {

engine::Task<bool> WaitOrTap(float seconds) {
    // The press is looked for before the frame is given up, so one in the calling frame counts.
    // With zero seconds or fewer no press is looked for, and the result is false.
    while (seconds > 0) {
        seconds -= engine::Clock::FrameSeconds();
        if (engine::Input::PressBegan()) co_return true;
        co_await engine::NextFrame();
    }
    co_return false;
}

engine::Task<> WaitOrTap(float seconds, float value, LabelLerper* label) {
    // The label may be gone by the end of the wait, so it is tested again before use.
    const engine::Ref<LabelLerper> counted = label;
    if (!co_await WaitOrTap(seconds) || !counted) co_return;
    counted->Stop();
    counted->Get<engine::Label>()->SetText(engine::ShortestText(value));
}

engine::Task<> WaitOrTap(float seconds, OvUpdater* updater) {
    const engine::Ref<OvUpdater> moved = updater;
    if (!co_await WaitOrTap(seconds) || !moved) co_return;
    moved->StopUpdaterAnimations();
    moved->SetValue();
}

engine::Task<> WaitForTap() {
    while (!engine::Input::PressBegan()) co_await engine::NextFrame();
    co_await engine::NextFrame();
}

}  // namespace kickvane

#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Tween.h"

namespace kickvane {

// Fades in by the tween of its child "Base_Collider", stays for two seconds or until a tap, and fades out.
class UIFadePanel : public engine::Component {
public:
    engine::Event<> OnFadeEndCallback;  // as it begins to fade out

    void BeginFadeIn();

private:
    engine::Task<> Stay(engine::TweenAlpha& fade);
    engine::Task<> BeginFadeOut(engine::TweenAlpha& fade);
};

}  // namespace kickvane

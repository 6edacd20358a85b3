#include <array>

#include "engine/core/Random.h"
#include "engine/figures/Animator.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/PlayTween.h"

namespace kickvane {

// Plays the tweens of its object's PlayTween now and again: the light that crosses a button.
class UIReflection : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override { fields("interval", m_interval); }
    void OnEnabled() override { Every(0, m_interval, &UIReflection::Shine); }
    void OnDisabled() override { CancelAllAfter(); }

private:
    void Shine() {
        if (auto* tweens = Get<engine::PlayTween>()) tweens->Play();
    }

    float m_interval = 10;  // seconds
};

// The position tween of its object starts from where a layout has put the object.
// On no screen yet.
class TweenFixX : public engine::Component {
public:
    void OnEnabled() override { Routine(TakePlace()); }

private:
    engine::Task<> TakePlace() {
        co_await engine::EndOfFrame();
        if (auto* tween = Get<engine::TweenPosition>()) tween->SetFrom(Object().LocalPosition());
    }
};

// A figure in the background: it walks, and does something with its hands or head, each from its own moment on.
// On no screen yet.
class RandAnimFrame : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override { fields("muteExtraAnims", m_muteExtraAnims); }

    void OnStart() override {
        constexpr std::array idles{"CalentamientoManos", "EsperaNormal00", "EsperaNormal01",
                                   "MovimientoCabeza",   "Nada",           "EsperaNormal02"};
        constexpr int last = static_cast<int>(idles.size()) - 1;
        auto* animator = Get<engine::Animator>();
        if (!animator) return;
        const int idle = engine::LooksRandom().Int(0, last + 1);
        const float start = engine::LooksRandom().Real(0, 1);
        animator->Play("Walk", start);
        if (m_muteExtraAnims) return;
        animator->Play(idles[static_cast<std::size_t>(idle)], start);
    }

private:
    bool m_muteExtraAnims = false;
};

ENGINE_COMPONENT(UIReflection);
ENGINE_COMPONENT(TweenFixX);
ENGINE_COMPONENT(RandAnimFrame);

}  // namespace kickvane

/*
 * Three small helpers that set things in motion on the object they lie on. One replays its tweens
 * at an interval until it is disabled, one corrects the start of a position tween, and one starts
 * a figure at a random point of its walk. Each does nothing if its object lacks the component it
 * drives.
 */
#include "game/Menus/Widgets/Motions.h"

#include <array>

#include "engine/core/Random.h"
#include "engine/figures/Animator.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/PlayTween.h"

namespace kickvane {

ENGINE_COMPONENT(UIReflection);
ENGINE_COMPONENT(TweenFixX);
ENGINE_COMPONENT(RandAnimFrame);

void UIReflection::DescribeFields(engine::FieldList& fields) { fields("interval", m_interval); }
void UIReflection::OnEnabled() { Every(0, m_interval, &UIReflection::Shine); }
void UIReflection::OnDisabled() { CancelAllAfter(); }
void UIReflection::Shine() {
    if (auto* tweens = Get<engine::PlayTween>()) tweens->Play();
}

void TweenFixX::OnEnabled() { Routine(TakePlace()); }
engine::Task<> TweenFixX::TakePlace() {
    // Waits until the frame ends, as a layout may still move the object during it. Read earlier,
    // the position could be the one from before the layout.
    co_await engine::EndOfFrame();
    if (auto* tween = Get<engine::TweenPosition>()) tween->SetFrom(Object().LocalPosition());
}

void RandAnimFrame::DescribeFields(engine::FieldList& fields) { fields("muteExtraAnims", m_muteExtraAnims); }

void RandAnimFrame::OnStart() {
    constexpr std::array idles{"CalentamientoManos", "EsperaNormal00", "EsperaNormal01",
                               "MovimientoCabeza",   "Nada",           "EsperaNormal02"};
    constexpr int last = static_cast<int>(idles.size()) - 1;
    auto* animator = Get<engine::Animator>();
    if (!animator) return;
    // Used as an index into the six names, so it has to stay within 0 to 5.
    const int idle = engine::LooksRandom().Int(0, last + 1);
    const float start = engine::LooksRandom().Real(0, 1);
    animator->Play("Walk", start);
    if (m_muteExtraAnims) return;
    animator->Play(idles[static_cast<std::size_t>(idle)], start);
    // The first four idles pass on their number plus one, so "MovimientoCabeza" at index 3 sets 4.
    // "Nada" and "EsperaNormal02" leave the animator's number as it was.
    if (idle < 4) animator->SetNumber("Random", static_cast<float>(idle + 1));
}

}  // namespace kickvane

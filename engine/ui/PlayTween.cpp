#include "engine/ui/PlayTween.h"

#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"

namespace engine {

ENGINE_COMPONENT(PlayTween);

void PlayTween::DescribeFields(FieldList& fields) {
    fields.Optional("target", m_target);
    fields("group", m_group);
    fields("delay", m_delay);
    fields("withChildren", m_withChildren);
    fields("restarts", m_restarts);
    fields("hidesAfterReverse", m_hidesAfterReverse);
    fields("when", m_when);
}

void PlayTween::OnCreated() {
    if (m_when != When::Tapped) return;
    if (Button* button = Get<Button>()) button->Tapped.Add(this, &PlayTween::OnTapped);
}

void PlayTween::OnEnabled() {
    if (m_when == When::Shown) Play();
}

SceneObject* PlayTween::Target() const { return m_target ? m_target.Get() : &Object(); }

void PlayTween::Play(bool forward) {
    if (!IsEnabled()) return;
    if (m_delay > 0)
        Run(PlayLater(forward));
    else
        PlayNow(forward);
}

Task<> PlayTween::PlayLater(bool forward) {
    co_await RealSeconds(m_delay);
    PlayNow(forward);
}

void PlayTween::PlayNow(bool forward) {
    SceneObject* target = Target();
    m_forward = forward;
    if (!target->IsActiveSelf()) target->SetActive(true);
    const std::vector<Tween*> found = m_withChildren ? target->GetAllInChildren<Tween>() : target->GetAll<Tween>();
    std::vector<Ref<Tween>> tweens;
    for (Tween* tween : found)
        if (tween->Group() == m_group) tweens.emplace_back(tween);
    // Counted before any plays: those without a duration end at once.
    m_left = static_cast<int>(tweens.size());
    for (const Ref<Tween>& tween : tweens) {
        if (!tween) continue;
        tween->Finished.AddOnce(this, &PlayTween::OnOneFinished);
        if (m_restarts) forward ? tween->JumpToStart() : tween->JumpToEnd();
        tween->Play(forward);
    }
    if (tweens.empty()) End();
}

void PlayTween::OnOneFinished() {
    if (m_left > 0 && --m_left == 0) End();
}

void PlayTween::End() {
    if (!m_forward && m_hidesAfterReverse) Target()->SetActive(false);
    Finished();
}

}  // namespace engine

#include "engine/ui/PlayTween.h"

namespace engine {

ENGINE_COMPONENT(PlayTween);

void PlayTween::DescribeFields(FieldList& fields) {
    fields("group", m_group);
    fields("withChildren", m_withChildren);
}

void PlayTween::Play(bool forward) {
    if (!IsEnabled()) return;
    Object().SetActive(true);
    const std::vector<Tween*> found = m_withChildren ? Object().GetAllInChildren<Tween>() : Object().GetAll<Tween>();
    std::vector<Ref<Tween>> tweens;
    for (Tween* tween : found)
        if (tween->Group() == m_group) tweens.emplace_back(tween);
    for (const Ref<Tween>& tween : tweens) {
        if (!tween) continue;
        forward ? tween->JumpToStart() : tween->JumpToEnd();
        tween->Play(forward);
    }
}

}  // namespace engine

#pragma once

#include "engine/ui/Tween.h"

namespace engine {

// Plays all tweens of one group on an object, or also below it, and tells when the last one ended.
// <PlayTween group="2" target="Panel_Info" withChildren="true" when="tapped"/>
class PlayTween : public Component {
public:
    enum class When { Asked, Shown, Tapped };
    Event<> Finished;

    // From the beginning. A hidden target is shown before. Nothing happens while the component is switched off.
    void Play(bool forward = true);
    SceneObject* Target() const;
    void SetTarget(SceneObject* target) { m_target = target; }
    int Group() const { return m_group; }
    void SetGroup(int group) { m_group = group; }
    void SetDelay(float seconds) { m_delay = seconds; }
    bool IsPlaying() const { return m_left > 0; }

    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnEnabled() override;

private:
    Task<> PlayLater(bool forward);
    void PlayNow(bool forward);
    void OnTapped() { Play(); }
    void OnOneFinished();
    void End();

    Ref<SceneObject> m_target;
    int m_group = 0, m_left = 0;
    float m_delay = 0;
    bool m_withChildren = false, m_forward = true, m_restarts = true, m_hidesAfterReverse = false;
    When m_when = When::Asked;
};

}  // namespace engine

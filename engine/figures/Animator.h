#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/figures/AnimatorPlan.h"
#include "engine/figures/Clip.h"
#include "engine/figures/Pose.h"
#include "engine/scene/Component.h"

namespace engine {

class Skeleton;

// Plays a figure's clips by a plan.  <Animator plan="Assets/…/Footballer" state="Idle" start="0.5" speed="1"/>
// Moves every frame in game time, after all frame hooks and before the late ones.
class Animator : public Component {
public:
    // At once, or blending over, from any point of it.
    void Play(std::string_view state, float startPart = 0, float fadeSeconds = 0);
    // What it plays, or is changing to; empty without a plan.
    std::string CurrentState() const;

    void SetPlan(std::string_view address);
    const AnimatorPlan* GetPlan() const { return m_plan.get(); }
    void SetSpeed(float speed) { m_speed = speed; }

    // What all animators do in a frame; called by the main loop.
    static void MoveAll(float seconds);

    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct Playing {
        int state = -1;
        float part = 0;  // where it is in its clip
    };
    const Clip& ClipOf(const Playing& playing);
    void Start(int state, float part, float fade);
    void GoOn();
    void Move(float seconds);
    // How far the state moves its object in this time, in the object's own space.
    Clip::Way Advance(Playing& playing, float seconds);
    void MoveObject(const Clip::Way& way);

    std::string m_planAddress, m_startState;
    float m_startPart = 0, m_speed = 1;
    bool m_movesObject = true;
    std::shared_ptr<const AnimatorPlan> m_plan;
    std::vector<std::shared_ptr<const Clip>> m_clips;  // by state, laid out when first played
    Ref<Skeleton> m_skeleton;
    Playing m_current, m_next;
    float m_faded = 0, m_fade = 0;
    bool m_frozen = false;  // the current state was left in the middle of a change: its last pose stands for it
    Pose m_frozenPose, m_pose;
};

}  // namespace engine

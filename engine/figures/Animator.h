#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/figures/AnimatorPlan.h"
#include "engine/figures/Clip.h"
#include "engine/figures/Pose.h"
#include "engine/scene/Component.h"

namespace engine {

class Skeleton;

enum class Hand { Left, Right };

// Plays a figure's clips by a plan.  <Animator plan="Assets/…/Footballer" state="Idle" start="0.5" speed="1"/>
// Moves every frame in game time, after all frame hooks and before the late ones. Angles are degrees to the right.
class Animator : public Component {
public:
    // --- parameters; unknown names are an error line
    void SetNumber(std::string_view name, float value);
    // Comes near the value within about that many seconds.
    void SetNumber(std::string_view name, float value, float dampSeconds, float frameSeconds);
    void SetBool(std::string_view name, bool value) { SetNumber(name, value ? 1 : 0); }
    void SetTrigger(std::string_view name) { SetNumber(name, 1); }
    float GetNumber(std::string_view name) const;

    // --- states
    // While it changes from one state to the next, both are told; else the next one is empty.
    const std::string& CurrentState() const;
    const std::string& NextState() const;
    float NextLength() const { return LengthOf(m_next); }
    bool HasState(std::string_view name) const;
    // At once, or blending over, from any point of it.
    void Play(std::string_view state, float startPart = 0, float fadeSeconds = 0);
    void SetPlan(std::string_view address);
    const AnimatorPlan* GetPlan() const { return m_plan.get(); }

    float Speed() const { return m_speed; }
    void SetSpeed(float speed) { m_speed = speed; }

    // The names of a clip's events as their time is reached.
    Event<const std::string&> ClipEvent;

    // --- aiming, after the clip was applied. Ask for it again in every frame, best in a handler of Aiming.
    Event<> Aiming;
    void LookAt(Vector3 worldPoint, float weight);
    void Reach(Hand hand, Vector3 worldPoint, float weight);

    // What all animators do in a frame; called by the main loop.
    static void MoveAll(float seconds);

    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct Playing {
        int state = -1;
        float part = 0, before = 0;  // where it is in its clips, and was a frame ago
        float seconds = 0;
        bool wrapped = false;
        std::vector<float> weights;  // of the state's clips
    };
    struct Aim {
        Vector3 point;
        float weight = 0;
    };
    using Clips = std::vector<std::shared_ptr<const Clip>>;
    const Clips& ClipsOf(int state) const;
    float LengthOf(const Playing& playing) const;
    float Read(const AnimatorPlan::Value& value) const;
    bool Holds(const std::vector<AnimatorPlan::Condition>& conditions) const;
    void Start(int state, float part, float fade);
    void TakeSteps();
    void Move(float seconds);
    // How far the state moves its object in this time, in the object's own space.
    Clip::Way Advance(Playing& playing, float seconds);
    Vector3 WantedVelocity(const Playing& playing) const;
    void Weigh(Playing& playing, Vector3 velocity) const;
    void MoveObject(const Clip::Way& way);
    void RaiseEvents();
    void SamplePose(const Playing& playing, Pose& pose);
    void ApplyAims();
    void TurnHead(Vector3 point, float weight);
    void StretchArm(Hand hand, Vector3 point, float weight);
    void TurnBone(int bone, const Quaternion& turn);  // turn is in the figure's space

    std::string m_planAddress, m_startState;
    float m_startPart = 0, m_speed = 1;
    bool m_movesObject = true;
    std::shared_ptr<const AnimatorPlan> m_plan;
    std::vector<float> m_parameters;
    mutable std::vector<Clips> m_clips;  // by state, laid out when first played
    Ref<Skeleton> m_skeleton;
    Playing m_current, m_next;
    float m_faded = 0, m_fade = 0;
    bool m_frozen = false;  // the current state was left in the middle of a change: its last pose stands for it
    Pose m_frozenPose, m_pose, m_sample;
    Aim m_look, m_reach[2];
};

}  // namespace engine

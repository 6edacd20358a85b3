#include "engine/figures/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/figures/Skeleton.h"
#include "engine/scene/Runtime.h"

namespace engine {

ENGINE_COMPONENT(Animator);

namespace {

std::vector<Animator*>& Running() {
    static std::vector<Animator*> animators;
    return animators;
}

const bool g_added = Runtime::AddWork(FramePoint::Late, [] { Animator::MoveAll(Clock::FrameSeconds()); });

}  // namespace

// --- states

std::string Animator::CurrentState() const {
    const Playing& leading = m_next.state >= 0 ? m_next : m_current;
    return leading.state < 0 ? "" : m_plan->States()[std::size_t(leading.state)].name;
}

void Animator::Play(std::string_view state, float startPart, float fadeSeconds) {
    const int number = m_plan ? m_plan->FindState(state) : -1;
    if (number >= 0)
        Start(number, startPart, fadeSeconds);
    else
        LogError("{} has no state {}{}", Object().Path(), state, m_plan ? " in " + m_plan->Name() : "");
}

void Animator::SetPlan(std::string_view address) {
    auto plan = AnimatorPlan::Load(address);
    if (!plan || plan == m_plan) return;
    m_plan = std::move(plan);
    m_clips.assign(m_plan->States().size(), nullptr);
    m_current = m_next = {};
    if (!m_plan->States().empty()) Start(0, 0, 0);
}

const Clip& Animator::ClipOf(const Playing& playing) {
    std::shared_ptr<const Clip>& clip = m_clips[std::size_t(playing.state)];
    if (!clip) clip = Clip::For(m_plan->States()[std::size_t(playing.state)].clip, *m_skeleton);
    return *clip;
}

void Animator::Start(int state, float part, float fade) {
    const Playing fresh{state, std::clamp(part, 0.0F, 1.0F)};
    if (fade <= 0) {
        m_current = fresh;
        m_next = {};
        m_frozen = false;
        return;
    }
    if (m_next.state >= 0) {
        m_current = m_next;
        std::swap(m_frozenPose, m_pose);
        m_frozen = !m_frozenPose.rotations.empty();
    }
    m_next = fresh;
    m_fade = fade;
    m_faded = 0;
}

// To the state that follows by itself.
void Animator::GoOn() {
    constexpr float Fade = 0.15F;
    const Playing& leading = m_next.state >= 0 ? m_next : m_current;
    const int then = m_plan->States()[std::size_t(leading.state)].then;
    if (then >= 0 && (1 - leading.part) * ClipOf(leading).Length() <= Fade) Start(then, 0, Fade);
}

// --- movement

Clip::Way Animator::Advance(Playing& playing, float seconds) {
    const Clip& clip = ClipOf(playing);
    const Clip::Way from = clip.WayAt(playing.part);
    playing.part += clip.Length() > 0 ? seconds / clip.Length() : 1;
    const bool wrapped = clip.Loops() && playing.part >= 1;
    playing.part = wrapped ? playing.part - std::floor(playing.part) : std::min(playing.part, 1.0F);
    const Clip::Way to = clip.WayAt(playing.part);
    const Quaternion back = from.rotation.Inverse();
    if (!wrapped) return {back * (to.position - from.position), back * to.rotation};
    const Clip::Way end = clip.WayAt(1);
    return {back * (end.position - from.position) + to.position, back * end.rotation * to.rotation};
}

void Animator::MoveObject(const Clip::Way& way) {
    SceneObject& object = Object();
    const Quaternion rotation = object.LocalRotation();
    if (way.position != Vector3{})
        object.SetLocalPosition(object.LocalPosition() + rotation * (way.position * object.LocalScale()));
    if (way.rotation != Quaternion{}) object.SetLocalRotation((rotation * way.rotation).Normalized());
}

void Animator::Move(float seconds) {
    if (!m_skeleton) m_skeleton = Object().GetInChildren<Skeleton>(true);
    if (!m_plan || !m_skeleton || m_current.state < 0) return;
    seconds *= m_speed;
    GoOn();
    Clip::Way way = Advance(m_current, seconds);
    float part = 0;
    if (m_next.state >= 0) {
        m_faded += seconds;
        part = std::min(m_faded / m_fade, 1.0F);
        const Clip::Way other = Advance(m_next, seconds);
        way = {Lerp(way.position, other.position, part), Mix(way.rotation, other.rotation, part)};
    }
    if (m_movesObject) MoveObject(way);

    Pose& pose = m_skeleton->GetPose();
    if (m_frozen)
        pose = m_frozenPose;
    else
        ClipOf(m_current).Sample(m_current.part, pose);
    if (part > 0) {
        static Pose other;
        ClipOf(m_next).Sample(m_next.part, other);
        Mix(pose, other, part * part * (3 - 2 * part));
    }
    m_pose = pose;
    if (part >= 1) {
        m_current = std::exchange(m_next, {});
        m_frozen = false;
    }
    m_skeleton->Apply();
}

void Animator::MoveAll(float seconds) {
    static std::vector<Ref<Animator>> now;
    now.assign(Running().begin(), Running().end());
    for (const Ref<Animator>& animator : now)
        if (animator && animator->IsRunning()) animator->Guarded([&] { animator->Move(seconds); });
    now.clear();
}

// --- component

void Animator::DescribeFields(FieldList& fields) {
    fields("plan", m_planAddress);
    fields("state", m_startState);
    fields("start", m_startPart);
    fields("speed", m_speed);
    fields("movesObject", m_movesObject);
}

void Animator::OnCreated() {
    if (!m_planAddress.empty()) SetPlan(m_planAddress);
    if (!m_startState.empty()) Play(m_startState, m_startPart);
}
void Animator::OnEnabled() { Running().push_back(this); }
void Animator::OnDisabled() { std::erase(Running(), this); }

}  // namespace engine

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

bool Matches(std::string_view pattern, std::string_view name) {
    return pattern.ends_with('*') ? name.starts_with(pattern.substr(0, pattern.size() - 1)) : pattern == name;
}

const std::string& NoName() {
    static const std::string none;
    return none;
}

}  // namespace

// --- parameters

void Animator::SetNumber(std::string_view name, float value) {
    const int number = m_plan ? m_plan->FindParameter(name) : -1;
    if (number >= 0)
        m_parameters[std::size_t(number)] = value;
    else if (m_plan)
        LogError("{} has no parameter {} in {}", Object().Path(), name, m_plan->Name());
}

void Animator::SetNumber(std::string_view name, float value, float dampSeconds, float frameSeconds) {
    const float now = GetNumber(name);
    const float part = dampSeconds > 0 ? 1 - std::exp(-frameSeconds / dampSeconds) : 1;
    SetNumber(name, now + (value - now) * part);
}

float Animator::GetNumber(std::string_view name) const {
    const int number = m_plan ? m_plan->FindParameter(name) : -1;
    return number < 0 ? 0 : m_parameters[std::size_t(number)];
}

float Animator::Read(const AnimatorPlan::Value& value) const {
    return value.parameter < 0 ? value.number : m_parameters[std::size_t(value.parameter)];
}

bool Animator::Holds(const std::vector<AnimatorPlan::Condition>& conditions) const {
    using Kind = AnimatorPlan::Condition::Kind;
    return std::ranges::all_of(conditions, [this](const AnimatorPlan::Condition& condition) {
        const float value = m_parameters[std::size_t(condition.parameter)];
        switch (condition.kind) {
            case Kind::Above:
                return value > condition.value;
            case Kind::Below:
                return value < condition.value;
            case Kind::Equal:
                return value == condition.value;
            default:
                return value != condition.value;
        }
    });
}

// --- states

const std::string& Animator::CurrentState() const {
    return m_current.state < 0 ? NoName() : m_plan->States()[std::size_t(m_current.state)].name;
}
const std::string& Animator::NextState() const {
    return m_next.state < 0 ? NoName() : m_plan->States()[std::size_t(m_next.state)].name;
}
bool Animator::HasState(std::string_view name) const { return m_plan && m_plan->FindState(name) >= 0; }

const Animator::Clips& Animator::ClipsOf(int state) const {
    Clips& clips = m_clips[std::size_t(state)];
    if (clips.empty() && m_skeleton)
        for (const AnimatorPlan::StateClip& clip : m_plan->States()[std::size_t(state)].clips)
            clips.push_back(Clip::For(clip.data, *m_skeleton));
    return clips;
}

float Animator::LengthOf(const Playing& playing) const {
    if (playing.state < 0) return 0;
    const Clips& clips = ClipsOf(playing.state);
    float length = 0;
    for (std::size_t i = 0; i < clips.size(); ++i)
        length += clips[i]->Length() * (i < playing.weights.size() ? playing.weights[i] : i == 0 ? 1.0F : 0.0F);
    return length / m_plan->States()[std::size_t(playing.state)].rate;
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
    m_clips.assign(m_plan->States().size(), {});
    m_parameters.clear();
    for (const AnimatorPlan::Parameter& parameter : m_plan->Parameters()) m_parameters.push_back(parameter.value);
    m_current = m_next = {};
    if (!m_plan->States().empty()) Start(0, 0, 0);
}

void Animator::Start(int state, float part, float fade) {
    Playing fresh;
    fresh.state = state;
    fresh.part = fresh.before = std::clamp(part, 0.0F, 1.0F);
    if (fade <= 0) {
        m_current = std::move(fresh);
        m_next = {};
        m_frozen = false;
        return;
    }
    if (m_next.state >= 0) {
        m_current = std::move(m_next);
        std::swap(m_frozenPose, m_pose);
        m_frozen = !m_frozenPose.rotations.empty();
    }
    m_next = std::move(fresh);
    m_fade = fade;
    m_faded = 0;
}

void Animator::TakeSteps() {
    const Playing& leading = m_next.state >= 0 ? m_next : m_current;
    if (leading.state < 0) return;
    const AnimatorPlan::State& state = m_plan->States()[std::size_t(leading.state)];
    for (const AnimatorPlan::Step& step : m_plan->Steps()) {
        if (step.to == leading.state || !Matches(step.from, state.name) || !Holds(step.conditions)) continue;
        for (const AnimatorPlan::Condition& condition : step.conditions)
            if (m_plan->Parameters()[std::size_t(condition.parameter)].trigger)
                m_parameters[std::size_t(condition.parameter)] = 0;
        Start(step.to, 0, step.fade);
        return;
    }
    if (state.then >= 0 && (1 - leading.part) * LengthOf(leading) <= state.fade) Start(state.then, 0, state.fade);
}

// --- movement

Vector3 Animator::WantedVelocity(const Playing& playing) const {
    const AnimatorPlan::State& state = m_plan->States()[std::size_t(playing.state)];
    if (state.pace <= 0 || playing.seconds > state.until) return {};
    const float speed = std::clamp(Read(state.speed), 0.0F, state.most) * state.pace;
    if (state.towards) return Vector3{Read(state.wayX), 0, Read(state.wayZ)}.Normalized() * speed;
    return Quaternion::Yaw(Holds(state.wayIf) ? Read(state.way) : 0) * Forward * speed;
}

void Animator::Weigh(Playing& playing, Vector3 velocity) const {
    const AnimatorPlan::State& state = m_plan->States()[std::size_t(playing.state)];
    const Clips& clips = ClipsOf(playing.state);
    playing.weights.assign(clips.size(), 0);
    if (clips.empty()) return;
    if (clips.size() == 1) {
        playing.weights[0] = 1;
    } else if (state.by >= 0) {
        const float value = m_parameters[std::size_t(state.by)];
        std::size_t upper = 0;
        while (upper < clips.size() && state.clips[upper].at < value) ++upper;
        if (upper == 0 || upper == clips.size()) {
            playing.weights[std::min(upper, clips.size() - 1)] = 1;
            return;
        }
        const float from = state.clips[upper - 1].at, part = (value - from) / (state.clips[upper].at - from);
        playing.weights[upper - 1] = 1 - part;
        playing.weights[upper] = part;
    } else {
        // The nearer a clip's own velocity, the more it counts.
        float sum = 0;
        for (std::size_t i = 0; i < clips.size(); ++i) {
            const float distance = (clips[i]->Velocity() - velocity).LengthSquared() + 0.5F;
            sum += playing.weights[i] = 1 / (distance * distance);
        }
        for (float& weight : playing.weights) weight = weight / sum < 0.02F ? 0 : weight / sum;
    }
}

Clip::Way Animator::Advance(Playing& playing, float seconds) {
    const AnimatorPlan::State& state = m_plan->States()[std::size_t(playing.state)];
    const Clips& clips = ClipsOf(playing.state);
    const Vector3 velocity = WantedVelocity(playing);
    Weigh(playing, velocity);
    playing.seconds += seconds;
    if (clips.empty()) return {};

    float rate = 1;
    if (state.pace > 0) {
        float natural = 0;
        for (std::size_t i = 0; i < clips.size(); ++i) natural += clips[i]->Velocity().Length() * playing.weights[i];
        if (natural > 0.1F) rate = std::clamp(velocity.Length() / natural, 0.5F, 1.8F);
    }
    const float length = LengthOf(playing);
    playing.before = playing.part;
    playing.part += length > 0 ? seconds * rate / length : 1;
    playing.wrapped = clips.front()->Loops() && playing.part >= 1;
    playing.part = playing.wrapped ? playing.part - std::floor(playing.part) : std::min(playing.part, 1.0F);

    if (state.pace > 0) {
        const bool steers = state.wayIf.empty() || !Holds(state.wayIf);
        return {velocity * seconds, Quaternion::Yaw(steers ? Read(state.turn) * seconds : 0)};
    }
    Clip::Way sum;
    for (std::size_t i = 0; i < clips.size(); ++i) {
        if (playing.weights[i] <= 0) continue;
        Clip::Way from = clips[i]->WayAt(playing.before);
        const Clip::Way to = clips[i]->WayAt(playing.part);
        Clip::Way step{from.rotation.Inverse() * (to.position - from.position), from.rotation.Inverse() * to.rotation};
        if (playing.wrapped) {
            const Clip::Way end = clips[i]->WayAt(1);
            step = {from.rotation.Inverse() * (end.position - from.position) + to.position,
                    from.rotation.Inverse() * end.rotation * to.rotation};
        }
        sum.position += step.position * playing.weights[i];
        sum.rotation = sum.rotation * Mix({}, step.rotation, playing.weights[i]);
    }
    return sum;
}

void Animator::MoveObject(const Clip::Way& way) {
    SceneObject& object = Object();
    const Quaternion rotation = object.LocalRotation();
    if (way.position != Vector3{})
        object.SetLocalPosition(object.LocalPosition() + rotation * (way.position * object.LocalScale()));
    if (way.rotation != Quaternion{}) object.SetLocalRotation((rotation * way.rotation).Normalized());
}

void Animator::SamplePose(const Playing& playing, Pose& pose) {
    const Clips& clips = ClipsOf(playing.state);
    float sum = 0;
    for (std::size_t i = 0; i < clips.size(); ++i) {
        const float weight = playing.weights[i];
        if (weight <= 0) continue;
        sum += weight;
        clips[i]->Sample(playing.part, sum == weight ? pose : m_sample);
        if (sum != weight) Mix(pose, m_sample, weight / sum);
    }
}

void Animator::Move(float seconds) {
    if (!m_skeleton) m_skeleton = Object().GetInChildren<Skeleton>(true);
    if (!m_plan || !m_skeleton || m_current.state < 0) return;
    seconds *= m_speed;
    TakeSteps();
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
        SamplePose(m_current, pose);
    if (part > 0) {
        static Pose other;
        SamplePose(m_next, other);
        Mix(pose, other, part * part * (3 - 2 * part));
    }
    m_pose = pose;
    if (part >= 1) {
        m_current = std::move(m_next);
        m_next = {};
        m_frozen = false;
    }
    if (!Aiming.IsEmpty()) Aiming();
    if (m_look.weight > 0 || m_reach[0].weight > 0 || m_reach[1].weight > 0) ApplyAims();
    m_skeleton->Apply();
    RaiseEvents();
}

void Animator::RaiseEvents() {
    if (ClipEvent.IsEmpty()) return;
    const Playing& leading = m_next.state >= 0 ? m_next : m_current;
    const Clips& clips = ClipsOf(leading.state);
    if (clips.empty() || leading.weights.empty()) return;
    const auto most = std::ranges::max_element(leading.weights) - leading.weights.begin();
    const std::shared_ptr<const Clip> clip = clips[std::size_t(most)];
    const float before = leading.before, after = leading.part;
    const bool wrapped = leading.wrapped;
    const Ref<Animator> self(this);  // a handler may end the figure
    for (const ClipData::Event& event : clip->Events()) {
        const float at = event.time / clip->Length();
        const bool reached = wrapped ? at > before || at <= after : at > before && at <= after;
        if (reached && self) ClipEvent(event.name);
    }
}

void Animator::MoveAll(float seconds) {
    static std::vector<Ref<Animator>> now;
    now.assign(Running().begin(), Running().end());
    for (const Ref<Animator>& animator : now)
        if (animator && animator->IsRunning()) animator->Guarded([&] { animator->Move(seconds); });
    now.clear();
}

// --- aiming

void Animator::LookAt(Vector3 worldPoint, float weight) { m_look = {worldPoint, std::clamp(weight, 0.0F, 1.0F)}; }
void Animator::Reach(Hand hand, Vector3 worldPoint, float weight) {
    m_reach[std::size_t(hand)] = {worldPoint, std::clamp(weight, 0.0F, 1.0F)};
}

void Animator::ApplyAims() {
    const Matrix4 toFigure = Object().LocalToWorld().Inverse();
    m_skeleton->UpdatePlaces();
    if (m_look.weight > 0) TurnHead(toFigure.Point(m_look.point), m_look.weight);
    for (const Hand hand : {Hand::Left, Hand::Right})
        if (const Aim& aim = m_reach[std::size_t(hand)]; aim.weight > 0)
            StretchArm(hand, toFigure.Point(aim.point), aim.weight);
    m_look = m_reach[0] = m_reach[1] = {};
}

void Animator::TurnBone(int bone, const Quaternion& turn) {
    const int parent = m_skeleton->GetBones()[std::size_t(bone)].parent;
    const Quaternion above = parent < 0 ? Quaternion{} : m_skeleton->TurnOf(parent);
    m_skeleton->GetPose().rotations[std::size_t(bone)] =
        (above.Inverse() * turn * m_skeleton->TurnOf(bone)).Normalized();
    m_skeleton->UpdatePlaces();
}

void Animator::TurnHead(Vector3 point, float weight) {
    const int head = m_skeleton->FindBone("Head"), neck = m_skeleton->FindBone("Neck");
    if (head < 0 || neck < 0) return;
    constexpr float mostDegrees = 65, behindDegrees = 130;
    const Vector3 wanted = (point - m_skeleton->PlaceOf(head).Point({})).Normalized();
    const Vector3 ahead = m_skeleton->TurnOf(head) * Forward;
    // Nobody looks over his own back: the farther behind, the less he tries.
    const float degrees = AngleBetween(wanted, ahead);
    weight *= std::clamp((behindDegrees - degrees) / (behindDegrees - mostDegrees), 0.0F, 1.0F);
    const Quaternion whole =
        Slerp({}, Quaternion::FromTo(ahead, wanted), weight * std::min(1.0F, mostDegrees / std::max(degrees, 1.0F)));
    TurnBone(neck, Slerp({}, whole, 0.4F));
    TurnBone(head, Slerp({}, whole, 0.6F));
}

// Shoulder, elbow and hand form a triangle; its sides are known, and the elbow stays on the side where the clip has it.
void Animator::StretchArm(Hand hand, Vector3 point, float weight) {
    const std::string side = hand == Hand::Left ? "Left" : "Right";
    const int upper = m_skeleton->FindBone(side + "Arm"), fore = m_skeleton->FindBone(side + "ForeArm");
    const int end = m_skeleton->FindBone(side + "Hand");
    if (upper < 0 || fore < 0 || end < 0) return;
    const auto place = [this](int bone) { return m_skeleton->PlaceOf(bone).Point({}); };
    const Vector3 shoulder = place(upper), elbow = place(fore), wrist = place(end);
    const float first = Distance(shoulder, elbow), second = Distance(elbow, wrist);
    const Vector3 target = Lerp(wrist, point, weight), way = (target - shoulder).Normalized();
    const float reach =
        std::clamp(Distance(shoulder, target), std::abs(first - second) + 0.01F, (first + second) * 0.999F);
    Vector3 bend = elbow - shoulder;
    bend = (bend - way * Dot(bend, way)).Normalized();
    const float along = (first * first - second * second + reach * reach) / (2 * reach);
    const Vector3 newElbow = shoulder + way * along + bend * std::sqrt(std::max(first * first - along * along, 0.0F));
    TurnBone(upper, Quaternion::FromTo(elbow - shoulder, newElbow - shoulder));
    TurnBone(fore, Quaternion::FromTo(place(end) - place(fore), shoulder + way * reach - place(fore)));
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

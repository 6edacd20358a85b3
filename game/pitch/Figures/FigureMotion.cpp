#include "game/pitch/Figures/FigureMotion.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "game/pitch/Figures/FootballerClips.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(FigureMotion);

// A pose mixed from clips, one after the other.
struct FigureMotion::Blend {
    Pose& pose;
    Pose sample;
    float weight = 0;
    void Add(const Clip* clip, float part, float share) {
        if (!clip || share <= 0.001F) return;
        weight += share;
        if (weight == share) {
            clip->Sample(part, pose);
            return;
        }
        clip->Sample(part, sample);
        Mix(pose, sample, share / weight);
    }
    static void Mix(Pose& pose, const Pose& other, float share) { engine::Mix(pose, other, share); }
};

namespace {

constexpr float Step = Clock::PhysicsStepSeconds;
constexpr float MostHipTurn = 105;     // legs run so far aside of where he looks; beyond it he runs backwards
constexpr float FastestHipTurn = 720;  // degrees a second

// All clips that legs are made of, each with the speed at which its feet stand still on the ground.
struct Gaits {
    struct Pace {
        const Clip* clip;
        float speed, length;  // units a second; units a cycle
    };
    std::array<Pace, 4> player;
    Pace back, keeperRun, keeperRight, keeperLeft, keeperAhead, keeperBack;
    const Clip *idle, *guard, *keeperIdle;

    explicit Gaits(const Skeleton& skeleton) {
        const auto pace = [&skeleton](const char* name) {
            const Clip* clip = FootballerClips::Find(name, skeleton);
            return clip ? Pace{clip, clip->Velocity().Length(), clip->WayAt(1).position.Length()} : Pace{};
        };
        player = {pace("Locomotion.WalkRun.Walk"), pace("Locomotion.WalkRun.Jog"), pace("Locomotion.WalkRun"),
                  pace("Locomotion.WalkRun.Sprint")};
        back = pace("Locomotion.WalkRun.Back");
        keeperRun = pace("SalidaPortero");
        keeperRight = pace("PasoDerecha");
        keeperLeft = pace("PasoIzquierda");
        keeperAhead = pace("PasoAdelante");
        keeperBack = pace("PasoAtras");
        idle = FootballerClips::Find("Locomotion.Idle", skeleton);
        guard = FootballerClips::Find("Locomotion.Guard", skeleton);
        keeperIdle = FootballerClips::Find("Idle", skeleton);
    }
};
const Gaits& GaitsOf(const Skeleton& skeleton) {
    static const Gaits gaits(skeleton);
    return gaits;
}

struct Share {
    const Gaits::Pace* pace;
    float weight;
};
// The two paces next to this speed.
std::array<Share, 2> Between(const std::array<Gaits::Pace, 4>& paces, float speed) {
    std::size_t upper = 0;
    while (upper + 1 < paces.size() && paces[upper].speed < speed) ++upper;
    const std::size_t lower = upper > 0 && speed < paces[upper].speed ? upper - 1 : upper;
    const float share = upper == lower ? 1 : (speed - paces[lower].speed) / (paces[upper].speed - paces[lower].speed);
    return {Share{&paces[lower], 1 - share}, Share{&paces[upper], share}};
}

float HeadingOf(Vector3 way) { return std::atan2(way.x, way.z) / DegreesToRadians; }

}  // namespace

void FigureMotion::OnCreated() { m_skeleton = Object().GetInChildren<Skeleton>(true); }

// --- single clips

void FigureMotion::Play(const std::vector<Mix>& clips, Options options) {
    if (!m_skeleton) return;
    const int group = ++m_lastGroup;
    const bool cuts = options.blendSeconds <= 0;
    if (cuts) m_clips.clear();
    m_single = 0;
    const Clip* emptyHanded =
        options.emptyHanded.empty() ? nullptr : FootballerClips::Find(options.emptyHanded, *m_skeleton);
    for (const Mix& one : clips)
        if (const Clip* clip = FootballerClips::Find(one.clip, *m_skeleton)) {
            m_clips.push_back({clip, emptyHanded, options.from, options.from, cuts ? 1.0F : 0.0F, one.weight, group});
            m_single = group;
        }
    m_options = std::move(options);
    m_fadePerSecond = 1 / std::max(m_options.blendSeconds, 0.01F);
}

void FigureMotion::Stop(float blendSeconds) {
    m_single = 0;
    m_options = {};
    m_fadePerSecond = 1 / std::max(blendSeconds, 0.01F);
}

std::string_view FigureMotion::Playing() const {
    for (const Running& one : m_clips)
        if (one.group == m_single) return one.clip->Name();
    return {};
}

void FigureMotion::OnPhysicsStep() {
    if (!m_skeleton) return;
    StepSingle(Step * m_speed);
    StepGait(Step);
}

void FigureMotion::Travel(const Running& clip, float to) {
    const float length = clip.clip->Length();
    const Clip::Way before = clip.clip->WayAt(clip.time / length), now = clip.clip->WayAt(to / length);
    const Quaternion start = Object().LocalRotation() * before.rotation.Inverse();
    Object().SetLocalPosition(Object().LocalPosition() + start * (now.position - before.position));
    Object().SetLocalRotation((start * now.rotation).Normalized());
}

void FigureMotion::StepSingle(float seconds) {
    const int current = m_single;
    constexpr float ArmsSeconds = 0.2F;
    m_openArms = std::clamp(m_openArms + (m_emptyHanded ? Step : -Step) / ArmsSeconds, 0.0F, 1.0F);
    std::vector<std::string> events;
    bool ended = false, leads = true;  // the first of a mix leads
    for (Running& one : m_clips) {
        const float fade = m_fadePerSecond * Step, length = one.clip->Length();
        one.fade = std::clamp(one.fade + (one.group == current ? fade : -fade), 0.0F, 1.0F);
        float time = one.time + seconds;
        if (one.group == current && std::exchange(leads, false)) {
            for (const ClipData::Event& event : one.clip->Events())
                if (event.time >= one.time && event.time < time) events.push_back(event.name);
            if (m_options.travels) Travel(one, time);
            ended = time >= length && !one.clip->Loops();
        }
        one.before = one.time;
        if (one.clip->Loops() && time >= length) {
            time -= length;
            one.before -= length;
        }
        one.time = std::min(time, length);
    }
    std::erase_if(m_clips, [current](const Running& one) { return one.fade <= 0 && one.group != current; });

    for (const std::string& event : events)
        if (m_single == current && m_options.onEvent) {
            const auto call = m_options.onEvent;  // it may play another clip
            call(event);
        }
    if (!ended || m_single != current) return;
    const auto call = std::exchange(m_options.onEnd, nullptr);
    if (!m_options.staysAtEnd) Stop();
    if (call) call();
}

// --- legs

void FigureMotion::StepGait(float seconds) {
    constexpr float ResponseSeconds = 0.08F;
    m_gait += (m_wantedGait - m_gait) * std::min(seconds / ResponseSeconds, 1.0F);
    const float speed = m_gait.Length();
    constexpr float RisesInSeconds = 0.14F;
    const float change = std::clamp(speed / 4, 0.0F, 1.0F) - m_moving;
    m_moving += std::clamp(change, -seconds / RisesInSeconds, seconds / RisesInSeconds);
    const float heading = speed > 1 ? HeadingOf(m_gait) : 0;
    const bool backwards = std::abs(heading) > MostHipTurn;
    m_backwards = std::clamp(m_backwards + (backwards ? seconds : -seconds) * 6, 0.0F, 1.0F);
    const float mostTurn = FastestHipTurn * seconds, turn = backwards ? std::remainder(heading - 180, 360.0F) : heading;
    m_hipTurnBefore = std::exchange(m_hipTurn, m_hipTurn + std::clamp(turn - m_hipTurn, -mostTurn, mostTurn));

    // One whole cycle covers as much ground as the mixed clips do: no foot slides.
    const Gaits& gaits = GaitsOf(*m_skeleton);
    float cycle = 0;
    if (m_legs == Legs::Keeper) {
        m_runShare = std::clamp(m_runShare + (m_runs ? seconds : -seconds) * 6, 0.0F, 1.0F);
        cycle = LerpFree(gaits.keeperRight.length, gaits.keeperRun.length, m_runShare);
    } else {
        for (const Share& one : Between(gaits.player, speed)) cycle += one.pace->length * one.weight;
        cycle = LerpFree(cycle, gaits.back.length, m_backwards);
    }
    m_phaseBefore = m_phase;
    if (cycle > 0) m_phase += speed * seconds / cycle;
    if (m_phase >= 1) {
        m_phase -= 1;
        m_phaseBefore -= 1;
    }
    m_idle += seconds;
}

void FigureMotion::AddLegs(Blend& blend, float share, float weight, float& hipTurn) const {
    const Gaits& gaits = GaitsOf(*m_skeleton);
    const float speed = m_gait.Length();
    float phase = LerpFree(m_phaseBefore, m_phase, share);
    phase -= std::floor(phase);
    if (const Clip* idle = m_legs == Legs::Keeper     ? gaits.keeperIdle
                           : m_legs == Legs::Defender ? gaits.guard
                                                      : gaits.idle)
        blend.Add(idle, std::fmod((m_idle + share * Step) / idle->Length(), 1.0F), (1 - m_moving) * weight);
    if (m_moving <= 0) return;
    if (m_legs == Legs::Keeper) {
        // Short steps to all sides, always facing the ball, or a run.
        const float ahead = m_gait.z, side = m_gait.x, all = std::abs(ahead) + std::abs(side);
        const float steps = m_moving * weight * (1 - m_runShare) / std::max(all, 0.01F);
        blend.Add((ahead > 0 ? gaits.keeperAhead : gaits.keeperBack).clip, phase, steps * std::abs(ahead));
        blend.Add((side > 0 ? gaits.keeperRight : gaits.keeperLeft).clip, phase, steps * std::abs(side));
        blend.Add(gaits.keeperRun.clip, phase, m_moving * weight * m_runShare);
        return;
    }
    for (const Share& one : Between(gaits.player, speed))
        blend.Add(one.pace->clip, phase, one.weight * m_moving * weight * (1 - m_backwards));
    blend.Add(gaits.back.clip, phase, m_moving * weight * m_backwards);
    hipTurn = LerpFree(m_hipTurnBefore, m_hipTurn, share) * m_moving * weight;
}

// --- poses

void FigureMotion::ApplyPose(float share) {
    if (!m_skeleton) return;
    Bend(share);
    m_skeleton->Apply();
}

void FigureMotion::Bend(float share) {
    Blend blend{m_skeleton->GetPose()};
    float singles = 0;
    for (const Running& one : m_clips) singles += one.fade * one.share;
    const float scale = singles > 1 ? 1 / singles : 1;
    float hipTurn = 0;
    if (singles < 1) AddLegs(blend, share, 1 - singles, hipTurn);
    for (const Running& one : m_clips)
        blend.Add(one.clip, std::max(LerpFree(one.before, one.time, share), 0.0F) / one.clip->Length(),
                  one.fade * one.share * scale);
    OpenArms(share);
    TurnHips(hipTurn);
    TurnHead();
    StretchArm();
}

// Nobody hugs a ball that he hasn't got.
void FigureMotion::OpenArms(float share) {
    float weight = 0, time = 0;
    const Clip* clip = nullptr;
    for (const Running& one : m_clips) {
        if (!one.emptyHanded) continue;
        clip = one.emptyHanded;
        time = LerpFree(one.before, one.time, share);
        weight += one.fade * one.share * m_openArms;
    }
    if (weight <= 0.01F) return;
    Pose open;
    clip->Sample(std::clamp(time / clip->Length(), 0.0F, 1.0F), open);
    const auto& bones = m_skeleton->GetBones();
    std::vector<bool> isArm(bones.size());
    for (std::size_t i = 0; i < bones.size(); ++i) {
        isArm[i] = bones[i].name.ends_with("Shoulder") ||
                   (bones[i].parent >= 0 && isArm[static_cast<std::size_t>(bones[i].parent)]);
        Quaternion& turn = m_skeleton->GetPose().rotations[i];
        if (isArm[i] && i < open.rotations.size()) turn = engine::Mix(turn, open.rotations[i], std::min(weight, 1.0F));
    }
}

// The hips face where the legs run, the upper body stays where he looks.
void FigureMotion::TurnHips(float degrees) {
    if (std::abs(degrees) < 0.5F) return;
    Pose& pose = m_skeleton->GetPose();
    const Quaternion turn = Quaternion::Yaw(degrees);
    const auto hips = static_cast<std::size_t>(m_skeleton->Hips());
    pose.hips = turn * pose.hips;
    pose.rotations[hips] = turn * pose.rotations[hips];
    for (const char* name : {"Spine", "Spine1", "Spine2"})
        if (const int bone = m_skeleton->FindBone(name); bone >= 0) {
            Quaternion& spine = pose.rotations[static_cast<std::size_t>(bone)];
            spine = Quaternion::Yaw(-degrees * 0.3F) * spine;
        }
}

void FigureMotion::TurnHead() {
    if (m_look.weight <= 0.01F) return;
    const int head = m_skeleton->FindBone("Head"), neck = m_skeleton->FindBone("Neck");
    if (head < 0 || neck < 0) return;
    m_skeleton->UpdatePlaces();
    const int chest = m_skeleton->GetBones()[static_cast<std::size_t>(neck)].parent;
    const Vector3 eyes = m_skeleton->PlaceOf(head).Point({});
    const Vector3 way = m_skeleton->TurnOf(chest).Inverse() * (m_skeleton->Object().ToLocal(m_look.point) - eyes);
    constexpr float MostSideways = 70, MostUpwards = 35;
    const float yaw = std::clamp(HeadingOf(way), -MostSideways, MostSideways);
    const float pitch =
        std::clamp(std::atan2(way.y, std::hypot(way.x, way.z)) / DegreesToRadians, -MostUpwards, MostUpwards);
    const Quaternion half = Quaternion::Euler({-pitch / 2, yaw / 2, 0});
    for (const int bone : {neck, head}) {
        Quaternion& turn = m_skeleton->GetPose().rotations[static_cast<std::size_t>(bone)];
        turn = engine::Mix(turn, half, m_look.weight);
    }
}

// First the elbow opens until the hand is as far from the shoulder as the point is, then the arm turns there.
void FigureMotion::StretchArm() {
    if (m_reach.weight <= 0.01F) return;
    const std::string side = m_reachRight ? "Right" : "Left";
    const int upper = m_skeleton->FindBone(side + "Arm"), lower = m_skeleton->FindBone(side + "ForeArm"),
              hand = m_skeleton->FindBone(side + "Hand");
    if (upper < 0 || lower < 0 || hand < 0) return;
    const auto place = [this](int bone) { return m_skeleton->PlaceOf(bone).Point({}); };
    const auto turnBone = [this](int bone, Quaternion turn) {
        const int parent = m_skeleton->GetBones()[static_cast<std::size_t>(bone)].parent;
        const Quaternion above = m_skeleton->TurnOf(parent);
        Quaternion& own = m_skeleton->GetPose().rotations[static_cast<std::size_t>(bone)];
        own = (above.Inverse() * turn * above * own).Normalized();
        m_skeleton->UpdatePlaces();
    };
    m_skeleton->UpdatePlaces();
    const Vector3 shoulder = place(upper), elbow = place(lower), before = place(hand);
    const Vector3 target = Lerp(before, m_skeleton->Object().ToLocal(m_reach.point), m_reach.weight);
    const float upperLength = Distance(shoulder, elbow), lowerLength = Distance(elbow, before);
    const auto angleFor = [&](float distance) {
        const float reached =
            std::clamp(distance, std::abs(upperLength - lowerLength) + 0.01F, upperLength + lowerLength - 0.01F);
        const float cosine = (upperLength * upperLength + lowerLength * lowerLength - reached * reached) /
                             (2 * upperLength * lowerLength);
        return std::acos(std::clamp(cosine, -1.0F, 1.0F)) / DegreesToRadians;
    };
    const Vector3 axis = Cross(shoulder - elbow, before - elbow).Normalized();
    if (axis != Zero3)
        turnBone(lower, Quaternion::AngleAxis(
                            angleFor(Distance(shoulder, target)) - angleFor(Distance(shoulder, before)), axis));
    turnBone(upper, Quaternion::FromTo(place(hand) - shoulder, target - shoulder));
}

void FigureMotion::OnLateFrame() { ApplyPose(Physics::FrameShare()); }

Vector3 FigureMotion::PlaceOf(std::string_view bone) {
    ApplyPose();
    const SceneObject* object = m_skeleton ? m_skeleton->Object().DescendantOptional(bone) : nullptr;
    return object ? object->Position() : Object().Position();
}

std::pair<Vector3, Vector3> FigureMotion::Covers() {
    if (!m_skeleton || !IsPlaying()) return {};
    Bend(1);  // what hangs on his bones stays where it is
    m_skeleton->UpdatePlaces();
    const auto place = [this](const char* bone) {
        const int number = m_skeleton->FindBone(bone);
        return number < 0 ? Zero3 : Object().Rotation() * m_skeleton->PlaceOf(number).Point({}).Flat();
    };
    return {(place("LeftFoot") + place("RightFoot")) / 2, place("Head")};
}

}  // namespace kickvane

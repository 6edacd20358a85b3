#include "tools/plays/Bodies.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/figures/Skeleton.h"
#include "engine/scene/Scenes.h"
#include "game/pitch/Basics/PitchMeasures.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/pitch/Figures/PorteroIANuevo.h"

using namespace engine;

namespace {

struct Limb {
    const char *from, *to;
    float radius;
};
constexpr Limb Limbs[] = {{"Hips", "Neck", 0.62F},
                          {"Neck", "HeadTop_End", 0.42F},
                          {"LeftUpLeg", "LeftLeg", 0.33F},
                          {"RightUpLeg", "RightLeg", 0.33F},
                          {"LeftLeg", "LeftFoot", 0.22F},
                          {"RightLeg", "RightFoot", 0.22F},
                          {"LeftArm", "LeftForeArm", 0.2F},
                          {"RightArm", "RightForeArm", 0.2F},
                          {"LeftForeArm", "LeftHand", 0.16F},
                          {"RightForeArm", "RightHand", 0.16F}};

struct Capsule {
    Vector3 from, to;
    float radius;
};
struct Body {
    std::string name;
    Vector3 place;
    std::vector<Capsule> limbs;
};

Body BodyOf(const SceneObject& figure) {
    Body body{std::string(figure.Name()), figure.Position(), {}};
    const auto* skeleton = figure.GetInChildren<Skeleton>(true);
    if (!skeleton) return body;
    const auto place = [&](const char* name) {
        const int bone = skeleton->FindBone(name);
        return bone < 0 ? figure.Position() : skeleton->GetBones()[static_cast<std::size_t>(bone)].object->Position();
    };
    for (const Limb& limb : Limbs) body.limbs.push_back({place(limb.from), place(limb.to), limb.radius});
    return body;
}

// Between two lines that end.
float DistanceBetween(const Capsule& one, const Capsule& other) {
    const Vector3 a = one.to - one.from, b = other.to - other.from, between = one.from - other.from;
    const float aa = Dot(a, a), bb = Dot(b, b), ab = Dot(a, b), aw = Dot(a, between), bw = Dot(b, between);
    const float across = aa * bb - ab * ab;
    float s = across > 1e-6F ? std::clamp((ab * bw - bb * aw) / across, 0.0F, 1.0F) : 0;
    const float t = std::clamp((ab * s + bw) / std::max(bb, 1e-6F), 0.0F, 1.0F);
    s = std::clamp((ab * t - aw) / std::max(aa, 1e-6F), 0.0F, 1.0F);
    return Distance(one.from + a * s, other.from + b * t);
}

float DepthOf(const Body& one, const Body& other) {
    float deepest = 0;
    for (const Capsule& limb : one.limbs)
        for (const Capsule& met : other.limbs)
            deepest = std::max(deepest, limb.radius + met.radius - DistanceBetween(limb, met));
    return deepest;
}

}  // namespace

void Bodies::Look(float seconds) {
    const float passed = std::max(seconds - std::exchange(m_before, seconds), 0.0F);
    std::vector<Body> all;
    for (const auto* one : Scenes::FindComponents<kickvane::NPCBaseController>()) all.push_back(BodyOf(one->Object()));
    for (const auto* one : Scenes::FindComponents<kickvane::PorteroIANuevo>()) all.push_back(BodyOf(one->Object()));
    for (const float side : {-1.0F, 1.0F}) {
        const Vector3 foot{side * kickvane::PostDistance, 0, kickvane::GoalLine};
        all.push_back({"a post", foot, {{foot, foot + Up * kickvane::BarHeight, 0.25F}}});
    }
    constexpr float Reach = 14, Touches = 0.25F;  // arms may brush
    for (std::size_t i = 0; i < all.size(); ++i)
        for (std::size_t k = i + 1; k < all.size(); ++k) {
            if (Distance(all[i].place, all[k].place) > Reach) continue;
            if (DepthOf(all[i], all[k]) < Touches) continue;
            Meeting& meeting = m_meetings[all[i].name + ", " + all[k].name];
            meeting.seconds += passed;
            meeting.last = seconds;
        }
}

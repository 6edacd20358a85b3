#include "game/pitch/Cameras/CloseUp.h"

#include <array>
#include <cmath>

#include "engine/core/Random.h"
#include "engine/graphics/Camera.h"
#include "engine/scene/Scenes.h"
#include "game/pitch/Basics/PitchMeasures.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/pitch/Figures/PorteroIANuevo.h"

namespace kickvane {

using namespace engine;

namespace {

// Seen from his feet, in his own directions.
struct Place {
    Vector3 camera;
    float looksAt, lens;  // a height, and degrees
};
constexpr std::array Places{Place{{5, 5, 16}, 6.2F, 30}, Place{{-7, 7, 13}, 6.4F, 30}, Place{{2, 3.5F, 14}, 6.2F, 34},
                            Place{{-3, 6, 22}, 6, 26}, Place{{9, 6, 10}, 6.4F, 30}};

// From when on a clip shows what he feels: in the banner's slow motion only a third of a second of it is seen.
struct Gesture {
    const char* clip;
    float from;
};
constexpr std::array Gestures{Gesture{"AnimDobleManos", 0.45F}, Gesture{"AnimManos", 0.25F},
                              Gesture{"GolEncajado", 0.9F}};

// Who is before him, or soon may be: they may be running.
std::vector<SceneObject*> Before(const Camera& camera, const SceneObject& who) {
    constexpr float Room = 9, BehindCamera = -4;
    const float far = camera.Object().ToLocal(who.Position()).z;
    std::vector<SceneObject*> others;
    const auto look = [&](const auto& figures) {
        for (const auto* one : figures) {
            const Vector3 seen = camera.Object().ToLocal(one->Object().Position());
            if (seen.z > BehindCamera && seen.z < far - 1 && std::abs(seen.x) < Room) others.push_back(&one->Object());
        }
    };
    look(Scenes::FindComponents<NPCBaseController>());
    look(Scenes::FindComponents<PorteroIANuevo>());
    return others;
}

void Cut(Camera& camera, const SceneObject& to) {
    const Vector3 feet = to.Position().Flat();
    for (std::size_t tries = 0; tries < Places.size() && (tries == 0 || !Before(camera, to).empty()); ++tries) {
        const Place& place = LooksRandom().Another(Places);
        camera.Object().SetPosition(feet + Quaternion::LookAlong(to.ForwardAxis().Flat()) * place.camera);
        camera.Object().LookAt(feet + Up * place.looksAt);
        camera.SetFieldOfView(place.lens);
    }
}

}  // namespace

void CloseUp::OfRegret(Camera& camera, NPCBaseController& shooter) {
    const Gesture& gesture = LooksRandom().Another(Gestures);
    shooter.Mover().EnableIK(false);
    shooter.Mover().CutInto(gesture.clip, gesture.from);
    Cut(camera, shooter.Object());
    for (SceneObject* other : Before(camera, shooter.Object())) other->SetActive(false);  // gone with the cut
}

void CloseUp::OfNet(Camera& camera, Vector3 ball) {
    constexpr float Behind = 23, High = 5;
    camera.Object().SetPosition({ball.x * 0.95F, High, GoalLine - Behind});
    camera.Object().LookAt({ball.x * 0.9F, High, GoalLine});
    camera.SetFieldOfView(52);
}

bool CloseUp::OfDespair(Camera& camera, PorteroIANuevo& keeper) {
    Cut(camera, keeper.Object());
    if (!Before(camera, keeper.Object()).empty()) return false;
    constexpr float HandsToHead = 0.5F;
    keeper.Despair(HandsToHead);
    return true;
}

}  // namespace kickvane

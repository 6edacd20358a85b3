#include "game/pitch/Basics/BocadillosManager.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <optional>

#include "engine/core/Color.h"
#include "engine/core/EnumTable.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/graphics/Text3D.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "engine/ui/PlayTween.h"
#include "engine/ui/Tween.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/system/Basics/Wordings.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(BocadillosManager);
ENGINE_COMPONENT(LookCameraBocadillo);

namespace {

constexpr const char* BubbleTemplate = "Assets/ArtRes/StaticAssets/Bocadillo";
constexpr int BubbleCount = 2;
constexpr float Way = 8;  // it rises or drops so far
constexpr float ShownSeconds = 1.9F;
constexpr Color Good{1, 1, 1, 1}, Bad{1, 0.50980395F, 0.015686275F, 1};

struct Kind {
    const char* key;
    bool good;  // rises in white without outline; bad news drop in orange
};
constexpr engine::EnumTable<BocadilloType, Kind> Kinds{{{"K_Bocadillo_Portero", false},
                                                        {"K_Bocadillo_Amigo", true},
                                                        {"K_Bocadillo_Enemigo", false},
                                                        {"K_Bocadillo_Gol", true},
                                                        {"K_Bocadillo_Fuera", false},
                                                        {"K_Bocadillo_FueraJuego", false}}};

}  // namespace

void BocadillosManager::OnStart() {
    m_parent = Scenes::Find("3DGameROOT");
    for (int i = 0; i < BubbleCount; ++i) {
        m_bubbles.emplace_back(Instantiate(BubbleTemplate, m_parent));
        m_bubbles.back()->SetActive(false);
    }
}

std::string BocadillosManager::GetRandomKey(BocadilloType type) {
    const bool isPost = type == BocadilloType::Fuera && OvGameEventsMNG::Instance().HitPost();
    return Wordings::Next(isPost ? "K_Banner_Post" : Wordings::OneOf(Kinds[type].key));
}

void BocadillosManager::Exclaim(Vector3 place) {
    using enum BocadilloType;
    constexpr EnumTable<ResultTypes, std::optional<BocadilloType>> Types{
        {{}, Gol, Gol, Amigo, Amigo, {}, Enemigo, Enemigo, Fuera, Fuera, Portero, Portero, FueraJuego, {}, {}, {}}};
    if (const auto type = Types[OvGameEventsMNG::Instance().Outcome()]) MostrarBocadillo(*type, place);
}

void BocadillosManager::MostrarBocadillo(BocadilloType type, Vector3 place) {
    HideAll();  // the praise of a pass would lie over what becomes of it
    const bool good = Kinds[type].good;
    SceneObject* bubble = m_bubbles.front();
    m_bubbles.pop_front();
    m_bubbles.emplace_back(bubble);
    const Vector3 low = m_parent ? m_parent->ToLocal(place) : place, high = low + Up * Way;

    // Shown anew, it looks at the camera after that has moved.
    bubble->SetActive(false);
    bubble->SetLocalPosition(good ? low : high);
    bubble->SetActive(true);
    const std::string& words = Localized(GetRandomKey(type));
    auto *text = bubble->Find<Text3D>("Face/TextMeshBueno"), *stroke = bubble->Find<Text3D>("Face/Stroke");
    text->SetText(words);
    text->SetColor(good ? Good : Bad);
    stroke->SetText(words);
    stroke->Object().SetActive(!good);
    auto& way = bubble->Require<TweenPosition>();
    way.SetFrom(good ? low : high);
    way.SetTo(good ? high : low);
    bubble->Require<PlayTween>().Play();
    bubble->Require<LookCameraBocadillo>().Show(text->Width(), good);
    if (type == BocadilloType::Gol) bubble->Find<ParticleSystem>("Sparks")->Play();
}

void BocadillosManager::HideAll() {
    for (const Ref<SceneObject>& bubble : m_bubbles)
        if (bubble) bubble->SetActive(false);
}

void LookCameraBocadillo::OnLateFrame() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    const SceneObject& eye = camera->Object();
    const Vector3 seen = eye.ToLocal(Object().Position());
    SceneObject& face = *Child("Face");
    face.SetActive(seen.z > 1);
    if (seen.z <= 1) return;
    // All lengths are those of a plane close before the camera, in which the face lies.
    constexpr float Ahead = 3, LettersInWidth = 13, Edge = 0.94F, BelowScore = 0.66F, AboveFoot = -0.6F;
    const float halfHeight = Ahead * std::tan(camera->FieldOfView() * DegreesToRadians / 2);
    const float halfWidth = halfHeight * camera->Aspect() * Edge;
    const float scale = 2 * std::min(std::min(halfWidth, halfHeight * 0.55F) / LettersInWidth, halfWidth / m_width);
    const float room = std::max(halfWidth - m_width * scale / 2, 0.0F);
    const float lift = 2.5F * scale + halfHeight * 0.14F;  // clear of what it speaks of
    float height = std::clamp((seen.y / seen.z * Ahead + lift) / halfHeight, AboveFoot, BelowScore);
    if (m_rises)
        m_height = height = std::max(height, m_height);  // the camera may pass the speaker on its way to the goal
    face.SetPosition(eye.ToWorld({std::clamp(seen.x / seen.z * Ahead, -room, room), height * halfHeight, Ahead}));
    face.SetRotation(eye.Rotation());
    face.SetLocalScale(scale);
}

void LookCameraBocadillo::Show(float width, bool rises) {
    constexpr float Rim = 1.2F;
    m_width = width + Rim;
    m_rises = rises;
    m_height = std::numeric_limits<float>::lowest();
    Child("Face/Plate")->SetLocalScale({m_width, 1, 1});
    CancelAfter(&LookCameraBocadillo::Hide);
    After(ShownSeconds, &LookCameraBocadillo::Hide);
}

void LookCameraBocadillo::Hide() { Object().SetActive(false); }

}  // namespace kickvane

/*
 * Shows short exclamations over the pitch with two bubbles that are made once and then used in
 * turn. A request takes the bubble at the front of the queue, puts it at the back, gives it a
 * random text of the wanted kind, starts its tweens and sets the time after which it hides. The
 * other component sits on the bubble itself: it turns and scales it for the camera in each late
 * frame and switches it off when the time is up.
 */
#include "game/Plays/BocadillosManager.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/core/Color.h"
#include "engine/core/Event.h"
#include "engine/core/Random.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/graphics/Text3D.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "engine/ui/PlayTween.h"
#include "engine/ui/Tween.h"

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
    int count;  // of keys, numbered from 1
    bool good;  // rises in white without outline; bad news drop in orange
};
// Indexed by the value of BocadilloType, so the rows must stay in the order of that enum.
constexpr std::array<Kind, 6> Kinds{{{"K_Bocadillo_Portero", 2, false},
                                     {"K_Bocadillo_Amigo", 12, true},
                                     {"K_Bocadillo_Enemigo", 2, false},
                                     {"K_Bocadillo_Gol", 6, true},
                                     {"K_Bocadillo_Fuera", 9, false},
                                     {"K_Bocadillo_FueraJuego", 1, false}}};

}  // namespace

void BocadillosManager::OnStart() {
    m_parent = Scenes::Find("3DGameROOT");
    const auto bubble = Template::Load(BubbleTemplate);
    for (int i = 0; bubble && i < BubbleCount; ++i) {
        m_bubbles.emplace_back(bubble->Instantiate(m_parent));
        m_bubbles.back()->SetActive(false);
    }
}

std::string BocadillosManager::GetRandomKey(BocadilloType type) {
    const Kind& kind = Kinds[static_cast<std::size_t>(type)];
    // The upper bound is left out of the draw, hence the + 1: with a count of 2 the key ends in 1
    // or 2.
    return kind.key + std::to_string(LooksRandom().Int(1, kind.count + 1));
}

void BocadillosManager::MostrarBocadillo(BocadilloType type, Vector3 place) {
    if (m_bubbles.empty() || !m_bubbles.front()) return;
    SceneObject* bubble = m_bubbles.front();
    // Moving it to the back makes the queue run from oldest to newest use. A third call within 1.9
    // seconds therefore takes over the first bubble while it still shows.
    m_bubbles.pop_front();
    m_bubbles.emplace_back(bubble);
    const Kind& kind = Kinds[static_cast<std::size_t>(type)];
    // Both ends are in the parent's space, because the bubbles hang under it. From a local height
    // of 0, good news goes from 0 to 8 and bad news from 8 to 0.
    const Vector3 low = m_parent ? m_parent->ToLocal(place) : place, high = low + Up * Way;

    bubble->SetActive(true);
    const std::string& words = Localized(GetRandomKey(type));
    if (auto* text = bubble->FindOptional<Text3D>("TextMeshBueno")) {
        text->SetText(words);
        text->SetColor(kind.good ? Good : Bad);
    }
    if (auto* stroke = bubble->FindOptional<Text3D>("Stroke")) {
        stroke->SetText(words);
        stroke->Object().SetActive(!kind.good);
    }
    if (auto* way = bubble->GetInChildren<TweenPosition>(true)) {
        way->SetFrom(kind.good ? low : high);
        way->SetTo(kind.good ? high : low);
    }
    if (auto* tweens = bubble->GetInChildren<PlayTween>(true)) tweens->Play();
    if (auto* look = bubble->Get<LookCameraBocadillo>()) look->HideAfter(ShownSeconds);
    if (type != BocadilloType::Gol) return;
    if (auto* sparks = bubble->GetInChildren<ParticleSystem>(true)) sparks->Play();
}

// As large on the screen near by as far away.
void LookCameraBocadillo::OnLateFrame() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    Object().SetRotation(camera->Object().Rotation());
    constexpr float FullSize = 62;  // half as high as the camera sees there
    // Half the height of the view at the bubble's distance. At 62 the scale is 1, at 31 it is 0.5,
    // and from 99.2 on it stays at 1.6.
    const float seen = Distance(camera->Object().Position(), Object().Position()) *
                       std::tan(camera->FieldOfView() * DegreesToRadians / 2);
    Object().SetLocalScale(std::clamp(seen / FullSize, 0.1F, 1.6F));
}

void LookCameraBocadillo::HideAfter(float seconds) {
    // A bubble can be used again while its last timer runs. Without this, one reused after 1
    // second would vanish 0.9 seconds into its new text.
    CancelAfter(&LookCameraBocadillo::Hide);
    After(seconds, &LookCameraBocadillo::Hide);
}
void LookCameraBocadillo::Hide() { Object().SetActive(false); }

}  // namespace kickvane

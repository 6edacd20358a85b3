#include "game/widgets/Parts/RewardChest.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/Clock.h"
#include "engine/core/Color.h"
#include "engine/core/EnumTable.h"
#include "engine/core/Text.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace kickvane {

ENGINE_COMPONENT(RewardChest);

using engine::BeginTween;
using engine::Color;
using engine::Curve;
using engine::SceneObject;
using engine::TweenPosition;
using engine::TweenScale;

namespace {

struct ChestColors {
    const char *wood, *bands;
};
constexpr engine::EnumTable<RewardChest::Look, ChestColors> ColorsOf{{{"#F03030", "#FFE93F"},
                                                                      {"#FFB429", "#8B48FF"},
                                                                      {"#29BCFF", "#FFFFFF"},
                                                                      {"#3B4F6B", "#FBC63B"},
                                                                      {"#8B48FF", "#00E0FF"}}};

constexpr float Pi = std::numbers::pi_v<float>;
constexpr float HopEverySeconds = 2.4F, HopSeconds = 0.55F, StrongestTrembleSeconds = 0.9F;

Color Greyed(const Color& color) { return Lerp(color, *Color::Parse("#8CA3B5"), 0.7F); }

}  // namespace

void RewardChest::DescribeFields(engine::FieldList& fields) {
    fields("look", m_look);
    fields("ready", m_isReady);
}

void RewardChest::OnCreated() {
    if (m_isReady) SetReady(true);
    PaintAll();
}

RewardChest::Look RewardChest::LookOf(Crate::Type crate) {
    if (crate == Crate::Type::BIG) return Look::Big;
    return crate == Crate::Type::CHAMPION ? Look::Champion : Look::Elite;
}

void RewardChest::SetLook(Look look) {
    m_look = look;
    PaintAll();
}

void RewardChest::Paint(const char* part, const Color& color) {
    for (const char* place : {"Back/Back", "Body", "Lid/Lid"})
        Find<engine::Sprite>(engine::format("Moving/{}_{}", place, part))->SetColor(color);
}

void RewardChest::PaintAll() {
    const ChestColors& colors = ColorsOf[m_look];
    const auto shown = [this](const char* text) {
        return m_isGrey ? Greyed(*Color::Parse(text)) : *Color::Parse(text);
    };
    Paint("Wood", shown(colors.wood));
    Paint("Bands", shown(colors.bands));
}

void RewardChest::SetReady(bool ready) {
    if (ready == (m_motion == Motion::Hopping)) return;
    m_motion = ready ? Motion::Hopping : Motion::None;
    m_since = engine::Clock::RealTime();
    SceneObject& moving = *Child("Moving");
    moving.SetLocalPosition({});
    moving.SetLocalEuler({});
}

void RewardChest::SetGrey(bool grey) {
    if (std::exchange(m_isGrey, grey) != grey) PaintAll();
}

void RewardChest::ShowOpen(bool open) {
    Child("Moving/Back")->SetActive(open);
    ShowEither("Moving/Light", "Moving/Lid", open);
    Child("Moving/Medal")->SetLocalPosition({0, open ? -20.0F : 2.0F, 0});
}

void RewardChest::Arrive() {
    Object().SetActive(true);
    ShowOpen(false);
    SceneObject& moving = *Child("Moving");
    moving.SetLocalPosition({0, 420, 0});
    // In time with the sound: it lands after 0.2 seconds.
    BeginTween<TweenPosition>(moving, 0.37F, {})
        ->SetCurve(*Curve::Parse("0:0:0:0 0.55:1:3:-1.6 0.75:0.9:0:0 1:1:1.4:0"));
    moving.SetLocalScale({0.94F, 1.08F, 1});
    BeginTween<TweenScale>(moving, 0.45F, engine::One3)->SetCurve(*Curve::Parse("0:0 0.45:0 0.6:3 0.8:0.4 1:1"));
}

void RewardChest::Tremble() {
    m_motion = Motion::Trembling;
    m_since = engine::Clock::RealTime();
}

void RewardChest::OnFrame() {
    if (m_motion == Motion::None) return;
    const auto seconds = static_cast<float>(engine::Clock::RealTime() - m_since);
    SceneObject& moving = *Child("Moving");
    if (m_motion == Motion::Hopping) {
        const float part = std::fmod(seconds, HopEverySeconds) / HopSeconds;
        const float swing = part < 1 ? std::sin(part * Pi) : 0;
        moving.SetLocalPosition({0, swing * 26, 0});
        moving.SetLocalEuler({0, 0, part < 1 ? std::sin(part * Pi * 5) * 5 : 0});
        return;
    }
    const float strength = std::min(1.0F, seconds / StrongestTrembleSeconds);
    moving.SetLocalEuler({0, 0, std::sin(seconds * 46) * 7 * strength});
    moving.SetLocalScale({1 + 0.1F * strength, 1 + 0.1F * strength, 1});
    Child("Moving/Lid")->SetLocalPosition({0, (0.5F + std::abs(std::sin(seconds * 31))) * 18 * strength, 0});
    Child("Moving/Light")->SetActive(strength > 0.2F);
    ShowLight(strength);
}

// What shines through before it opens.
void RewardChest::ShowLight(float strength) const {
    Find<engine::Sprite>("Halo")->SetAlpha(strength * 0.9F);
    Find<engine::Sprite>("Moving/Leak")->SetAlpha(strength);
}

void RewardChest::Open() {
    m_motion = Motion::None;
    SceneObject& moving = *Child("Moving");
    moving.SetLocalEuler({});
    ShowLight(0);
    ShowOpen(true);
    SceneObject& back = *Child("Moving/Back");
    back.SetLocalScale({1, 0.1F, 1});
    BeginTween<TweenScale>(back, 0.3F, engine::One3)->SetCurve(*Curve::Parse("0:0 0.5:1.25 0.8:0.95 1:1"));
    Jump();
}

void RewardChest::Jump() {
    SceneObject& moving = *Child("Moving");
    moving.SetLocalScale({1.12F, 0.84F, 1});
    BeginTween<TweenScale>(moving, 0.4F, engine::One3)->SetCurve(*Curve::Parse("0:0 0.4:1.7 0.75:0.8 1:1"));
}

void RewardChest::Leave() { BeginTween<TweenScale>(*Child("Moving"), 0.2F, {0, 0, 1}); }

}  // namespace kickvane

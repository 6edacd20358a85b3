#include "game/pitch/Figures/TeammateShootController.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/input/Input.h"
#include "engine/ui/LateTap.h"
#include "engine/ui/PlayTween.h"
#include "engine/ui/Tween.h"
#include "engine/ui/Widget.h"
#include "game/career/Tunables/OvValues.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/pitch/Figures/PorteroIANuevo.h"
#include "game/system/Basics/RMath.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(TeammateShootController);

namespace {
constexpr float PerfectUpTo = 0.03F, GoodUpTo = 0.155F, AverageUpTo = 0.525F;
constexpr float FocusMultiplier = 3, TimeWarpMultiplier = 2;
constexpr float CentreWidth = 20, CentreWidthWithFocus = 60;
constexpr float EventGameSeconds = 0.25F;
constexpr float TutorialSweepSeconds = 2.5F, TutorialScale = 0.05F;
// Nobody taps for what came up sooner; a fast point may be over the target's middle soon after.
constexpr float SecondsToReact = 0.19F;

void BeatKeeper(const NPCBaseController& teammate) {
    teammate.PorteroIA()->EnableHandsCollider(false);
    teammate.PorteroIA()->ForceGoalkeeperCatchFail = true;
}

}  // namespace

void TeammateShootController::Begin(NPCBaseController& teammate, TeammateShootEvent tell) {
    TeammateShootController* slider = Instance();
    if (!slider) {
        const float precision = Surroundings::Alone().sliderPrecision;
        if (GradeOf(precision, false) == ShootSliderResult::Perfect) BeatKeeper(teammate);
        return tell(teammate, precision);
    }
    slider->Subscribe(std::move(tell));
    if (!Surroundings::IsSliderTaught() || Surroundings::InTutorialMatch())
        slider->InitTutorialEvent(teammate);
    else
        slider->InitEvent(teammate);
}

void TeammateShootController::DescribeFields(FieldList& fields) {
    fields("container", m_container);
    fields("range", m_areaRange);
}

float TeammateShootController::GetTimewarpMultipler() {
    return Surroundings::TimeWarpActive() ? TimeWarpMultiplier : 1;
}
float TeammateShootController::GetFocusMultipler() { return Surroundings::FocusActive() ? FocusMultiplier : 1; }

float TeammateShootController::CalculateShootDifficulty() {
    const float level =
        RMath::Remap(static_cast<float>(Surroundings::Level()), 1, OvValues::MAX_PLAYER_LEVEL, 2.25F, 1);
    const float chance = RMath::Remap(Surroundings::WinProbability(), 0, 100, -1, 1);
    const float technique = RMath::Remap(Surroundings::Technique(), 0, 100, 0, 0.5F);
    const float hard = Surroundings::HardMode() ? -0.5F : 0;
    return std::clamp(GetTimewarpMultipler() * (level + chance + technique + hard), 0.5F, 2.5F);
}

ShootSliderResult TeammateShootController::GradeOf(float precision, bool focus) {
    const float off = std::abs(precision);
    if (off <= PerfectUpTo * (focus ? FocusMultiplier : 1)) return ShootSliderResult::Perfect;
    if (off <= GoodUpTo) return ShootSliderResult::Good;
    return off <= AverageUpTo ? ShootSliderResult::Average : ShootSliderResult::Awful;
}

// --- the event

void TeammateShootController::ShowPart(const char* name, bool shown) { m_container->Child(name)->SetActive(shown); }

// Without the last grade, which would lie over the next one.
void TeammateShootController::Open(NPCBaseController& teammate) {
    m_teammate = &teammate;
    m_container->SetActive(true);
    ShowPart("Tuto_Shoot", false);
    for (SceneObject* label : m_container->Child("Labels")->Children()) {
        label->Require<Tween>().SetEnabled(false);
        label->Require<Tween>().JumpToStart();
    }
}

void TeammateShootController::Sweep(float seconds) {
    auto* point = m_container->Find<TweenPosition>("Point");
    point->SetDuration(seconds);
    point->JumpToStart();
    point->PlayForward();
    m_seen = point->Object().LocalPosition();
}

void TeammateShootController::InitEvent(NPCBaseController& teammate) {
    Open(teammate);
    for (const char* part : {"Target_Area", "Base", "Timer", "Point/Arrow_02"}) ShowPart(part, true);
    SceneObject& target = *m_container->Child("Target_Area");
    target.SetLocalPosition({LooksRandom().Real(-m_areaRange, m_areaRange), target.LocalPosition().y, 0});
    auto* centre = target.Find<Widget>("Container_Area/Center_01");
    centre->SetSize({Surroundings::FocusActive() ? CentreWidthWithFocus : CentreWidth, centre->Size().y});
    const float seconds = CalculateShootDifficulty();
    Sweep(seconds);
    auto* timer = m_container->Find<Tween>("Timer");
    timer->SetDuration(2 * seconds);
    timer->JumpToStart();
    timer->PlayForward();
    Clock::SetScale(EventGameSeconds / (2 * seconds));
    m_secondsLeft = 2 * seconds;
    m_heedsFrom = Clock::RealTime() + SecondsToReact;
    m_stage = Stage::Sweeps;
}

void TeammateShootController::InitTutorialEvent(NPCBaseController& teammate) {
    Open(teammate);
    for (const char* part : {"Target_Area", "Base", "Timer", "Point/Arrow_02"}) ShowPart(part, false);
    Sweep(TutorialSweepSeconds);
    Clock::SetScale(TutorialScale);
    m_stage = Stage::TutorialSweeps;
    After(0.05F, [this] {
        for (const char* part : {"Target_Area", "Base", "Point/Arrow_02"}) ShowPart(part, true);
    });
}

void TeammateShootController::OnFrame() {
    if (m_stage == Stage::Idle) return;
    m_container->SetActive(!Clock::IsHeld());  // what moves there does so in real time: hidden, it waits too
    if (Clock::IsHeld()) return;
    if (m_stage == Stage::Sweeps) {
        if (m_teammate && !m_teammate->Ball().IsPlayable()) return Reset();  // out, or the keeper took it off his feet
        m_secondsLeft -= Clock::RealFrameSeconds();
        // A tap that is heard now was for the last picture but one. However long frames take, the point stops a
        // sixtieth of a second further on.
        auto* point = m_container->Find<TweenPosition>("Point");
        const Vector3 tappedFor = std::exchange(m_seen, point->Present());
        const float step = Distance(point->From(), point->To()) / point->Duration() / 60;
        const bool isTapped = Input::PressBegan() && Input::Time() >= m_heedsFrom;
        if (isTapped) point->Object().SetLocalPosition(MoveTowards(tappedFor, m_seen, step));
        if (isTapped || m_secondsLeft <= 0) OnTeammateShootEvent();
    } else if (m_stage == Stage::TutorialSweeps) {
        SceneObject& point = *m_container->Child("Point");
        if (point.LocalPosition().x < 0) return;
        point.Require<Tween>().SetEnabled(false);
        point.SetLocalPosition({0, point.LocalPosition().y, 0});
        Clock::SetScale(0);  // the game waits for the tap
        ShowPart("Tuto_Shoot", true);
        m_stage = Stage::TutorialWaits;
    } else if (m_stage == Stage::TutorialWaits && TapBegan()) {
        OnTeammateShootEvent();
    }
}

void TeammateShootController::OnTeammateShootEvent() {
    if (!m_teammate) return Reset();
    m_stage = Stage::Idle;
    ShowPart("Tuto_Shoot", false);
    Surroundings::SetSliderTaught();
    for (const char* part : {"Point", "Timer"}) m_container->Find<Tween>(part)->SetEnabled(false);
    const auto x = [this](const char* part) { return m_container->Child(part)->LocalPosition().x; };
    const float precision = RMath::Remap(x("Point") - x("Target_Area"), -m_areaRange, m_areaRange, -1, 1);
    ShootResult = GradeOf(precision, Surroundings::FocusActive());
    auto* labels = m_container->Find<PlayTween>("Labels");
    labels->SetGroup(static_cast<int>(ShootResult) + 1);
    labels->Play();
    if (ShootResult == ShootSliderResult::Perfect) {
        BeatKeeper(*m_teammate);
        labels->Find<ParticleSystem>("Label_Perfect/Particles_Star")->Play();
    }
    if (const TeammateShootEvent tell = std::exchange(m_tell, nullptr)) tell(*m_teammate, precision);
    Clock::SetScale(1);
    constexpr float LabelSeconds = 2;
    CancelAfter(&TeammateShootController::DisableContainer);
    After(LabelSeconds, &TeammateShootController::DisableContainer);
}

void TeammateShootController::DisableContainer() {
    if (m_stage == Stage::Idle) m_container->SetActive(false);
}

void TeammateShootController::Reset() {
    OnDisabled();
    Unsubscribe();
    ShootResult = ShootSliderResult::None;
    DisableContainer();
}

void TeammateShootController::OnDisabled() {
    if (m_stage != Stage::Idle) Clock::SetScale(1);
    m_stage = Stage::Idle;
}

}  // namespace kickvane

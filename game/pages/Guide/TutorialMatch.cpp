#include "game/pages/Guide/TutorialMatch.h"

#include <array>

#include "engine/core/Log.h"
#include "engine/tasks/Waits.h"
#include "game/career/World/Encuentro.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Guide/UIFadePanel.h"
#include "game/pages/Match/BannerManager.h"
#include "game/pages/Match/MatchGUI.h"
#include "game/pages/Platform/PlatformSystems.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/TouchSwipeLauncher.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Cameras/CameraPinchZoom.h"
#include "game/pitch/Cameras/CameraPivotRotation.h"
#include "game/pitch/Figures/Podium.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

ENGINE_COMPONENT(TutorialMatch);

void TutorialMatch::DescribeFields(engine::FieldList& fields) { fields("podium", m_podium); }

void TutorialMatch::OnCreated() {
    OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
    arbiter.OnResultCallback.AddOnce(this, &TutorialMatch::OnResult);
    arbiter.OnGoalEventInsertedCallback.AddOnce(this, &TutorialMatch::OnGoal);
}

void TutorialMatch::Begin(std::shared_ptr<Encuentro> fixture) {
    m_fixture = std::move(fixture);
    m_goals = 0;
    m_flow = Run(Play());
}

void TutorialMatch::Skip() {
    if (!m_flow.IsRunning()) return;
    m_flow.Stop();
    JugadasMNG::Required().DestruirJugadores();
    TutorialManager::Required().OnTutorialMatchFinished();
}

engine::Task<> TutorialMatch::Play() {
    constexpr std::array Chances{Chance{42, "jugadatut/1", "TutoPlay_01"}, Chance{65, "jugadatut/3", "TutoPlay_03"},
                                 Chance{90, "jugadatut/2", "TutoPlay_02"}};
    for (const Chance& chance : Chances) {
        while (!co_await TakeChance(chance)) {
        }
        ShowScore(++m_goals);
        TutorialManager::Required().SetTutorialProgress(TutorialManager::TutorialSteps::TutorialMatch, m_goals, false);
        engine::LogInfo("the first match: a goal in minute {}", chance.minute);
        co_await BannerManager::Required().Announce(BannerManager::BannerType::Goal);
    }
    co_await LiftCup();
    ShowFlashBack();
}

engine::Task<bool> TutorialMatch::TakeChance(const Chance& chance) {
    TTSDKHelper::ReportLaunchScene();
    m_minute = chance.minute;
    ShowScore(m_goals);
    JugadasMNG& plays = JugadasMNG::Required();
    m_result = -1;
    try {
        co_await plays.GenerarJugada(std::string(chance.play));
    } catch (const std::exception& error) {
        engine::LogError("a chance of the first match is left out: {}", error.what());
        co_return true;
    }
    const engine::Ref<BallShooter> ball = plays.Ball();
    ball->Swipe()->UseMinTime = true;
    HoldCamera();
    engine::SceneObject* hint = Child(chance.hint);
    hint->SetActive(true);
    co_await engine::Until([this, ball] { return m_result >= 0 || !ball || ball->BallLaunched(); });
    hint->SetActive(false);
    co_await engine::Until([this] { return m_result >= 0; });
    const auto kind = static_cast<OvGameEvents>(m_result);
    co_return kind == OvGameEvents::Gol || kind == OvGameEvents::Terminate;
}

// The board counts as soon as the ball is in, while he celebrates.
void TutorialMatch::OnGoal() {
    if (m_flow.IsRunning()) ShowScore(m_goals + 1);
}

void TutorialMatch::ShowScore(int goals) {
    m_fixture->SetGolesLocal(goals);
    MatchGUI::Required().ShowTutorialScore(*m_fixture, m_minute);
}

// A new player needs his finger for the ball.
void TutorialMatch::HoldCamera() {
    const engine::SceneObject* camera = engine::Scenes::FindTagged("MainCamera");
    if (!camera) return;
    if (auto* zoom = camera->Get<CameraPinchZoom>()) zoom->SetEnabled(false);
    if (auto* pivot = camera->Get<CameraPivotRotation>()) {
        pivot->SetEnabled(false);
        pivot->enableRotationAndZoom = false;
    }
}

// --- the end

engine::Task<> TutorialMatch::LiftCup() {
    TutorialManager::RememberNewPlayer(true);
    JugadasMNG::Required().DestruirJugadores();
    MatchGUI::Required().HideScore();
    Podium::Show(m_podium, *engine::Scenes::Find("/3DGameROOT"), "Item_Cup_01");
    SoundMNG::Required().SoundWinGame();
    Child("TutoCup")->SetActive(true);
    constexpr float AtLeast = 1, AtMost = 5;
    co_await engine::Seconds(AtLeast);
    co_await WaitForSecondsOrTap(AtMost);
}

void TutorialMatch::ShowFlashBack() {
    auto* panel = Find<UIFadePanel>("TutoFlashBack");
    panel->OnFadeEndCallback.AddOnce(&TutorialManager::Required(), &TutorialManager::OnTutorialMatchFinished);
    panel->BeginFadeIn();
    SoundMNG::Required().StopCrowd();
    SoundMNG::Required().PlayBackgroundMusic(SoundMNG::BackGroundMusic::Pasillo);
}

}  // namespace kickvane

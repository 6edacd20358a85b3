#include "game/pages/MiniGames/CarreraCaballosManager.h"

#include <algorithm>
#include <numeric>

#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/figures/Animator.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Localization.h"
#include "engine/ui/PlayTween.h"
#include "game/pages/MiniGames/CarreraCaballosGUI.h"
#include "game/pages/MiniGames/CasinoGUI.h"
#include "game/pages/MiniGames/RaceLens.h"
#include "game/system/Content/AssetLoaders.h"
#include "game/system/Services/Services.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

ENGINE_COMPONENT(CarreraCaballosManager);

using engine::SceneObject;
using engine::Vector3;

namespace {

constexpr const char* RaceScene = "Assets/Scene/Ov/Ov_MODULES/CareerSimulation/CarreraCaballos";
constexpr int Names = 61;
constexpr std::array Stalls{-5.79F, -5.47F, -5.24F, -5.49F, -5.33F, -5.59F};  // world x
constexpr float CameraStarts = 15.5F, CameraStops = 180, SlowFrom = 176, SlowTo = 181, FinishShotFrom = 172;
constexpr Vector3 CameraHome{9.158913F, 9, -26.7F};
constexpr float GallopSpeed = 10;  // at which the clip's hooves don't slide

}  // namespace

// --- the scene

engine::Task<> CarreraCaballosManager::LoadSceneCarrera() {
    auto* curtain = Find<engine::PlayTween>("Panel_LoadingRace");
    curtain->Play();
    co_await engine::Seconds(0.5);
    if (!co_await Services::Loader().LoadAdditiveSceneAsync(RaceScene)) {
        curtain->Play(false);
        Casino().ShowChoice();
        co_return;
    }
    FindHorses();
    RecrearCaballos();
    Casino().CarreraCaballosTweenOn();
    co_await engine::Seconds(0.5);
    curtain->Play(false);
    Require<CarreraCaballosGUI>().DespuesLoading();
    co_await engine::Seconds(0.5);
    ActivarColliderVolver();
}

void CarreraCaballosManager::FindHorses() {
    m_course = engine::Scenes::Find("/CarreraCaballos");
    m_camera = m_course->Child("CamaraCarrera");
    for (int horse = 1; horse <= RaceRules::Runners; ++horse)
        m_runners[std::size_t(horse - 1)].object = m_course->Child("Caballo" + std::to_string(horse));
    ResetearCaballos();
}

void CarreraCaballosManager::Destroy3DGame() {
    ResetearCaballos();
    if (m_course) m_course->Destroy();
    if (engine::Scene* scene = engine::Scenes::FindLoaded(RaceScene)) engine::Forget(engine::Scenes::Unload(scene));
}

void CarreraCaballosManager::OnDestroyed() {
    SetTimeScale(1, 1);
    if (m_course) m_course->Destroy();
}

void CarreraCaballosManager::ActivarColliderVolver() { Require<CarreraCaballosGUI>().SetExitTouchable(true); }

// --- the field

void CarreraCaballosManager::RecrearCaballos() {
    if (m_names.size() <= RaceRules::Runners) {
        m_names.resize(Names);
        std::iota(m_names.begin(), m_names.end(), 1);
    }
    int horse = 0;
    for (Runner& runner : m_runners) {
        const auto name = m_names.begin() + Chance().Int(0, static_cast<int>(m_names.size()));
        runner.record = {.Name = engine::Localized("K_Horse" + std::to_string(*name)),
                         .Fuerza = Chance().Int(1, RaceRules::MostStrength + 1),
                         .ID = ++horse};
        m_names.erase(name);
    }
    Require<CarreraCaballosGUI>().ListField();
}

void CarreraCaballosManager::ResetearCaballos() {
    StopRoutines();
    SetTimeScale(1, 1);
    CaballoJugador.clear();
    m_finished = 0;
    m_pullUp = 1;
    for (std::size_t i = 0; i < m_runners.size(); ++i) {
        Runner& runner = m_runners[i];
        runner.record.Velocidad = 0;
        runner.place = 0;
        if (!runner.object) continue;
        const Vector3 place = runner.object->Position();
        runner.object->SetPosition({Stalls[i], place.y, place.z});
    }
    Gallop(false);
}

std::string CarreraCaballosManager::GetCaballoName(int horse) const {
    return horse < 1 || horse > RaceRules::Runners ? "" : m_runners[std::size_t(horse - 1)].record.Name;
}

int CarreraCaballosManager::GetCaballoFuerza(int horse) const {
    return horse < 1 || horse > RaceRules::Runners ? 1 : m_runners[std::size_t(horse - 1)].record.Fuerza;
}

int CarreraCaballosManager::GetCaballoPos(int horse) const {
    if (horse < 1 || horse > RaceRules::Runners) return 1;
    const Runner& runner = m_runners[std::size_t(horse - 1)];
    return runner.place ? runner.place : runner.record.Posicion;
}

Caballo* CarreraCaballosManager::GetHorseInfoByHorseID(const std::string& horse) {
    for (Runner& runner : m_runners)
        if ("Caballo" + std::to_string(runner.record.ID) == horse) return &runner.record;
    return nullptr;
}

SceneObject* CarreraCaballosManager::HorseObject(int horse) const { return m_runners[std::size_t(horse - 1)].object; }

RaceLens* CarreraCaballosManager::Lens() const { return m_camera ? m_camera->Find<RaceLens>("Lens") : nullptr; }

// --- the race

void CarreraCaballosManager::IniciarCarrera(const std::string& horse) {
    StopRoutines();  // the camera's way back
    SoundMNG::Required().SoundHorseGallop();
    SoundMNG::Required().SoundHorseGallopStart();
    CaballoJugador = horse;
    const Caballo* players = GetHorseInfoByHorseID(horse);
    for (Runner& runner : m_runners) {
        runner.run = RaceRules::DrawRun(
            runner.record.Fuerza, [&, isHis = &runner.record == players] { return isHis && IsPlayerChangeVelocity(); });
        Routine(ChangeSpeeds(runner));
    }
    Gallop(true);
    Lens()->Show(RaceLens::Shot::Run);
}

engine::Task<> CarreraCaballosManager::ChangeSpeeds(Runner& runner) {
    for (std::size_t phase = 0; phase < runner.run.speeds.size(); ++phase) {
        runner.record.Velocidad = runner.run.speeds[phase];
        co_await engine::Seconds(runner.run.seconds[phase]);
    }
}

int CarreraCaballosManager::ComingWinner() const {
    const auto seconds = [](const Runner& runner) {
        return runner.run.SecondsFor(RaceRules::Finish - runner.object->LocalPosition().x);
    };
    return std::ranges::min_element(m_runners, {}, seconds)->record.ID;
}

void CarreraCaballosManager::Gallop(bool running) {
    for (const Runner& runner : m_runners) {
        if (!runner.object) continue;
        auto* animator = runner.object->Find<engine::Animator>("Figure");
        if (animator->CurrentState() != (running ? "Gallop" : "Stand"))
            animator->Play(running ? "Gallop" : "Stand", engine::LooksRandom().Real(0, 1), 0.2F);
        animator->SetSpeed(1);
        auto* dust = runner.object->Find<engine::ParticleSystem>("Dust");
        running ? dust->Play() : dust->Stop();
    }
}

float CarreraCaballosManager::LeaderX() const {
    const Runner* leader = m_runners.data();
    for (const Runner& runner : m_runners)
        if (runner.record.Posicion == 1) leader = &runner;
    return leader->object->Position().x;
}

void CarreraCaballosManager::OnFrame() {
    if (!CarreraActiva() || !m_course) return;
    const float seconds = engine::Clock::FrameSeconds();
    if (m_finished == RaceRules::Runners) m_pullUp = std::max(m_pullUp - seconds / 4, 0.0F);
    const float leader = LeaderX();
    float leaderSpeed = 0;
    for (const Runner& runner : m_runners) {
        const float speed = runner.record.Velocidad * m_pullUp;
        runner.object->SetPosition(runner.object->Position() + runner.object->RightAxis() * (seconds * speed));
        runner.object->Find<engine::Animator>("Figure")->SetSpeed(speed / GallopSpeed);
        if (runner.record.Posicion == 1) leaderSpeed = speed;
    }
    if (m_pullUp == 0) Gallop(false);
    if (leader > FinishShotFrom && m_finished == 0) Lens()->Show(RaceLens::Shot::Finish);
    if (leader >= CameraStarts && m_camera->Position().x < CameraStops)
        m_camera->SetPosition(m_camera->Position() + m_camera->RightAxis() * (seconds * leaderSpeed));
}

void CarreraCaballosManager::OnPhysicsStep() {
    if (!CarreraActiva() || !m_course) return;
    SlowDown();
    Rank();
    RecordFinish();
}

void CarreraCaballosManager::Rank() {
    for (Runner& runner : m_runners) {
        const float x = runner.object->Position().x;
        const auto behind =
            std::ranges::count_if(m_runners, [x](const Runner& other) { return other.object->Position().x < x; });
        runner.record.Posicion = RaceRules::Runners - static_cast<int>(behind);
    }
}

// Places go by the order in which they cross the line; within one step the one that is ahead was first.
void CarreraCaballosManager::RecordFinish() {
    std::vector<Runner*> crossing;
    for (Runner& runner : m_runners)
        if (!runner.place && runner.object->LocalPosition().x >= RaceRules::Finish) crossing.push_back(&runner);
    if (crossing.empty()) return;
    std::ranges::stable_sort(crossing, std::greater{},
                             [](const Runner* one) { return one->object->LocalPosition().x; });
    const bool isDecided = m_finished == 0;
    for (Runner* runner : crossing) runner->place = ++m_finished;
    if (isDecided) Require<CarreraCaballosGUI>().OnWinner();
    if (m_finished < RaceRules::Runners) return;
    SoundMNG::Required().StopGallop();
    Require<CarreraCaballosGUI>().OnAllFinished();
}

void CarreraCaballosManager::SlowDown() const {
    float first = 0;
    for (const Runner& runner : m_runners) first = std::max(first, runner.object->Position().x);
    if (first > SlowTo)
        SetTimeScale(1, 1);
    else if (first > SlowFrom)
        SetTimeScale(0.1F, 0.3F);
}

void CarreraCaballosManager::SetTimeScale(float scale, float pitch) {
    if (engine::Clock::Scale() == scale) return;
    engine::Clock::SetScale(scale);
    if (const auto* sound = SoundMNG::Instance()) sound->playerBebidas->SetPitch(pitch);  // none when the game ends
}

engine::Task<> CarreraCaballosManager::LerpCamara() {
    while (m_camera && m_camera->LocalPosition().x >= 9.2F) {
        m_camera->SetLocalPosition(
            engine::Lerp(m_camera->LocalPosition(), CameraHome, 5 * engine::Clock::FrameSeconds()));
        co_await engine::NextFrame();
    }
}

}  // namespace kickvane

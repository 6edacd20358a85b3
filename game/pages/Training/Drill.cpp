#include "game/pages/Training/Drill.h"

#include "engine/core/EnumNames.h"
#include "engine/core/Log.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pages/Match/MatchOnPitch.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/pages/Platform/RewardedVideoBridge.h"
#include "game/pages/Training/ContainerPopUpTraining.h"
#include "game/pages/Training/Entrenamiento3D_LS.h"
#include "game/pages/Training/TrainingAttempsGUI.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/TouchSwipeLauncher.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "game/system/Saving/GuideKeys.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

ENGINE_LASTING(Drill);

namespace {

constexpr int Tries = 3;

EntrenamientoMNG& Training() { return EntrenamientoMNG::Required(); }

// The guide lets him try until he succeeds.
bool TriesAreFree() { return GuideProgress::Required().IsAt(GuideProgress::TutorialSteps::TrainingAndEnergy); }

void ShowTries(int left) {
    if (TriesAreFree()) return;
    Entrenamiento3D_LS& scene = Entrenamiento3D_LS::Required();
    scene.ShowAttemptsPanel();
    scene.TrainingAttemptsCounter()->SetAttempts(left);
}

}  // namespace

void Drill::SubscribeEvents() { OvGameEventsMNG::Instance().OnResultCallback.AddOnce(this, &Drill::OnResult); }
void Drill::UnsubcribeEvents() { OvGameEventsMNG::Instance().OnResultCallback.Remove(this, &Drill::OnResult); }

void Drill::RemoveMiniJuego() {
    OvGameEventsMNG::Instance().ClearQueue();
    JugadasMNG::Required().DestruirJugadores();
}

// --- launch

engine::Task<> Drill::LanzarMiniJuegoLevel(MiniGameType kind, int level) {
    MatchOnPitch::Required().UnsubcribeEvents();
    Entrenamiento3D_LS::Required().SetTrainingObjective(kind);
    SubscribeEvents();
    SoundMNG::Required().SoundAmbienteEntrenamiento();
    HabilidadesMNG::Required().LoadData(CareerFile::Profile());  // the first match lends him skills that are not his
    m_kind = kind;
    m_level = level;
    IntentosEntrenamiento = Tries;
    co_await Replay();
    if (!PlayingMiniJuego()) co_return;
    Training().PayEnergy();
    ShowTries(Tries);
    Routine(OpenPitch(kind));
}

// What his finger does before he sees the pitch is no shot.
engine::Task<> Drill::OpenPitch(MiniGameType kind) {
    const engine::Ref<TouchSwipeLauncher> swipe = JugadasMNG::Required().Ball()->Swipe();
    swipe->ShootEnabled = false;
    const std::string key = PlayerPrefKeys::FIRST_TRAINING().append(engine::EnumName(kind));
    if (engine::Settings::GetInt(key, -1) == -1) {
        co_await ShowIntro(kind);
        engine::Settings::SetInt(key, 1);
    }
    co_await engine::Until([] { return !LoadingScreenHelper::Required().IsCovering(); });
    if (!swipe) co_return;
    swipe->InitSwipe();
    swipe->ShootEnabled = true;
}

engine::Task<> Drill::BuildPlay() const {
    co_await JugadasMNG::Required().GenerarJugada(m_level, m_kind, PlayerMNG::Required().EquipoID(), 0);
    MaterialsMNG::Required().SetTrainingTshirt();
}

engine::Task<> Drill::ShowIntro(MiniGameType kind) {
    constexpr float Seconds = 6;
    const Entrenamiento3D_LS& scene = Entrenamiento3D_LS::Required();
    const engine::Ref<engine::SceneObject> intro = scene.Child("3DManagers/IntroEntrenamiento"),
                                           help = scene.Child("UI Root/HelpTraining");
    intro->SetActive(true);  // before the cover goes: the pitch would be seen, and could be played
    Run(MaterialsMNG::Required().SetupMainPlayerAsync(intro->Child("Walker")));
    co_await engine::Until([] { return !LoadingScreenHelper::Required().IsCovering(); });
    if (!help) co_return;
    help->Find<engine::Label>("TutoGirl/Balloon_Tuto_Top/Label")
        ->SetText(engine::Localized(
            engine::format("K_Tutorial_First_Train{}", FourSkills.at(static_cast<std::size_t>(kind)).second)));
    help->SetActive(true);
    co_await WaitForSecondsOrTap(Seconds);
    if (!help) co_return;
    intro->SetActive(false);
    help->SetActive(false);
}

// --- each try

void Drill::OnResult(int) {
    IAComunicator::Instance().StopChooseBallOwner();
    const ResultTypes result = OvGameEventsMNG::Instance().Result();
    if (result == ResultTypes::TrainingSucces) return FinishTraining();
    if (result != ResultTypes::Retry) return;
    if (!TriesAreFree()) --IntentosEntrenamiento;
    if (IntentosEntrenamiento == 0) return FinishTraining();
    Routine(RetryEntrenamientos());
}

engine::Task<> Drill::RetryEntrenamientos() {
    constexpr float Pause = 0.1F;
    UnsubcribeEvents();  // whatever this ball still does
    co_await engine::Seconds(Pause);
    RemoveMiniJuego();
    SubscribeEvents();
    ShowTries(IntentosEntrenamiento);
    co_await Replay();
}

// A drill that can't be built leads back to the levels.
engine::Task<> Drill::Replay() {
    try {
        co_await BuildPlay();
        co_return;
    } catch (const std::exception& error) {
        engine::LogError("the drill can't be built: {}", error.what());
    }
    UnsubcribeEvents();
    IntentosEntrenamiento = 0;
    Run(LeaveWhenSeen());
}

engine::Task<> Drill::LeaveWhenSeen() {
    co_await engine::Until([] { return !LoadingScreenHelper::Required().IsLoading(); });
    SceneDirector::Required().FinishTraining();
}

// --- the end

void Drill::FinishTraining() {
    RemoveMiniJuego();
    UnsubcribeEvents();
    Entrenamiento3D_LS& scene = Entrenamiento3D_LS::Required();
    scene.TrainingAttemptsCounter()->Object().SetActive(false);
    scene.ShowObjectivesPanel(false);
    ContainerPopUpTraining& popUp = *scene.FinishedTrainingPopup();
    popUp.Object().SetActive(true);
    popUp.SetTrainingResult(Training().ApplyFinishedDrill(static_cast<SkillTypes>(m_kind), m_level,
                                                          std::exchange(IntentosEntrenamiento, 0)));
}

void Drill::OnAcceptFinishTraining() { SceneDirector::Required().FinishTraining(); }

// --- once more for a video

void Drill::RewardedVideoButtonClick() {
    FX::Clear();
    const auto failed = [] { OvPopUpMNG::Required().ShowNotice(engine::Localized("K_Error_Video")); };
    RewardedVideoBridge::Request(RewardedVideoMNG::Placement::TRAINING, [this] { VideoReplayTraining(); }, failed);
}

void Drill::VideoReplayTraining() {
    Entrenamiento3D_LS* scene = Entrenamiento3D_LS::Instance();
    if (!scene || PlayingMiniJuego()) return;
    SoundMNG::Required().SoundRewind();
    IntentosEntrenamiento = Tries;
    scene->FinishedTrainingPopup()->Object().SetActive(false);
    scene->ShowObjectivesPanel(true);
    ShowTries(Tries);
    SubscribeEvents();
    RemoveMiniJuego();
    HabilidadesMNG::Required().IncrementEntrenamientosMax();  // the one that the repeated drill took
    Routine(Replay());
}

// --- unbound

bool Drill::IsStarted() { return JugadasMNG::Instance(); }
bool Drill::IsFinished() { return JugadasMNG::Required().IsFinished(); }

void Drill::ResetSpriteIntentos() const {
    const engine::SceneObject* balls = engine::Scenes::Find("Intentos");
    for (int ball = 0; balls && ball < Tries; ++ball)
        balls->Find<engine::Sprite>("Sprite_BalonVida0" + std::to_string(ball))
            ->SetSprite(currentRetry <= ball ? "BalonOn" : "BalonOff");
}

void Drill::OnPopUpRewardedRepeatButton() {
    OvPopUpMNG::Required().DismissPopUp();
    Routine(RetryEntrenamientos());
}

}  // namespace kickvane

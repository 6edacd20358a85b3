// The match on its pitch: his plays run there, its sounds are heard, and the scene is left after it.
#include <algorithm>

#include "engine/core/EnumTable.h"
#include "engine/core/Log.h"
#include "engine/tasks/Waits.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/pages/Match/BannerManager.h"
#include "game/pages/Match/HeaderMatchGUI.h"
#include "game/pages/Match/MatchGUI.h"
#include "game/pages/Match/ReplayGUI.h"
#include "game/pages/Match/ReplayMNG.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/Podium.h"
#include "game/pitch/Figures/TeammateShootController.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

using namespace engine;

static void PlaySound(MatchSound sound) {
    static constexpr EnumTable<MatchSound, void (SoundMNG::*)()> Sounds{
        {&SoundMNG::SoundPitidoFalta, &SoundMNG::SoundPitidosDescanso, &SoundMNG::SoundPitidosFinal,
         &SoundMNG::SoundPenalti, &SoundMNG::SoundCrowd1, &SoundMNG::SoundGolFavor, &SoundMNG::SoundGolContra,
         &SoundMNG::SoundUy, &SoundMNG::SoundAbucheo}};
    (SoundMNG::Required().*Sounds[sound])();
}

void PartidoMNG::TakeToPitch() {
    OnSoundCallback.Add(&PlaySound);
    OnMatchPreparedCallback.Add(this, [this] {
        Surroundings::SetMatch(this);
        SceneDirector::Required().LastMatchSkipped = false;
    });
    OnMiniGameStartCallback.Add(this, &PartidoMNG::BeginPlay);
    OnMiniGameEndCallback.Add(this, &PartidoMNG::ClearPitch);
    OnStrengthRaisedCallback.Add(this, [](float amount) {
        if (MatchGUI* screen = MatchGUI::Instance()) screen->Require<HeaderMatchGUI>().IncreaseStatsBar(amount);
    });
    OnMatchLeftCallback.Add(this, [this] { Run(FlowOnMatchEnd()); });
}

void PartidoMNG::SubscribeEvents() {
    OvGameEventsMNG::Instance().OnResultCallback.AddOnce(this, &PartidoMNG::OnResult);
}
void PartidoMNG::UnsubcribeEvents() {
    OvGameEventsMNG::Instance().OnResultCallback.Remove(this, &PartidoMNG::OnResult);
}

// --- a play runs

void PartidoMNG::BeginPlay() {
    SubscribeEvents();
    OvGameEventsMNG::Instance().ClearQueue();
    if (MatchGUI* screen = MatchGUI::Instance()) screen->ShowScore();
    Run(BuildPlay(m_lastOrder, false));
}

void PartidoMNG::ReplayPlay() {
    ++m_playNumber;
    Figures = m_lastOrder.before;  // what he undoes is no record
    SubscribeEvents();
    Run(BuildPlay(m_lastOrder, true));
}

// A play that can't be built must not stop the clock for good.
Task<> PartidoMNG::BuildPlay(PlayOrder order, bool replay) {
    const int number = m_playNumber;
    try {
        JugadasMNG* plays = JugadasMNG::Instance();
        if (!plays) co_return;  // without a pitch, whoever heard the play start reports its end
        if (replay)
            co_await plays->GenerarJugadaReplay();
        else if (order.name.empty())
            co_await plays->GenerarJugada(order.level, order.kind, EquipoOfensivo, EquipoDefensivo());
        else
            co_await plays->GenerarJugada(order.name);
        co_return;
    } catch (const std::exception& error) {
        LogError("a chance is left out, its play can't be built: {}", error.what());
    }
    if (number != m_playNumber) co_return;
    UnsubcribeEvents();
    RemoveMiniJuego();
    m_playRuns = false;
}

static void StopFootballers(bool failed) {
    if (auto* slider = TeammateShootController::Instance()) slider->DisableContainer();
    const JugadasMNG* plays = JugadasMNG::Instance();
    if (!plays || !plays->Ball()) return;
    if (failed) {
        IAComunicator::Instance().OnFailEvent();
        plays->Ball()->SetState(BallShooter::BallStates::Sleeping);
    }
    IAComunicator::Instance().StopChooseBallOwner();
}

void PartidoMNG::OnResult(int event) {
    UnsubcribeEvents();  // a play ends once, whatever the ball does while he decides on a replay
    ++m_playNumber;      // whatever still runs for this play comes too late
    m_playResult = OvGameEventsMNG::Instance().Result();
    const JugadasMNG* plays = JugadasMNG::Instance();
    m_playLacked = plays && plays->Ball() ? plays->Ball()->LackedSkill() : std::nullopt;
    const bool failed = event != static_cast<int>(OvGameEvents::Terminate) && IsFail(m_playResult);
    BannerManager* banners = BannerManager::Instance();
    if (!failed) {
        if (ReplayMNG* replays = ReplayMNG::Instance()) replays->ResetReplay();
        if (banners) banners->ShowChanceEndBanner();
    } else if (banners) {
        banners->ShowChanceEndBannerAndReplay();
    }
    PayForPlay();
    StopFootballers(failed);
    if (!banners) FinishPlay();
}

// The ball rolled in although he was told already that the chance is gone.
void PartidoMNG::BallIsIn() {
    SubscribeEvents();
    if (BannerManager* banners = BannerManager::Instance()) banners->Withdraw();
    if (ReplayGUI* offer = ReplayGUI::Instance()) offer->Withdraw();
    if (!PlayingPenalties()) OnGoalScoredCallback();
}

void PartidoMNG::ClearPitch() {
    OvGameEventsMNG::Instance().ClearQueue();
    if (JugadasMNG* plays = JugadasMNG::Instance()) plays->DestruirJugadores();
    if (MatchGUI* screen = MatchGUI::Instance()) screen->ShowComments();
}

bool PartidoMNG::IsStarted() { return JugadasMNG::Instance(); }
bool PartidoMNG::IsFinished() { return JugadasMNG::Required().IsFinished(); }

// --- the way back to the menu

Task<> PartidoMNG::FlowOnMatchEnd() {
    Surroundings::SetMatch(nullptr);
    co_await NextFrame();
    Run(CompetitionWinCelebration());
}

Task<> PartidoMNG::CompetitionWinCelebration() {
    if (HasWonCompetition()) {
        if (MatchGUI* screen = MatchGUI::Instance()) screen->HideComments();
        co_await WinCelebration();
    }
    SoundMNG::Required().StopCrowd();
    // Matches that only count have no scene to leave.
    if (SceneDirector& director = SceneDirector::Required(); director.IsMatch()) director.FinishMatch();
}

Task<> PartidoMNG::WinCelebration() {
    constexpr float Seconds = 5;
    SceneObject* pitch = Scenes::FindTagged("3DManager");
    if (!pitch || m_podium.empty()) co_return;
    Podium::Show(m_podium, *pitch, UtilsGUI::CalculateCompetitionSprite(*m_currentCompetition));
    SoundMNG::Required().SoundWinCompetition();
    co_await WaitForSecondsOrTap(Seconds);
}

}  // namespace kickvane

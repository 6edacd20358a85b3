#include "game/pages/Match/MatchOnPitch.h"

#include "engine/core/EnumTable.h"
#include "engine/core/Log.h"
#include "engine/input/Input.h"
#include "engine/tasks/Waits.h"
#include "game/career/Competitions/UtilsGUI.h"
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

ENGINE_LASTING(MatchOnPitch);

static void PlaySound(MatchSound sound) {
    static constexpr EnumTable<MatchSound, void (SoundMNG::*)()> Sounds{
        {&SoundMNG::SoundPitidoFalta, &SoundMNG::SoundPitidosDescanso, &SoundMNG::SoundPitidosFinal,
         &SoundMNG::SoundPenalti, &SoundMNG::SoundCrowd1, &SoundMNG::SoundGolFavor, &SoundMNG::SoundGolContra,
         &SoundMNG::SoundUy, &SoundMNG::SoundAbucheo}};
    (SoundMNG::Required().*Sounds[sound])();
}

void MatchOnPitch::DescribeFields(FieldList& fields) { fields("podium", m_podium); }

void MatchOnPitch::OnStart() {
    PartidoMNG& match = PartidoMNG::Required();
    match.Commentary.OnSoundCallback.Add(&PlaySound);
    match.OnMatchPreparedCallback.Add(this, [this, &match] {
        ++m_playNumber;
        Surroundings::SetMatch(&match);
    });
    match.OnMiniGameStartCallback.Add(this, &MatchOnPitch::BeginPlay);
    match.OnMiniGameEndCallback.Add(this, &MatchOnPitch::ClearPitch);
    match.OnBallIsInCallback.Add(this, &MatchOnPitch::BallIsIn);
    match.OnStrengthRaisedCallback.Add(this, [](float amount) {
        if (MatchGUI* screen = MatchGUI::Instance()) screen->Require<HeaderMatchGUI>().IncreaseStatsBar(amount);
    });
    match.OnMatchLeftCallback.Add(this, [this] { Run(FlowOnMatchEnd()); });
}

void MatchOnPitch::SubscribeEvents() {
    OvGameEventsMNG::Instance().OnResultCallback.AddOnce(this, &MatchOnPitch::OnResult);
}
void MatchOnPitch::UnsubcribeEvents() {
    OvGameEventsMNG::Instance().OnResultCallback.Remove(this, &MatchOnPitch::OnResult);
}

bool MatchOnPitch::IsStarted() { return JugadasMNG::Instance(); }
bool MatchOnPitch::IsFinished() { return JugadasMNG::Required().IsFinished(); }

// --- a play runs

void MatchOnPitch::BeginPlay() {
    ++m_playNumber;
    SubscribeEvents();
    OvGameEventsMNG::Instance().ClearQueue();
    Run(CallPlayer());
}

// He can read the lines that call him, however fast the minutes pass. A tap tells that he has.
Task<> MatchOnPitch::CallPlayer() {
    constexpr float Seconds = 1.25F;
    const int number = m_playNumber;
    co_await WaitForSecondsOrTap(Seconds);
    co_await Until([] { return !Input::IsPressed(); });  // he may be choosing a speed
    if (number != m_playNumber) co_return;
    if (MatchGUI* screen = MatchGUI::Instance()) screen->ShowScore();
    co_await BuildPlay(false);
}

void MatchOnPitch::ReplayPlay() {
    ++m_playNumber;
    PartidoMNG::Required().TakeBackPlay();
    SubscribeEvents();
    Run(BuildPlay(true));
}

// A play that can't be built must not stop the clock for good.
Task<> MatchOnPitch::BuildPlay(bool replay) {
    const int number = m_playNumber;
    PartidoMNG& match = PartidoMNG::Required();
    try {
        JugadasMNG* plays = JugadasMNG::Instance();
        if (!plays) co_return;  // without a pitch, whoever heard the play start reports its end
        if (replay)
            co_await plays->GenerarJugadaReplay();
        else if (match.OrderedPlay().empty())
            co_await plays->GenerarJugada(match.JugadaDifficultyLevel, match.PlayMiniJuego(), match.EquipoOfensivo,
                                          match.EquipoDefensivo());
        else
            co_await plays->GenerarJugada(match.OrderedPlay());
        co_return;
    } catch (const std::exception& error) {
        LogError("a chance is left out, its play can't be built: {}", error.what());
    }
    if (number != m_playNumber) co_return;
    UnsubcribeEvents();
    match.LeaveOutPlay();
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

void MatchOnPitch::OnResult(int event) {
    UnsubcribeEvents();  // a play ends once, whatever the ball does while he decides on a replay
    ++m_playNumber;      // whatever still runs for this play comes too late
    PartidoMNG& match = PartidoMNG::Required();
    const OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
    const ResultTypes result = arbiter.Result();
    const JugadasMNG* plays = JugadasMNG::Instance();
    match.TakeResult(result, plays && plays->Ball() ? plays->Ball()->LackedSkill() : std::nullopt, arbiter.IsRebound());
    const bool failed = event != static_cast<int>(OvGameEvents::Terminate) && PartidoMNG::IsFail(result);
    BannerManager* banners = BannerManager::Instance();
    if (!failed) {
        if (ReplayMNG* replays = ReplayMNG::Instance()) replays->ResetReplay();
        if (banners) banners->ShowChanceEndBanner();
    } else if (banners) {
        banners->ShowChanceEndBannerAndReplay();
    }
    StopFootballers(failed);
    if (!banners) match.FinishPlay();
}

// The ball rolled in although he was told already that the chance is gone.
void MatchOnPitch::BallIsIn() {
    SubscribeEvents();
    if (BannerManager* banners = BannerManager::Instance()) banners->Withdraw();
    if (ReplayGUI* offer = ReplayGUI::Instance()) offer->Withdraw();
}

void MatchOnPitch::ClearPitch() {
    OvGameEventsMNG::Instance().ClearQueue();
    if (JugadasMNG* plays = JugadasMNG::Instance()) plays->DestruirJugadores();
    if (MatchGUI* screen = MatchGUI::Instance()) screen->ShowComments();
}

// --- the way back to the menu

Task<> MatchOnPitch::FlowOnMatchEnd() {
    Surroundings::SetMatch(nullptr);
    co_await NextFrame();
    if (PartidoMNG::Required().HasWonCompetition()) {
        if (MatchGUI* screen = MatchGUI::Instance()) screen->HideComments();
        co_await WinCelebration();
    }
    SoundMNG::Required().StopCrowd();
    // Matches that only count have no scene to leave.
    if (SceneDirector& director = SceneDirector::Required(); director.IsMatch()) director.FinishMatch();
}

Task<> MatchOnPitch::WinCelebration() {
    constexpr float Seconds = 5;
    SceneObject* pitch = Scenes::FindTagged("3DManager");
    if (!pitch) co_return;
    Podium::Show(m_podium, *pitch,
                 UtilsGUI::CalculateCompetitionSprite(*PartidoMNG::Required().getCurrentCompetition()));
    SoundMNG::Required().SoundWinCompetition();
    co_await WaitForSecondsOrTap(Seconds);
}

}  // namespace kickvane

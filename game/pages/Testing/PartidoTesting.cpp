// Single plays without a match around them, for whoever makes them.
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/pages/Match/BannerManager.h"
#include "game/pages/Match/MatchGUI.h"
#include "game/pages/Scenes/OvGameManager.h"
#include "game/pages/Testing/TestingJugadasMNG.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

void PartidoMNG::StartTestingMatch() {
    // There is no fixture that the screen could show, and where drills are played no screen.
    if (MatchGUI* screen = MatchGUI::Instance()) screen->Object().SetActive(false);
    OvGameEventsMNG::Instance().OnResultCallback.AddOnce(this, &PartidoMNG::OnResultTesting);
    Run(BuildTestPlay(0));
}

void PartidoMNG::OnResultTesting(int) {
    if (BannerManager* banner = BannerManager::Instance()) banner->ShowChanceEndBanner();
    constexpr double UntilNextTry = 1.75;
    Run(BuildTestPlay(UntilNextTry));
}

engine::Task<> PartidoMNG::BuildTestPlay(double delaySeconds) {
    co_await engine::RealSeconds(delaySeconds);
    const TestingJugadasMNG& testing = *OvGameManager::Required().TestingJugadas;
    if (testing.CabronMode) HardMode = true;
    co_await JugadasMNG::Required().GenerarJugada(engine::Template::Load(testing.TestJugada), false);
}

void PartidoMNG::EditorLoadScene() { SoundMNG::Required().StopMusica(); }

void PartidoMNG::BuildEditorPlay(MiniGameType kind) {
    constexpr int Attackers = 175, Defenders = 28;
    JugadasMNG& plays = JugadasMNG::Required();
    plays.Run(plays.GenerarJugada(1, kind, Attackers, Defenders));
}

}  // namespace kickvane

#include "game/pages/Testing/TestingJugadasMNG.h"

#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/pages/Match/BannerManager.h"
#include "game/pages/Match/MatchGUI.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

ENGINE_LASTING(TestingJugadasMNG);

void TestingJugadasMNG::DescribeFields(engine::FieldList& fields) {
    fields("matchScene", Testing_MatchScene);
    fields("trainingScene", Testing_TrainingScene);
    fields("play", TestJugada);
    fields("hardMode", CabronMode);
}

void TestingJugadasMNG::StartTestingMatch() {
    // There is no fixture that the screen could show, and where drills are played no screen.
    if (MatchGUI* screen = MatchGUI::Instance()) screen->Object().SetActive(false);
    OvGameEventsMNG::Instance().OnResultCallback.AddOnce(this, &TestingJugadasMNG::OnResultTesting);
    Run(BuildTestPlay(0));
}

void TestingJugadasMNG::OnResultTesting(int) {
    if (BannerManager* banner = BannerManager::Instance()) banner->ShowChanceEndBanner();
    constexpr double UntilNextTry = 1.75;
    Run(BuildTestPlay(UntilNextTry));
}

engine::Task<> TestingJugadasMNG::BuildTestPlay(double delaySeconds) {
    co_await engine::RealSeconds(delaySeconds);
    if (CabronMode) PartidoMNG::Required().HardMode = true;
    co_await JugadasMNG::Required().GenerarJugada(engine::Template::Load(TestJugada), false);
}

// --- in a loaded match scene

static void BuildEditorPlay(MiniGameType kind) {
    constexpr int Attackers = 175, Defenders = 28;
    JugadasMNG& plays = JugadasMNG::Required();
    plays.Run(plays.GenerarJugada(1, kind, Attackers, Defenders));
}

void TestingJugadasMNG::EditorLoadScene() { SoundMNG::Required().StopMusica(); }
void TestingJugadasMNG::EditorArea() { BuildEditorPlay(MiniGameType::matchPorteria); }
void TestingJugadasMNG::EditorPase() { BuildEditorPlay(MiniGameType::matchPase); }
void TestingJugadasMNG::EditorPenalti() { BuildEditorPlay(MiniGameType::matchPenalti); }
void TestingJugadasMNG::EditorFalta() { BuildEditorPlay(MiniGameType::matchTiroLibre); }

}  // namespace kickvane

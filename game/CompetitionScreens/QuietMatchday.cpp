/*
 * Plays a whole matchday without a match scene. The player's own match gets a calculated result if
 * he takes part, the other matches of the day are simulated, and the counters that run by matchday
 * move on. A finished season leads straight into the next one, and a popup tells the result before
 * the screen after the match opens.
 */
#include "game/CompetitionScreens/QuietMatchday.h"

#include "engine/core/Text.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Localization.h"
#include "game/Career/AgentePersonalMNG.h"
#include "game/Career/EntrenadorPersonalMNG.h"
#include "game/Career/PlayerMNG.h"
#include "game/Career/RelacionesMNG.h"
#include "game/CompetitionScreens/PreMatchClasificationGUI.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Framework/LoadingScreen.h"
#include "game/Match/DifficultyMNG.h"
#include "game/Menus/Menu_Production_LS.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"
#include "game/Shop/ItemsMNG.h"
#include "game/Training/HabilidadesMNG.h"
#include "game/World/FootballWorld.h"

namespace kickvane {

namespace {

constexpr int EnergyOfAMatch = 4;

// For a nation the name in capitals serves as the key of its translation, while a club's name is
// shown as it is. An unknown team gives an empty name.
std::string TeamName(int id) {
    const EquipoBase* team = FootballWorld::Current().FindEquipo(id);
    return !team ? "" : team->IsNation() ? engine::Localized(engine::ToUpper(team->Nombre())) : team->Nombre();
}

// A strength of 72 becomes 0.72, and an unknown team counts as average with 0.5.
float Strength(int id) {
    const EquipoBase* team = FootballWorld::Current().FindEquipo(id);
    return team ? static_cast<float>(team->Fuerza()) / 100 : 0.5F;
}

void ScoreMatch(Encuentro& match, bool needsWinner) {
    // The home side gets a small advantage: 0.72 plays as 0.77.
    auto [home, away] = DifficultyMNG::CalculateResult(Strength(match.EquipoLocalID()) + 0.05F, Strength(match.EquipoVisitanteID()));
    // A knockout match cannot end level, so the home team gets one more goal: 1-1 becomes 2-1.
    if (home == away && needsWinner) ++home;
    match.SetResultado(home, away);
}

// One match less for all who are hired, and new drills and cards.
void CountMatchday() {
    EntrenadorPersonalMNG::Instance()->RestarJornada();
    AgentePersonalMNG::Instance()->RestarJornada();
    ItemsMNG::Instance()->RestarJornadaItems();
    HabilidadesMNG::Instance()->ResetEntrenamientosMax();
    RelacionesMNG::Instance()->ResetPlayRelacionesMax();
}

void ShowResult(const std::string& text, bool played) {
    const auto leave = [played] {
        PreMatchClasificationGUI::Instance()->PanelPreMatch()->SetActive(false);
        Menu_Production_LS::Instance()->ShowPostMatch(played);
    };
    auto* popups = OvPopUpMNG::Instance();
    // With nothing to tell or no popups to tell it with, the way on is taken at once, so the
    // player is not left on this screen.
    if (text.empty() || !popups) return leave();
    popups->ShowPopUpOk(text, engine::Localized("K_Career_Result"), engine::Localized("K_Continue"), [leave](PopUpButtons) {
        OvPopUpMNG::Instance()->DismissPopUp();
        leave();
    });
}

}  // namespace

engine::Task<> PlayQuietMatchday() {
    LoadingScreen::ShowSavingLS();
    // Gives the saving screen a frame to appear before the work starts.
    co_await engine::NextFrame();
    CompetitionManager& competitions = *CompetitionManager::Instance();
    Temporada& season = *competitions.TemporadaActual();
    const bool played = PlayerMNG::Instance()->CheckStatusConvocado() != 0;
    // Fetched and held before the round is simulated, because the text at the end needs this match
    // and not the one that follows it.
    const auto match = season.HasSiguienteCompeticionJugador() ? season.GetSiguienteEncuentroJugador() : nullptr;
    if (match && played) {
        ScoreMatch(*match, season.GetSiguienteCompeticionJugador()->IsFaseEliminatoria());
        PlayerMNG::Instance()->AddEnergyPieces(-EnergyOfAMatch);
    }
    co_await competitions.SimularSiguienteJornada();
    CountMatchday();
    // Asks for the current season again after the simulation, and starts the next one before the
    // screens are rebuilt from it.
    if (competitions.TemporadaActual()->TemporadaJugadorFinalizada()) competitions.StartNextSeason();
    competitions.InitCurrentTemporadaGUI();
    LoadingScreen::HideLS();
    ShowResult(match ? engine::format("{}\n{} – {}\n{}", TeamName(match->EquipoLocalID()), match->GolesLocal(),
                                      match->GolesVisitante(), TeamName(match->EquipoVisitanteID()))
                     : "",
               played);
}

}  // namespace kickvane

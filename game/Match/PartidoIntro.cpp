/*
 * Plays the opening of a match, from choosing the fixture to showing the comments. IntroPartido
 * sets up teams, rival skills, sound, kits, flags and grass first, then shows the walk-out and the
 * handshake, each ending after a time or at a tap. Show and Below accept null, so a scene that
 * lacks one of these objects just skips it. IsDecisive settles whether the cup stands on its
 * pedestal.
 */
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/tasks/Waits.h"
#include "game/Avatar/MaterialsMNG.h"
#include "game/Career/PlayerMNG.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/CupSprite.h"
#include "game/CompetitionSystem/FaseEliminatoria.h"
#include "game/CompetitionSystem/Liga.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Match/DifficultyMNG.h"
#include "game/Match/PartidoMNG.h"
#include "game/MatchScreens/MatchGUI.h"
#include "game/MatchScreens/PartidoJugadas3D_LS.h"
#include "game/Plays/NPCInfo.h"
#include "game/Presentation/SoundMNG.h"

// Both teams come out of the tunnel and shake hands.
namespace kickvane {

namespace {

void Show(engine::SceneObject* object, bool shown) {
    if (object) object->SetActive(shown);
}

engine::SceneObject* Below(engine::SceneObject* object, const char* path) { return object ? object->Child(path) : nullptr; }

}  // namespace

engine::Task<> PartidoMNG::SetupMainPlayerAsync(engine::SceneObject* figure) {
    MaterialsMNG* kits = MaterialsMNG::Instance();
    if (!kits || !figure) co_return;
    // Held as a reference and checked again after the wait, because the figure may be destroyed
    // while the boots' textures load.
    const engine::Ref<engine::SceneObject> player = figure;
    co_await kits->WaitBootsTexturesReadyAsync();
    if (player) kits->SetupEquipacion(*player, PlayerMNG::Instance()->TShirtNumber(), NpcTeam::PlayerPrincipal);
}

// Today somebody wins the cup.
bool PartidoMNG::IsDecisive() const {
    // A league is decided on its last matchday, whoever plays.
    if (const auto* league = dynamic_cast<const Liga*>(m_currentCompetition.get()))
        return league->JornadaActual() == league->JornadasTotales();
    // Also ends the check when there is no competition, since the cast above gives null for null.
    if (!m_currentCompetition || !m_currentCompetition->IsFaseEliminatoria()) return false;
    const auto& groups = CompetitionManager::Instance()->TemporadaActual()->CompetitionGroups();
    const auto* group = groups.Find(m_currentCompetition->NameID());
    // A knockout counts only as the last phase of its group, and never inside a group of type
    // League.
    return group && (*group)->CompetitionGroupType() != CompetitionsGroup::GroupType::League &&
           (*group)->GetLastPhaseID() == m_currentCompetition->ID();
}

engine::Task<> PartidoMNG::IntroPartido() {
    engine::SceneObject* pitch = engine::Scenes::FindTagged("3DManager");
    const engine::Ref<engine::SceneObject> walkOut = Below(pitch, "IntroPartido/EntradaCampo");
    const engine::Ref<engine::SceneObject> handshake = Below(pitch, "IntroPartido/ManoCentro");
    ChooseFixture();
    InitTeams();
    DifficultyMNG::Instance()->Calculate();
    SoundMNG::Instance()->SoundCrowdInicio();
    if (MaterialsMNG* kits = MaterialsMNG::Instance(); kits && m_currentEncuentro) {
        kits->SetEquipaciones(*m_currentEncuentro);
        kits->SetupFlags(engine::Scenes::Find("3DGameROOT/Estadio/Banderas"),
                         engine::Scenes::Find("3DGameROOT/Estadio/BanderasAnim"));
        kits->SetupGrass(m_currentEncuentro->EquipoLocalID());
        if (engine::SceneObject* rival = Below(handshake, "Defensor-JugadorEnemigo"))
            kits->SetupEquipacion(*rival, engine::Random::Int(2, 12), NpcTeam::Defensor);
        // Started without waiting, so that slow boots textures do not hold up the walk-out.
        if (engine::SceneObject* player = Below(handshake, "PlayerPrincipal")) Run(SetupMainPlayerAsync(player));
    }
    // True only with a competition present, which makes the dereference for the cup's name valid.
    if (IsDecisive()) {
        Show(Below(walkOut, "Pedestal"), true);
        Show(Below(walkOut, ("Pedestal/CopasPedestal/" + CupSprite(*m_currentCompetition)).c_str()), true);
    }
    // Shown after the cup is in place, so that it does not pop up in view.
    Show(walkOut, true);
    co_await WaitForSecondsOrTap(2.5F);
    if (handshake) {
        Show(walkOut, false);
        Show(handshake, true);
        co_await WaitForSecondsOrTap(4);
        Show(handshake, false);
    }
    if (auto* scene = PartidoJugadas3D_LS::Instance()) Show(scene->ScoreIntro(), false);
    if (MatchGUI* screen = MatchGUI::Instance()) screen->ShowComments();
}

}  // namespace kickvane

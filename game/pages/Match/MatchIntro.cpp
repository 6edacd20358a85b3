#include "game/pages/Match/MatchIntro.h"

#include "engine/core/Random.h"
#include "engine/figures/Animator.h"
#include "engine/figures/Skeleton.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/World/Liga.h"
#include "game/pages/Match/MatchGUI.h"
#include "game/pages/Match/PartidoJugadas3D_LS.h"
#include "game/pitch/Basics/NPCInfo.h"
#include "game/pitch/Kits/HomeGround.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

namespace {

constexpr const char *OwnCaptain = "PlayerPrincipal", *RivalCaptain = "Defensor-JugadorEnemigo";

void Show(engine::SceneObject* object, bool shown) {
    if (object) object->SetActive(shown);
}

// The names begin with the side: A is the user's, D the rival's. The user's own number stays free for him.
void LineUp(engine::SceneObject& walkOut) {
    const int own = PlayerMNG::Required().TShirtNumber();
    int number = 2;
    for (engine::SceneObject* player : walkOut.Children()) {
        if (!player->Get<engine::Animator>()) continue;
        const bool isMate = player->Name()[0] == 'A';
        if (isMate && number == own) ++number;
        MaterialsMNG::Required().SetupEquipacion(*player, number++, isMate ? NpcTeam::Atacante : NpcTeam::Defensor);
    }
}

engine::SceneObject* Below(engine::SceneObject* object, std::string_view path) {
    return object ? object->ChildOptional(path) : nullptr;
}

void SwapPlaces(engine::SceneObject* one, engine::SceneObject* other) {
    if (!one || !other) return;
    const engine::Vector3 place = one->LocalPosition();
    const engine::Quaternion turn = one->LocalRotation();
    one->SetLocalPosition(other->LocalPosition());
    one->SetLocalRotation(other->LocalRotation());
    other->SetLocalPosition(place);
    other->SetLocalRotation(turn);
}

// The home side stands on the left, as in the header above them. The stage is set for the user's to be at home.
void ChangeSides(engine::SceneObject* walkOut, engine::SceneObject* handshake) {
    for (const char row : std::string_view("123456"))
        SwapPlaces(Below(walkOut, std::string{'A', row}), Below(walkOut, std::string{'D', row}));
    SwapPlaces(Below(handshake, OwnCaptain), Below(handshake, RivalCaptain));
}

// Of all cups the one that this competition is played for.
void ShowCup(engine::SceneObject& cups, const CompeticionBase& competition) {
    const std::string won = UtilsGUI::CalculateCompetitionSprite(competition);
    for (engine::SceneObject* cup : cups.Children()) cup->SetActive(cup->Name() == won);
}

// Today somebody wins the cup.
bool IsDecisive(const CompeticionBase* competition) {
    if (GuideProgress::Required().OnTutorialMatch()) return true;
    if (const auto* league = dynamic_cast<const Liga*>(competition))
        return league->JornadaActual() == league->JornadasTotales();
    if (!competition || !competition->IsFaseEliminatoria()) return false;
    const auto& groups = CurrentSeason()->CompetitionGroups();
    const auto* group = groups.Find(competition->NameID());
    return group && (*group)->CompetitionGroupType() != CompetitionsGroup::GroupType::League &&
           (*group)->GetLastPhaseID() == competition->ID();
}

}  // namespace

engine::Task<> MatchIntro::IntroPartido() {
    const engine::Ref<engine::SceneObject> walkOut = engine::Scenes::Find("IntroPartido/EntradaCampo");
    const engine::Ref<engine::SceneObject> handshake = engine::Scenes::Find("IntroPartido/ManoCentro");
    PartidoMNG& match = PartidoMNG::Required();
    match.ChooseFixture();
    match.InitTeams();
    const CompeticionBase* competition = match.getCurrentCompetition().get();
    const bool isDecisive = IsDecisive(competition);
    DifficultyMNG::Required().Calculate();
    SoundMNG::Required().SoundCrowdInicio();
    if (!match.MiEquipoLocal()) ChangeSides(walkOut.Get(), handshake.Get());
    if (const Encuentro* fixture = match.getCurrentEncuentro().get()) {
        MaterialsMNG& kits = MaterialsMNG::Required();
        kits.ChangeEquipacion(kits.CasosEquipacion(), false);  // as the player chose before the match
        kits.SetupFlags(engine::Scenes::Find("3DGameROOT/Estadio/Banderas"),
                        engine::Scenes::Find("3DGameROOT/Estadio/BanderasAnim"));
        kits.SetupGrass(fixture->EquipoLocalID());
        if (auto stadium = engine::Scenes::FindComponent<HomeGround>())
            stadium->Show(DataManager::Required().GetEquipo(fixture->EquipoLocalID()), isDecisive);
        const auto dress = [&](const char* captain, int number, NpcTeam side) {
            engine::SceneObject* figure = Below(handshake, captain);
            if (!figure) return;
            kits.SetupEquipacion(*figure, number, side);
            // All as tall as the user, so that their hands meet.
            figure->RequireInChildren<engine::Skeleton>(true).Object().SetLocalScale(engine::One3);
        };
        dress(RivalCaptain, engine::Random::Int(2, 12), NpcTeam::Defensor);
        const PlayerMNG& player = PlayerMNG::Required();
        if (player.MatchSummonStatus() == 1)  // he sits on the bench: the first in the row leads them
            dress(OwnCaptain, player.TShirtNumber() == 2 ? 3 : 2, NpcTeam::Atacante);
        else
            kits.Run(kits.SetupMainPlayerAsync(Below(handshake, OwnCaptain)));
    }
    if (engine::SceneObject* cups = Below(walkOut, "Pedestal/CopasPedestal"); cups && competition && isDecisive) {
        ShowCup(*cups, *competition);
        Show(cups->Parent(), true);
    }
    Show(walkOut, true);
    if (walkOut) LineUp(*walkOut);
    co_await WaitForSecondsOrTap(2.5F);
    if (handshake) {
        Show(walkOut, false);
        Show(handshake, true);
        co_await WaitForSecondsOrTap(4);
    }
    EndIntro();
}

void MatchIntro::EndIntro() {
    for (const char* stage : {"IntroPartido/EntradaCampo", "IntroPartido/ManoCentro"})
        Show(engine::Scenes::Find(stage), false);
    if (auto* scene = PartidoJugadas3D_LS::Instance()) Show(scene->ScoreIntro(), false);
    if (MatchGUI* screen = MatchGUI::Instance()) screen->ShowComments();
}

}  // namespace kickvane

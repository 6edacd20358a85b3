#include "game/pages/MiniGames/FindThePairGameGUI.h"

#include <algorithm>

#include "engine/graphics/ParticleSystem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Tween.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Tunables/OvValues.h"
#include "game/pages/MiniGames/MemoryCard.h"
#include "game/pages/MiniGames/Shuffle.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(FindThePairGameGUI);

using engine::Localized;
using Keys = RelacionesMNG;

struct FindThePairGameGUI::Relation {
    const char* key;
    float (RelacionesMNG::*value)() const;  // with what his luxury goods add
    Shuffle::Pictures Shuffle::* pictures;
    const char *title, *lossText, *icon;
};

const FindThePairGameGUI::Relation FindThePairGameGUI::Relations[] = {
    {Keys::COACH, &Keys::getEntrenadorValue, &Shuffle::Entrenador, "K_CoachRelation", "K_RelationshipCoachNotGood",
     "Icon_Social_Coach"},
    {Keys::NAT_COACH, &Keys::getEntrenadorSeleccion, &Shuffle::Entrenador, "K_SelectionCoachRelation",
     "K_RelationshipCoachNotGood", "Icon_Social_Coach"},
    {Keys::TEAM, &Keys::getEquipoValue, &Shuffle::Equipo, "K_TeamRelation", "K_RelationshipTeamNotGood",
     "Icon_Social_Team"},
    {Keys::NAT_TEAM, &Keys::getEquipoSeleccion, &Shuffle::Equipo, "K_SelectionTeamRelation",
     "K_RelationshipTeamNotGood", "Icon_Social_Team"},
    {Keys::FANS, &Keys::getFansValue, &Shuffle::Fans, "K_FansRelation", "K_RelationshipFansNotGood",
     "Icon_Social_Fans"},
    {Keys::NAT_FANS, &Keys::getFansSeleccion, &Shuffle::Fans, "K_SelectionFansRelation", "K_RelationshipFansNotGood",
     "Icon_Social_Fans"},
    {Keys::SPONSORS, &Keys::getPatrocinadores, &Shuffle::Sponsor, "K_SponsorsRelation", "K_RelationshipSponsorNotGood",
     "Icon_Social_Sponsors"},
};

void FindThePairGameGUI::OnCreated() {
    m_panel = Child("Panel_Game_FindThePair");
    m_panel->Find<engine::Button>("Container_End/Button_Continue")
        ->Tapped.Add(this, &FindThePairGameGUI::OnMemoryContinuarClick);
}

Shuffle& FindThePairGameGUI::Board() const { return *m_panel->Find<Shuffle>("Board"); }
bool FindThePairGameGUI::IsOpen() const { return m_panel->IsActive(); }

void FindThePairGameGUI::OnEntrenadorClick() { Start(Keys::COACH); }
void FindThePairGameGUI::OnEntrenadorSeleccionClick() { Start(Keys::NAT_COACH); }
void FindThePairGameGUI::OnEquipoClick() { Start(Keys::TEAM); }
void FindThePairGameGUI::OnEquipoSeleccionClick() { Start(Keys::NAT_TEAM); }
void FindThePairGameGUI::OnFansClick() { Start(Keys::FANS); }
void FindThePairGameGUI::OnFansSeleccionClick() { Start(Keys::NAT_FANS); }
void FindThePairGameGUI::OnSponsorClick() {
    if (PatrocinadoresMNG::Required().getTotalDesbloqueados() > 0) Start(Keys::SPONSORS);
}

void FindThePairGameGUI::Start(std::string_view key) {
    const Relation& relation = *std::ranges::find(Relations, key, &Relation::key);
    OvPopUpMNG& popups = OvPopUpMNG::Required();
    if (CompetitionManager::Required().GetPlayerEnergyPieces() < OvValues::CARDS_PLAY_ENERGY_COST)
        return popups.ShowFadeInFadeOutPopUp(Localized("K_NoEnergy"));
    if (RelacionesMNG::Required().IsFull(key)) return popups.ShowFadeInFadeOutPopUp(Localized("K_SocialMaxed"));
    Open(relation);
}

void FindThePairGameGUI::Open(const Relation& relation) {
    MenuScene::Required().DeactivateMainNavPanel();
    m_panel->SetActive(true);
    m_panel->Child("Container_End")->SetActive(false);
    m_relation = (RelacionesMNG::Required().*relation.value)();
    m_isFree = DrinksManager::Required().EnergyBuffActive();
    m_resolutionText = relation.lossText;
    m_endIsToCome = true;
    m_panel->Child("Title")->SetActive(true);
    m_panel->Find<engine::Label>("Title/Label")->SetKey(relation.title);
    m_panel->Find<engine::Sprite>("Container_ProveRelation/Icon_Relation")->SetSprite(relation.icon);
    Board().Dificultad = m_relation;
    auto* bar = m_panel->Find<engine::TweenScale>("Timer/Fill");
    bar->SetDuration(Board().SecondsToPicks());
    bar->JumpToStart();
    bar->PlayForward();
    Board().CambioLista = Board().*relation.pictures;
    Board().ResetGame();
    Board().oLogic.NameRelation = relation.key;
    ShowTries();
}

// --- during the game

void FindThePairGameGUI::OnFrame() {
    if (!IsOpen()) return;
    ShowTries();
    ShowHint();
    if (!Board().oLogic.bPausa || !m_endIsToCome) return;
    m_endIsToCome = false;
    CountGame();
    if (Board().oLogic.bPerder) m_panel->Find<engine::Label>("Title/Label")->SetKey(m_resolutionText);
    After(OvValues::FIND_PAIR_TIME_TO_WAIT_UNTIL_SHOW, &FindThePairGameGUI::ShowEnd);
}

void FindThePairGameGUI::ShowTries() const {
    const Logic& logic = Board().oLogic;
    const int left = Logic::MostTries - (logic.bGanar ? logic.nroftries - 1 : logic.nroftries);
    m_panel->Child("Tries/Balon01")->SetActive(left > 1);
    m_panel->Child("Tries/Balon02")->SetActive(left > 0);
}

void FindThePairGameGUI::ShowHint() const {
    const Shuffle& board = Board();
    // Many backs look alike, but where he knows a pair's colours he can watch them slide.
    const bool showsFaces = board.Cards().front()->selected;
    m_panel->Child("Hint_Remember")->SetActive(board.banimation && showsFaces);
    m_panel->Child("Hint_Follow")->SetActive(board.banimation && !showsFaces);
    m_panel->Child("Hint_Find")->SetActive(!board.banimation && !board.oLogic.bPausa);
    m_panel->Child("Timer")->SetActive(board.banimation);
}

// --- its end

// As soon as he sees how it ended: he may close the game before the card tells him.
void FindThePairGameGUI::CountGame() const {
    const Logic& logic = Board().oLogic;
    RelacionesMNG& relations = RelacionesMNG::Required();
    if (logic.bGanar) {
        const int prize = relations.IncrementarRelacion(logic.NameRelation, Prize(m_relation));
        m_panel->Find<engine::Label>("Container_End/Won/Label_Prize")
            ->SetText(engine::LocalizedPercent(engine::format("+{}", prize)));
    }
    if (!m_isFree) PlayerMNG::Required().AddEnergyPieces(-OvValues::CARDS_PLAY_ENERGY_COST);
    relations.DecreaseRelacionesMax();
}

void FindThePairGameGUI::ShowEnd() {
    const bool won = Board().oLogic.bGanar;
    engine::SceneObject& end = *m_panel->Child("Container_End");
    end.SetActive(true);
    m_panel->Child("Title")->SetActive(won);  // what it says of a loss stands on the card now
    end.ShowEither("Won", "Lost", won);
    if (!won) {
        end.Find<engine::Label>("Lost/Label")->SetKey(m_resolutionText);
        return;
    }
    end.Find<engine::Sprite>("Won/Icon")
        ->SetSprite(m_panel->Find<engine::Sprite>("Container_ProveRelation/Icon_Relation")->SpriteName());
    end.Find<engine::ParticleSystem>("ParticulasPapeletas")->Play();
}

void FindThePairGameGUI::OnMemoryContinuarClick() {
    if (!IsOpen()) return;
    m_panel->SetActive(false);
    SoundMNG::Required().ChangeMusic(SoundMNG::BackGroundMusic::MainMenu);
    MenuScene::Required().ShowMainNavPanel(true);
}

}  // namespace kickvane

#include "game/pages/Messages/SeasonNews.h"

#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Contracts/TransferOffers.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/pages/Competitions/EndCompeSeasonGUIHelper.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Messages/RelationMessages.h"
#include "game/pages/Messages/SeasonMessages.h"
#include "game/pages/Navigation/MenuNews.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/system/Saving/MessageKeys.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

using namespace engine;

template <typename Message>
static void TellTeamRelation(const char* text) {
    std::make_shared<Message>(MSG_Locations::ENDSEASON, Localized(text), RelacionesMNG::TEAM)->Show();
}

static void TellNationalTeam() {
    constexpr int NeverTold = -1, Told = 1;
    if (CurrentSeason()->TemporadaJugadorFinalizada()) return;
    const std::string key = PlayerPrefKeys::NATIONAL_TEAM_SUMMONED();
    const bool isCalledUp = PlayerMNG::Required().ConvocadoSeleccion();
    if (isCalledUp == (Settings::GetInt(key, NeverTold) == Told)) return;
    Settings::SetInt(key, isCalledUp ? Told : NeverTold);
    const char* text = isCalledUp ? "K_SummonedNationalTeam" : "K_NotSummonedNationalTeam";
    std::make_shared<Messages_NATIONAL_TEAM_STATUS_CHANGED>(MSG_Locations::AFTERMATCH, Localized(text))->Show();
}

void SeasonNews::OnMenuShown() {
    MenuNews::Tell(MenuNews::Kind::EndOfSeason, [] { EndCompeSeasonGUIHelper::Required().ShowNextPage(); });
    if (ProgressionMNG::Required().LastMatchMidSeason()) MenuNews::Tell(MenuNews::Kind::Transfer, &MidSeasonFlow);
    MenuNews::Tell(MenuNews::Kind::NationalTeam, &TellNationalTeam);
}

static void OnTransferPopUpButton(PopUpButtons button) {
    OvPopUpMNG::Required().DismissPopUp();
    if (button == PopUpButtons::BT_OK) return MenuScene::Required().ShowTransferGUI(true);
    ProgressionMNG::Required().OnTransferAnswered(false);
    MenuScene::Required().ShowMainNavPanel(true);
    SeasonNews::TellTeamThatHeStays(false);
}

static void OnNoTeamsInterestedPopupButton(PopUpButtons) {
    OvPopUpMNG::Required().DismissPopUp();
    ProgressionMNG::Required().OnTransferAnswered(false);
}

void SeasonNews::MidSeasonFlow() {
    if (TransferOffers::AnyInMidSeason()) return AskAboutTransfer(&OnTransferPopUpButton);
    OvPopUpMNG::Required().ShowPopUpOk(Localized("K_NoClubsInterestedTransfersPopUp"), Localized("K_TransferTitle"),
                                       Localized("K_Accept"), &OnNoTeamsInterestedPopupButton, true);
}

void SeasonNews::AskAboutTransfer(const std::function<void(PopUpButtons)>& answered) {
    OvPopUpMNG::Required().ShowDecoratedPopUpOkAndCancel(Localized("K_TransfersPopUp"), Localized("K_TransferTitle"),
                                                         Localized("K_Accept"), Localized("K_Cancel"), answered);
    TutorialManager::Required().HideBoosterTutorial();
}

void SeasonNews::TellTeamThatHeStays(bool sawOffers) {
    const RelacionesMNG& relations = RelacionesMNG::Required();
    const float team = relations.getEquipoClub();
    if (team > (sawOffers ? 70 : 80))
        TellTeamRelation<Message_DECREASE_RELATIONSHIP>("K_RelationshipWithTeamDecreased");
    else if (!relations.IsFull(RelacionesMNG::TEAM) && (sawOffers ? team < 50 : team > 60))
        TellTeamRelation<Message_INCREASE_RELATIONSHIP>("K_RelationshipWithTeamImproved");
}

}  // namespace kickvane

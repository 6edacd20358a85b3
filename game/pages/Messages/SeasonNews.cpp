#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/pages/Competitions/EndCompeSeasonGUIHelper.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Messages/RelationMessages.h"
#include "game/pages/Messages/SeasonMessages.h"
#include "game/pages/Navigation/MenuNews.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/system/Saving/PlayerPrefKeys.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

// What the season's course tells him on the home page.
namespace kickvane {

using namespace engine;

template <typename Message>
static void TellTeamRelation(const char* text) {
    std::make_shared<Message>(MSG_Locations::ENDSEASON, Localized(text), RelacionesMNG::TEAM)->Show();
}

void ProgressionMNG::OnMenuShown() {
    MenuNews::Tell(MenuNews::Kind::EndOfSeason, [] { EndCompeSeasonGUIHelper::Required().ShowNextPage(); });
    if (LastMatchMidSeason()) MenuNews::Tell(MenuNews::Kind::Transfer, [this] { MidSeasonFlow(); });
    MenuNews::Tell(MenuNews::Kind::NationalTeam, [this] { TellNationalTeam(); });
}

void ProgressionMNG::MidSeasonFlow() {
    if (!FindTeams(GetScore(PlayerMNG::Required().EquipoID()), true).empty())
        return AskAboutTransfer([this](PopUpButtons button) { OnTransferPopUpButton(button); });
    OvPopUpMNG::Required().ShowPopUpOk(
        Localized("K_NoClubsInterestedTransfersPopUp"), Localized("K_TransferTitle"), Localized("K_Accept"),
        [this](PopUpButtons button) { OnNoTeamsInterestedPopupButton(button); }, true);
}

void ProgressionMNG::AskAboutTransfer(const std::function<void(PopUpButtons)>& answered) {
    OvPopUpMNG::Required().ShowDecoratedPopUpOkAndCancel(Localized("K_TransfersPopUp"), Localized("K_TransferTitle"),
                                                         Localized("K_Accept"), Localized("K_Cancel"), answered);
    TutorialManager::Required().HideBoosterTutorial();
}

void ProgressionMNG::TellTeamThatHeStays(bool sawOffers) {
    const float team = RelacionesMNG::Required().getEquipoClub();
    if (team > (sawOffers ? 70 : 80))
        TellTeamRelation<Message_DECREASE_RELATIONSHIP>("K_RelationshipWithTeamDecreased");
    else if (sawOffers ? team < 50 : team > 60)
        TellTeamRelation<Message_INCREASE_RELATIONSHIP>("K_RelationshipWithTeamImproved");
}

void ProgressionMNG::OnTransferPopUpButton(PopUpButtons button) {
    OvPopUpMNG::Required().DismissPopUp();
    if (button == PopUpButtons::BT_OK) return MenuScene::Required().ShowTransferGUI(true);
    OnTransferAnswered(false);
    MenuScene::Required().ShowMainNavPanel(true);
    TellTeamThatHeStays(false);
}

void ProgressionMNG::OnNoTeamsInterestedPopupButton(PopUpButtons) {
    OvPopUpMNG::Required().DismissPopUp();
    OnTransferAnswered(false);
}

void ProgressionMNG::TellNationalTeam() {
    constexpr int NeverTold = -1, Told = 1;
    if (CurrentSeason()->TemporadaJugadorFinalizada()) return;
    PlayerMNG& player = PlayerMNG::Required();
    const std::string key = PlayerPrefKeys::NATIONAL_TEAM_SUMMONED();
    const bool isCalledUp = player.ConvocadoSeleccion();
    if (isCalledUp == (Settings::GetInt(key, NeverTold) == Told)) return;
    if (isCalledUp && !CheckNationalTeamCompetitions()) return player.SetConvocadoSeleccion(false);
    Settings::SetInt(key, isCalledUp ? Told : NeverTold);
    const char* text = isCalledUp ? "K_SummonedNationalTeam" : "K_NotSummonedNationalTeam";
    std::make_shared<Messages_NATIONAL_TEAM_STATUS_CHANGED>(MSG_Locations::AFTERMATCH, Localized(text))->Show();
}

}  // namespace kickvane

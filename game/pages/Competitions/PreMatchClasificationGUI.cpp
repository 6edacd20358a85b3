#include "game/pages/Competitions/PreMatchClasificationGUI.h"

#include <array>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/career/Challenges/ChallengeInfoState.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/pages/Competitions/CompetitionsDataGUI.h"
#include "game/pages/Competitions/PreMatchMapGUI.h"
#include "game/pages/Match/HeaderMatchGUI.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/Colors.h"
#include "game/widgets/Parts/SelectionLook.h"

namespace kickvane {

ENGINE_COMPONENT(PreMatchClasificationGUI);

using engine::SceneObject;

void PreMatchClasificationGUI::OnCreated() {
    m_panelPreMatch = Child("Panel_PreMatch");
    m_containerClasification = m_panelPreMatch->Child("Container_Pre_Clasification");
    m_containerMap = m_panelPreMatch->Child("Container_Pre_Map");
    m_mapGUI = Get<PreMatchMapGUI>();
    m_mapGUI->Back.Add(this, &PreMatchClasificationGUI::ShowTable);
    m_containerClasification->Find<engine::Button>("Button_Continue")
        ->Tapped.Add(this, &PreMatchClasificationGUI::OnButtonContinue);
    m_containerClasification->Find<engine::Button>("Button_Back")
        ->Tapped.Add(this, &PreMatchClasificationGUI::OnButtonBack);
}

void PreMatchClasificationGUI::OnStart() {
    CompetitionManager::Required().OnTemporadaReplaced.AddOnce(this, &PreMatchClasificationGUI::Init);
    Init();
}

void PreMatchClasificationGUI::Init() {
    if (!ProgressionMNG::Required().IsEndSeason()) FillCompetitionData();
}

void PreMatchClasificationGUI::FillCompetitionData() {
    const auto competition = NextCompetition();
    if (!competition) return;
    const std::tuple table{competition->ID(), CurrentSeason()->SemanaActualJugador(), competition->GetPlayerTeam()};
    if (std::exchange(m_shownTable, table) == table) return;
    m_containerClasification->Find<CompetitionsDataGUI>("Data_Competitions")
        ->Show(*competition, CompetitionsDataGUI::AboveStatus, false);
}

void PreMatchClasificationGUI::ReferenciasEstoyConvocado() {
    constexpr std::array FormColors{Colors::ColorRed04, Colors::ColorOrange03, Colors::ColorGreen05};
    const SceneObject& state = *m_containerClasification->Child("Container_Energy_State");
    const SceneObject& labels = *state.Child("Base_Soccer_State");
    SelectionLook::Show(state, labels, *m_containerClasification->Child("Button_Continue"));
    const int status = PlayerMNG::Required().CheckStatusConvocado();
    labels.Find<engine::Label>("Label_Form")
        ->SetColor(Colors::GetColor(FormColors.at(static_cast<std::size_t>(status))));
}

void PreMatchClasificationGUI::ShowPanel() {
    m_panelPreMatch->SetActive(true);
    m_mapGUI->LoadMap();
}

void PreMatchClasificationGUI::OnButtonContinue() {
    if (!m_buttonLock.Take()) return;
    MaterialsMNG::Required().SetCasosEquipacion(0);
    if (ChallengeInfoState::IsChallengeMatch()) return ShowMap();
    if (!PlayerMNG::Required().CheckMatchEnergy()) return;
    MessagesMNG& messages = MessagesMNG::Required();
    if (const auto notice = messages.PreMatch_Notification()) {
        messages.OnMessageFinishedCallback.AddOnce(this, &PreMatchClasificationGUI::NotificationEnd);
        return notice->Show();
    }
    messages.PrematchNotificationsGenerated = false;
    ShowMap();
}

void PreMatchClasificationGUI::NotificationEnd(MSG_Types type, MSG_Locations) {
    MessagesMNG::Required().OnMessageFinishedCallback.Remove(this, &PreMatchClasificationGUI::NotificationEnd);
    if (type != MSG_Types::BOSS_NOTIFICATION) return;
    if (PlayerMNG::Required().CheckStatusConvocado() == 0)
        SkipMatch();
    else
        ShowMap();
}

void PreMatchClasificationGUI::ShowMap() {
    m_containerMap->SetActive(true);
    m_mapGUI->SetLocation();
    m_containerClasification->SetActive(false);
    m_mapGUI->ShowContainer();
    m_mapGUI->ReferenciasEstoyConvocado();
    After(0.2F, &PreMatchClasificationGUI::CenterMap);
    Require<HeaderMatchGUI>().UpdateDataHeader();
}

void PreMatchClasificationGUI::CenterMap() { m_mapGUI->CenterOnLocation(); }

void PreMatchClasificationGUI::ShowTable() {
    m_containerClasification->SetActive(true);
    m_containerMap->SetActive(false);
}

// He watches from the stands; the season plays the matchday behind the page after it.
void PreMatchClasificationGUI::SkipMatch() {
    PartidoMNG::Required().StartMatchNoConvocated();
    MenuScene::Required().ShowPostMatch(false);
}

void PreMatchClasificationGUI::OnButtonBack() {
    if (!m_buttonLock.Take()) return;
    ShowTable();
    m_mapGUI->Leave();
    m_panelPreMatch->SetActive(false);
    MenuScene::Required().ShowMainNavPanel(true);
    SoundMNG::Required().PlayBackgroundMusic(SoundMNG::BackGroundMusic::MainMenu);
}

}  // namespace kickvane

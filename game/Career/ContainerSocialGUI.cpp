/*
 * Runs the social page of the main menu, which shows either the club's relations or the national
 * team's. One flag, m_nationalSelectionInfoActive, decides which; SwitchSocialRelations applies it
 * to the bars and the toggle and then refreshes the notifications. OnCreated must run first,
 * because it finds the page and the toggle that the other methods use without a check. The
 * handlers attached in OnStart then keep the page up to date.
 */
#include "game/Career/ContainerSocialGUI.h"

#include "engine/ui/Button.h"
#include "game/Career/PatrocinadoresMNG.h"
#include "game/Career/PlayerMNG.h"
#include "game/Career/RelacionesMNG.h"
#include "game/Career/SocialRelationNotificationUtil.h"
#include "game/Career/SocialUpdaters.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Menus/MainNavigationGUI.h"

namespace kickvane {

ENGINE_COMPONENT(ContainerSocialGUI);

namespace {

// His next match is one of his national team.
bool PlaysForNationNext() {
    // The conditions run from left to right, so the next competition is asked for only when there
    // is a season that has one. Without a season the answer is false.
    const auto* competitions = CompetitionManager::Instance();
    Temporada* season = competitions ? competitions->TemporadaActual() : nullptr;
    return SocialRelationNotificationUtil::IsCalledUp() && season && season->HasSiguienteCompeticionJugador() &&
           season->GetSiguienteCompeticionJugador()->IsCompeticionSelecciones();
}

}  // namespace

void ContainerSocialGUI::OnCreated() {
    m_page = Child("Panel_MainNav/ScrollView/Table/Container_Social");
    m_toggle = m_page->Child("Button_InternationalRelations");
    m_toggle->Get<engine::Button>()->Tapped.Add(this, &ContainerSocialGUI::OnInternationalButtonClicked);
    m_page->Find<engine::Button>("Container_Data_Bottom/Container_Luxury/Grid/Button_Item_Luxury")
        ->Tapped.Add(this, &ContainerSocialGUI::OnLuxuryClicked);
}

void ContainerSocialGUI::OnStart() {
    Get<MainNavigationGUI>()->OnEnabledCallback.Add(this, &ContainerSocialGUI::ConfigureButtons);
    // Relations and sponsors are optional here: without them the page still works, but doesn't
    // follow their changes.
    if (auto* relations = RelacionesMNG::Instance()) {
        relations->OnRelationshipsLoaded.Add(this, &ContainerSocialGUI::ConfigureButtons);
        relations->OnAnyRelationUpdated.Add(this, &ContainerSocialGUI::RefreshRelationNotifications);
    }
    if (auto* sponsors = PatrocinadoresMNG::Instance())
        sponsors->OnSponsorUnlockCallback.AddOnce(this, &ContainerSocialGUI::ConfigureButtons);
}

void ContainerSocialGUI::ConfigureButtons() {
    m_toggle->SetActive(true);
    if (const auto* player = PlayerMNG::Instance())
        m_toggle->Find<engine::Sprite>("Button_International/Flag")->SetSprite(std::to_string(player->NacionID()));
    // Only ever turns the national view on. When the next match is one for his club, the view last
    // chosen stays.
    if (PlaysForNationNext()) m_nationalSelectionInfoActive = true;
    SwitchSocialRelations();
}

// Applies the flag without flipping it, so it can be called repeatedly; the flip is in
// OnInternationalButtonClicked.
void ContainerSocialGUI::SwitchSocialRelations() {
    const engine::SceneObject* relations = m_page->Child("Container_Social_Relations");
    for (const char* party : {"Coach", "Team", "Fans"}) {
        // The two containers of each party get opposite states: with the flag set,
        // "Container_Social_Coach" is hidden and "Container_Social_Selection_Coach" is shown.
        relations->Child(std::string("Container_Social_") + party)->SetActive(!m_nationalSelectionInfoActive);
        relations->Child(std::string("Container_Social_Selection_") + party)->SetActive(m_nationalSelectionInfoActive);
    }
    m_toggle->Child("Button_Local")->SetActive(!m_nationalSelectionInfoActive);
    m_toggle->Child("Button_International")->SetActive(m_nationalSelectionInfoActive);
    RefreshRelationNotifications();
}

void ContainerSocialGUI::OnInternationalButtonClicked() {
    m_nationalSelectionInfoActive = !m_nationalSelectionInfoActive;
    SwitchSocialRelations();
}

void ContainerSocialGUI::OnLuxuryClicked() { Get<MainNavigationGUI>()->CenterOnLuxury(); }

void ContainerSocialGUI::RefreshRelationNotifications() {
    for (SocialGenericUpdater* bar : m_page->GetAllInChildren<SocialGenericUpdater>(true)) bar->UpdateNotification();
    UpdateInternationalToggleNotification();
}

// The badge points to low relations in the view that is hidden, so it goes off as soon as the
// national team's bars are on screen.
void ContainerSocialGUI::UpdateInternationalToggleNotification() {
    if (engine::SceneObject* badge = m_toggle->Child("Notification"))
        badge->SetActive(!m_nationalSelectionInfoActive && SocialRelationNotificationUtil::HasLowSelectionRelations());
}

}  // namespace kickvane

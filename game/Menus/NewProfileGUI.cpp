/*
 * Takes a new player's name and shirt number and starts the intro tutorial with them. OnStart
 * finds the widgets, ties their events to the methods below, and runs OnNameChanged and ShowNumber
 * once, so that the buttons fit the first values.
 */
#include "game/Menus/NewProfileGUI.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "game/Framework/OvGameManager.h"
#include "game/Persistence/ProfileManager.h"
#include "game/Presentation/SoundMNG.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(NewProfileGUI);
}

void NewProfileGUI::OnStart() {
    engine::SceneObject& shirt = *Child("Panel_NewProfile/Container_NewProfile/Container_Tshirt");
    m_name = shirt.Find<engine::TextInput>("InputName");
    m_number = shirt.Find<engine::Label>("Label_Number");
    m_next = shirt.Find<engine::Button>("Button_Next_Num");
    m_previous = shirt.Find<engine::Button>("Button_Prev_Num");
    // Without a saved profile the accept button stands alone in the centre; otherwise it stands
    // beside a cancel button. m_accept is the one of the two that is shown, so the other methods
    // need not tell them apart.
    const bool first = ProfileManager::Instance()->profiles.IsEmpty();
    shirt.Child("Buttons_AceptAndCancel")->SetActive(!first);
    shirt.Child("Button_Accept_Centered")->SetActive(first);
    m_accept = shirt.Find<engine::Button>(first ? "Button_Accept_Centered" : "Buttons_AceptAndCancel/Button_Accept");

    m_name->Changed.Add(this, &NewProfileGUI::OnNameChanged);
    m_next->Tapped.Add(this, &NewProfileGUI::ButtonNextTShirt);
    m_previous->Tapped.Add(this, &NewProfileGUI::ButtonPrevTShirt);
    m_accept->Tapped.Add(this, &NewProfileGUI::ButtonAcceptClick);
    shirt.Find<engine::Button>("Buttons_AceptAndCancel/Button_Cancel")->Tapped.Add(this, &NewProfileGUI::ButtonCancelClick);
    OnNameChanged();
    ShowNumber();
    SoundMNG::Instance()->PlayBackgroundMusic(SoundMNG::BackGroundMusic::Training);
}

void NewProfileGUI::OnNameChanged() {
    // A name of blanks alone is emptied, so that the next line refuses it. Blanks around a real
    // name stay.
    if (!m_name->Text().empty() && engine::Trim(m_name->Text()).empty()) m_name->SetTextQuietly("");
    m_accept->SetInteractive(!m_name->Text().empty());
}

void NewProfileGUI::TurnNumber(int step) {
    // The number stops at its ends and does not wrap: a step of 1 from 11 stays at 11.
    TShirtNumber = std::clamp(TShirtNumber + step, 1, LastNumber);
    ShowNumber();
}

void NewProfileGUI::ShowNumber() {
    m_number->SetNumber(TShirtNumber);
    m_next->SetInteractive(TShirtNumber < LastNumber);
    m_previous->SetInteractive(TShirtNumber > 1);
}

void NewProfileGUI::ButtonAcceptClick() {
    // Turned off first, so that a second tap does not start the tutorial again.
    m_accept->SetInteractive(false);
    OvGameManager::Instance()->StartIntroTutorial(m_name->Text(), Nation, TShirtNumber);
}

void NewProfileGUI::ButtonCancelClick() { OvGameManager::Instance()->BackToProfileSelection(); }

}  // namespace kickvane

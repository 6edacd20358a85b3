#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "game/widgets/Parts/TapLock.h"

namespace kickvane {

enum class PopUpButtons;

// The settings: sound, pictures, reminders, units, language, and the account. Every change counts and is stored at
// once; a new language is confirmed when the screen closes, because the game then starts anew.
class SettingGUI : public engine::Component {
public:
    // From the main menu, and from the list of careers, where there is no way back to that list.
    void OnClickSetting();
    void OnClickSettingFromMenu();
    void OnClickExit();

    void OnQualitySlider();
    void NextUdMedidaClick() { ChooseMetres(false); }
    void PrevUdMedidaClick() { ChooseMetres(true); }
    void NextLanguageClick() { TurnLanguage(1); }
    void PrevLanguageClick() { TurnLanguage(-1); }
    void ChangeLanguage(const std::string& name);

    // Saves and starts the game anew at the list of careers.
    void PanelLoadCareer();
    void OnClickFuWuButton();   // terms of service
    void OnClickYinSiButton();  // privacy
    void OnButtonSocialNetwork();
    void OnDeleteAccountButtonClicked();
    void OnDeleteAccountConfirmed();
    // Deletes this career's data and all settings without asking. No button does this.
    void ResetAll();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    void BindButtons();
    void Open(bool fromMenu);
    void LoadData();
    void SaveData();
    void ShowData();
    void ShowUnit();
    void ChooseMetres(bool metres);
    void TurnLanguage(int step);
    void ShowArrows(const char* row, bool hasPrevious, bool hasNext);
    void OnLanguageAnswer(PopUpButtons answer);
    engine::Task<> DeleteAccount();
    void DeleteLocalAccountDataAndExit();

    engine::SceneObject& Data() const { return *Child("Panel_Settings/Settings_Data"); }

    engine::Ref<engine::Button> m_menuButton, m_careersButton;
    int m_languageRow = 0;
    std::string m_language, m_startLanguage;
    TapLock m_buttonLock;
};

}  // namespace kickvane

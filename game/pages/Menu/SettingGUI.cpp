#include "game/pages/Menu/SettingGUI.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/host/Host.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Toggle.h"
#include "game/career/Achievements/LogrosMNG.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/BebidasMNG.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pages/Messages/OvNotifications.h"
#include "game/pages/Navigation/LoadingScreen.h"
#include "game/pages/Rewards/AchievementsGUI.h"
#include "game/pages/Scenes/OvGameManager.h"
#include "game/system/Device/QualityMNG.h"
#include "game/system/Platform/PassportSession.h"
#include "game/system/Platform/RemoteAccountDeleteComponent.h"
#include "game/system/Saving/BuildSettings.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Saving/Switches.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/Parts/LockScreen.h"
#include "game/widgets/PopUps/GenericPopupConfigurer.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

using engine::Localized;
using engine::Settings;
namespace Keys = PlayerPrefKeys;

namespace {

ENGINE_COMPONENT(SettingGUI);

struct Language {
    const char *name, *flag, *key;
    const char* table;  // of the texts
};
constexpr Language Languages[] = {
    {"Spanish", "175", "K_Spanish", "Spanish"},
    {"English", "English", "K_English", "English"},
    {"German", "75", "K_German", "German"},
    {"French", "71", "K_French", "French"},
    {"Portuguese", "151", "K_Portuguese", "Portuguese"},
    {"Italian", "95", "K_Italian", "Italian"},
    {"Brazilian", "28", "K_Brazilian", "Portuguese"},
    {"Turkish", "193", "K_Turkish", "Turkish"},
    {"Chinese", "42", "K_Chinese", "Chinese"},
};
constexpr int LastLanguage = static_cast<int>(std::size(Languages)) - 1;

bool IsMetric() { return IsSwitchedOn(Keys::SETTINGS_MEASUREMENT_UNIT()); }

struct Switch {
    const char* toggle;
    const PrefKey& key;
    void (*follow)() = [] {};  // once it is turned
};
constexpr Switch Switches[] = {{"Sound/Toggle", Keys::SETTINGS_SOUNDS, [] { SoundMNG::Required().PlayMusica(); }},
                               {"SoundFx/Toggle", Keys::SETTINGS_EFFECTS},
                               {"Quality/Toggle", Keys::SETTINGS_QUALITY},
                               {"Notification/Toggle", Keys::SETTINGS_NOTIFICATIONS}};

}  // namespace

void SettingGUI::DescribeFields(engine::FieldList& fields) {
    fields("menuButton", m_menuButton);
    fields("careersButton", m_careersButton);
}

void SettingGUI::OnCreated() {
    BindButtons();
    LoadData();
    ShowData();
    SaveData();
}

void SettingGUI::BindButtons() {
    using engine::Button;
    m_menuButton->Tapped.Add(this, &SettingGUI::OnClickSetting);
    m_careersButton->Tapped.Add(this, &SettingGUI::OnClickSettingFromMenu);
    Find<Button>("Panel_Settings/Button_Close")->Tapped.Add(this, &SettingGUI::OnClickExit);
    const engine::SceneObject& data = Data();
    for (const Switch& one : Switches) {
        auto* toggle = data.Find<engine::Toggle>(one.toggle);
        toggle->Changed.Add([toggle, &one] {
            SwitchOn(one.key(), toggle->IsOn());
            one.follow();
        });
    }
    data.Find<engine::Slider>("Quality_Slider/Slider_Quality")->Changed.Add(this, &SettingGUI::OnQualitySlider);
    data.Find<Button>("MeterYard/Button_Next")->Tapped.Add(this, &SettingGUI::NextUdMedidaClick);
    data.Find<Button>("MeterYard/Button_Prev")->Tapped.Add(this, &SettingGUI::PrevUdMedidaClick);
    data.Find<Button>("Language/Button_Next")->Tapped.Add(this, &SettingGUI::NextLanguageClick);
    data.Find<Button>("Language/Button_Prev")->Tapped.Add(this, &SettingGUI::PrevLanguageClick);
    data.Find<Button>("Button_Profiles")->Tapped.Add(this, &SettingGUI::PanelLoadCareer);
    data.Find<Button>("Button_ConnectSocialNetwork")->Tapped.Add(this, &SettingGUI::OnButtonSocialNetwork);
    data.Find<Button>("Button_Terms")->Tapped.Add(this, &SettingGUI::OnClickFuWuButton);
    data.Find<Button>("Button_Privacy")->Tapped.Add(this, &SettingGUI::OnClickYinSiButton);
    data.Find<Button>("Button_DeleteAccount")->Tapped.Add(this, &SettingGUI::OnDeleteAccountButtonClicked);
}

// --- opening and closing

void SettingGUI::OnClickSetting() {
    if (LockScreen::Locked()) return;
    LockScreen::Lock(0.2F);
    AchievementsGUI::Required().CloseAchievementsGUI();
    After(0.1F, [this] { Open(true); });
}

void SettingGUI::OnClickSettingFromMenu() {
    if (!ChallengeFlagsLockerButtons::IsLockedInterface(ChallengeFlagsLockerButtons::TYPE_LOCK::GIVING_REWARDS))
        Open(false);
}

void SettingGUI::Open(bool fromMenu) {
    Child("Panel_Settings")->SetActive(true);
    Data().Find<engine::Button>("Button_Profiles")->SetInteractive(fromMenu);
    LoadData();
    ShowData();
}

void SettingGUI::OnClickExit() {
    if (!m_buttonLock.Take()) return;
    SaveData();
    if (m_language == m_startLanguage) return Child("Panel_Settings")->SetActive(false);
    OvPopUpMNG::Required().ShowPopUpOkAndCancel(
        Localized("K_Opciones_Reiniciar"), Localized("K_Opciones_CambioIdioma"), Localized("K_Yes"), Localized("K_No"),
        OvPopUpMNG::While(this, [this](PopUpButtons answer) { OnLanguageAnswer(answer); }));
}

void SettingGUI::OnLanguageAnswer(PopUpButtons answer) {
    OvPopUpMNG::Required().DismissPopUp();
    if (answer != PopUpButtons::BT_OK) {
        ChangeLanguage(m_startLanguage);
        return SaveData();
    }
    Child("Panel_Settings")->SetActive(false);
    m_startLanguage = m_language;
    SaveData();
    m_buttonLock.Unlock();  // a quick "yes" must not be lost
    PanelLoadCareer();
}

void SettingGUI::OnButtonSocialNetwork() {
    if (m_buttonLock.Take()) OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(Localized("K_Ranking_NoNetwork"), true);
}

void SettingGUI::PanelLoadCareer() {
    if (!m_buttonLock.Take()) return;
    OvNotifications::Required().SaveProfileNotifications();
    engine::Forget(OvGameManager::Required().ReloadGlobalPersistant(), "the restart from the settings");
}

// --- the values

void SettingGUI::LoadData() { m_startLanguage = m_language = engine::Localization::Language(); }

// With those that he never changed: reminders wait for a stored wish.
void SettingGUI::SaveData() {
    for (const Switch& one : Switches) SwitchOn(one.key(), IsSwitchedOn(one.key()));
    SwitchOn(Keys::SETTINGS_MEASUREMENT_UNIT(), IsMetric());
    Settings::SetText(Keys::SETTINGS_LANGUAGE(), engine::Localization::Language());
}

void SettingGUI::ShowData() {
    engine::SceneObject& data = Data();
    for (const Switch& one : Switches) data.Find<engine::Toggle>(one.toggle)->SetOnQuietly(IsSwitchedOn(one.key()));
    data.Find<engine::Slider>("Quality_Slider/Slider_Quality")
        ->SetValueQuietly(static_cast<float>(QualityMNG::Required().resolutionLevel - 1) / 2);
    data.Find<engine::Label>("Label_bundleVersion")->SetText(OvGameManager::Required().LOCAL_VERSION);
    data.Find<engine::Label>("Label_ID")->SetText(Settings::GetText(Keys::USER_ID, "10001"));
    ShowUnit();
    ChangeLanguage(m_language);
}

void SettingGUI::OnQualitySlider() {
    const float value = Data().Find<engine::Slider>("Quality_Slider/Slider_Quality")->Value();
    const int level = engine::RoundToEven(2 * value) + 1;
    if (level == QualityMNG::Required().resolutionLevel) return;
    Settings::SetInt(Keys::SETTINGS_QUALITY_SLIDER(), level);
    SwitchOn(Keys::SETTINGS_QUALITY_CHOSEN(), true);
    QualityMNG::Required().SetResolutionLevel(level);
    SwitchOn(Keys::SETTINGS_QUALITY(), value >= 1);
    Data().Find<engine::Toggle>("Quality/Toggle")->SetOnQuietly(value >= 1);
    SaveData();
}

void SettingGUI::ChooseMetres(bool metres) {
    SwitchOn(Keys::SETTINGS_MEASUREMENT_UNIT(), metres);
    ShowUnit();
    SaveData();
}

void SettingGUI::ShowUnit() {
    Data().Find<engine::Label>("MeterYard/Label_MeterYard_Selected")->SetKey(IsMetric() ? "K_Meters" : "K_Yards");
    ShowArrows("MeterYard", !IsMetric(), IsMetric());
}

void SettingGUI::ShowArrows(const char* row, bool hasPrevious, bool hasNext) {
    const engine::SceneObject& selector = *Data().Child(row);
    selector.Find<engine::Button>("Button_Prev")->SetInteractive(hasPrevious);
    selector.Find<engine::Button>("Button_Next")->SetInteractive(hasNext);
}

void SettingGUI::TurnLanguage(int step) {
    ChangeLanguage(Languages[std::clamp(m_languageRow + step, 0, LastLanguage)].name);
    SaveData();
}

void SettingGUI::ChangeLanguage(const std::string& name) {
    m_language = name;
    const auto* language = std::ranges::find(Languages, name, &Language::name);
    if (language != std::end(Languages)) {
        m_languageRow = static_cast<int>(language - Languages);
        engine::Localization::SetLanguage(language->table);
        const engine::SceneObject& shown = *Data().Child("Language/Container_Language_Selected");
        shown.Find<engine::Sprite>("Flag")->SetSprite(language->flag);
        shown.Find<engine::Label>("Label_Language")->SetKey(language->key);
    }
    ShowArrows("Language", m_languageRow > 0, m_languageRow < LastLanguage);
}

// --- pages and the account

void SettingGUI::OnClickFuWuButton() { engine::Host::OpenLink(BuildSettings::TermsOfService()); }
void SettingGUI::OnClickYinSiButton() { engine::Host::OpenLink(BuildSettings::PrivacyPolicy()); }

void SettingGUI::OnDeleteAccountButtonClicked() {
    auto* question = OvPopUpMNG::Required().ShowPopUpOkAndCancel(
        Localized("K_DeleteAccount_Text"), Localized("K_DeleteAccount_Title"), Localized("K_DeleteAccount_Confirm"),
        Localized("K_Cancel"), OvPopUpMNG::While(this, [this](PopUpButtons answer) {
            if (answer == PopUpButtons::BT_OK) return OnDeleteAccountConfirmed();
            OvPopUpMNG::Required().DismissPopUp();
        }));
    if (question) question->PreferCancel();
}

void SettingGUI::OnDeleteAccountConfirmed() { Run(DeleteAccount()); }

engine::Task<> SettingGUI::DeleteAccount() {
    OvPopUpMNG* popups = &OvPopUpMNG::Required();
    popups->DismissPopUp();
    LoadingScreen::ShowLS();  // nothing else can be tapped until the service has answered
    const auto result = co_await RemoteAccountDeleteComponent::LogoffAsync();
    LoadingScreen::HideLS();
    if (result.success) co_return DeleteLocalAccountDataAndExit();
    popups->ShowPopUpOk(
        result.message.empty() ? Localized("K_DeleteAccount_Failed") : result.message,
        Localized("K_DeleteAccount_Title"), Localized("K_Accept"), [popups](PopUpButtons) { popups->DismissPopUp(); },
        true);
}

void SettingGUI::DeleteLocalAccountDataAndExit() {
    if (ProfileManager* profiles = ProfileManager::Instance()) {
        profiles->DeleteAllLocalGameData();
    } else {
        PassportSession::Clear();
        Settings::DeleteAll();
        Settings::Save();
    }
    engine::Host::Quit();
}

void SettingGUI::ResetAll() {
    const auto reset = [](auto* manager) {
        if (manager) manager->ResetData();
    };
    reset(PlayerMNG::Instance());
    reset(AgentePersonalMNG::Instance());
    reset(BebidasMNG::Instance());
    reset(EntrenadorPersonalMNG::Instance());
    reset(HabilidadesMNG::Instance());
    reset(ItemsMNG::Instance());
    reset(LogrosMNG::Instance());
    reset(PatrocinadoresMNG::Instance());
    reset(RelacionesMNG::Instance());
    reset(LujoMNG::Instance());
    Settings::DeleteAll();
    Child("Panel_Settings")->SetActive(false);
}

}  // namespace kickvane

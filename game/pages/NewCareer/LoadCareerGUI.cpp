#include "game/pages/NewCareer/LoadCareerGUI.h"

#include <algorithm>

#include "engine/scene/Runtime.h"
#include "engine/scene/Template.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ScrollView.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Saving/CloudSaveService.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/pages/Guide/HelpMNG.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/pages/NewCareer/ProfileSlot.h"
#include "game/pitch/Kits/NameGen_LS.h"
#include "game/system/Platform/SocialNetworkMNG.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/GenericPopupConfigurer.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(LoadCareerGUI);

constexpr int MostNewCareers = 10;  // rows on offer, whatever the settings say

bool g_alreadyInit = false;  // in this run
const bool g_resetsInit = engine::Runtime::AddResetWork([] { g_alreadyInit = false; });

}  // namespace

bool LoadCareerGUI::IsGameAlreadyInit() { return g_alreadyInit; }
void LoadCareerGUI::SetGameAlreadyInit() { g_alreadyInit = true; }

void LoadCareerGUI::DescribeFields(engine::FieldList& fields) {
    fields("profileTemplate", m_profileTemplate);
    fields("newCareerTemplate", m_newCareerTemplate);
}

void LoadCareerGUI::OnStart() {
    if (SceneDirector::Required().selectedProfile != -1 || m_bound) return;
    MenuScene::Required().HideMainNavPanel();
    GrabReferences();
    FillRows();
}

void LoadCareerGUI::GrabReferences() {
    if (std::exchange(m_bound, true)) return;
    m_panel = Child("Panel_LoadCareer");
    m_careers = m_panel->Child("Container_Careers");
    m_table = m_careers->Find<engine::Table>("Scroll View/TableProfiles");
    m_panel->Find<engine::Button>("Container_Info_Settings/Button_Info")->Tapped.Add(this, &LoadCareerGUI::ShowHelp);
}

void LoadCareerGUI::Show() {
    GrabReferences();
    m_panel->SetActive(true);
    m_careers->SetActive(true);
    ReloadPanelLoadCareer();
    const bool loadsAtOnce = !std::exchange(g_alreadyInit, true) && ProfileManager::Required().profiles.Size() == 1;
    if (loadsAtOnce) {
        LoadingScreenHelper::Required().Loading("", 1, 1);
        m_panel->SetActive(false);
        m_careers->SetActive(false);
        m_lastCareer->OnButtonLoadCareer();
    } else {
        SoundMNG::Required().PlayBackgroundMusic(SoundMNG::BackGroundMusic::Training);
    }
}

void LoadCareerGUI::Hide() { Child("Panel_LoadCareer")->SetActive(false); }

// --- the rows

void LoadCareerGUI::ReloadPanelLoadCareer() {
    m_table->Object().DestroyChildren();
    FillRows();
}

void LoadCareerGUI::FillRows() {
    for (auto& [id, profile] : ProfileManager::Required().profiles) {
        m_lastCareer = engine::Instantiate(m_profileTemplate, &m_table->Object())->Get<ProfileSlot>();
        m_lastCareer->Init(*this, profile);
    }
    const bool hasCareer = !ProfileManager::Required().profiles.IsEmpty();
    m_panel->Find<engine::Button>("Container_Info_Settings/Button_Info")->SetInteractive(hasCareer);
    const std::string slots = PlayerPrefKeys::FREE_CAREER_SLOTS();
    // A career that came back from the account's store has taken its place again.
    if (!engine::Settings::Has(slots) || hasCareer) engine::Settings::SetInt(slots, 0);
    for (int i = std::min(engine::Settings::GetInt(slots), MostNewCareers); i > 0; --i)
        AddNewCareerRow()
            ->Find<engine::Button>("Button_New Career")
            ->Tapped.Add(this, &LoadCareerGUI::OnButtonNewProfile);

    engine::SceneObject* connect = AddNewCareerRow();
    connect->Child("Button_New Career")->SetActive(false);
    connect->Child("Label_NewCareer")->SetActive(true);
    connect->Child("Button_ConnectSocialNetwork")->SetActive(!SocialNetworkMNG::IsLoggedIn());
    connect->Find<engine::Button>("Button_ConnectSocialNetwork")
        ->Tapped.Add(this, &LoadCareerGUI::OnButtonSocialNetwork);
    After(0.01F, &LoadCareerGUI::RepositionTable);
}

engine::SceneObject* LoadCareerGUI::AddNewCareerRow() {
    return engine::Instantiate(m_newCareerTemplate, &m_table->Object());
}

void LoadCareerGUI::RepositionTable() {
    m_table->Reposition();
    m_careers->Find<engine::ScrollView>("Scroll View")->ResetPosition();
}

// --- taps

void LoadCareerGUI::OnButtonLoadProfile(int) {
    if (!m_buttonLock.Take()) return;
    Run(LoadSelectedCareer());
}

engine::Task<> LoadCareerGUI::LoadSelectedCareer() {
    CloudSaveService::SuspendUploadsForSeconds(15);
    co_await engine::NextFrame();
    SceneDirector::Required().LoadCareer();
}

void LoadCareerGUI::OnButtonDeleteProfile(int profileId) {
    if (!m_buttonLock.Take()) return;
    auto* question = OvPopUpMNG::Required().ShowPopUpOkAndCancel(
        engine::Localized("K_DeleteProfile"), engine::Localized("K_Warning"), engine::Localized("K_Yes"),
        engine::Localized("K_No"), [screen = engine::Ref(this), profileId](PopUpButtons button) {
            if (button != PopUpButtons::BT_OK && button != PopUpButtons::BT_CANCEL) return;
            OvPopUpMNG::Required().DismissPopUp();
            if (screen && button == PopUpButtons::BT_OK) screen->DeleteProfile(profileId);
        });
    if (question) question->PreferCancel();
}

void LoadCareerGUI::DeleteProfile(int profileId) {
    const std::string slots = PlayerPrefKeys::FREE_CAREER_SLOTS();
    engine::Settings::SetInt(slots, engine::Settings::GetInt(slots) + 1);
    ProfileManager::Required().DeleteProfileFromDictionary(profileId);
    PlayerMNG::Required().GetUserProfileData().SetDefaultAppearance();  // the next one has a face of his own
    ReloadPanelLoadCareer();
}

void LoadCareerGUI::OnButtonNewProfile() {
    if (!m_buttonLock.Take()) return;
    NameGen_LS::Required().SetPlayerName("");
    NameGen_LS::Required().RenderPlayerName();
    SceneDirector::Required().StartNewCareer();
}

void LoadCareerGUI::OnButtonSocialNetwork() {
    m_buttonLock.Lock();
    SocialNetworkMNG::LogIn();
    OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized("K_NoSocialNetwork"), true);
}

void LoadCareerGUI::ShowHelp() { HelpMNG::Required().ShowHelp(HelpMNG::GUILocation::LOAD_CAREER); }

}  // namespace kickvane

#include "game/pages/NewCareer/NewCareerGUI.h"

#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/ScrollView.h"
#include "game/career/Contracts/ClubOffers.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Liga.h"
#include "game/career/World/Nacion.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/pages/NewCareer/ButtonLeague.h"
#include "game/pages/NewCareer/HeaderLeague.h"
#include "game/pages/NewCareer/NationPicker.h"
#include "game/pitch/Kits/NameGen_LS.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(NewCareerGUI);

constexpr float ChosenScale = 1.25F;

}  // namespace

void NewCareerGUI::DescribeFields(engine::FieldList& fields) {
    fields("clubTemplate", m_clubTemplate);
    fields("noTeamsTemplate", m_noTeamsTemplate);
    fields("leagueTemplate", m_leagueTemplate);
}

void NewCareerGUI::GrabReferences() {
    SoundMNG::Required().StopMusica();
    if (std::exchange(m_bound, true)) return;
    m_panel = Child("Panel_LoadCareer");
    m_container = m_panel->Child("Container_NewCareer");
    m_careers = m_panel->Child("Container_Careers");
    engine::SceneObject& lists = *m_container->Child("Container_New_Career");
    m_nations = lists.Find<NationPicker>("Container_Nation");
    m_clubsScroll = lists.Find<engine::ScrollView>("ScrollView_Leagues");
    m_clubs = lists.Find<engine::Layout>("ScrollView_Leagues/Grid");
    m_accept = m_container->Find<engine::Button>("Button_Accept");
    m_cancel = m_container->Find<engine::Button>("Button_Cancel");
    m_acceptCentred = m_container->Find<engine::Button>("Button_Accept_Centered");

    m_nations->Chosen.Add(this, &NewCareerGUI::FillClubs);
    m_accept->Tapped.Add(this, &NewCareerGUI::NewCareer_AcceptClick);
    m_acceptCentred->Tapped.Add(this, &NewCareerGUI::NewCareer_AcceptClick);
    m_cancel->Tapped.Add(this, &NewCareerGUI::NewCareer_CancelClick);
}

void NewCareerGUI::Show() {
    MenuScene::Required().HideMainNavPanel();
    GrabReferences();
    const bool first = ProfileManager::Required().profiles.IsEmpty();
    m_accept->Object().SetActive(!first);
    m_cancel->Object().SetActive(!first);
    m_acceptCentred->Object().SetActive(first);

    m_panel->SetActive(true);
    m_container->SetActive(true);
    m_careers->SetActive(false);
    ShowNations();
    FillClubs();
    SetAcceptEnabled(false);
    m_panel->Find<engine::Button>("Container_Info_Settings/Button_Info")->SetInteractive(false);
    SoundMNG::Required().PlayBackgroundMusic(SoundMNG::BackGroundMusic::Training);
}

// The list opens where the player comes from. One who never said so gets the default nation.
void NewCareerGUI::ShowNations() {
    PlayerMNG& player = PlayerMNG::Required();
    const FootballWorld& world = FootballWorld::Current();
    const auto* nation = dynamic_cast<const Nacion*>(world.FindEquipo(player.NacionID()));
    if (!nation) nation = dynamic_cast<const Nacion*>(world.FindEquipo(ClubOffers::DefaultNationId));
    if (!nation) return;
    player.SetNacionID(nation->ID());
    m_nations->Show(*nation, ClubOffers::NationsOf);
}

void NewCareerGUI::Hide() { m_panel->SetActive(false); }

void NewCareerGUI::SetAcceptEnabled(bool enabled) {
    m_accept->SetInteractive(enabled);
    m_acceptCentred->SetInteractive(enabled);
}

// --- clubs

void NewCareerGUI::FillClubs() {
    engine::SceneObject& list = m_clubs->Object();
    list.DestroyChildren();
    SetAcceptEnabled(false);
    const std::vector<ClubOffers::Offer> offers = ClubOffers::Of(m_nations->Nation);
    if (offers.empty()) engine::Instantiate(m_noTeamsTemplate, &list);
    const Liga* league = nullptr;
    for (const ClubOffers::Offer& offer : offers) {
        if (std::exchange(league, offer.league) != offer.league)
            engine::Instantiate(m_leagueTemplate, &list)->Require<HeaderLeague>().Init(league->ID());
        engine::Instantiate(m_clubTemplate, &list)
            ->Require<ButtonLeague>()
            .Init(*offer.club, [this](int id, engine::SceneObject* row) { OnButtonTeamClick(id, row); });
    }
    m_clubs->Reposition();
    m_clubsScroll->ResetPosition();
}

void NewCareerGUI::OnButtonTeamClick(int clubId, engine::SceneObject* row) {
    Team = clubId;
    if (m_selectedTeam) {
        m_selectedTeam->Object().SetLocalScale(1);
        m_selectedTeam->UnSelected();
    }
    m_selectedTeam = row->Get<ButtonLeague>();
    m_selectedTeam->Selected();
    row->SetLocalScale(ChosenScale);
    SetAcceptEnabled(true);
}

// --- the career

void NewCareerGUI::NewCareer_AcceptClick() {
    if (std::exchange(m_isCreating, true)) return;
    LoadingScreenHelper::Required().Loading("", 1, 1);
    Run(StartNewProfile());
}

engine::Task<> NewCareerGUI::StartNewProfile() {
    co_await engine::Seconds(1);
    try {
        const PlayerMNG& player = PlayerMNG::Required();
        ProfileManager::Required().BeginCareer(player.getName(), player.NacionID(), Team, player.TShirtNumber());
        m_panel->SetActive(false);
        MenuScene::Required().ShowNewspaperDirect();
    } catch (const std::exception& error) {
        engine::LogError("the career can't be created: {}", error.what());
    }
    co_await engine::Seconds(1);  // until the newspaper drops in, its page is empty
    LoadingScreenHelper::Required().SetLoadFinished();
    m_isCreating = false;
}

void NewCareerGUI::NewCareer_CancelClick() {
    NameGen_LS::Required().SetPlayerName("");
    NameGen_LS::Required().RenderPlayerName();
    m_container->SetActive(false);
    m_careers->SetActive(true);
    m_panel->Find<engine::Button>("Container_Info_Settings/Button_Info")->SetInteractive(true);
}

void NewCareerGUI::NewCareerClick() {
    constexpr int ShirtNumber = 10;
    GrabReferences();
    m_careers->SetActive(false);
    SceneDirector::Required().StartIntroTutorial("Asombrosio", ClubOffers::DefaultNationId, ShirtNumber);
}

void NewCareerGUI::NotFirstPlay() {
    GrabReferences();
    m_panel->SetActive(true);
    m_careers->SetActive(true);
}

// The desktop has no game service that could know him.
void NewCareerGUI::StartSocialServices() {
    if (engine::Settings::GetInt(PlayerPrefKeys::PLAY_SERVICES()) == 1)
        engine::Settings::SetInt(PlayerPrefKeys::PLAY_SERVICES(), 0);
}

}  // namespace kickvane

/*
 * Runs the choice of a first club and creates the career from it. Show fills the lists from the
 * player's nation; turning the continent refills the nations, and settling on a nation refills the
 * clubs. Continent, Nation and Team hold the present choice, and a change further up disables
 * Accept until a club is tapped again. Accepting runs StartNewProfile, which covers the screen,
 * lets CreateCareer write the profile and season, and then goes on to the newspaper or, on
 * failure, leaves the screen open.
 */
#include "game/Framework/NewCareerGUI.h"

#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/CentreOnChild.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScrollView.h"
#include "game/Avatar/NameGen_LS.h"
#include "game/Career/ButtonNation.h"
#include "game/Career/HeaderLeague.h"
#include "game/Career/PlayerMNG.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/Liga.h"
#include "game/CompetitionSystem/Nacion.h"
#include "game/Framework/ButtonLeague.h"
#include "game/Framework/ClubOffers.h"
#include "game/Framework/OvGameManager.h"
#include "game/Menus/Menu_Production_LS.h"
#include "game/Persistence/CloudSaveService.h"
#include "game/Persistence/PlayerPrefKeys.h"
#include "game/Persistence/ProfileManager.h"
#include "game/Presentation/SoundMNG.h"
#include "game/World/DataManager.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(NewCareerGUI);

constexpr float ChosenScale = 1.25F;

// Uploads rest for a while after a login, and what was saved meanwhile isn't sent. A career that was made in that time
// would reach the account's store only piece by piece, with its later changes.
engine::Task<> SendNewCareer() {
    co_await engine::RealSeconds(16);
    for (const CloudSaveFileCatalog::Entry& file : CloudSaveFileCatalog::CloudSyncEntries())
        CloudSaveService::SchedulePush(0, file.FileId, "NewCareerGUI");
}

// Continents are paged by number from 1 up to this count, so their ids have to be consecutive.
int ContinentCount() { return FootballWorld::Current().Continentes().Size(); }

}  // namespace

void NewCareerGUI::DescribeFields(engine::FieldList& fields) {
    fields("nationTemplate", m_nationTemplate);
    fields("clubTemplate", m_clubTemplate);
    fields("noTeamsTemplate", m_noTeamsTemplate);
    fields("leagueTemplate", m_leagueTemplate);
}

void NewCareerGUI::GrabReferences() {
    SoundMNG::Instance()->StopMusica();
    // Show calls this each time, but the handlers may be added just once. Added twice, one tap on
    // Next would turn two continents.
    if (std::exchange(m_bound, true)) return;
    m_panel = Child("Panel_LoadCareer");
    m_container = m_panel->Child("Container_NewCareer");
    m_careers = m_panel->Child("Container_Careers");
    engine::SceneObject& lists = *m_container->Child("Container_New_Career");
    m_nations = lists.Find<engine::Layout>("ScrollView_Nations/Grid");
    m_nationsCentre = lists.Find<engine::CentreOnChild>("ScrollView_Nations/Grid");
    m_next = lists.Find<engine::Button>("Container_Continent/Button_Next");
    m_previous = lists.Find<engine::Button>("Container_Continent/Button_Prev");
    m_continentLabel = lists.Find<engine::Label>("Container_Continent/Label_Continent");
    m_clubsScroll = lists.Find<engine::ScrollView>("ScrollView_Leagues");
    m_clubs = lists.Find<engine::Layout>("ScrollView_Leagues/Grid");
    m_accept = m_container->Find<engine::Button>("Button_Accept");
    m_cancel = m_container->Find<engine::Button>("Button_Cancel");
    m_acceptCentred = m_container->Find<engine::Button>("Button_Accept_Centered");

    m_nationsCentre->Centring.Add(this, &NewCareerGUI::GridNationsOnCenter);
    m_nationsCentre->Finished.Add(this, &NewCareerGUI::GridNationsOnFinished);
    lists.Find<engine::ScrollView>("ScrollView_Nations")->DragStarted.Add(this, &NewCareerGUI::OnNationsDragged);
    m_next->Tapped.Add(this, &NewCareerGUI::NextContinentClick);
    m_previous->Tapped.Add(this, &NewCareerGUI::PrevContinentClick);
    m_accept->Tapped.Add(this, &NewCareerGUI::NewCareer_AcceptClick);
    m_acceptCentred->Tapped.Add(this, &NewCareerGUI::NewCareer_AcceptClick);
    m_cancel->Tapped.Add(this, &NewCareerGUI::NewCareer_CancelClick);
}

void NewCareerGUI::Show() {
    Menu_Production_LS::Instance()->HideMainNavPanel();
    GrabReferences();
    // Without any profile there is no list of careers to go back to, so Cancel is hidden and the
    // centred Accept stands in for the pair.
    const bool first = ProfileManager::Instance()->profiles.IsEmpty();
    m_accept->Object().SetActive(!first);
    m_cancel->Object().SetActive(!first);
    m_acceptCentred->Object().SetActive(first);

    TakePlayersNation();
    m_panel->SetActive(true);
    m_container->SetActive(true);
    m_careers->SetActive(false);
    ShowContinent();
    m_nations->Object().DestroyChildren();
    // FillNations takes the first nation only while this is null. A button left from an earlier
    // fill would keep its place.
    m_initNation = nullptr;
    FillNations(true);
    FillClubs();
    SetAcceptEnabled(false);
    if (engine::SceneObject* info = m_panel->Child("Container_Info_Settings/Button_Info")) info->SetActive(false);
    SoundMNG::Instance()->PlayBackgroundMusic(SoundMNG::BackGroundMusic::Training);
}

// The list opens where the player comes from. One who never said so gets the default nation.
void NewCareerGUI::TakePlayersNation() {
    PlayerMNG& player = *PlayerMNG::Instance();
    const FootballWorld& world = FootballWorld::Current();
    // Nations are looked up among the teams, so an id that belongs to a club is found as well and
    // has to be turned down by IsNation.
    const EquipoBase* nation = world.FindEquipo(player.NacionID());
    if (!nation || !nation->IsNation()) nation = world.FindEquipo(ClubOffers::DefaultNationId);
    if (!nation) return;
    // Team holds the nation's id merely as a start value. Accept stays disabled until
    // OnButtonTeamClick puts a club there.
    Nation = Team = nation->ID();
    Continent = nation->ContinenteID();
    player.SetNacionID(Nation);
}

void NewCareerGUI::Hide() { m_panel->SetActive(false); }

void NewCareerGUI::SetAcceptEnabled(bool enabled) {
    m_accept->SetInteractive(enabled);
    m_acceptCentred->SetInteractive(enabled);
}

// --- continents and nations

void NewCareerGUI::ShowContinent() {
    const auto* continent = FootballWorld::Current().Continentes().Find(Continent);
    if (continent) m_continentLabel->SetKey("K_Continent" + (*continent)->TLA());
    m_next->SetInteractive(Continent < ContinentCount());
    m_previous->SetInteractive(Continent > 1);
}

void NewCareerGUI::NextContinentClick() { TurnContinent(1); }
void NewCareerGUI::PrevContinentClick() { TurnContinent(-1); }

void NewCareerGUI::TurnContinent(int step) {
    const int next = Continent + step;
    // At continent 1 a step of -1 gives 0 and is dropped before anything changes.
    if (next < 1 || next > ContinentCount()) return;
    Continent = next;
    ShowContinent();
    m_nations->Object().DestroyChildren();
    m_initNation = nullptr;
    FillNations(false);
    m_nations->Reposition();
    SetAcceptEnabled(false);
    // The clubs are filled through the same handler that runs when the list comes to rest. A
    // continent without nations sets Nation to 0, so that the clubs of the nation shown before
    // don't stay.
    if (m_initNation) {
        m_nationsCentre->CentreOn(m_initNation);
        GridNationsOnFinished();
    } else {
        Nation = 0;
        FillClubs();
    }
}

void NewCareerGUI::FillNations(bool selectPresent) {
    const auto nationTemplate = engine::Template::Load(m_nationTemplate);
    for (const Nacion* nation : ClubOffers::NationsOf(Continent)) {
        engine::SceneObject* button = nationTemplate->Instantiate(&m_nations->Object());
        button->Find<engine::Label>("Label_Country")->SetKey(nation->TLA());
        button->Get<ButtonNation>()->Init(nation->ID(), [this](int id, engine::SceneObject* object) {
            BtNationClick(id, object);
        });
        // The first button is the fallback and the present nation replaces it. With ids 5, 42 and
        // 60 and Nation 42, the choice goes from 5 to 42 and stays there; with selectPresent false
        // it stays at 5.
        if (!m_initNation || (selectPresent && nation->ID() == Nation)) m_initNation = button;
    }
    // Only the opening fill leaves layout and centring to PostFillNations. TurnContinent does both
    // itself, straight after the fill.
    if (selectPresent && m_initNation) After(0.25F, &NewCareerGUI::PostFillNations);
}

void NewCareerGUI::PostFillNations() {
    m_nations->Reposition();
    if (m_initNation) m_nationsCentre->CentreOn(m_initNation);
}

void NewCareerGUI::BtNationClick(int nationId, engine::SceneObject* button) {
    // Nation and the clubs are set before the list moves. When it comes to rest,
    // GridNationsOnFinished finds the same nation with a filled list and doesn't build it again.
    Nation = nationId;
    FillClubs();
    m_nationsCentre->CentreOn(button);
}

void NewCareerGUI::GridNationsOnCenter(engine::SceneObject* centred) {
    if (!centred) return;
    if (m_selectedNation) m_selectedNation->SetSelected(false);
    m_selectedNation = centred->Get<ButtonNation>();
    m_selectedNation->SetSelected(true);
    // While the list moves, the clubs shown may still be those of the nation before, so none of
    // them may be accepted.
    SetAcceptEnabled(false);
}

void NewCareerGUI::GridNationsOnFinished() {
    const engine::SceneObject* centred = m_nationsCentre->Centred();
    if (!centred) return;
    const int nation = centred->Get<ButtonNation>()->NationID;
    // Filled already by the tap that moved the list.
    if (nation == Nation && m_clubs->Object().ChildCount() > 0) return;
    Nation = nation;
    FillClubs();
}

void NewCareerGUI::OnNationsDragged() { SoundMNG::Instance()->SoundSfxSwipeNations(); }

// --- clubs

void NewCareerGUI::FillClubs() {
    engine::SceneObject& list = m_clubs->Object();
    list.DestroyChildren();
    SetAcceptEnabled(false);
    const std::vector<ClubOffers::Offer> offers = ClubOffers::Of(Nation);
    // The notice is a child of the list too, so GridNationsOnFinished takes a nation without
    // offers for filled as well.
    if (offers.empty()) engine::Instantiate(m_noTeamsTemplate, &list);
    const Liga* league = nullptr;
    for (const ClubOffers::Offer& offer : offers) {
        // The exchange stores the new league and compares the old one, so a header appears at each
        // change: leagues A, A, B give one before the first and one before the third club. Offers
        // must therefore come grouped by league, or headers would repeat.
        if (std::exchange(league, offer.league) != offer.league)
            engine::Instantiate(m_leagueTemplate, &list)->Get<HeaderLeague>()->Init(league->ID());
        engine::Instantiate(m_clubTemplate, &list)->Get<ButtonLeague>()->Init(*this, *offer.club);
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
    // The only place that enables Accept. Whatever refills the clubs disables it again.
    SetAcceptEnabled(true);
}

// --- the career

void NewCareerGUI::NewCareer_AcceptClick() {
    // Either Accept button can be tapped again during the wait in StartNewProfile. The flag lets
    // one creation run at a time and is cleared at that method's end, after a failure too.
    if (std::exchange(m_isCreating, true)) return;
    LoadingScreenHelper::Instance()->Loading("", 1, 1);
    Run(StartNewProfile());
}

engine::Task<> NewCareerGUI::StartNewProfile() {
    co_await engine::Seconds(1);
    try {
        CreateCareer();
        m_panel->SetActive(false);
        Menu_Production_LS::Instance()->ShowNewspaperDirect();
    } catch (const std::exception& error) {
        // The panel hasn't been hidden if CreateCareer threw, so once the loading screen lifts the
        // player is back at his choice and can try again.
        engine::LogError("the career can't be created: {}", error.what());
    }
    LoadingScreenHelper::Instance()->SetLoadFinished();
    m_isCreating = false;
}

void NewCareerGUI::CreateCareer() {
    using engine::Settings;
    ProfileManager& profiles = *ProfileManager::Instance();
    PlayerMNG& player = *PlayerMNG::Instance();
    const int id = profiles.GetFirstFreeProfile();
    const std::string name = player.getName();
    // The career gets the player's own nation, not the member Nation, which changes as he browses.
    // He can sign for a club abroad.
    const int nation = player.NacionID(), shirtNumber = player.TShirtNumber();
    // A refusal is thrown outside the try block below, so the clean-up there can't delete a
    // profile that this call didn't make.
    if (!profiles.CreateProfileData(id, name, nation, Team, false, shirtNumber, "none"))
        throw std::runtime_error("there is a career already");
    OvGameManager::Instance()->selectedProfile = id;
    player.InitializeVars(id, name, Team, nation, false, shirtNumber, 16);
    try {
        DataManager::Instance()->ClearCareerRecords();
        CompetitionManager::Instance()->CreateTemporada();
    } catch (...) {
        // Half a career would be taken for a whole one at the next start.
        profiles.DeleteProfileFromDictionary(id);
        OvGameManager::Instance()->selectedProfile = -1;
        // Passed on to StartNewProfile, which logs it. Swallowed here, the steps below would
        // register a career that was just deleted.
        throw;
    }
    profiles.ProfileLoaded(id);
    // Started only once the career is complete, and not awaited, as it would hold up the newspaper
    // for 16 seconds.
    engine::Forget(SendNewCareer(), "the upload of the new career");

    // Stored one higher than the id: profile 0 is saved as 1.
    Settings::SetInt(PlayerPrefKeys::PROFILE_INDEX(), id + 1);
    const int slots = Settings::GetInt(PlayerPrefKeys::FREE_CAREER_SLOTS());
    // Stops at zero: with no slots left, -1 becomes 0.
    Settings::SetInt(PlayerPrefKeys::FREE_CAREER_SLOTS(), std::max(slots - 1, 0));
    if (!Settings::Has(PlayerPrefKeys::FIRST_PROFILE()))
        Settings::SetText(PlayerPrefKeys::FIRST_PROFILE(), std::to_string(id));
    Settings::Save();
}

void NewCareerGUI::NewCareer_CancelClick() {
    if (NameGen_LS* names = NameGen_LS::Instance()) {
        // The name is emptied and drawn again, so a later attempt doesn't open with the one given
        // up here. The panel itself stays, now showing the careers.
        names->SetPlayerName("");
        names->RenderPlayerName();
    }
    m_container->SetActive(false);
    m_careers->SetActive(true);
}

}  // namespace kickvane

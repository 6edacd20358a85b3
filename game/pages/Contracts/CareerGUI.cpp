#include "game/pages/Contracts/CareerGUI.h"

#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/RenewalRules.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Liga.h"
#include "game/pages/Contracts/CareerHistoryPages.h"
#include "game/pages/Contracts/HandShakeMinigame.h"
#include "game/pages/Shop/AgentTrainerShopPopUpGUI.h"
#include "game/pitch/Kits/TeamShirt.h"
#include "game/system/Saving/SeasonKeys.h"
#include "game/widgets/Bars/SocialUpdaters.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/Parts/Colors.h"
#include "game/widgets/PopUps/GenericBarPopupConfigurer.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"
#include "game/widgets/PopUps/SponsorPrefabConfigurer.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CareerGUI);

namespace {

constexpr const char* MiniGames = "/Menu_ROOT/UI Root/MiniGames";
constexpr const char* RenewButton = "Data_Contract/Data_Earnings/Base_Row_Renew/Button_Renew";
constexpr const char* LessonButton = "UI Root/TutorialGUI/Panel_Tutorial/TutoButtonRenewContract";

struct Tab {
    const char* name;
    CareerGUI::CareerTab tab;
};
constexpr std::array Tabs{Tab{"Contract", CareerGUI::CareerTab::CONTRACT},
                          Tab{"Profile", CareerGUI::CareerTab::PROFILE},
                          Tab{"Sponsors", CareerGUI::CareerTab::SPONSORS}};

Contract& LiveContract() { return *ProgressionMNG::Required().GetContract(); }

bool IsLesson() { return GuideProgress::Required().CurrentStep == GuideProgress::TutorialSteps::Negotiation; }

}  // namespace

void CareerGUI::DescribeFields(FieldList& fields) {
    fields("handShakeMiniGame", m_handShakeMiniGame);
    fields("sponsor", m_sponsor);
}

void CareerGUI::OnCreated() {
    SceneObject& panel = *Panel();
    for (const Tab& one : Tabs)
        panel.Find<Button>(std::string("Tab_") + one.name)->Tapped.Add(this, [this, tab = one.tab] {
            SetSelectedTab(tab);
        });
    panel.Find<Button>("Button_Close")->Tapped.Add(this, &CareerGUI::HidePanelCareer);
    panel.Find<Button>(RenewButton)->Tapped.Add(this, &CareerGUI::OnRenewContract);
    panel.Find<Button>("Data_Contract/Data_Earnings/Button_Agent")->Tapped.Add(this, &CareerGUI::OnClickAgentButton);
    panel.Find<Button>("Panel_MiniTienda_Agent/Button_Close")->Tapped.Add(this, &CareerGUI::OnClickExit);
}

void CareerGUI::ShowPanelCareer() {
    if (ChallengeFlagsLockerButtons::IsLockedInterface()) return;
    ChallengeFlagsLockerButtons::LockChallengeButton(0.5F);
    Panel()->SetActive(true);
    SetSelectedTab(CareerTab::CONTRACT);

    if (!IsLesson()) return;
    if (const SceneObject* lesson = Scenes::Find(LessonButton))
        lesson->Find<Button>("Button_Renew")->Tapped.AddOnce(this, &CareerGUI::OnRenewContractTutorial);
}

void CareerGUI::HidePanelCareer() {
    m_currentSelectedTab = CareerTab::NONE;
    Panel()->SetActive(false);
}

void CareerGUI::HideEndCareerGUIPanel() {
    Panel()->Child("Data_Retired")->SetActive(false);
    HidePanelCareer();
    DataManager::Required().LoadAllCSVData();
}

void CareerGUI::SetSelectedTab(CareerTab selected) {
    if (m_currentSelectedTab == selected) return;
    m_currentSelectedTab = selected;
    for (const Tab& one : Tabs) {
        const std::string name = one.name;
        const SceneObject& button = *Panel()->Child("Tab_" + name);
        button.Child("Tab_On_" + name)->SetActive(one.tab == selected);
        button.Child("Tab_Off_" + name)->SetActive(one.tab != selected);
        Panel()->Child("Data_" + name)->SetActive(one.tab == selected);
    }
    if (selected == CareerTab::CONTRACT) {
        UpdateContract();
        auto& coach = Panel()->RequireInChildren<CoachRelationProgressBarUpdater>(true);
        coach.SetReferences();
        coach.SetValue();
    }
    if (selected == CareerTab::PROFILE) Panel()->Find<CareerHistoryPages>("Data_Profile")->UpdateProfile();
    if (selected == CareerTab::SPONSORS) UpdateSponsors();
}

void CareerGUI::Fill() {
    // He was told that the club would talk, and it still would.
    EnableNotifications(Settings::GetInt(PlayerPrefKeys::MSG_RENEW_READY()) == 1 && !IsLesson() &&
                        !RenewalRules::FindRefusal());
    if (m_currentSelectedTab == CareerTab::CONTRACT) UpdateContract();
}

void CareerGUI::EnableNotifications(bool shown) {
    const std::string panel = format("CareerGUI/Panel_Career/{}/Notification", RenewButton);
    for (const std::string& badge : {std::string("Container_Home/Container_State/Button_Career/Notification"), panel})
        if (SceneObject* found = Scenes::Find(badge)) found->SetActive(shown);
}

// --- the contract

void CareerGUI::UpdateContract() {
    ShowIdentity();
    const SceneObject& earnings = *Panel()->Child("Data_Contract/Data_Earnings");
    AgentePersonalMNG& agent = AgentePersonalMNG::Required();
    const Contract& contract = LiveContract();
    const struct {
        const char* row;
        int amount, extra;
    } rows[] = {
        {"Salary", contract.CurrentSalary, agent.GetCurrentBonusSalary()},
        {"Goals", contract.CurrentGoalsBonus, agent.GetCurrentBonusGoals()},
        {"Assists", contract.CurrentAssistsBonus, agent.GetCurrentBonusAssists()},
        {"Sponsors", PatrocinadoresMNG::Required().getTotalBonus(), agent.GetCurrentBonusSponsors()},
    };
    const bool hasAgent = agent.hasAgente();
    for (const auto& row : rows) {
        const std::string label = format("Base_Row_{0}/Label_{0}", row.row);
        earnings.Find<Label>(label + "_Num")->SetNumber(row.amount);
        auto* extra = earnings.Find<Label>(label + "_Agent_Num");
        extra->SetText("+" + std::to_string(hasAgent ? row.extra : 0));
        extra->SetColor(Colors::GetColor(hasAgent ? Colors::ColorLabel01 : Colors::ColorRed04));
    }
    earnings.Find<Label>("Base_Row_Renew/Label_Sponsors_Num")
        ->SetText(LocalizedNumber(ProgressionMNG::Required().CalculatePlayerValue()));
    ShowRefusal();
    SetAgentButton();
}

void CareerGUI::ShowIdentity() {
    const PlayerMNG& player = PlayerMNG::Required();
    const FootballWorld& world = FootballWorld::Current();
    const SceneObject& user = *Panel()->Child("Data_Contract/Container_User");
    const SceneObject& nation = *user.Child("Container_Nation_Age");
    nation.Find<Sprite>("Flag")->SetSprite(std::to_string(player.NacionID()));
    nation.Find<Label>("Label_Age_User")->SetNumber(player.getAge());
    if (!CurrentSeason()) return;
    const EquipoBase& club = world.GetEquipo(player.EquipoID());
    user.Find<TeamShirt>("Shirt")->Show(club);
    user.Find<Label>("Label_Number")->SetNumber(player.TShirtNumber());
    user.Find<Label>("Container_Name/Label_Name_User")->SetText(player.getName());
    user.Find<Label>("Container_Club/Label_Club_User")->SetText(club.ShownName());
    nation.Find<Label>("Label_Nation_User")->SetKey(world.GetEquipo(player.NacionID()).TLA());
    if (const Liga* league = CurrentSeason()->LigaDe(club.ID()))
        user.Find<Label>("Container_League/Label_League_User")->SetText(CompetitionWords(*league).Title());
}

// --- a better one

// What he pays the coach for asking all the same, when the club won't talk.
constexpr int Cheek = -10;

// He reads beforehand what talks cost, or what only asking for them does.
void CareerGUI::ShowRefusal() {
    const auto refusal = RenewalRules::FindRefusal();  // then the lesson waits, too
    const bool isLesson = !refusal && IsLesson();
    const bool hasPrice = refusal && refusal->upsetsCoach;
    const Paint paint = Theme::GetPaint(refusal ? "grey" : "green");
    const SceneObject& button = *Panel()->Child(RenewButton);
    button.Require<Sprite>().SetPaint(paint);
    button.Find<Label>("Label")->SetOn(paint);
    button.Child("Icon")->SetActive(!hasPrice);
    button.Child("Price")->SetActive(hasPrice);
    button.Find<Label>("Price/Label_Price")
        ->SetText(LocalizedPercent(RelacionesMNG::Required().ShownChange(RelacionesMNG::COACH, Cheek)));
    auto* hint = Panel()->Find<Label>("Data_Contract/Data_Earnings/Base_Row_Renew/Label_Talks");
    hint->Object().SetActive(!isLesson);
    hint->SetText(Localized(refusal ? refusal->reason : "K_Renew_Price",
                            std::to_string(PlayerMNG::Required().FixturesNegotiationRemaining())));
}

void CareerGUI::OnRenewContract() {
    if (m_negotiation) return;
    const auto refusal = RenewalRules::FindRefusal();
    if (!refusal) {
        const Files::Together together;
        PlayerMNG::Required().DecreaseNegotiationRetries();
        RenewalRules::BeginWait();
        Stakes::PutTalks();
        return BeginRenewal(false);
    }
    OvPopUpMNG& popups = OvPopUpMNG::Required();
    if (!refusal->upsetsCoach) return popups.ShowNotice(Localized(refusal->answer), Localized(refusal->reason));
    auto* answer = popups.ShowBarPopupOk(Localized(refusal->answer), "", Localized("K_Ok"), RelacionesMNG::COACH,
                                         [](PopUpButtons) { OvPopUpMNG::Required().DismissPopUp(); });
    if (answer) answer->ShowChange(RelacionesMNG::Required().IncrementarRelacion(RelacionesMNG::COACH, Cheek));
}

void CareerGUI::OnRenewContractTutorial() {
    if (m_negotiation) return;
    if (SceneObject* lesson = Scenes::Find(LessonButton)) lesson->SetActive(false);
    BeginRenewal(true);
}

HandShakeMinigame* CareerGUI::CreateHandShakeMiniGame() const {
    SceneObject* game = Instantiate(m_handShakeMiniGame, Scenes::Find(MiniGames));
    game->SetActive(true);
    return game->Get<HandShakeMinigame>();
}

void CareerGUI::BeginRenewal(bool lesson) {
    constexpr int EasyClub = 1;
    const Contract& contract = LiveContract();
    const ContractTerms now = contract.Current();
    const int club = PlayerMNG::Required().EquipoID();
    m_negotiation = CreateHandShakeMiniGame();
    m_negotiation->SetNegotiationConditions(
        now, now, contract.Highest(), lesson ? EasyClub : FootballWorld::Current().GetEquipo(club).Fuerza(), club);
    if (lesson)
        m_negotiation->SetTutorialMode();
    else
        m_negotiation->SetRenewMode();
    m_negotiation->ShowHandShakeMinigame();
    m_negotiation->OnNegotiationFinishedCallback.Add(this, &CareerGUI::OnNegotitationFinished);
}

void CareerGUI::OnNegotitationFinished(ContractTerms terms) {
    m_negotiation->Object().SetActive(false);
    m_negotiation->Object().Destroy();
    m_negotiation = nullptr;
    LiveContract().SetCurrent(terms);
    ProgressionMNG::Required().SaveContractData();
    ShopMNG::Required().UpdateItemPricesOnSalaryChange();
}

// --- the agent

void CareerGUI::SetAgentButton() {
    const ComprableItemPersonalAgent* agent = AgentePersonalMNG::Required().GetCurrentEquipedAgent();
    auto* button = Panel()->Find<Button>("Data_Contract/Data_Earnings/Button_Agent");
    button->SetInteractive(!agent);
    button->ShowEither("Button_Off", "Button_On", agent);
    button->Find<Sprite>("Base_Icon_Agent")
        ->SetColor(Colors::GetColor(agent ? Colors::ColorGreen01 : Colors::ColorRed01));
    if (agent) button->Find<Sprite>("Icon")->SetSprite(agent->SpriteName());
}

void CareerGUI::OnClickAgentButton() {
    Panel()->Find<AgentTrainerShopPopUpGUI>("Panel_MiniTienda_Agent")->OpenAgents();
}

void CareerGUI::OnClickExit() { Panel()->Find<AgentTrainerShopPopUpGUI>("Panel_MiniTienda_Agent")->Close(); }

// --- the sponsors

void CareerGUI::UpdateSponsors() {
    auto* table = Panel()->Find<Layout>("Data_Sponsors/ScrollView/Table_Sponsors");
    table->Object().DestroyChildren();
    for (const PatrocinadoresMNG::Category& sponsor : PatrocinadoresMNG::Required().getdPatrocinadores())
        Instantiate(m_sponsor, &table->Object())
            ->Require<SponsorPrefabConfigurer>()
            .SetSponsorConfig(Localized(sponsor.nameKey), sponsor.sprite, sponsor.income, !sponsor.won);
    table->Reposition();
}

}  // namespace kickvane

#include "game/pages/Menu/ContainerHomeGUI.h"

#include "engine/core/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Localization.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/pages/Contracts/CareerGUI.h"
#include "game/pages/Menu/MainNavigationGUI.h"
#include "game/pages/Rewards/AchievementsGUI.h"
#include "game/pages/Shop/ShopGUI.h"
#include "game/pages/Training/ContainerTrainingGUI.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/Parts/LockScreen.h"
#include "game/widgets/Parts/SelectionLook.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ContainerHomeGUI);

namespace {

using Guard = ChallengeFlagsLockerButtons;

constexpr const char* HomePage = "Panel_MainNav/ScrollView/Table/Container_Home/";
constexpr const char* Form = "Panel_MainNav/Container_HUD/Container_Energy_State/Base_Soccer_State";
constexpr float SuggestionSeconds = 15, ServiceLockSeconds = 1, CloseScreenSeconds = 0.6F, WayToShopSeconds = 0.4F;

}  // namespace

void ContainerHomeGUI::OnCreated() {
    const std::string page = HomePage;
    engine::SceneObject* match = Child(page + "Home_Table/Container_NextMatch");
    m_nextMatch.emplace(match);
    m_comparison.emplace(match);
    const auto service = [&](const char* kind, void (ContainerHomeGUI::*handler)()) {
        auto* button = Find<engine::Button>(page + "Container_Data_Bottom/Button_" + kind);
        button->Tapped.Clear();
        button->Tapped.Add(this, handler);
        return ServiceButton(&button->Object(), kind);
    };
    m_trainer = service("Trainer", &ContainerHomeGUI::OnTrainerButtonClicked);
    m_agent = service("Agent", &ContainerHomeGUI::OnAgentButtonClicked);
    m_boots = service("Boots", &ContainerHomeGUI::OnBootsButtonClicked);
}

void ContainerHomeGUI::OnStart() {
    const auto bind = [this](const std::string& path, void (ContainerHomeGUI::*handler)()) {
        Find<engine::Button>(path)->Tapped.Add(this, handler);
    };
    bind(Form, &ContainerHomeGUI::OnClickState);
    bind("Panel_MainNav/Container_HUD/Container_Coin", &ContainerHomeGUI::OnCoinsButtonClicked);
    bind("Panel_MainNav/Container_HUD/Container_Gem", &ContainerHomeGUI::OnGemsButtonClicked);
    const std::string match = std::string(HomePage) + "Home_Table/Container_NextMatch/";
    bind(match + "Button_Info", &ContainerHomeGUI::OnButtonTeamInfo);
    const std::string training = "Panel_MainNav/ScrollView/Table/Container_Training/Container_Data_Bottom/";
    bind(training + "Button_Trainer", &ContainerHomeGUI::OnTrainerButtonClicked);
    bind(training + "Button_Boots", &ContainerHomeGUI::OnBootsButtonClicked);
    bind(match + "Container_Message", &ContainerHomeGUI::OnStrongerRivalClicked);

    Find<engine::Button>(std::string(HomePage) + "Container_State/Button_Career")
        ->Tapped.Add(&CareerGUI::Required(), &CareerGUI::ShowPanelCareer);

    Require<MainNavigationGUI>().OnEnabledCallback.Add(this, &ContainerHomeGUI::OnMainNavigationEnabled);
    // Until then, rival and kits were those of an event's match.
    ChallengeMNG::Required().State().BackFromPreMatch.Add(this, &ContainerHomeGUI::OnMainNavigationEnabled);
}

void ContainerHomeGUI::OnMainNavigationEnabled() {
    m_nextMatch->Update();
    m_comparison->Close();
    Outdate();
}

// --- trainer, agent and boots

void ContainerHomeGUI::Fill() {
    const auto& trainers = EntrenadorPersonalMNG::Required();
    const auto& agents = AgentePersonalMNG::Required();
    m_trainer->ShowHelper(trainers.GetCurrentEquipedTrainer(), trainers.GetTrainerValue(trainers.getCurrentTrainer()));
    m_agent->ShowHelper(agents.GetCurrentEquipedAgent(), agents.GetAgentValue(agents.getCurrentAgente()));
    m_boots->ShowBoots();
    if (NextCompetition()) m_comparison->FillTeamsSkills(m_nextMatch->PlayerIsLocal());
    ShowForm();
}

void ContainerHomeGUI::OnButtonTeamInfo() {
    if (Guard::TakesTap()) Routine(m_comparison->ShowUntilTouch());
}

void ContainerHomeGUI::OnStrongerRivalClicked() {
    if (!TeamComparison::CanTrain()) return OnButtonTeamInfo();
    if (Guard::TakesTap()) Require<MainNavigationGUI>().CenterOnTab(MainNavContainer::TRAINING);
}

void ContainerHomeGUI::ShowBuySuggestions() {
    if (m_buySuggestionsShown || GuideProgress::Required().PlayingTutorial() || !NextCompetition() ||
        CareerMatches() % 2 != 0 || PlayerMNG::Required().Level() <= 2)
        return;
    const auto& trainers = EntrenadorPersonalMNG::Required();
    const auto& agents = AgentePersonalMNG::Required();
    const bool hasTrainer = trainers.GetCurrentEquipedTrainer(), hasAgent = agents.GetCurrentEquipedAgent();
    if (hasTrainer && hasAgent) return;
    if (hasTrainer || (!hasAgent && engine::Random::Real(0, 1) > 0.5F))
        m_agent->ShowSignMeUp(agents.HasAnother());
    else
        m_trainer->ShowSignMeUp(trainers.HasAnother());
    m_buySuggestionsShown = true;
    After(SuggestionSeconds, [this] {
        m_agent->HideSignMeUp();
        m_trainer->HideSignMeUp();
    });
}

void ContainerHomeGUI::ShowInShop(void (ShopGUI::*populateFilter)()) {
    if (m_serviceLock.IsLocked() || !Guard::TakesTap()) return;
    m_serviceLock.Lock(ServiceLockSeconds);
    auto& shop = Require<ShopGUI>();
    shop.ClearResourcesFilters();
    (shop.*populateFilter)();
    shop.SetResourcesTabSelected();
    Require<MainNavigationGUI>().CenterOnTab(MainNavContainer::SHOP);
}

void ContainerHomeGUI::OnTrainerButtonClicked() { ShowInShop(&ShopGUI::PopulateTrainerFilter); }
void ContainerHomeGUI::OnAgentButtonClicked() { ShowInShop(&ShopGUI::PopulateAgentFilter); }
void ContainerHomeGUI::OnBootsButtonClicked() { ShowInShop(&ShopGUI::PopulateBootsFilter); }

// --- whether he plays

void ContainerHomeGUI::ShowForm() {
    const engine::SceneObject& form = *Child(Form);
    const engine::SceneObject& labels = SelectionLook::ShowState(form, PlayerMNG::Required().CheckStatusConvocado());
    SelectionLook::Show(form, labels, *Child("Panel_MainNav/Container_MainNav/Button_Play"));
}

void ContainerHomeGUI::OnClickState() {
    if (Guard::IsLockedInterface(Guard::TYPE_LOCK::GIVING_REWARDS)) return;
    OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized(SelectionLook::Explanation()), true);
}

// --- coins and gems

// No shop sells any.
void ContainerHomeGUI::OnGemsButtonClicked() {
    if (Guard::IsLockedInterface(Guard::TYPE_LOCK::GIVING_REWARDS)) return;
    OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized("K_MoreGems"), true);
}

void ContainerHomeGUI::OnCoinsButtonClicked() {
    if (LockScreen::Locked() || Guard::IsLockedInterface(Guard::TYPE_LOCK::GIVING_REWARDS)) return;
    LockScreen::Lock();
    Require<ShopGUI>().SetCoinsTabSelected();
    auto& achievements = AchievementsGUI::Required();
    auto& training = Require<ContainerTrainingGUI>();
    if (!achievements.IsOpen() && !training.IsOpen()) return MoveToShop();
    achievements.CloseAchievementsGUI();
    training.OnTrainingLevelsBackButtonClicked();
    After(CloseScreenSeconds, &ContainerHomeGUI::MoveToShop);
}

void ContainerHomeGUI::MoveToShop() {
    Require<MainNavigationGUI>().CenterOnTab(MainNavContainer::SHOP);
    Require<ShopGUI>().CenterOnCoins();
    LockScreen::Lock(WayToShopSeconds);
}

}  // namespace kickvane

#include "game/pages/Shop/EnergyPurchaseGUI.h"

#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/career/Player/EnergyOverTimeMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/Shop/ShopDrinkCards.h"

namespace kickvane {

ENGINE_COMPONENT(EnergyPurchaseGUI);

namespace {
constexpr float RefillHeight = 640, FullEnergyHeight = 350;
constexpr const char *FullEnergy = "Container_Base/Container_FullEnergy",
                     *Refill = "Container_Base/Container_RefillEnergy", *FirstTime = "Container_FirstTimeNotSummoned";
}  // namespace

void EnergyPurchaseGUI::ShowEnergyPurchasePanel(std::function<void()> onClose) {
    if (Instance()) return;
    engine::SceneObject* panel = engine::Instantiate("Assets/ArtRes/Prefabs/UIPrefabs/Panel_Energy_Purchase",
                                                     engine::Scenes::Find("Menu_ROOT/UI Root"));
    if (panel) panel->Require<EnergyPurchaseGUI>().m_onClose = std::move(onClose);
}

void EnergyPurchaseGUI::ShowForMatch(std::function<void()> onClose) {
    ShowEnergyPurchasePanel(std::move(onClose));
    auto* panel = Instance();
    if (panel && PlayerMNG::Required().IsFirstTimeNotSummoned()) panel->ShowFirstTimeRefill();
}

void EnergyPurchaseGUI::OnCreated() {
    Find<engine::Button>("Container_Base/Base_Center/Button_Cancel")
        ->Tapped.Add(this, &EnergyPurchaseGUI::OnButtonClose);
    Find<engine::Button>("Container_FirstTimeNotSummoned/ButtonHaveEnergy")
        ->Tapped.Add(this, &EnergyPurchaseGUI::OnFreeEnergyClick);
    FillNow();
}

void EnergyPurchaseGUI::Fill() {
    const bool isFull = PlayerMNG::Required().HasMaxEnergy();
    ShowEither(FullEnergy, Refill, isFull);
    isFull ? ShowFullEnergyMode() : ShowRefillMode();
}

void EnergyPurchaseGUI::ShowBase(float height, const char* title) const {
    Find<engine::Widget>("Container_Base/Base_Center")->SetHeight(height);
    Find<engine::Label>("Container_Base/Base_Center/Title/Label_Title")->SetKey(title);
}

void EnergyPurchaseGUI::ShowRefillMode() {
    SpawnEnergyContainers(*Child(Refill)->Child("Table/Container_Energy_Shop_Table"));
    ShowBase(RefillHeight, "K_EnergyShop_Title");
    m_countdown.Stop();
    m_countdown = Run(Countdown());
}

void EnergyPurchaseGUI::ShowFullEnergyMode() {
    m_countdown.Stop();
    ShopCards cards(*Child(FullEnergy)->Child("Table"));
    AddCard<ShopEnergyConfigurer>(cards, "Container_Energy_24_Shop", "Energy24");
    cards.Finish();
    ShowBase(FullEnergyHeight, "K_Energy");
}

engine::Task<> EnergyPurchaseGUI::Countdown() {
    auto* label = Child(Refill)->Find<engine::Label>("Container_EnergyRecoveryTimer/Label_Time");
    while (!PlayerMNG::Required().HasMaxEnergy()) {
        label->SetText(engine::TimeSpan::Seconds(EnergyOverTimeMNG::Required().RemainingSeconds()).ClockText());
        co_await engine::Seconds(1);
    }
}

void EnergyPurchaseGUI::ShowFirstTimeRefill() { Child(FirstTime)->SetActive(true); }

void EnergyPurchaseGUI::OnFreeEnergyClick() {
    OnButtonClose();
    PlayerMNG::Required().AddEnergyPieces(PlayerMNG::MaxEnergyPieces);
}

// Who closes the free refill has had his choice; after a kill it is there again.
void EnergyPurchaseGUI::OnButtonClose() {
    if (Child(FirstTime)->IsActive()) PlayerMNG::Required().ClearFirstTimeNotSummoned();
    const std::function<void()> onClose = std::move(m_onClose);
    Object().Destroy();
    if (onClose) onClose();
}

}  // namespace kickvane

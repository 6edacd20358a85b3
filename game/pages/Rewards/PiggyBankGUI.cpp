#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Tween.h"
#include "game/career/Rewards/PiggyBankMNG.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuNews.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Rewards/PiggyBankPopupController.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Parts/CollectTile.h"

namespace kickvane {

namespace {
constexpr const char* Tile = "Piggy_Bank_Home";
constexpr int FlyingGems = 15;
}  // namespace

// The piggy bank's tile on the home page. It swallows the gems of the last match.
class PiggyBankGUI : public engine::Component {
public:
    void OnMainNavigationEnabled() {
        const PiggyBankMNG& bank = PiggyBankMNG::Required();
        m_flow.Stop();
        bank.Enabled&& bank.IsActive() ? Show() : Hide();
    }

    // The same, but only while the menu is shown.
    void OnLevelUpdated() {
        if (IsRunning()) OnMainNavigationEnabled();
    }

    void OnButtonClick() {
        engine::SceneObject* page = MenuScene::Required().Child("UI Root");
        if (page->ChildOptional("Popup_Piggy_Bank")) return;
        if (engine::SceneObject* popup = engine::Instantiate("Assets/ArtRes/Prefabs/PopUps/Popup_Piggy_Bank", page))
            popup->Require<PiggyBankPopupController>().SetConfig();
    }

    void OnCreated() override {
        Find<engine::Button>(Tile)->Tapped.Add(this, &PiggyBankGUI::OnButtonClick);
        if (auto* navigation = Object().GetInParents<MainMenu>())
            navigation->OnEnabledCallback.Add(this, &PiggyBankGUI::OnMainNavigationEnabled);
        PiggyBankMNG::Required().OnChanged.Add(this, &PiggyBankGUI::OnLevelUpdated);
    }

private:
    void Show() {
        const PiggyBankMNG& bank = PiggyBankMNG::Required();
        engine::SceneObject& tile = *Child(Tile);
        tile.SetActive(true);
        auto* value = tile.Find<LabelLerper>("Bubble_Gems/Label_Piggy_Bank_Value");
        const auto gems = static_cast<float>(bank.GetAccumulatedHc()), before = gems - static_cast<float>(bank.NewHc);
        value->ForceValue(before);
        tile.Require<CollectTile>().SetReady(gems >= PiggyBankMNG::MAX_HC_LIMIT);
        Pulse(gems >= PiggyBankMNG::MAX_HC_LIMIT);
        if (before < gems)
            MenuNews::Tell(MenuNews::Kind::PiggyBank, [=, this] { m_flow = Run(Swallow(value, before, gems)); });
    }

    void Hide() { Child(Tile)->SetActive(false); }

    engine::Task<> Swallow(LabelLerper* value, float before, float gems) {
        PiggyBankMNG::Required().NewHc = 0;
        value->Play(before, gems, 1.2F);
        const engine::Vector3 mouth = FX::PiggyBankGemsPosition();
        const engine::SceneObject& page = *Object().Parent();
        FX::Gems(page.ToWorld(page.ToLocal(mouth) + engine::Vector3{-500, 620, 0}), mouth, FlyingGems);
        Pulse(true);
        auto* glow = Find<engine::TweenAlpha>(std::string(Tile) + "/Glow_Base");
        glow->JumpToStart();
        glow->PlayForward();
        co_await engine::Seconds(1.4);
        Pulse(gems >= PiggyBankMNG::MAX_HC_LIMIT);
    }

    void Pulse(bool on) {
        auto* pulse = Find<engine::TweenScale>(std::string(Tile) + "/Icon/Picture");
        if (!on) pulse->JumpToStart();
        pulse->SetEnabled(on);
    }

    engine::TaskHandle m_flow;
};

ENGINE_COMPONENT(PiggyBankGUI);

}  // namespace kickvane

#include "game/pages/Rewards/DoubleGemsPopupConfigurer.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/pages/Menu/ContainerMainNavGUI.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Shop/ShopGUI.h"
#include "game/widgets/Parts/OfferTime.h"

namespace kickvane {

ENGINE_COMPONENT(DoubleGemsPopupConfigurer);

void DoubleGemsPopupConfigurer::Init(engine::DateTime end) {
    const engine::SceneObject& panel = *Child("Panel_Double_Gems");
    panel.Find<engine::Button>("Container_Base/Button_Close")
        ->Tapped.Add(this, &DoubleGemsPopupConfigurer::OnCloseButton);
    panel.Find<engine::Button>("Button_Buy")->Tapped.Add(this, &DoubleGemsPopupConfigurer::OnBuyButton);
    Run(OfferTime::CountDown(*panel.Find<engine::Label>("Container_LimitedOffer/Label_Time"), end,
                             [this] { OnCloseButton(); }));
}

void DoubleGemsPopupConfigurer::OnBuyButton() {
    MainMenu& navigation = MainMenu::Required();
    navigation.Require<ShopGUI>().SetCoinsTabSelected();
    navigation.Require<ContainerMainNavGUI>().OnShopClicked();
    OnCloseButton();
}

}  // namespace kickvane

#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

enum class MainNavContainer;

// The bar below the main menu's pages: a button and a dot for each. The button of the chosen page is the widest.
class ContainerMainNavGUI : public engine::Component {
public:
    static constexpr int SELECTED_BUTTON_WIDTH = 296;

    void OnHomeClicked();
    void OnTrainingClicked();
    void OnSocialClicked();
    void OnShopClicked();  // to its boots, when there are new ones

    void SetActiveTab(MainNavContainer tab);
    void ConfigureTabs(MainNavContainer tab);
    // New boots are on sale.
    void SetShopNotification();

    void OnCreated() override;
    void OnStart() override;
    void OnFrame() override;

private:
    void OnMainNavigationEnabled();
    void Go(MainNavContainer tab);
    void ShowShopNews();
    static bool ForcedShopBootsTab();
    static bool CheckNewUnlockedItems();
    MainNavContainer m_lastSelectedTab;
};

}  // namespace kickvane

#pragma once

#include <functional>

#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "engine/ui/CentreOnChild.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "game/pages/Navigation/MainMenu.h"

namespace kickvane {

class ContainerHomeGUI;
class Message_Base;
class ShopGUI;
enum class PopUpButtons;

// The main menu: four pages side by side that are swiped or chosen on the bar below them, a display above, and the way
// to the next match.
class MainNavigationGUI : public MainMenu, public engine::Single<MainNavigationGUI> {
public:
    using engine::Single<MainNavigationGUI>::Instance, engine::Single<MainNavigationGUI>::Required;
    void EnableMainNavigation();
    void DisableMainNavigation();

    // --- pages
    GUILocation CurrentLocation() const override;
    bool IsDraggingPanel() const override { return m_scroll->IsDragging(); }
    void CenterOnTab(MainNavContainer tab) override;
    void CentreAtOnce(MainNavContainer page) override;
    void FocusTrainingTab() override;
    void CenterOnLuxury(const std::string& good = {}) override;
    void DelayedCenterOnLuxury(float seconds, const std::string& good) override;
    void CenterOnAppearance() override;

    // --- what is seen of it
    void ShowMainTable(bool shown) override;
    void ActiveHUD(bool shown);
    void ShowHomeMainHavAndHUD(bool shown);
    void RefreshMainTableLayout();
    void ForcePanelsReposition();
    void Recenter();
    void RefreshRatePopupUi();
    engine::SceneObject& RankingButton() const override;
    ShopGUI* GetShopGUI() const;
    ContainerHomeGUI* GetContainerHomeGUI() const;
    // World places of the display's coins and level, where rewards fly to.
    engine::Vector3 GetCoinsIconPosition() const;
    engine::Vector3 GetExpIconPosition() const;

    // --- buttons
    void OnButtonPlayMatch();
    void OnButtonCompetitions();
    void OnButtonCalendarNextMatch();
    void OnClickEnergyBar();
    void OnButtonUserProfile();
    // Its tile shows only when the template says "videoGemsOffered", which the game's doesn't.
    void OnButtonVideoGemsPressed();
    static void OnVideoEnd();
    static void OnPopUpButton(PopUpButtons answer);
    void ShowOfferPackDelayed(float seconds);

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnStart() override;

private:
    void GrabReferences();
    engine::SceneObject* PageOf(MainNavContainer tab) const;
    void OnDragStarted();
    void OnBegunContainerMovement(engine::SceneObject* page);
    void OnFinishedContainerMovement();
    void SelectPage(MainNavContainer tab);
    void ShowMood(MainNavContainer tab);
    void ScheduleLayoutFix();
    engine::Task<> FixHomeLayout();

    void ShowAdvertAfterMatch();
    engine::Task<> CheckCorruptedData(float seconds);
    void OfferDrinksRefund();
    void OnMatchEnergyMissing(std::function<void()> onClose);
    void ContinueEnterPreMatch();
    void ResetRewardBoxes();
    void RetireVideoGems();

    engine::Ref<engine::ScrollView> m_scroll;
    engine::Ref<engine::Layout> m_table;
    engine::Ref<engine::CentreOnChild> m_centre;
    engine::Ref<engine::SceneObject> m_centred, m_videoGemsButton;
    engine::TaskHandle m_layoutFix;
};

}  // namespace kickvane

#pragma once

#include <string>

#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"
#include "game/widgets/PopUps/PopUpButtons.h"

namespace kickvane {

// The free box and the scorer's box on the home page, and the way to open any box over the menu.
class RewardsGUI : public engine::Component {
public:
    // Of the menu, also while its page is hidden.
    static RewardsGUI* Instance();

    void OnRedBoxClick();
    void OnGoldBoxClick();

    // --- at once, without a tap. Without a menu the box is paid all the same.
    static void OpenLevelUpBoxInstant(bool backToMenu, bool enableMainNavigation);
    static void OpenCompetitionRewardBoxInstant(bool backToMenu, bool enableMainNavigation);
    static void OpenSideBarRedBoxInstant();
    static void OpenFreeRedBoxInstant(bool force);

    // From the box's picture to the display.
    void CoinsAndGemsFX(bool isRedBox, int coins, int gems) const;
    void RefreshLabels();
    // Nothing calls these two yet.
    void HidePanel();
    static void OnPopUpButton(PopUpButtons answer);

    // "3h 05m", "4m 10s": the unit is paler than the number.
    static std::string CountdownText(engine::TimeSpan left);

    void OnCreated() override;
    void OnEnabled() override;

private:
    void OnMainNavigationEnabled();
    static void OpenOwedBox();
    void UpdateLabels();
    void UpdateTextLabels();
    engine::Task<> CountGoals(int from, int to);
    engine::Task<> KeepUpToDate();
};

}  // namespace kickvane

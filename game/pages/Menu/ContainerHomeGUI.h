#pragma once

#include <optional>

#include "game/pages/Menu/NextMatchCard.h"
#include "game/widgets/Parts/CareerView.h"
#include "game/widgets/Parts/ServiceButton.h"
#include "game/widgets/Parts/TapLock.h"
#include "game/widgets/Parts/TeamComparison.h"

namespace kickvane {

class ShopGUI;

// The first page of the main menu: the next match, whether he plays in it, and who and what he has hired for it.
class ContainerHomeGUI : public CareerView {
public:
    void OnMainNavigationEnabled();
    // Once for each visit of the menu scene, after every second match: hire a trainer, or an agent.
    void ShowBuySuggestions();

    void OnTrainerButtonClicked();
    void OnAgentButtonClicked();
    void OnBootsButtonClicked();
    void OnCoinsButtonClicked();
    void OnGemsButtonClicked();
    void OnClickState();
    void OnButtonTeamInfo();
    void OnStrongerRivalClicked();

    void OnCreated() override;
    void OnStart() override;

protected:
    void Fill() override;

private:
    void ShowForm();
    void ShowInShop(void (ShopGUI::*populateFilter)());
    void MoveToShop();

    std::optional<NextMatchCard> m_nextMatch;
    std::optional<TeamComparison> m_comparison;
    std::optional<ServiceButton> m_trainer, m_agent, m_boots;
    TapLock m_serviceLock;
    bool m_buySuggestionsShown = false;
};

}  // namespace kickvane

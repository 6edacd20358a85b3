#pragma once

#include <array>
#include <vector>

#include "engine/scene/Component.h"
#include "game/career/Rewards/Crate.h"
#include "game/career/Rewards/Rewards.h"
#include "game/widgets/Parts/RewardChest.h"

namespace kickvane {

class GiftCard;

// Opens a box or a crate in front of the player, gift by gift. Everything belongs to him before it is shown, so it may
// end at any moment.
class RewardsPanel : public engine::Component {
public:
    static constexpr float WATCHDOG_REWARD_PANEL = 25;  // seconds without a tap after which a box closes by itself

    // Lies over the menu and goes by itself. None without a menu.
    static RewardsPanel* Create();

    // --- boxes: they are paid now
    void StartRedBox();
    void StartSideBarRedBox();
    void StartGoldBox(bool backToMenu, bool enableMainNavigation);
    void StartCompetitionRewardBox(bool backToMenu, bool enableMainNavigation);
    void StartLevelUpBox(bool backToMenu, bool enableMainNavigation);

    // --- what he has been given
    void StartCrateGacha(const std::vector<Gift>& gifts, Crate::Type crateType);
    void StartGiftCodeBox(const std::vector<Gift>& gifts);
    // Names the running event and his wins above its prize. Nothing calls it yet.
    void LaunchContainerRewardEvent();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    // Seconds before a card comes, until it may go, and after it went. No tap shortens them.
    struct Pace {
        float before = 0.6F, shown = 2.9F, after = 0;
        bool waitsForTap = false;
    };
    // Of a box: gems, coins, and what comes with them.
    static constexpr std::array<Pace, 3> BoxPaces{
        {{0.9F, 1.2F, 0.4F, true}, {0.3F, 1.15F, 0.75F, true}, {0.4F, 1.1F, 0.25F, true}}};
    struct Card {
        Gift gift;
        Pace pace{};
        int count = 1;
    };

    static std::vector<Card> Bundled(const std::vector<Gift>& gifts);

    void OpenRedBox(const std::vector<Gift>& gifts);
    void OpenGoldBox(bool backToMenu, bool enableMainNavigation, RewardTypes source, const std::vector<Gift>& gifts);
    engine::Task<> OpenBox(RewardChest::Look look, RewardTypes source, std::vector<Gift> gifts);
    engine::Task<> Show(RewardChest::Look look, std::vector<Card> cards);
    engine::Task<> Present(std::vector<Card> cards);
    engine::Task<> OpenGiftCode(RewardChest::Look look, std::vector<Card> cards);
    static void OnOpenGiftCodeBoxFinished(const std::vector<Card>& cards, engine::Vector3 from);
    static void ShowNotes(GiftCard& card, const Gift& gift);
    void ShowPoints(std::size_t count, std::size_t current) const;
    void Flourish(bool first) const;

    void WaitForHim();
    engine::Task<> ShowUntilRead(const Pace& pace);
    void HideMenu();
    void CloseBoxAndReturnToMainNav();

    engine::Ref<RewardChest> m_chest;
    bool m_backToMainNavigation = true, m_enableMainNavigation = true;
    bool m_locksButtons = false;  // of the events, over which it lies
};

}  // namespace kickvane

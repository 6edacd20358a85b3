#pragma once

#include <functional>
#include <string>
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

    // Once, when the gifts of a code have been shown.
    static std::function<void()> OnOpenGiftCodeBoxFinished;

    // Lies over the menu and goes by itself. None without a menu.
    static RewardsPanel* Create();

    // --- boxes: they are paid now
    void StartRedBox();
    void StartSideBarRedBox();
    void StartGoldBox(bool backToMenu, bool enableMainNavigation);
    void StartCompetitionRewardBox(bool backToMenu, bool enableMainNavigation);
    void StartLevelUpBox(bool backToMenu, bool enableMainNavigation);

    // --- entries of a reward code, "Coins,500", that have been given
    void StartCrateGacha(const std::vector<std::string>& entries, Crate::Type crateType);
    void StartGiftCodeBox(const std::vector<std::string>& entries);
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
    struct Gift {
        std::string kind, value;
        Pace pace{};
        int count = 1;
    };

    static std::vector<Gift> Bundled(const std::vector<Gift>& gifts);
    static std::vector<Gift> GiftsOf(const std::vector<std::string>& entries);
    static std::vector<Gift> GiftsOfLastBox(RewardTypes source);

    void OpenGoldBox(bool backToMenu, bool enableMainNavigation, RewardTypes source);
    engine::Task<> OpenBox(RewardChest::Look look, RewardTypes source);
    engine::Task<> Show(RewardChest::Look look, std::vector<Gift> gifts);
    engine::Task<> Present(std::vector<Gift> gifts);
    engine::Task<> OpenGiftCode(RewardChest::Look look, std::vector<Gift> gifts);
    bool IsDuplicated(const Gift& gift) const;
    void ShowNotes(GiftCard& card, const Gift& gift) const;
    void ShowPoints(std::size_t count, std::size_t current) const;
    void Flourish(bool first) const;

    void WaitForHim();
    engine::Task<> ShowUntilRead(const Pace& pace);
    void HideMenu();
    void Close();
    void CloseBoxAndReturnToMainNav();

    engine::Ref<RewardChest> m_chest;
    bool m_backToMainNavigation = true, m_enableMainNavigation = true, m_isAlreadyClosed = false;
    bool m_locksButtons = false;  // of the events, over which it lies
    std::vector<std::string> m_duplicatedItems;
};

}  // namespace kickvane

#pragma once

#include <functional>
#include <memory>

#include "game/career/Challenges/ChallengeData.h"

namespace kickvane {

// Entering an event: whether he may, what he pays, and that he does so once. It outlives the popups that ask him.
class ChallengeEntry {
public:
    ChallengeEntry(std::shared_ptr<ChallengeData> event, std::function<void()> onJoined);

    const ChallengeData& Event() const { return *m_event; }
    bool IsFree() const { return m_isFree; }
    bool IsJoined() const { return m_isJoined; }
    bool ChoosesTeam() const;

    // Ask before he pays: it may have ended while he read about it, and its next edition begun.
    bool IsOpen();
    static bool IsLevelPlayerGreaterThanMinLevel();
    bool CanBuyEvent() const;
    int CalculateGemsNeededToReachCoinsCost() const;
    bool CanPayMissingCoinsWithGems() const;
    // Joins, for the team at this place of those to choose, and pays, missing coins with gems: ask him before. Nothing
    // happens a second time.
    bool InscribeInChallenger(int indexTeamSelected = -1);
    // Shows the joined event in the panel.
    void RefleshDataChallenge() const;

private:
    void BuyEvent() const;

    std::shared_ptr<ChallengeData> m_event;
    std::function<void()> m_onJoined;
    bool m_isFree, m_isJoined = false;
};

}  // namespace kickvane

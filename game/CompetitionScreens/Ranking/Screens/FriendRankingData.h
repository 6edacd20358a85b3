#pragma once

#include "game/CompetitionScreens/Ranking/Screens/PlayerRankingData.h"

namespace kickvane {

// A row of the friends' tab. With his photo, where the service knows one.
class FriendRankingData : public PlayerRankingData {
public:
    void Show(const RankedEntry& player, int place) override;

private:
    engine::Task<> GetPictureFromSocialNetwork(std::string address);
};

}  // namespace kickvane

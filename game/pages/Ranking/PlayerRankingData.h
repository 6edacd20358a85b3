#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/storage/Json.h"

namespace kickvane {

// A player as the ranking service lists him.
struct RankedEntry {
    explicit RankedEntry(const engine::Json& player);
    static RankedEntry Own();  // the player himself, with his goals of this week

    std::string id, name;
    std::string picture;  // web address of a friend's photo, or empty
    int nation = 0, goals = 0;
    int climbed = 0;  // places won since yesterday

private:
    RankedEntry() = default;
};

// A row of the ranking. A tap shows who that is.
class PlayerRankingData : public engine::Component {
public:
    std::string PFId;

    virtual void Show(const RankedEntry& player, int place);
    void OnCleck();

    void OnCreated() override;
};

// A row of the friends' tab. With his photo, where the service knows one.
class FriendRankingData : public PlayerRankingData {
public:
    void Show(const RankedEntry& player, int place) override;

private:
    bool IsOnPage() const;
    engine::Task<> GetPictureFromSocialNetwork(std::string address);
};

}  // namespace kickvane

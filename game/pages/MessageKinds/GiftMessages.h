#pragma once

#include "game/career/Rewards/Gift.h"
#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

// Whoever likes him best gives him something: energy, coins or a gadget.
class Message_REWARD : public Message_Extended {
public:
    explicit Message_REWARD(MSG_Locations location) : Message_Extended(MSG_Types::REWARDPATRON, location) {}
    int CalculatePriority() override;
    void Generate() override;
    // Nothing comes up when the sponsors are stingy today.
    void Show() override;
    void OnAccept() override { DismissAndFinish(); }

private:
    void FromSponsors();
    // Coins take the place of what would bring him nothing.
    void Give(const char* text, const char* giver, const Gift& gift);

    std::vector<Gift> m_gifts;
};

// Energy for the tired.
class Message_FREE_ENERGY : public Message_Base {
public:
    explicit Message_FREE_ENERGY(MSG_Locations location) : Message_Base(MSG_Types::FREE_ENERGY, location) {}
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override;
};

// Once in a career: boots for a beginner who loses and can't buy any.
class Message_FREE_GIFT : public Message_Base {
public:
    explicit Message_FREE_GIFT(MSG_Locations location) : Message_Base(MSG_Types::FREE_GIFT, location) {}
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override { DismissAndFinish(); }

private:
    std::string m_boots;
};

// A pair of simple boots. Nobody makes it yet.
class Message_GIVE : public Message_Base {
public:
    explicit Message_GIVE(MSG_Locations location) : Message_Base(MSG_Types::GIVE, location) {}
    void Show() override;
    void OnAccept() override { DismissAndFinish(); }
    void OnCancel() override { DismissAndFinish(); }
};

}  // namespace kickvane

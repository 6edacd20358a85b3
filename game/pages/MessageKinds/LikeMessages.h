#pragma once

#include "engine/ui/Button.h"
#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

// Asks to follow the game on a page outside of it, once for each page, and pays when the player comes back. The two
// networks aren't offered on this platform, and nobody is asked to follow a video channel that the build doesn't name.
class Message_SOCIAL_NETWORK_LIKE : public Message_Base {
public:
    struct Page;
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override;
    void OnCancel() override;

protected:
    Message_SOCIAL_NETWORK_LIKE(MSG_Types type, MSG_Locations location, const Page& page)
        : Message_Base(type, location), m_page(page) {}

private:
    bool HasFollowOrLikeKey() const;  // he has answered before
    bool CanShowThisMessage() const;
    bool IsShow() const;
    void NotShowAnymore() const;
    void GiveReward();

    const Page& m_page;
    engine::Ref<engine::Button> m_button;
};

class Message_SOCIALNETWORK_LIKE : public Message_SOCIAL_NETWORK_LIKE {
public:
    explicit Message_SOCIALNETWORK_LIKE(MSG_Locations location);
};

class Message_PHOTONETWORK_LIKE : public Message_SOCIAL_NETWORK_LIKE {
public:
    explicit Message_PHOTONETWORK_LIKE(MSG_Locations location);
};

class Message_SUBSCRIBE_VIDEOCHANNEL : public Message_SOCIAL_NETWORK_LIKE {
public:
    explicit Message_SUBSCRIBE_VIDEOCHANNEL(MSG_Locations location);
};

}  // namespace kickvane

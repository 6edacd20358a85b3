#pragma once

#include <memory>

#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

// A kind of message that competes for the player's ear. A new one needs its class, its type and priority in Message.h,
// its row in AllKinds.cpp, and its texts.
struct MessageKind {
    const char* name;  // of its class
    MSG_Locations location;
    std::shared_ptr<Message_Base> (*make)();
    bool isVaried = false;  // it loses points when it was told lately
    bool (*isPossible)() = [] { return true; };
};

}  // namespace kickvane

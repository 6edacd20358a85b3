#pragma once

#include <string>

#include "game/pages/Newspaper/MessageNewspaper.h"

namespace kickvane {

// Chooses the story of the newspaper: what was most worth telling about the last match, or about the player since then.
// Most kinds don't come twice in a row.
class Messages_Newspaper {
public:
    // NEWS_EMPTY when there is nothing to tell. Settles what the stories tell of: they use up the flags of a transfer,
    // a purchase or a call-up, and a match that was lost for money may come out.
    MessageNewspaper CheckNewspaperMessages() const;
    // None for an empty page.
    static const NewspaperLook* LookOf(MSG_NewsTypes type);
    // He played well and won, and his side isn't out for all that.
    static bool IsGoodNews();
    // The last story went by this key.
    static bool CheckRepeatedNews(const std::string& key);
    // An award that he hasn't won, to try the page with. Nothing asks for it.
    static MessageNewspaper GetTestingMessage();
};

}  // namespace kickvane

#pragma once

#include "game/Messages/MessageNewspaper.h"

namespace kickvane {

// Chooses the story of the newspaper page after a match.
class Messages_Newspaper {
public:
    MessageNewspaper CheckNewspaperMessages();
};

}  // namespace kickvane

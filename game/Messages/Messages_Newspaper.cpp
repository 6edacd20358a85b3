/*
 * Answers the request for a story with an empty, value-initialised message.
 */
#include "game/Messages/Messages_Newspaper.h"

namespace kickvane {

MessageNewspaper Messages_Newspaper::CheckNewspaperMessages() { return {}; }

}  // namespace kickvane

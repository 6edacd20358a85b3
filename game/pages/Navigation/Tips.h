#pragma once

#include <string>

namespace kickvane {

// The keys of tips. No two in a row are the same, and none is of both kinds.
std::string TipForHim();  // about what he has or lacks now: messages and his agent give them
std::string TipForAll();  // while a scene loads; the key of one wording, of which all come as often

}  // namespace kickvane

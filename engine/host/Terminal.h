#pragma once

#include <string_view>

namespace engine {

// Where the program was started from, if there is one. It may be closed or stop reading at any time.
class Terminal {
public:
    // First thing in a program: nothing that it opens takes a closed terminal's place, and a reader who has gone
    // doesn't end it.
    static void Outlive();
    // To the error output. Waits for no reader: what isn't taken at once is dropped.
    static void Print(std::string_view text);
};

}  // namespace engine

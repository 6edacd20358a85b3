#pragma once

#include <string>
#include <string_view>

namespace engine {

// Texts that nobody else may read or make, such as the account's token. They lie sealed beside the settings, and the
// player's key, which opens them, in a folder that he never sends to anybody.
class Secrets {
public:
    // With the data folder. Throws std::runtime_error, naming the file, when his key can't be read or kept: with
    // another one he would have another account.
    static void LoadKey();
    // A number that only this player's game knows, the same on every start.
    static std::string Own(std::string_view purpose);
    static std::string Get(std::string_view name);  // empty when there is none
    // Durable when it returns.
    static bool Set(std::string_view name, std::string_view text);
};

}  // namespace engine

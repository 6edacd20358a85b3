#pragma once

#include <string>
#include <string_view>

namespace engine {

// Texts that nobody else on the machine may read, such as the account's token. They lie sealed beside the settings, and
// the key that opens them in a file that only its owner may read.
class Secrets {
public:
    // This machine and its user, the same on every start; on a machine without a number, until it is switched off.
    // Nothing in the data folder may tell who he is: somebody else may have sent it.
    static std::string Owner();
    static std::string Get(std::string_view name);  // empty when there is none
    static bool Has(std::string_view name);
    // Durable when it returns.
    static bool Set(std::string_view name, std::string_view text);
    static void Delete(std::string_view name);
};

}  // namespace engine

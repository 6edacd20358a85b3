/*
 * Hands back the key itself as the text, with English as the language.
 */
#include "engine/ui/Localization.h"

namespace engine {

const std::string& Localization::Get(std::string_view key) {
    // Shared by all calls: the next Get overwrites what an earlier reference shows.
    static std::string text;
    return text = key;
}
const std::string& Localization::Language() {
    static const std::string english = "English";
    return english;
}

}  // namespace engine

#include "engine/ui/LocalizedNumber.h"

#include "engine/core/Text.h"
#include "engine/ui/Localization.h"

namespace engine {

std::string LocalizedNumber(long long number) {
    const std::string& language = Localization::Language();
    if (language == "French" || language == "Portuguese") return ReplaceAll(GroupedText(number), ",", "\u00A0");
    return GroupedText(number, language == "English" || language == "Chinese" ? ',' : '.');
}

}  // namespace engine

#include "engine/ui/LocalizedNumber.h"

#include <algorithm>
#include <utility>

#include "engine/core/Text.h"
#include "engine/ui/Localization.h"

namespace engine {

std::string LocalizedNumber(long long number) {
    const std::string& language = Localization::Language();
    if (language == "French" || language == "Portuguese") return ReplaceAll(GroupedText(number), ",", "\u00A0");
    return GroupedText(number, language == "English" || language == "Chinese" ? ',' : '.');
}

std::string LocalizedDecimal(std::string number) {
    const std::string& language = Localization::Language();
    return language == "English" || language == "Chinese" ? number : ReplaceAll(std::move(number), ".", ",");
}

std::string LocalizedPercent(std::string number) {
    const std::string& language = Localization::Language();
    std::string text = LocalizedDecimal(std::move(number));
    if (language == "Turkish") return text.insert(std::min(text.find_first_of("0123456789"), text.size()), "%");
    const bool standsApart = language == "Spanish" || language == "German" || language == "French";
    return text + (standsApart ? "\u00A0%" : "%");
}
std::string LocalizedPercent(int number) { return LocalizedPercent(std::to_string(number)); }

}  // namespace engine

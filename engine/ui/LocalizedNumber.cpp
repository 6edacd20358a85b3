#include "engine/ui/LocalizedNumber.h"

#include <algorithm>
#include <utility>

#include "engine/ui/Localization.h"

namespace engine {

std::string LocalizedNumber(long long number) { return LocalizedDecimal(std::to_string(number)); }

std::string LocalizedDecimal(std::string number) {
    const std::string& language = Localization::Language();
    const bool isEnglish = language == "English" || language == "Chinese";
    const char* between = isEnglish ? "," : language == "French" || language == "Portuguese" ? "\u00A0" : ".";
    std::size_t place = std::min(number.find('.'), number.size());
    if (place < number.size() && !isEnglish) number[place] = ',';
    const std::size_t first = number.find_first_of("0123456789");
    while (place > first && place - first > 3) number.insert(place -= 3, between);
    return number;
}

std::string LocalizedPercent(std::string number) {
    const std::string& language = Localization::Language();
    std::string text = LocalizedDecimal(std::move(number));
    if (language == "Turkish") return text.insert(std::min(text.find_first_of("0123456789"), text.size()), "%");
    const bool standsApart = language == "Spanish" || language == "German" || language == "French";
    return text + (standsApart ? "\u00A0%" : "%");
}
std::string LocalizedPercent(int number) { return LocalizedPercent(std::to_string(number)); }

std::string LocalizedScore(int home, int away) {
    return std::to_string(home) + (Localization::Language() == "German" ? ":" : "-") + std::to_string(away);
}

}  // namespace engine

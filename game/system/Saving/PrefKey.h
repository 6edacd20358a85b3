#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace kickvane {

// A key of the settings store. "#" in its text stands for the number of the selected career, so it is asked for anew
// each time: Settings::GetInt(PlayerPrefKeys::WIN_STREAK())
class PrefKey {
public:
    // The name is what the code calls it, where the text says something else.
    explicit PrefKey(std::string_view text, std::string_view name = {});

    std::string operator()() const;
    std::string Of(int career) const;

    const std::string_view Text, Name;
    static const std::vector<const PrefKey*>& All();
};

// All keys, by what they are about: in SeasonKeys.h, ShopKeys.h and so on.
namespace PlayerPrefKeys {}  // namespace PlayerPrefKeys

}  // namespace kickvane

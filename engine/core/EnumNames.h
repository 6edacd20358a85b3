#pragma once

#include <array>
#include <optional>
#include <string_view>
#include <utility>

namespace engine {

// What the compiler calls a member: "Left]" behind the last colon or space. A number that is no member is "(Side)5]".
template <auto Member>
consteval auto NameOfMember() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find_last_of(": ") + 1);
    text.remove_suffix(1);
    return text.contains(')') ? std::string_view() : text;
}

template <typename Enum, int Count = 0>
consteval std::size_t CountMembers() {
    if constexpr (Count > 0 && NameOfMember<static_cast<Enum>(Count)>().empty()) {
        static_assert(Count > 1 || !NameOfMember<Enum{}>().empty(), "the enumeration is only declared here");
        return Count;
    } else {
        return CountMembers<Enum, Count + 1>();
    }
}

// The names of an enumeration's members as the code spells them. Its numbers go up from 0, or from 1: then the first
// name is empty. Templates and careers hold some of these names, and lose a member that gets another one.
template <typename Enum>
constexpr auto EnumNames = []<std::size_t... Numbers>(std::index_sequence<Numbers...>) {
    return std::array{NameOfMember<static_cast<Enum>(Numbers)>()...};
}(std::make_index_sequence<CountMembers<Enum>()>());

// "Left"; nothing for a number that is no member.
template <typename Enum>
constexpr std::string_view EnumName(Enum value) {
    const auto place = static_cast<std::size_t>(value);
    return place < EnumNames<Enum>.size() ? EnumNames<Enum>[place] : std::string_view();
}

template <typename Enum>
constexpr std::optional<Enum> EnumNamed(std::string_view name) {
    for (std::size_t place = 0; place < EnumNames<Enum>.size(); ++place)
        if (EnumNames<Enum>[place] == name && !name.empty()) return static_cast<Enum>(place);
    return {};
}

}  // namespace engine

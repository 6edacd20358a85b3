#pragma once

#include <ostream>
#include <type_traits>
#include <utility>

#include "engine/core/EnumNames.h"

// Failures name the members of enumerations; without this they show their bytes.
namespace kickvane {

template <typename Enum>
    requires std::is_scoped_enum_v<Enum>
void PrintTo(const Enum& value, std::ostream* out) {
    *out << engine::EnumName(value) << " (" << std::to_underlying(value) << ")";
}

}  // namespace kickvane

namespace engine {
using kickvane::PrintTo;
}

#pragma once

#include <algorithm>
#include <functional>

namespace kickvane {

template <typename Range, typename Value, typename Projection = std::identity>
bool Contains(const Range& range, const Value& value, Projection projection = {}) {
    return std::ranges::find(range, value, projection) != std::ranges::end(range);
}

// The first element with this value, or none.
template <typename Range, typename Value, typename Projection = std::identity>
auto* FindIn(Range& range, const Value& value, Projection projection = {}) {
    const auto found = std::ranges::find(range, value, projection);
    return found == std::ranges::end(range) ? nullptr : &*found;
}

// The place of the first element with this value; -1 for none.
template <typename Range, typename Value, typename Projection = std::identity>
int IndexOf(const Range& range, const Value& value, Projection projection = {}) {
    const auto found = std::ranges::find(range, value, projection);
    return found == std::ranges::end(range) ? -1 : static_cast<int>(found - std::ranges::begin(range));
}

template <typename List, typename Value>
void AddOnce(List& list, const Value& value) {
    if (!Contains(list, value)) list.push_back(value);
}

}  // namespace kickvane

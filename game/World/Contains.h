/*
 * Looks a value up in a range from front to back, and adds to a list only what it does not hold
 * yet.
 */
#pragma once

#include <algorithm>
#include <functional>

namespace kickvane {

template <typename Range, typename Value, typename Projection = std::identity>
bool Contains(const Range& range, const Value& value, Projection projection = {}) {
    // The projection is applied to the elements, not to the value.
    return std::ranges::find(range, value, projection) != std::ranges::end(range);
}

template <typename List, typename Value>
void AddOnce(List& list, const Value& value) {
    if (!Contains(list, value)) list.push_back(value);
}

}  // namespace kickvane

#pragma once

#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/Text.h"
#include "engine/storage/Json.h"

namespace kickvane {

inline engine::Json WriteInts(const std::vector<int>& values) {
    engine::Json list = engine::Json::List();
    for (int value : values) list.Add(value);
    return list;
}

inline std::vector<int> ReadInts(const engine::Json& list) {
    std::vector<int> values;
    for (const engine::Json& value : list.Items()) values.push_back(value.Int());
    return values;
}

// For a list that holds each key once.
inline engine::JsonError Repeated(const engine::Json& key) {
    return engine::JsonError("'" + key.Text() + "' is there twice");
}

inline engine::DateTime DateOf(const engine::Json& text) {
    if (const auto date = engine::DateTime::Parse(text.Text())) return *date;
    throw engine::JsonError(engine::format("'{}' is no date", text.Text()));
}

}  // namespace kickvane

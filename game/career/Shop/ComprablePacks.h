#pragma once

#include <vector>

#include "game/career/Shop/Comprable.h"

namespace kickvane {

// Several cans at once.
class ComprablePacks : public Comprable {
public:
    explicit ComprablePacks(const engine::Json& row) : Comprable(row, PACK) {
        for (const engine::Json& key : row["ContentIds"].Items()) m_contentIds.push_back(key.Text());
    }
    const std::vector<std::string>& Contents() const { return m_contentIds; }  // one can for each key
    engine::Json GetSerialization() const override {
        engine::Json keys = engine::Json::List();
        for (const std::string& key : m_contentIds) keys.Add(key);
        return Comprable::GetSerialization().Set("ContentIds", std::move(keys));
    }

private:
    std::vector<std::string> m_contentIds;
};

}  // namespace kickvane

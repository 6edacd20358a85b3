#pragma once

#include <vector>

#include "game/Shop/Comprable.h"

namespace kickvane {

// Several cans at once.
class ComprablePacks : public Comprable {
public:
    ComprablePacks(std::string name, float price, bool needGems, std::vector<std::string> contentIds);
    const std::vector<std::string>& Contents() const { return m_contentIds; }  // one can for each key
    engine::Json GetSerialization() const override;

private:
    std::vector<std::string> m_contentIds;
};

}  // namespace kickvane

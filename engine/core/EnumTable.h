#pragma once

#include <array>

#include "engine/core/EnumNames.h"

namespace engine {

// A row for each member of an enumeration that begins at 0, in their order. It doesn't compile while one is missing:
//     constexpr engine::EnumTable<Suit, const char*> Sprites{{"spade", "heart", "club", "diamond"}};
template <typename Enum, typename Row>
class EnumTable {
public:
    template <std::size_t Count>
    constexpr EnumTable(const Row (&rows)[Count]) : m_rows(std::to_array(rows)) {
        static_assert(Count == EnumNames<Enum>.size(), "each member of the enumeration needs its row");
    }

    constexpr const Row& operator[](Enum member) const { return m_rows[static_cast<std::size_t>(member)]; }

private:
    std::array<Row, EnumNames<Enum>.size()> m_rows;
};

}  // namespace engine

#include "game/career/Shop/ComprableDrink.h"

#include "game/career/Shop/XPBooster.h"

namespace kickvane {

ComprableDrink::ComprableDrink(const engine::Json& row)
    : Comprable(row, DRINK),
      m_amount(row["Amount"].Int()),
      m_energy(row["Energy"].Int()),
      m_skill(row["Skill"].Flag()),
      m_relationship(row["Relationship"].Flag()),
      m_isBote(row["IsBote"].Flag()) {}

ComprableDrink::ComprableDrink(const std::array<std::string, 7>& texts)
    : ComprableDrink(engine::Json::Object()
                         .Set("Name", texts[0])
                         .Set("Price", texts[1])
                         .Set("Amount", texts[2])
                         .Set("Energy", texts[3])
                         .Set("Skill", texts[4])
                         .Set("Relationship", texts[5])
                         .Set("IsBote", texts[6])) {}

bool ComprableDrink::IsXPBooster() const { return XPBooster::IsKind(m_name); }

engine::Json ComprableDrink::GetSerialization() const {
    return Comprable::GetSerialization()
        .Set("Amount", m_amount)
        .Set("Energy", m_energy)
        .Set("Skill", m_skill)
        .Set("Relationship", m_relationship)
        .Set("IsBote", m_isBote);
}

}  // namespace kickvane

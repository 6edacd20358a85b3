/*
 * Builds a drink from typed values or from a row of seven texts, and adds its effects to the
 * base's serialized form. The text version only converts and then hands over to the typed one, so
 * the item type is set in one place.
 */
#include "game/Shop/ComprableDrink.h"

#include "engine/core/Text.h"
#include "engine/storage/Json.h"
#include "game/Shop/XPBooster.h"

namespace kickvane {

ComprableDrink::ComprableDrink(std::string name, int amount, int energy, bool skill, bool relationship, bool isBote,
                               bool needGems, float price)
    : Comprable(std::move(name), price, needGems),
      m_amount(amount),
      m_energy(energy),
      m_skill(skill),
      m_relationship(relationship),
      m_isBote(isBote) {
    m_itemType = DRINK;
}

// The price is the second text but the last argument, so the indices don't run in order. Drinks
// built this way never cost gems.
ComprableDrink::ComprableDrink(const std::array<std::string, 7>& texts)
    : ComprableDrink(texts[0], engine::ToInt(texts[2]), engine::ToInt(texts[3]), engine::ToBool(texts[4]),
                     engine::ToBool(texts[5]), engine::ToBool(texts[6]), false, engine::ToFloat(texts[1])) {}

// No field marks a booster: the name alone decides.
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

#include "game/career/Shop/ComprableEnergy.h"

#include "engine/core/EnumNames.h"
#include "game/career/Shop/ShopMNG.h"

namespace kickvane {

ComprableEnergy::ComprableEnergy(const engine::Json& row)
    : Comprable(row, ENERGY),
      m_type(ParseType(row["Type"].Text()).value()),
      m_energy(row["Energy"].Int()),
      m_skillPoints(row["SkillPoints"].Int()),
      m_socialPoints(row["SocialPoints"].Int()) {
    m_maxPurchases = row["MaxPurchases"].Int();
}

float ComprableEnergy::PriceOfNext(float first) const {
    switch (m_type) {
        case ComprableEnergyTypes::EnergyOne:
            return static_cast<float>(ShopMNG::Required().GetPriceOfEnergyOne(*this));
        case ComprableEnergyTypes::DrinkSkill:
        case ComprableEnergyTypes::DrinkSocial:
            return first;
        default:
            return Comprable::PriceOfNext(first);
    }
}

std::optional<ComprableEnergyTypes> ComprableEnergy::ParseType(const std::string& name) {
    return engine::EnumNamed<ComprableEnergyTypes>(name);
}

}  // namespace kickvane

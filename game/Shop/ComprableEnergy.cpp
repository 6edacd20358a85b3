/*
 * Builds an energy offer, sets its purchase limit, and decides by its type what the next purchase
 * costs.
 */
#include "game/Shop/ComprableEnergy.h"

#include "engine/core/EnumNames.h"
#include "game/Shop/ShopMNG.h"

namespace kickvane {

ComprableEnergy::ComprableEnergy(std::string name, ComprableEnergyTypes type, int maxPurchases, bool needGems,
                                 int energy, int skillPoints, int socialPoints, float price)
    : Comprable(std::move(name), price, needGems),
      m_type(type),
      m_energy(energy),
      m_skillPoints(skillPoints),
      m_socialPoints(socialPoints) {
    m_itemType = ENERGY;
    m_maxPurchases = maxPurchases;
}

// EnergyOne takes its price from the shop manager, which must exist by then, and ignores the first
// price. The two drink types cost the same each time, and other types follow the base's rule.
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

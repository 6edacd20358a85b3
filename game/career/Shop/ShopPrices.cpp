#include <algorithm>
#include <cmath>

#include "game/career/Contracts/Contract.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Shop/ComprableDrink.h"
#include "game/career/Shop/ComprableEnergy.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ComprablePacks.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Shop/Purse.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Tunables/EconomyValues.h"

namespace kickvane {

// All of it is 32-bit arithmetic in this very order.

int ShopMNG::UnlockedSponsors() const { return PatrocinadoresMNG::Required().getTotalDesbloqueados(); }

// Multiplies the current prices, so it runs once.
void ShopMNG::UpdateItemsPrices() {
    for (const auto& [name, item] : m_all)
        if (!item->NeedGems() && item->ItemType() != Comprable::AGENT) item->SetPrice(item->Price() * m_coinsScale);
}

void ShopMNG::UpdateAgentPrices() {
    const int sponsors = UnlockedSponsors();
    for (const auto& [name, agent] : m_agents) {
        if (agent->NeedGems()) continue;
        const int bonus =
            agent->BonusSalary() + agent->BonusGoals() + agent->BonusAssists() + sponsors * agent->BonusSponsors();
        agent->SetPrice(engine::ToWhole(agent->OriginalPrice() * static_cast<float>(1LL * agent->DurMax() * bonus)));
    }
}

void ShopMNG::UpdateItemPricesOnSalaryChange() {
    const Contract* contract = ProgressionMNG::Required().GetContract();
    if (contract) {
        const int scale = m_coinsScale;
        float base = (static_cast<float>(Purse::Required().Level()) - 1.5F) * 50;
        base += static_cast<float>(contract->BaseSalary + scale);
        base += static_cast<float>((contract->BaseGoalsBonus - scale) / 2);
        int lightningPrice = 0;
        for (const auto& [name, drink] : m_drinks) {
            if (name == "Lightning") {
                drink->SetPrice(static_cast<int>(drink->OriginalPrice()));
                lightningPrice = drink->Price();
                continue;
            }
            float price = drink->OriginalPrice() * static_cast<float>(scale) + base;
            price -= static_cast<float>(2 * scale);
            price += static_cast<float>(scale * UnlockedSponsors());
            drink->SetPrice(engine::RoundToEven(price));
        }
        for (const auto& [name, pack] : m_drinkPacks) pack->SetPrice(3 * lightningPrice);
    }
    UpdateAgentPrices();
}

int ShopMNG::CostOf(const Comprable& item) {
    const auto* good = dynamic_cast<const ComprableItemLuxury*>(&item);
    return good && LujoMNG::Required().IsOwned(good) ? good->ReparationCost() : item.Price();
}

bool ShopMNG::CanAfford(const std::string& name) const {
    const Comprable* item = FindComprable(name);
    const Purse& purse = Purse::Required();
    return item && (item->NeedGems() ? purse.Gems() : purse.Coins()) >= CostOf(*item);
}

int ShopMNG::GetLowestMultiple(float number, int multiple) {
    return multiple * static_cast<int>(std::floor(number / static_cast<float>(multiple)));
}

std::vector<int> ShopMNG::GetEnergyOnePrices(const ComprableEnergy& item) const {
    constexpr int Highest = 1'000'000'000;  // a long series stays there
    std::vector<int> prices{static_cast<int>(item.OriginalPrice())};
    while (static_cast<int>(prices.size()) < item.MaxPurchases()) {
        const float next = OvValues::ENERGYONE_PRICE_SCALE_FACTOR * static_cast<float>(prices.back());
        prices.push_back(next < static_cast<float>(Highest) ? GetLowestMultiple(next, 50) : Highest);
    }
    return prices;
}

int ShopMNG::GetPriceOfEnergyOne(const ComprableEnergy& item) const {
    const std::vector<int> prices = GetEnergyOnePrices(item);
    const auto last = prices.size() - 1;
    return prices[std::min(static_cast<std::size_t>(std::max(0, item.CurrentPurchases())), last)];
}

}  // namespace kickvane

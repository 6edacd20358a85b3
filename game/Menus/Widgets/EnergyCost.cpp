#include "game/Menus/Widgets/EnergyCost.h"

#include "game/MiniGames/DrinksManager.h"

namespace kickvane {

ENGINE_COMPONENT(EnergyCost);

void EnergyCost::DescribeFields(engine::FieldList& fields) {
    fields("price", m_price);
    fields("endless", m_endless);
}

void EnergyCost::OnEnabled() {
    DrinksManager::Required().OnEnergyBuffChangedCallback.AddOnce(this, &EnergyCost::Refresh);
    Refresh();
}

void EnergyCost::Refresh() {
    const bool isEndless = DrinksManager::Required().EnergyBuffActive();
    m_price->SetActive(!isEndless);
    m_endless->SetActive(isEndless);
}

}  // namespace kickvane

#include "engine/scene/Component.h"
#include "game/career/Shop/DrinksManager.h"

namespace kickvane {

// What something costs in energy, and what stands there instead while energy is endless:
// <EnergyCost price="Label_Energy" endless="Endless_Energy"/>.
class EnergyCost : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override {
        fields("price", m_price);
        fields("endless", m_endless);
    }

    void OnEnabled() override {
        DrinksManager::Required().OnEnergyBuffChangedCallback.AddOnce(this, &EnergyCost::Refresh);
        Refresh();
    }

private:
    void Refresh() {
        const bool isEndless = DrinksManager::Required().EnergyBuffActive();
        m_price->SetActive(!isEndless);
        m_endless->SetActive(isEndless);
    }

    engine::Ref<engine::SceneObject> m_price, m_endless;
};

ENGINE_COMPONENT(EnergyCost);

}  // namespace kickvane

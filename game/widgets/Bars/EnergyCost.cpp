#include "game/career/Shop/DrinksManager.h"
#include "game/widgets/Parts/CareerView.h"

namespace kickvane {

// What something costs in energy, and what stands there instead while energy is endless:
// <EnergyCost price="Label_Energy" endless="Endless_Energy"/>.
class EnergyCost : public CareerView {
public:
    void DescribeFields(engine::FieldList& fields) override {
        fields("price", m_price);
        fields("endless", m_endless);
    }

protected:
    void Fill() override {
        const bool isEndless = DrinksManager::Required().EnergyBuffActive();
        m_price->SetActive(!isEndless);
        m_endless->SetActive(isEndless);
    }

private:
    engine::Ref<engine::SceneObject> m_price, m_endless;
};

ENGINE_COMPONENT(EnergyCost);

}  // namespace kickvane

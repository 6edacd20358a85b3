#pragma once

#include <functional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/FieldList.h"
#include "engine/ui/Layout.h"

namespace engine {
class CentreOnChild;
}

namespace kickvane {

class ButtonNation;
class Nacion;

// A continent between two arrows, and its nations in a row below it that is swiped or tapped. The nation in the middle
// is the chosen one.
class NationPicker : public engine::Component {
public:
    using NationsOf = std::function<std::vector<const Nacion*>(int continentId)>;
    int Continent = 1;
    int Nation = 0;          // none where a continent has no nations
    engine::Event<> Chosen;  // another nation

    // Opens with this nation in the middle. They stand by their names in the language shown.
    void Show(const Nacion& nation, NationsOf nations);
    void NextContinentClick() { TurnContinent(1); }
    void PrevContinentClick() { TurnContinent(-1); }

    void DescribeFields(engine::FieldList& fields) override { fields("nationTemplate", m_nationTemplate); }
    void OnCreated() override;

private:
    void ShowContinent();
    void TurnContinent(int step);
    engine::SceneObject* FillNations(int wanted);
    void BtNationClick(engine::SceneObject* button);
    void GridNationsOnCenter(engine::SceneObject* centred);

    engine::TemplateName m_nationTemplate;
    NationsOf m_nationsOf;
    engine::Ref<engine::Grid> m_grid;
    engine::Ref<engine::CentreOnChild> m_centre;
    engine::Ref<ButtonNation> m_selected;
};

}  // namespace kickvane

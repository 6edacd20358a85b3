#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kickvane {

// Makes a popup's card as high as what it holds. The card's children lie in rows: those that the file puts at the same
// height are one row. Hidden ones take no room, texts that wrap take as much as they need, and anchored ones keep to
// their edge.
class PopUpCard : public engine::Component {
public:
    void Arrange();
    void DescribeFields(engine::FieldList& fields) override;

private:
    using Row = std::vector<engine::Ref<engine::SceneObject>>;
    void FindRows();

    std::vector<Row> m_rows;  // from the top
    float m_top = 76, m_bottom = 62, m_gap = 34;
};

}  // namespace kickvane

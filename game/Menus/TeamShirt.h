#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

class EquipoBase;

// A small picture of a team's home shirt: a base, the pattern in the second colour, and the folds.
// <object name="Shirt" at="-357 0"><TeamShirt size="84"/></object>
class TeamShirt : public engine::Component {
public:
    void Show(const EquipoBase& team);
    void ShowWorn(const EquipoBase& team);  // what the team wears in the match, which may be its second kit
    void DescribeFields(engine::FieldList& fields) override;

private:
    void Show(const EquipoBase& team, const engine::Color& shirt, const engine::Color& border);

    void ShowWornOnes();

    float m_size = 84;
    int m_wearer = 0;  // the team whose match kit it follows
};

}  // namespace kickvane

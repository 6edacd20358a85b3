#pragma once

#include "engine/graphics/Material.h"
#include "engine/scene/Component.h"

namespace kickvane {

class Encuentro;
class EquipoBase;
enum class TipoEquipacion;

// A small picture of a team's shirt: a base, the pattern in the second colour, and the folds.
// <object name="Shirt" at="-357 0"><TeamShirt size="84"/></object>
class TeamShirt : public engine::Component {
public:
    void Show(const EquipoBase& team);        // its first kit
    void ShowWorn(const EquipoBase& team);    // what it wears in the coming or running match, also when that changes
    void ShowPlayed(const EquipoBase& team);  // what it wore in the last match
    void ShowOf(const Encuentro& match, int team);  // what it wears in any match, before it and ever after
    void Show(TipoEquipacion pattern, const engine::Color& shirt, const engine::Color& border);
    void DescribeFields(engine::FieldList& fields) override;

private:
    void Paint(const EquipoBase& team, const engine::Material& icon);
    void FollowKit();

    float m_size = 84;
    int m_wearer = -1;  // the team whose match kit it follows
};

}  // namespace kickvane

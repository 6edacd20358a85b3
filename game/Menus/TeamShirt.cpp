#include "game/Menus/TeamShirt.h"

#include "engine/ui/Sprite.h"
#include "game/CompetitionSystem/EquipoBase.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(TeamShirt);

const char* PatternOf(TipoEquipacion pattern) {
    switch (pattern) {
        case TipoEquipacion::RayasVerticales:
            return "shirt_b_stripes";
        case TipoEquipacion::LineaDiagonal:
            return "shirt_b_sash";
        case TipoEquipacion::LineaCentralVertical:
            return "shirt_b_centre";
        case TipoEquipacion::LineasHorizontales:
            return "shirt_b_hoops";
        case TipoEquipacion::LineaCentralHorizontal:
            return "shirt_b_band";
        case TipoEquipacion::LisaMangasDistintas:
            return "shirt_b_sleeves";
        case TipoEquipacion::Cuadros:
            return "shirt_b_quarters";
        default:
            return "shirt_b_plain";
    }
}

void Layer(engine::SceneObject& shirt, const char* name, const char* sprite, const engine::Color& color, float size) {
    engine::SceneObject* child = shirt.Child(name);
    if (!child) child = engine::SceneObject::Make(name, &shirt);
    auto* picture = child->GetOrAdd<engine::Sprite>();
    picture->SetSize({size, size});
    picture->SetSprite(sprite);
    picture->SetColor(color);
}

}  // namespace

void TeamShirt::DescribeFields(engine::FieldList& fields) { fields("size", m_size); }

void TeamShirt::Show(const EquipoBase& team) {
    Layer(Object(), "Base", "shirt_a", team.ColorLocal1(), m_size);
    Layer(Object(), "Pattern", PatternOf(team.TipoEquipacion()), team.ColorLocal2(), m_size);
    Layer(Object(), "Shade", "shirt_shade", engine::White, m_size);
}

}  // namespace kickvane

/*
 * Draws a shirt from three sprites laid over one another, tinted in a team's colours. Show paints
 * the home colours; ShowWorn remembers the team and paints again whenever MaterialsMNG reports
 * through Dressed.
 */
#include "game/Menus/TeamShirt.h"

#include "engine/ui/Sprite.h"
#include "game/Avatar/MaterialsMNG.h"
#include "game/CompetitionSystem/EquipoBase.h"
#include "game/World/FootballWorld.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(TeamShirt);

// Patterns without a picture of their own fall back to the plain one.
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

// Takes up the child of that name if there is one, so showing another team repaints the layers
// instead of adding more.
void Layer(engine::SceneObject& shirt, const char* name, const char* sprite, const engine::Color& color, float size) {
    engine::SceneObject* child = shirt.ChildOptional(name);
    if (!child) child = engine::SceneObject::Make(name, &shirt);
    auto* picture = child->GetOrAdd<engine::Sprite>();
    picture->SetSize({size, size});
    picture->SetSprite(sprite);
    picture->SetColor(color);
}

}  // namespace

void TeamShirt::DescribeFields(engine::FieldList& fields) { fields("size", m_size); }

void TeamShirt::Show(const EquipoBase& team) { Show(team, team.ColorLocal1(), team.ColorLocal2()); }

void TeamShirt::ShowWorn(const EquipoBase& team) {
    MaterialsMNG* kits = MaterialsMNG::Instance();
    // A wearer of 0 means that none was set yet. Later calls change the team but add no second
    // listener.
    if (kits && !m_wearer) kits->Dressed.Add(this, &TeamShirt::ShowWornOnes);
    m_wearer = team.ID();
    ShowWornOnes();
}

// Also runs as the listener, so it finds the team anew by its ID. Without a known match kit it
// shows the home colours.
void TeamShirt::ShowWornOnes() {
    const EquipoBase* team = FootballWorld::Current().FindEquipo(m_wearer);
    if (!team) return;
    const MaterialsMNG* kits = MaterialsMNG::Instance();
    if (const auto worn = kits ? kits->WornBy(m_wearer) : std::nullopt)
        Show(*team, worn->shirt, worn->border);
    else
        Show(*team);
}

void TeamShirt::Show(const EquipoBase& team, const engine::Color& shirt, const engine::Color& border) {
    // The first Show also creates the children, in this order from the base up.
    Layer(Object(), "Base", "shirt_a", shirt, m_size);
    Layer(Object(), "Pattern", PatternOf(team.TipoEquipacion()), border, m_size);
    Layer(Object(), "Shade", "shirt_shade", engine::White, m_size);
}

}  // namespace kickvane

#include "game/pitch/Kits/TeamShirt.h"

#include "engine/ui/Sprite.h"
#include "engine/ui/TextureView.h"
#include "game/career/World/Encuentro.h"
#include "game/career/World/EquipoBase.h"
#include "game/career/World/FootballWorld.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/pitch/Kits/NameGen_LS.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(TeamShirt);

void Layer(engine::SceneObject& shirt, const char* name, const std::string& sprite, const engine::Color& color,
           float size) {
    engine::SceneObject* child = shirt.ChildOptional(name);
    if (!child) child = engine::SceneObject::Make(name, &shirt);
    auto* picture = child->GetOrAdd<engine::Sprite>();
    child->SetActive(true);
    picture->SetSize({size, size});
    picture->SetSprite(sprite);
    picture->SetColor(color);
}

}  // namespace

void TeamShirt::DescribeFields(engine::FieldList& fields) { fields("size", m_size); }

void TeamShirt::Show(const EquipoBase& team) {
    m_wearer = -1;
    const auto icon = engine::Material::Make("Unlit");
    MaterialsMNG::SetTShirtSpriteManually(team, *icon);
    Paint(team, *icon);
}

void TeamShirt::ShowWorn(const EquipoBase& team) {
    Show(team);
    m_wearer = team.ID();
    MaterialsMNG::Required().OnChangeEquipacionCallback.AddOnce(this, &TeamShirt::FollowKit);
    FollowKit();
}

void TeamShirt::FollowKit() {
    const EquipoBase* team = FootballWorld::Current().FindEquipo(m_wearer);
    if (const engine::Material* icon = MaterialsMNG::Required().FindIcon(m_wearer); icon && team) Paint(*team, *icon);
}

void TeamShirt::ShowPlayed(const EquipoBase& team) {
    // A match that he only heard of has no pictures.
    const NameGen_LS* drawn = NameGen_LS::Instance();
    const auto texture = drawn ? drawn->FindShirt(team.ID()) : nullptr;
    if (!texture) return ShowWorn(team);
    Show(team);
    for (engine::SceneObject* layer : Object().Children()) layer->SetActive(false);
    engine::SceneObject* played = ChildOptional("Played");
    if (!played) played = engine::SceneObject::Make("Played", &Object());
    played->SetActive(true);
    auto* view = played->GetOrAdd<engine::TextureView>();
    view->SetSize({m_size, m_size});
    view->SetTexture(texture);
}

void TeamShirt::ShowOf(const Encuentro& match, int team) {
    const FootballWorld& world = FootballWorld::Current();
    const EquipoBase *home = world.FindEquipo(match.EquipoLocalID()),
                     *away = world.FindEquipo(match.EquipoVisitanteID());
    if (!home || !away) return;
    m_wearer = -1;
    const auto kits = MaterialsMNG::Required().GetShirtAndTrousersColorsChoose(match, NULL_CASE);
    if (team == home->ID())
        Show(home->TipoEquipacion(), kits->homeShirt, kits->homeBorder);
    else
        Show(away->TipoEquipacion(), kits->awayShirt, kits->awayBorder);
}

void TeamShirt::Paint(const EquipoBase& team, const engine::Material& icon) {
    Show(team.TipoEquipacion(), icon.GetColor("_ColorA"), icon.GetColor("_ColorB"));
}

void TeamShirt::Show(TipoEquipacion pattern, const engine::Color& shirt, const engine::Color& border) {
    if (engine::SceneObject* played = ChildOptional("Played")) played->SetActive(false);
    Layer(Object(), "Base", "shirt_a", shirt, m_size);
    Layer(Object(), "Pattern", MaterialsMNG::GetSpriteTShirt(pattern), border, m_size);
    Layer(Object(), "Shade", "shirt_shade", engine::White, m_size);
}

}  // namespace kickvane

/*
 * Dresses the footballer model by hanging item templates under it, one child per kind, and
 * colouring their materials. Wear is the single way to put on or take off an item, and the Change
 * methods and WearKit go through it. The full updates first reset the model, then put on hair,
 * colours and clothes in that order, since a colour reaches only what is already worn. The soccer
 * update also draws the player's name before the kit, which takes the name texture as it is at
 * that moment.
 */
#include "game/Avatar/Avatar3DMNG.h"

#include <algorithm>
#include <array>
#include <span>

#include "engine/core/Text.h"
#include "engine/figures/Animator.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "game/Avatar/MaterialsMNG.h"
#include "game/Avatar/NameGen_LS.h"
#include "game/Avatar/NameRT_Generator.h"
#include "game/Career/PlayerMNG.h"
#include "game/Career/UserProfileData.h"
#include "game/CompetitionSystem/EquipoBase.h"
#include "game/World/DataManager.h"

namespace kickvane {

using engine::Color;
using engine::Renderer;
using engine::SceneObject;

namespace {

ENGINE_COMPONENT(Avatar3DMNG);

const std::string Items = "Assets/ArtRes/Prefabs/Avatar/";
constexpr const char *StreetPlan = "Assets/ArtRes/Animators/Menu_Street",
                     *FootballPlan = "Assets/ArtRes/Animators/Menu_Football";
// ResetAvatar keeps this many children from the front and destroys the rest, so the model's own
// parts must stay first.
constexpr int FixedChildren = 2;  // his skeleton and his body

// The names under which he wears things.
constexpr const char *Hat = "Hat", *Hair = "Hair", *FacialHair = "FacialHair", *Shirt = "Shirt", *Pants = "Pants",
                     *Shoes = "Shoes";

constexpr std::array SkinColors{"#F6BF97", "#FFD8BC", "#E0A374", "#B97A4E", "#8A5534", "#5B3826"};
constexpr std::array HairColors{"#E8D28A", "#C98A3C", "#A33B1A", "#7A4A26", "#3A2416", "#15110F", "#9AA0A6", "#F2F2F2"};

// Numbers start at 1 and are clamped to the table: of the six skin colours "color3" gives
// "#E0A374" and "color9" the last, "#5B3826". A name that doesn't begin with "color" gives the
// first. The result of Parse is used unchecked, so the tables may hold only valid colours.
Color Named(std::span<const char* const> colors, const std::string& name) {
    const int number = name.starts_with("color") ? engine::ToInt(name.substr(5), 1) : 1;
    return *Color::Parse(colors[static_cast<std::size_t>(std::clamp(number, 1, static_cast<int>(colors.size()))) - 1]);
}

bool IsItem(const std::string& name) {
    return !engine::Trim(name).empty() && engine::Content::Has(Items + name + ".xml");
}

// What he wears of this kind now; none when there is nothing.
SceneObject* Wear(SceneObject& footballer, const char* kind, const std::string& name, const char* otherwise = " ") {
    // The old item goes first whatever the name is, so a blank or unknown name can also undress
    // him.
    if (SceneObject* before = footballer.Child(kind)) before->Destroy();
    // Blank means nothing, a known item is taken as it is, and an unknown one gives way to the
    // fallback. The default fallback " " is no item either, so then nothing is worn.
    const std::string item = engine::Trim(name).empty() ? "" : IsItem(name) ? name : otherwise;
    if (!IsItem(item)) return nullptr;
    SceneObject* worn = engine::Instantiate(Items + item, &footballer);
    // Named by kind and not by item, because the next change and Tint look the child up by kind.
    if (worn) worn->SetName(kind);
    return worn;
}

// Colours only what is worn now, so it has to follow the change of item; a new item comes with its
// template's colour.
void Tint(SceneObject& footballer, const char* kind, const Color& color) {
    if (const SceneObject* worn = footballer.Child(kind))
        for (Renderer* mesh : worn->GetAllInChildren<Renderer>(true)) mesh->OwnMaterial().SetColor("_Color", color);
}

const UserProfileData& OrPlayer(const UserProfileData* data) {
    return data ? *data : PlayerMNG::Instance()->GetUserProfileData();
}

}  // namespace

// Common form for a club's colours and for a kit sent as text, so both are put on by the same
// code.
struct Avatar3DMNG::Kit {
    Color shirt, border, trousers;
    TipoEquipacion pattern{};
    int number = 0;
};

SceneObject* Avatar3DMNG::PlaceAvatar(SceneObject& parent, bool soccer) {
    RemoveAvatar(parent);
    SceneObject* footballer = engine::Instantiate(PlayerModel, &parent);
    if (footballer) Initialize(*footballer, soccer);
    return footballer;
}

void Avatar3DMNG::RemoveAvatar(SceneObject& parent) {
    // Looks for the last part of the PlayerModel path, so a footballer under another name would be
    // left standing.
    if (SceneObject* before = parent.Child("PlayerModelEdit")) before->Destroy();
}

void Avatar3DMNG::Initialize(SceneObject& playerModel, bool soccer) {
    ResetAvatar(playerModel);
    soccer ? UpdateAvatarSoccer(playerModel) : UpdateAvatarAppearance(playerModel);
}

void Avatar3DMNG::ResetAvatar(SceneObject& playerModel) {
    const auto children = playerModel.Children();
    // Of five children those at 2, 3 and 4 go.
    for (std::size_t i = FixedChildren; i < children.size(); ++i) children[i]->Destroy();
}

// Hair and beard are put on before they are coloured, because Tint skips a kind that isn't worn.
void Avatar3DMNG::UpdateAvatarNoClothes(SceneObject& playerModel, const UserProfileData* data) {
    const UserProfileData& look = OrPlayer(data);
    ResetAvatar(playerModel);
    ChangeHair(playerModel, look.HairStyle);
    ChangeFacialHair(playerModel, look.FacialHairStyle);
    ChangeHairColor(playerModel, look.HairColor);
    ChangeFacialHairColor(playerModel, look.FacialHairColor);
    ChangeSkinColor(playerModel, look.SkinColor);
}

void Avatar3DMNG::UpdateAvatarAppearance(SceneObject& playerModel, const UserProfileData* data) {
    const UserProfileData& look = OrPlayer(data);
    // Resets the model, so it must run before the clothes go on. It gets the resolved look and not
    // data, which may be null.
    UpdateAvatarNoClothes(playerModel, &look);
    ChangeHat(playerModel, look.Hat);
    ChangeShirt(playerModel, look.Shirt);
    ChangePants(playerModel, look.Pants);
    ChangeShoes(playerModel, look.Shoes);
    if (auto* animator = playerModel.Get<engine::Animator>()) animator->SetPlan(StreetPlan);
}

void Avatar3DMNG::UpdateAvatarSoccer(SceneObject& playerModel, const UserProfileData* data) {
    const UserProfileData& look = OrPlayer(data);
    UpdateAvatarNoClothes(playerModel, &look);
    // Has to happen before WearKit, which puts the current name texture on the shirt.
    if (NameGen_LS* names = NameGen_LS::Instance()) {
        names->SetPlayerName(look.Name);
        names->RenderPlayerName();
    }
    // Another player's kit comes as "RRGGBB,RRGGBB,pattern", also of clubs that nobody here knows.
    const auto parts = engine::Split(look.ShirtColorData, ',');
    const EquipoBase* club = DataManager::Instance()->FindEquipo(look.Club);
    // Kit data of three parts goes before the club. "FF0000,FFFFFF,2" gives a red shirt with white
    // border and trousers and pattern 2; a colour that can't be read becomes white. With neither
    // such data nor a known club no kit is put on.
    if (parts.size() == 3) {
        const Color border = Color::Parse("#" + parts[1]).value_or(engine::White);
        WearKit(playerModel, {Color::Parse("#" + parts[0]).value_or(engine::White), border, border,
                              static_cast<TipoEquipacion>(engine::ToInt(parts[2])), look.Number});
    } else if (club) {
        WearKit(playerModel, *club, look.Number);
    }
    const auto* kits = MaterialsMNG::Instance();
    // The boots are there only after WearKit has put them on, so their material is chosen last.
    auto* boots = playerModel.Child(Shoes);
    if (!kits || !boots) return;
    if (const auto material = MaterialsMNG::Instance()->GetBootsByName(look.Boots))
        boots->GetInChildren<Renderer>(true)->SetAllMaterials(material->Copy());
}

void Avatar3DMNG::WearKit(SceneObject& playerModel, const EquipoBase& team, int number) {
    WearKit(playerModel, {team.ColorLocal1(), team.ColorLocal2(), team.ColorPantalon(), team.TipoEquipacion(), number});
}

// His kit is a copy of its own: that of the next match stays as it is.
void Avatar3DMNG::WearKit(SceneObject& playerModel, const Kit& kit) {
    // The kit hangs under Shirt alone but has a trouser colour of its own, so separate trousers
    // come off as well.
    for (const char* kind : {Hat, Shirt, Pants}) Wear(playerModel, kind, " ");
    Wear(playerModel, Shoes, "BotasFutbol");
    const SceneObject* worn = Wear(playerModel, Shirt, "Equipacion");
    const MaterialsMNG* kits = MaterialsMNG::Instance();
    if (!worn || !kits) return;
    // The name and the number share this colour, which is derived from the shirt's.
    const Color letters = KitColours::NumberColour(kit.shirt);
    engine::Material& cloth = worn->Find<Renderer>("Item:Equipacion")->OwnMaterial();
    cloth.SetColor("_ShirtColor", kit.shirt);
    cloth.SetColor("_BorderShirtColor", kit.border);
    cloth.SetColor("_TrouserColor", kit.trousers);
    cloth.SetTexture("_ShirtTex", kits->GetTextureTShirt(kit.pattern));
    const NameGen_LS* names = NameGen_LS::Instance();
    const auto name = names && names->NameGen_Player() ? names->NameGen_Player()->TargetTexture() : nullptr;
    cloth.SetTexture("_DecalTex", name);
    // Without a name texture the decal is made clear, so that nothing is drawn in its place.
    cloth.SetColor("_DecalColor", name ? letters : engine::Clear);

    Renderer* number = worn->Find<Renderer>("Item:NumeroTrasero");
    number->Object().SetActive(kit.number > 0);
    // Numbers below 10 get a leading zero in the texture name: 7 loads "07". With 0 or less the
    // number is hidden and no texture is loaded.
    if (kit.number > 0)
        number->OwnMaterial().SetTexture(
            "_MainTex",
            engine::Texture::Load(engine::format("Assets/ArtRes/Textures/Footballer/numbers/{:02}", kit.number)));
    number->OwnMaterial().SetColor("_Color", letters);
    // Switches only an animator that already has a plan; one without is left as it is.
    if (auto* animator = playerModel.Get<engine::Animator>(); animator && animator->GetPlan())
        animator->SetPlan(FootballPlan);
}

void Avatar3DMNG::ChangeHat(SceneObject& playerModel, const std::string& name) { Wear(playerModel, Hat, name); }
void Avatar3DMNG::ChangeHair(SceneObject& playerModel, const std::string& name) {
    Wear(playerModel, Hair, name, UserProfileData::DefaultHairStyle);
}
void Avatar3DMNG::ChangeFacialHair(SceneObject& playerModel, const std::string& name) {
    Wear(playerModel, FacialHair, name);
}
void Avatar3DMNG::ChangeShirt(SceneObject& playerModel, const std::string& name) { Wear(playerModel, Shirt, name); }
void Avatar3DMNG::ChangePants(SceneObject& playerModel, const std::string& name) {
    // Blank trousers turn into the short ones here, unlike the other kinds, where blank means
    // none. WearKit calls Wear directly and can therefore still take them off.
    Wear(playerModel, Pants, engine::Trim(name).empty() ? "PantalonCorto01" : name, "PantalonCorto01");
}
void Avatar3DMNG::ChangeShoes(SceneObject& playerModel, const std::string& name) { Wear(playerModel, Shoes, name); }

Color Avatar3DMNG::SkinColour(const std::string& name) { return Named(SkinColors, name); }
void Avatar3DMNG::ChangeSkinColor(SceneObject& playerModel, const std::string& name) {
    // The first renderer found is taken for the body, so the body has to come before the worn
    // items. Its materials are all given the skin colour.
    auto* body = playerModel.GetInChildren<Renderer>(true);
    for (int part = 0; body && part < body->MaterialCount(); ++part)
        body->OwnMaterial(part).SetColor("_Color", Named(SkinColors, name));
}
void Avatar3DMNG::ChangeHairColor(SceneObject& playerModel, const std::string& name) {
    Tint(playerModel, Hair, Named(HairColors, name));
}
void Avatar3DMNG::ChangeFacialHairColor(SceneObject& playerModel, const std::string& name) {
    Tint(playerModel, FacialHair, Named(HairColors, name));
}

}  // namespace kickvane

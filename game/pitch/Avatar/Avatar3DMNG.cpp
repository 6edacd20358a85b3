#include "game/pitch/Avatar/Avatar3DMNG.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <span>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/figures/Animator.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Shop/ComprableApperance.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/World/EquipoBase.h"
#include "game/pitch/Avatar/AccesoryCombination.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/pitch/Kits/NameGen_LS.h"
#include "game/pitch/Kits/NameRT_Generator.h"

namespace kickvane {

using engine::Color;
using engine::Renderer;
using engine::SceneObject;

namespace {

ENGINE_LASTING(Avatar3DMNG);

const std::string Items = "Assets/ArtRes/Prefabs/Avatar/";
constexpr const char *StreetPlan = "Assets/ArtRes/Animators/Menu_Street",
                     *FootballPlan = "Assets/ArtRes/Animators/Menu_Football";
const std::string Skins = "Assets/ArtRes/Textures/Footballer/";
constexpr int FixedChildren = 3;  // his skeleton, his body and the floor under him

// The names under which he wears things.
constexpr const char *HatPart = "Hat", *HairPart = "Hair", *FacialHairPart = "FacialHair", *ShirtPart = "Shirt",
                     *PantsPart = "Pants", *ShoesPart = "Shoes", *FringePart = "Fringe";

constexpr std::array SkinColorValues{"#F6BF97", "#FFD8BC", "#E0A374", "#B97A4E", "#8A5534", "#5B3826"};
constexpr std::array HairColorValues{"#E8D28A", "#C98A3C", "#A33B1A", "#7A4A26",
                                     "#3A2416", "#15110F", "#9AA0A6", "#F2F2F2"};
constexpr std::array EnemyHairColorValues{"#15110F", "#3A2416", "#7A4A26", "#15110F", "#C98A3C", "#A33B1A"};
constexpr std::array EnemyHairs{"Pelo01", "Pelo02", "Pelo03", "Pelo04", "Pelo05", "Pelo06", " "};

Color Named(std::span<const char* const> colors, const std::string& name) {
    const int number = std::min(Avatar3DMNG::ColourNumber(name), static_cast<int>(colors.size()));
    return *Color::Parse(colors[static_cast<std::size_t>(number) - 1]);
}

bool IsItem(const std::string& name) {
    return !engine::Trim(name).empty() && engine::Content::Has(Items + name + ".xml");
}

// What he wears of this kind now; none when there is nothing.
SceneObject* Wear(SceneObject& footballer, const char* kind, const std::string& name, const char* otherwise = " ") {
    if (SceneObject* before = footballer.ChildOptional(kind)) before->Destroy();
    const std::string item = engine::Trim(name).empty() ? "" : IsItem(name) ? name : otherwise;
    if (!IsItem(item)) return nullptr;
    SceneObject* worn = engine::Instantiate(Items + item, &footballer);
    if (!worn) return nullptr;
    worn->SetName(kind);
    if (const auto* pair = worn->Get<AccesoryCombination>())
        for (const std::string& part : {pair->Accesory1, pair->Accesory2}) engine::Instantiate(Items + part, worn);
    return worn;
}

// What a hat leaves to be seen of the head.
struct Head {
    bool hair = true, beard = true;
    bool fringe = false;  // hair that looks out below the edge
};

Head Below(const SceneObject* hat) {
    Head head;
    if (!hat) return head;
    for (const Renderer* mesh : hat->GetAllInChildren<Renderer>(true)) {
        const std::string& name = mesh->Name();
        const auto has = [&](const char* part) { return name.contains(part); };
        const bool isMask = has("Mascara");
        if (Avatar3DMNG::IsSpecialHat(name)) head.beard = false;
        if (has("Gafas") || has("Cascos")) continue;
        head.hair = false;
        head.fringe = !isMask;
    }
    return head;
}

void ShowKind(const SceneObject& footballer, const char* kind, bool shown) {
    if (SceneObject* worn = footballer.ChildOptional(kind)) worn->SetActive(shown);
}

void ArrangeHead(SceneObject& footballer) {
    const Head head = Below(footballer.ChildOptional(HatPart));
    const SceneObject* hair = footballer.ChildOptional(HairPart);
    ShowKind(footballer, HairPart, head.hair);
    ShowKind(footballer, FacialHairPart, head.beard);
    const bool isShaved = !hair || hair->ChildOptional("Item:Pelo05"),
               isLong = hair && hair->ChildOptional("Item:Pelo06");
    Wear(footballer, FringePart, !head.fringe || isShaved ? " " : isLong ? "PeloGorroLargo" : "PeloGorro");
    if (const SceneObject* fringe = footballer.ChildOptional(FringePart))
        fringe->RequireInChildren<Renderer>(true).OwnMaterial().SetColor(
            "_Color", hair->RequireInChildren<Renderer>(true).SharedMaterial()->GetColor("_Color"));
}

void Tint(SceneObject& footballer, const char* kind, const Color& color) {
    if (const SceneObject* worn = footballer.ChildOptional(kind))
        for (Renderer* mesh : worn->GetAllInChildren<Renderer>(true))
            mesh->OwnMaterial().SetColor("_Color", mesh->Name().contains("Trevolan") ? engine::White : color);
}

// A footballer of the match, with his simpler shapes.
void PaintBody(const SceneObject& footballer, const std::string& tattoo, const std::string& skin) {
    const SceneObject* body = footballer.DescendantOptional("Player:Geometria:Player");
    if (!body) return;
    for (Renderer* shape : body->GetAllInChildren<Renderer>(true)) {
        shape->OwnMaterial().SetTexture("_MainTex", Avatar3DMNG::GetTattooTexture(tattoo, true));
        shape->OwnMaterial().SetColor(
            "_Color", Avatar3DMNG::IsATatooHalloween(tattoo) ? engine::White : Avatar3DMNG::SkinColour(skin));
    }
}

Color EnemyHairColour(int teamID) {
    return *Color::Parse(EnemyHairColorValues[static_cast<std::size_t>(teamID) % EnemyHairColorValues.size()]);
}
const char* EnemyHair(int teamID) { return EnemyHairs[static_cast<std::size_t>(teamID) % EnemyHairs.size()]; }

// No two footballers move alike.
void PlayIdle(const SceneObject& footballer, const char* state, float phase) {
    auto& animator = footballer.Require<engine::Animator>();
    animator.Play(state, phase);
    animator.SetSpeed(engine::LooksRandom().Real(0.9F, 1.1F));
}

const UserProfileData& OrPlayer(const UserProfileData* data) {
    return data ? *data : PlayerMNG::Required().GetUserProfileData();
}

// All have one face, and from the front the short cuts are the same: only another outline or colour tells them apart.
bool LooksLikePlayer(int teamID) {
    const auto outline = [](const std::string& hair) { return hair > "Pelo01" && hair < "Pelo05" ? "Pelo01" : hair; };
    constexpr float ClearlyOther = 0.4F;
    const UserProfileData& own = OrPlayer(nullptr);
    return outline(EnemyHair(teamID)) == outline(own.HairStyle) &&
           KitColours::GetEuclideanDistanceBetweenColors(EnemyHairColour(teamID),
                                                         Avatar3DMNG::HairColour(own.HairColor)) < ClearlyOther;
}

}  // namespace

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

bool Avatar3DMNG::HasModel(const std::string& item) { return IsItem(item); }

SceneObject* Avatar3DMNG::PlaceAvatarAppearancePreview(SceneObject& parent, const std::vector<std::string>& items) {
    SceneObject* footballer = PlaceAvatar(parent, false);
    for (const std::string& name : items)
        if (const auto* item = dynamic_cast<const ComprableApperance*>(ShopMNG::Required().FindComprable(name)))
            Change(*footballer, item->Category(), item->SpriteName());
    return footballer;
}

SceneObject* Avatar3DMNG::PlaceSoccerAvatarPrematch(SceneObject& parent, const std::string& plan, int opponentID,
                                                    bool isOpponent, float& phase) {
    RemoveAvatar(parent);
    SceneObject& footballer = *engine::Instantiate(PlayerModel, &parent);
    footballer.Require<engine::Animator>().SetPlan(plan);
    phase = phase < 0 ? engine::LooksRandom().Real(0, 1) : std::fmod(phase + 0.5F, 1.0F);
    PlayIdle(footballer, "Idle", phase);
    if (isOpponent) {
        constexpr int Apart = 3;  // one by one, most would come to the first hair that isn't short
        while (LooksLikePlayer(opponentID)) opponentID += Apart;
        SetRandomHair(footballer, opponentID);
        SetRandomFacialHair(footballer, opponentID);
        SetWhiteSkinColor(footballer);
    } else {
        UpdateAvatarNoClothes(footballer);
    }
    if (ChallengeMNG::IsHalloweenChallenge())
        ChangeTattoo(footballer, MaskedSkin(MaterialsMNG::AreSkeletons(!isOpponent)));
    Wear(footballer, ShoesPart, "BotasFutbol");
    const SceneObject& kit = *Wear(footballer, ShirtPart, "Equipacion");
    const MaterialsMNG& kits = MaterialsMNG::Required();
    kit.Find<Renderer>("Item:Equipacion")->SetAllMaterials(isOpponent ? kits.matEnemigo : kits.matAmigo);
    kit.Child("Item:NumeroTrasero")->SetActive(false);
    return &footballer;
}

void Avatar3DMNG::RemoveAvatar(SceneObject& parent) {
    if (SceneObject* before = parent.ChildOptional("PlayerModelEdit")) before->Destroy();
}

void Avatar3DMNG::Initialize(SceneObject& playerModel, bool soccer) {
    ResetAvatar(playerModel);
    soccer ? UpdateAvatarSoccer(playerModel) : UpdateAvatarAppearance(playerModel);
}

void Avatar3DMNG::ResetAvatar(SceneObject& playerModel) {
    const auto children = playerModel.Children();
    for (std::size_t i = FixedChildren; i < children.size(); ++i) children[i]->Destroy();
}

void Avatar3DMNG::UpdateAvatarNoClothes(SceneObject& playerModel, const UserProfileData* data) {
    const UserProfileData& look = OrPlayer(data);
    ResetAvatar(playerModel);
    ChangeHair(playerModel, look.HairStyle);
    ChangeFacialHair(playerModel, look.FacialHairStyle);
    ChangeHairColor(playerModel, look.HairColor);
    ChangeFacialHairColor(playerModel, look.FacialHairColor);
    ChangeTattoo(playerModel, look.Tattoo);
    ChangeSkinColor(playerModel, look.SkinColor);
}

void Avatar3DMNG::UpdateAvatarAppearance(SceneObject& playerModel, const UserProfileData* data) {
    const UserProfileData& look = OrPlayer(data);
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
    if (NameGen_LS* names = NameGen_LS::Instance()) {
        names->SetPlayerName(look.Name);
        names->RenderPlayerName();
    }
    // Of a club that this season doesn't hold his profile tells the kit: "RRGGBB,RRGGBB,pattern".
    const auto parts = engine::Split(look.ShirtColorData, ',');
    if (const EquipoBase* club = DataManager::Required().FindEquipo(look.Club)) {
        WearKit(playerModel, *club, look.Number);
    } else if (parts.size() == 3) {
        const Color border = Color::Parse("#" + parts[1]).value_or(engine::White);
        WearKit(playerModel, {Color::Parse("#" + parts[0]).value_or(engine::White), border, border,
                              static_cast<TipoEquipacion>(engine::ToInt(parts[2])), look.Number});
    }
    if (const SceneObject* boots = playerModel.ChildOptional(ShoesPart))
        boots->RequireInChildren<Renderer>(true).SetAllMaterials(
            MaterialsMNG::Required().GetBootsByName(look.Boots)->Copy());
}

void Avatar3DMNG::WearKit(SceneObject& playerModel, const EquipoBase& team, int number) {
    WearKit(playerModel, {team.ColorLocal1(), team.ColorLocal2(), team.ColorPantalon(), team.TipoEquipacion(), number});
}

void Avatar3DMNG::WearPlayedKit(SceneObject& playerModel, const EquipoBase& team, int number) {
    const engine::Material& played = *MaterialsMNG::Required().matAmigo;
    WearKit(playerModel, {played.GetColor("_ShirtColor"), played.GetColor("_BorderShirtColor"),
                          played.GetColor("_TrouserColor"), team.TipoEquipacion(), number});
}

// His kit is a copy of its own: that of the next match stays as it is.
void Avatar3DMNG::WearKit(SceneObject& playerModel, const Kit& kit) {
    for (const char* kind : {HatPart, ShirtPart, PantsPart}) Wear(playerModel, kind, " ");
    Wear(playerModel, ShoesPart, "BotasFutbol");
    const SceneObject* worn = Wear(playerModel, ShirtPart, "Equipacion");
    const Color letters = KitColours::NumberColour(kit.shirt);
    engine::Material& cloth = worn->Find<Renderer>("Item:Equipacion")->OwnMaterial();
    cloth.SetColor("_ShirtColor", kit.shirt);
    cloth.SetColor("_BorderShirtColor", kit.border);
    cloth.SetColor("_TrouserColor", kit.trousers);
    cloth.SetTexture("_ShirtTex", MaterialsMNG::GetTextureTShirt(kit.pattern));
    const NameGen_LS* names = NameGen_LS::Instance();
    const auto name = names ? names->NameGen_Player().TargetTexture() : nullptr;
    cloth.SetTexture("_DecalTex", name);
    cloth.SetColor("_DecalColor", name ? letters : engine::Clear);

    Renderer* number = worn->Find<Renderer>("Item:NumeroTrasero");
    number->Object().SetActive(kit.number > 0);
    if (kit.number > 0)
        number->OwnMaterial().SetTexture(
            "_MainTex",
            engine::Texture::Load(engine::format("Assets/ArtRes/Textures/Footballer/numbers/{:02}", kit.number)));
    number->OwnMaterial().SetColor("_Color", letters);
    if (auto* animator = playerModel.Get<engine::Animator>(); animator && animator->GetPlan())
        animator->SetPlan(FootballPlan);
}

// --- single items

void Avatar3DMNG::ChangeHat(SceneObject& playerModel, const std::string& name) {
    Wear(playerModel, HatPart, name);
    ArrangeHead(playerModel);
}
void Avatar3DMNG::ChangeHair(SceneObject& playerModel, const std::string& name) {
    const SceneObject* before = playerModel.ChildOptional(HairPart);
    const Color color = before ? before->RequireInChildren<Renderer>(true).SharedMaterial()->GetColor("_Color")
                               : HairColour(OrPlayer(nullptr).HairColor);
    Wear(playerModel, HairPart, name, UserProfileData::DefaultHairStyle);
    Tint(playerModel, HairPart, color);
    ArrangeHead(playerModel);
}
void Avatar3DMNG::ChangeFacialHair(SceneObject& playerModel, const std::string& name) {
    Wear(playerModel, FacialHairPart,
         name == UserProfileData::HiddenFacialHair ? UserProfileData::DefaultFacialHairStyle : name);
    Tint(playerModel, FacialHairPart, HairColour(OrPlayer(nullptr).FacialHairColor));
    ArrangeHead(playerModel);
}
void Avatar3DMNG::ChangeShirt(SceneObject& playerModel, const std::string& name) { Wear(playerModel, ShirtPart, name); }
void Avatar3DMNG::ChangePants(SceneObject& playerModel, const std::string& name) {
    Wear(playerModel, PantsPart, name, "PantalonCorto01");
}
void Avatar3DMNG::ChangeShoes(SceneObject& playerModel, const std::string& name) { Wear(playerModel, ShoesPart, name); }

void Avatar3DMNG::Change(SceneObject& playerModel, AppearanceElement element, const std::string& name) {
    switch (element) {
        case AppearanceElement::HairStyle:
            return ChangeHair(playerModel, name);
        case AppearanceElement::FacialFeatures:
            return ChangeFacialHair(playerModel, name);
        case AppearanceElement::Tattoo:
            return ChangeTattoo(playerModel, name);
        case AppearanceElement::Shirt:
            return ChangeShirt(playerModel, name);
        case AppearanceElement::Trousers:
            return ChangePants(playerModel, name);
        case AppearanceElement::Shoes:
            return ChangeShoes(playerModel, name);
        case AppearanceElement::Accesories:
            return ChangeHat(playerModel, name);
        case AppearanceElement::Number:
            return;
    }
}

void Avatar3DMNG::ChangeUser(SceneObject* playerModel, AppearanceElement element, const std::string& name) {
    UserProfileData& look = PlayerMNG::Required().GetUserProfileData();
    std::string* worn = look.WornItem(element);
    if (!worn) return;
    *worn = element == AppearanceElement::FacialFeatures && name == UserProfileData::HiddenFacialHair
                ? look.DefaultFacialHairStyle
                : name;
    // Clothes lie in the career's file, what belongs to his body among the settings.
    if (element <= AppearanceElement::Tattoo)
        look.SavePlayerPrefHairTattoo();
    else
        look.SaveEquippedAppearance();
    if (playerModel) Change(*playerModel, element, name);
}

// --- colours and skin

int Avatar3DMNG::ColourNumber(const std::string& name) {
    return name.starts_with("color") ? std::max(1, engine::ToInt(name.substr(5), 1)) : 1;
}
int Avatar3DMNG::SkinColourCount() { return static_cast<int>(SkinColorValues.size()); }
Color Avatar3DMNG::SkinColour(const std::string& name) { return Named(SkinColorValues, name); }
Color Avatar3DMNG::HairColour(const std::string& name) { return Named(HairColorValues, name); }
void Avatar3DMNG::ChangeSkinColor(SceneObject& playerModel, const std::string& name) {
    auto& body = playerModel.RequireInChildren<Renderer>(true);
    for (int part = 0; part < body.MaterialCount(); ++part) {
        engine::Material& skin = body.OwnMaterial(part);
        skin.SetColor("_Color", NeedWhiteColor(skin.GetTexture("_MainTex").get()) ? engine::White : SkinColour(name));
    }
}
void Avatar3DMNG::ChangeHairColor(SceneObject& playerModel, const std::string& name) {
    Tint(playerModel, HairPart, HairColour(name));
    Tint(playerModel, FringePart, HairColour(name));
}
void Avatar3DMNG::ChangeFacialHairColor(SceneObject& playerModel, const std::string& name) {
    Tint(playerModel, FacialHairPart, HairColour(name));
}

void Avatar3DMNG::ChageUserHairColor(SceneObject& playerModel, const std::string& name) {
    ChangeHairColor(playerModel, name);
    UserProfileData& look = PlayerMNG::Required().GetUserProfileData();
    look.HairColor = name;
    look.SavePlayerPrefHairTattoo();
}
void Avatar3DMNG::ChageUserFacialHairColor(SceneObject& playerModel, const std::string& name) {
    ChangeFacialHairColor(playerModel, name);
    UserProfileData& look = PlayerMNG::Required().GetUserProfileData();
    look.FacialHairColor = name;
    look.SavePlayerPrefHairTattoo();
}

bool Avatar3DMNG::IsATatooHalloween(const std::string& name) {
    return name.contains("Tattoo_05") || name.contains("Tattoo_06");
}

bool Avatar3DMNG::NeedWhiteColor(const engine::Texture* texture) {
    return texture && IsATatooHalloween(texture->Name());
}

bool Avatar3DMNG::IsSpecialHat(const std::string& hatName) {
    return hatName.contains("Mascara") || hatName.contains("GorroBarbaTrevolan");
}

std::shared_ptr<engine::Texture> Avatar3DMNG::GetTattooTexture(const std::string& tattoo, bool match) {
    const std::string plain = Skins + (match ? "TexturaCuerpo" : "Cuerpo");
    const std::string inked = Skins + (match ? "TexturaCuerpo_" : "Cuerpo256_") + tattoo;
    return engine::Texture::Load(engine::Texture::Has(inked) ? inked : plain);
}

// The head has no tattoos; the two skins of the masked ball cover it too.
void Avatar3DMNG::ChangeTattoo(SceneObject& playerModel, const std::string& name) {
    auto& body = playerModel.RequireInChildren<Renderer>(true);
    const auto texture = GetTattooTexture(name, false);
    const auto head = IsATatooHalloween(name) ? texture : GetTattooTexture(" ", false);
    for (int part = 0; part < body.MaterialCount(); ++part)
        body.OwnMaterial(part).SetTexture("_MainTex", part == 0 ? head : texture);
    ChangeSkinColor(playerModel, OrPlayer(nullptr).SkinColor);
}

// --- others

void Avatar3DMNG::SetRandomHair(SceneObject& playerModel, int teamID) {
    ChangeHair(playerModel, EnemyHair(teamID));
    Tint(playerModel, HairPart, EnemyHairColour(teamID));
}

void Avatar3DMNG::SetRandomFacialHair(SceneObject& playerModel, int teamID) {
    constexpr std::array Beards{"Barba01", "Barba02", "Bigote01"};
    constexpr int OneInFive = 5;
    if (teamID % OneInFive != OneInFive - 1) return;
    ChangeFacialHair(playerModel, Beards[static_cast<std::size_t>(teamID) % Beards.size()]);
    Tint(playerModel, FacialHairPart, EnemyHairColour(teamID));
}

void Avatar3DMNG::WearOwnLook(const SceneObject& matchFootballer, const UserProfileData& look) {
    const auto mesh = [&](const std::string& name) {
        SceneObject* part =
            engine::Trim(name).empty() ? nullptr : matchFootballer.DescendantOptional("Player:Geometria:" + name);
        return part ? part->Get<Renderer>() : nullptr;
    };
    const auto grow = [&](const std::string& style, const std::string& color) {
        Renderer* hair = mesh(style);
        if (!hair) return;
        hair->Object().SetActive(true);
        hair->OwnMaterial().SetColor("_Color", style.contains("Trevolan") ? engine::White : HairColour(color));
    };
    // The close crop would show through shaved sides.
    if (const Renderer* crop = mesh("LowMesh")) crop->Object().SetActive(false);
    grow(look.HairStyle, look.HairColor);
    grow(look.FacialHairStyle, look.FacialHairColor);
    PaintBody(matchFootballer, look.Tattoo, look.SkinColor);
}

void Avatar3DMNG::WearMaskedSkin(const SceneObject& matchFootballer, bool isSkeleton) {
    PaintBody(matchFootballer, MaskedSkin(isSkeleton), UserProfileData::DefaultSkinColor);
}

}  // namespace kickvane

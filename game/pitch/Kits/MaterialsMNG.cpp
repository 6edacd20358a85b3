#include "game/pitch/Kits/MaterialsMNG.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/EnumTable.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/graphics/Recent.h"
#include "engine/graphics/Renderer.h"
#include "engine/tasks/Waits.h"
#include "game/career/Challenges/ChallengeInfoState.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/World/Encuentro.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "game/pitch/Basics/NPCInfo.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Kits/NameGen_LS.h"
#include "game/pitch/Kits/NameRT_Generator.h"
#include "game/pitch/Kits/TeamMateLook.h"
#include "game/system/Device/QualityMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_LASTING(MaterialsMNG);

namespace {

constexpr const char* MaterialFolder = "Assets/ArtRes/Materials/";
constexpr const char* BootsFolder = "Assets/ArtRes/GameRes/bootstextures/Tex_";
constexpr const char* NumberFolder = "Assets/ArtRes/Textures/Footballer/numbers/";
constexpr const char* Meshes = "Player:Geometria:Geometria/Player:Geometria:";
constexpr int NumberCount = 99, BootsCount = 10, FlagCount = 4;
struct Pattern {
    const char *texture, *sprite;
    float share = 0.05F;  // of the shirt that it covers; the plain ones have collar and cuffs
};
constexpr EnumTable<TipoEquipacion, Pattern> Patterns{{{"kit_5_plain", "shirt_b_plain"},
                                                       {"kit_7_stripes", "shirt_b_stripes", 0.45F},
                                                       {"kit_3_sash", "shirt_b_sash", 0.2F},
                                                       {"kit_2_centre", "shirt_b_centre", 0.2F},
                                                       {"kit_4_hoops", "shirt_b_hoops", 0.5F},
                                                       {"kit_1_band", "shirt_b_band", 0.2F},
                                                       {"kit_6_sleeves", "shirt_b_sleeves", 0.15F},
                                                       {"kit_0_checks", "shirt_b_checks", 0.45F},
                                                       {"kit_8_training", "shirt_b_checks"}}};
// Files may name others.
const Pattern& PatternOf(TipoEquipacion type) {
    return Patterns[EnumName(type).empty() ? TipoEquipacion::Cuadros : type];
}

const EquipoBase& Team(int id) { return DataManager::Required().GetEquipo(id); }

KitColours::Team ColoursOf(const EquipoBase& team) {
    const float pattern = PatternOf(team.TipoEquipacion()).share;
    return {{team.ColorLocal1(), team.ColorLocal2(), team.ColorPantalon(), pattern},
            {team.ColorVisitante1(), team.ColorVisitante2(), team.ColorVisitante2(), pattern}};
}

// In events and in the first match the home side keeps to one kit: its first when it is the player's side.
bool HomeWearsSecond(const Encuentro& encuentro, bool wanted) {
    return ChallengeInfoState::IsChallengeMatch() || Surroundings::InTutorialMatch() ? !encuentro.PlayerIsLocal()
                                                                                     : wanted;
}

struct Worn {
    KitColours::Kit home, away;
};
Worn KitsOf(const Encuentro& encuentro, int choice) {
    const KitColours::Team home = ColoursOf(Team(encuentro.EquipoLocalID())),
                           away = ColoursOf(Team(encuentro.EquipoVisitanteID()));
    const bool homeSecond = HomeWearsSecond(encuentro, choice >= HOME_COLOR_VISITANTE_AND_AWAY_COLOR_LOCAL);
    const bool awaySecond =
        choice == HOME_COLOR_LOCAL_AND_AWAY_COLOR_VISITANTE || choice == HOME_COLOR_VISITANTE_AND_AWAY_COLOR_VISITANTE;
    return {homeSecond ? home.second : home.first, awaySecond ? away.second : away.first};
}

std::shared_ptr<Encuentro> FixtureToDress(bool isNextMatch) {
    if (ChallengeInfoState::IsChallengeState(ChallengeInfoState::ChallengeState::PreMatchChallengeMenu))
        return ChallengeMNG::Required().State().MatchData;
    if (const auto& running = PartidoMNG::Required().getCurrentEncuentro(); running && !isNextMatch) return running;
    return CompetitionManager::Required().TemporadaActual()->GetSiguienteEncuentroJugador();
}

Renderer* MeshOf(const SceneObject& footballer, const std::string& name) {
    return footballer.FindOptional<Renderer>(Meshes + name);
}
void Show(const SceneObject& footballer, const std::string& name, bool shown) {
    if (SceneObject* mesh = footballer.ChildOptional(Meshes + name)) mesh->SetActive(shown);
}
void Wear(const SceneObject& footballer, const std::string& name, const std::shared_ptr<Material>& material) {
    if (Renderer* mesh = MeshOf(footballer, name); mesh && material) mesh->SetAllMaterials(material);
}

std::shared_ptr<Material> MakeNumber(int dorsal) {
    auto number = Material::Load(std::string(MaterialFolder) + "matNumero")->Copy();
    number->SetTexture("_MainTex", Texture::Load(NumberFolder + format("{:02}", dorsal)));
    return number;
}
void WearNumber(const SceneObject& footballer, const std::shared_ptr<Material>& number, const Color& colour) {
    number->SetColor("_Color", colour);
    Wear(footballer, "NumeroTrasero", number);
    Wear(footballer, "NumeroPantalon", number);
}

}  // namespace

void MaterialsMNG::OnCreated() {
    const auto load = [](const char* name) { return Material::Load(std::string(MaterialFolder) + name); };
    matAmigo = load("matAmigo");
    matEnemigo = load("matEnemigo");
    matTShirtSpriteHome = load("matTShirtSpriteHome");
    matTShirtSpriteAway = load("matTShirtSpriteAway");
    // The stadium model wears these two.
    matCrowd = Material::Load("Assets/ArtRes/Models/Stadium/Crowd");
    matGrass = Material::Load("Assets/ArtRes/Models/Stadium/Grass");
    matFlags = load("matFlags");
    matFlags2 = load("matFlags2");
    matSmallFlags = load("matSmallFlags");
    matFlagsCrowd = load("matFlagsCrowd");
    matFlagsCrowd2 = load("matFlagsCrowd2");
    matBodyBlack = load("matBodyBlack");
    const auto boots = load("matBotas");
    NumerosAmigo.resize(NumberCount);
    NumerosEnemigo.resize(NumberCount);
    for (int i = 0; i < BootsCount; ++i) Botas.push_back(boots->Copy());
}

// --- which kit

int MaterialsMNG::ChooseColorShirt(const Encuentro& encuentro) const {
    const KitColours::Team home = ColoursOf(Team(encuentro.EquipoLocalID()));
    const auto worn = [&](bool second) { return HomeWearsSecond(encuentro, second) ? home.second : home.first; };
    return KitColours::ChooseColorShirt({worn(false), worn(true)}, ColoursOf(Team(encuentro.EquipoVisitanteID())),
                                        ChallengeInfoState::IsChallengeMatch());
}

std::optional<MaterialsMNG::Kits> MaterialsMNG::GetShirtAndTrousersColorsChoose(const Encuentro& encuentro,
                                                                                int choice) const {
    if (choice < -1 || choice > 3) return std::nullopt;
    const auto [home, away] = KitsOf(encuentro, choice == NULL_CASE ? ChooseColorShirt(encuentro) : choice);
    return Kits{home.shirt, home.border, away.shirt, away.border, home.trousers, away.trousers};
}

void MaterialsMNG::SetKit(Material& material, const Color& shirt, const Color& border, const Color& trousers,
                          const EquipoBase& team) const {
    material.SetColor("_ShirtColor", shirt);
    material.SetColor("_BorderShirtColor", border);
    material.SetColor("_TrouserColor", trousers);
    material.SetTexture("_ShirtTex", GetTextureTShirt(team.TipoEquipacion()));
}

void MaterialsMNG::Dress(const Kits& kits, const Encuentro& encuentro) {
    SetColorHomeTeamToCrowdAndFlags(kits.homeShirt, kits.homeBorder);
    const EquipoBase &home = Team(encuentro.EquipoLocalID()), &away = Team(encuentro.EquipoVisitanteID());
    m_homeTrousers = home.ColorPantalon();
    const bool local = encuentro.PlayerIsLocal();
    m_ownTeam = (local ? home : away).ID();
    m_rivalTeam = (local ? away : home).ID();
    SetKit(*(local ? matAmigo : matEnemigo), kits.homeShirt, kits.homeBorder, kits.homeTrousers, home);
    SetKit(*(local ? matEnemigo : matAmigo), kits.awayShirt, kits.awayBorder, kits.awayTrousers, away);
    playerMainColor = matAmigo->GetColor("_ShirtColor");
}

void MaterialsMNG::SetEquipaciones(const Encuentro& encuentro) {
    m_shirtColorElection = ChooseColorShirt(encuentro);
    Dress(*GetShirtAndTrousersColorsChoose(encuentro, m_shirtColorElection), encuentro);
}

const Material* MaterialsMNG::FindIcon(int teamID) const {
    return teamID == m_homeIconTeam   ? matTShirtSpriteHome.get()
           : teamID == m_awayIconTeam ? matTShirtSpriteAway.get()
                                      : nullptr;
}

void MaterialsMNG::SetIcons(const Kits& kits, const Encuentro& encuentro) {
    m_homeIconTeam = encuentro.EquipoLocalID();
    m_awayIconTeam = encuentro.EquipoVisitanteID();
    matTShirtSpriteHome->SetColor("_ColorA", kits.homeShirt);
    matTShirtSpriteHome->SetColor("_ColorB", kits.homeBorder);
    matTShirtSpriteAway->SetColor("_ColorA", kits.awayShirt);
    matTShirtSpriteAway->SetColor("_ColorB", kits.awayBorder);
    OnChangeEquipacionCallback();
}

void MaterialsMNG::SetupTShirtsSprites(const Encuentro& encuentro) {
    SetIcons(*GetShirtAndTrousersColorsChoose(encuentro, m_shirtColorElection), encuentro);
    playerMainColor = matAmigo->GetColor("_ShirtColor");
}

void MaterialsMNG::ChangeAllColorsMatTeams(const Encuentro& encuentro, int choice) {
    const std::optional<Kits> kits = GetShirtAndTrousersColorsChoose(encuentro, choice);
    if (!kits) return;
    Dress(*kits, encuentro);
    SetIcons(*kits, encuentro);
}

// Past those in which the sides couldn't be told apart, and those that are worn already.
int MaterialsMNG::NextCases() const {
    const auto match = FixtureToDress(true);
    const int chosen = ChooseColorShirt(*match);
    const auto kitsOf = [&](int cases) { return KitsOf(*match, (chosen + cases) % 4); };
    const Worn worn = kitsOf(m_casosEquipacion);
    const auto isNoChoice = [&](int cases) {
        const auto [home, away] = kitsOf(cases);
        return KitColours::LookAlike(home, away) || (home.shirt == worn.home.shirt && away.shirt == worn.away.shirt);
    };
    int next = m_casosEquipacion;
    do next = (next + 1) % 4;
    while (next != 0 && isNoChoice(next));
    return next;
}

void MaterialsMNG::ChangeEquipacion(int cases, bool isNextMatch) {
    const auto encuentro = FixtureToDress(isNextMatch);
    m_shirtColorElection = ChooseColorShirt(*encuentro);
    ChangeAllColorsMatTeams(*encuentro, (m_shirtColorElection + cases) % 4);
}

void MaterialsMNG::SetColorHomeTeamToCrowdAndFlags(const Color& shirt, const Color& border) {
    matCrowd->SetColor("_ColorA", KitColours::Muted(shirt));
    matCrowd->SetColor("_ColorB", KitColours::Muted(border));
    for (const MaterialPtr& flags : {matFlags, matFlagsCrowd}) {
        flags->SetColor("_ColorA", shirt);
        flags->SetColor("_ColorB", border);
    }
}

void MaterialsMNG::SetTShirtSpriteManually(const EquipoBase& team, Material& material) {
    material.SetColor("_ColorA", team.ColorLocal1());
    material.SetColor("_ColorB", team.ColorLocal2());
}

std::string MaterialsMNG::ShirtPicture(TipoEquipacion type) {
    return std::string("Assets/ArtRes/Textures/Footballer/") + PatternOf(type).texture;
}
MaterialsMNG::TexturePtr MaterialsMNG::GetTextureTShirt(TipoEquipacion type) {
    return Texture::Load(ShirtPicture(type));
}
std::string MaterialsMNG::GetSpriteTShirt(TipoEquipacion type) { return PatternOf(type).sprite; }

// --- who wears what

void MaterialsMNG::SetupEquipacion(SceneObject& jugador, int dorsal, NpcTeam team) {
    for (const char* hair : {"Pelo01", "Pelo02", "Pelo03", "Pelo04", "Nombre"}) Show(jugador, hair, false);
    Show(jugador, "LowMesh", true);
    TeamMateLook::Remove(jugador);
    const bool rival = team == NpcTeam::Defensor;
    const MaterialPtr& kit = rival ? matEnemigo : matAmigo;
    const Color numberColour = KitColours::NumberColour(kit->GetColor("_ShirtColor"));
    auto& numbers = rival ? NumerosEnemigo : NumerosAmigo;
    if (dorsal >= 1 && dorsal <= static_cast<int>(numbers.size())) {
        MaterialPtr& number = numbers[static_cast<std::size_t>(dorsal - 1)];
        if (!number) number = MakeNumber(dorsal);
        WearNumber(jugador, number, numberColour);
    }

    Wear(jugador, "PlayerEquipacion", kit);

    if (team != NpcTeam::PlayerPrincipal) {
        const bool isDark = dorsal % 3 == 0;
        if (isDark) Wear(jugador, "Player", matBodyBlack);
        TeamMateLook::Apply(jugador, rival ? m_rivalTeam : m_ownTeam, dorsal, isDark);
    } else if (!Surroundings::IsTraining()) {
        const MaterialPtr own = kit->Copy();
        ApplyPlayerNameDecal(*own, numberColour);
        Wear(jugador, "PlayerEquipacion", own);
    }
    SetBoots(jugador, dorsal, team);
    if (team == NpcTeam::PlayerPrincipal && !Surroundings::IsAlone())
        Avatar3DMNG::WearOwnLook(jugador, PlayerMNG::Required().GetUserProfileData());
    SetupHalloween(jugador, team);
    playerMainColor = matAmigo->GetColor("_ShirtColor");
}

// In the match of a Halloween event skeletons meet zombies; the clubs decide who is what.
void MaterialsMNG::SetupHalloween(const SceneObject& jugador, NpcTeam team) {
    if (ChallengeMNG::IsHalloweenChallenge())
        Avatar3DMNG::WearMaskedSkin(jugador, AreSkeletons(team != NpcTeam::Defensor));
}

bool MaterialsMNG::AreSkeletons(bool playersSide) {
    const auto& match = ChallengeMNG::Required().State().MatchData;
    const bool ownAreSkeletons = match && (match->EquipoLocalID() + match->EquipoVisitanteID()) % 2 == 0;
    return ownAreSkeletons == playersSide;
}

void MaterialsMNG::SetupPortero(SceneObject& portero) {
    // Bright, before the dark boards; the first that is clearly none of the players'.
    constexpr std::array Choices{Color{0.78F, 0.93F, 0.1F, 1}, Color{1, 0.48F, 0.05F, 1}, Color{1, 0.45F, 0.78F, 1},
                                 Color{0.68F, 0.4F, 1, 1}, Color{0.1F, 0.85F, 0.9F, 1}};
    constexpr float ClearlyOther = 0.5F;
    const auto distance = [this](const Color& shirt) {
        float least = 2;
        for (const MaterialPtr& kit : {matAmigo, matEnemigo})
            for (const char* part : {"_ShirtColor", "_BorderShirtColor"})
                least = std::min(least, KitColours::GetEuclideanDistanceBetweenColors(shirt, kit->GetColor(part)));
        return least;
    };
    const auto* found = std::ranges::find_if(Choices, [&](const Color& one) { return distance(one) >= ClearlyOther; });
    const Color shirt = Surroundings::IsTraining() ? Choices[2]  // there is no other side, and trees behind the goal
                        : found != Choices.end()   ? *found
                                                   : *std::ranges::max_element(Choices, {}, distance);
    SetupEquipacion(portero, 1, NpcTeam::Defensor);
    WearNumber(portero, MakeNumber(1), KitColours::LightNumber);
    const MaterialPtr kit = matEnemigo->Copy();
    kit->SetColor("_ShirtColor", shirt);
    kit->SetColor("_BorderShirtColor", shirt * Color{0.75F, 0.75F, 0.75F, 1});
    kit->SetColor("_TrouserColor", shirt * Color{0.35F, 0.35F, 0.35F, 1});
    kit->SetTexture("_ShirtTex", GetTextureTShirt(TipoEquipacion::LisaMangasDistintas));
    Wear(portero, "PlayerEquipacion", kit);
    Show(portero, "Guantes", true);
}

void MaterialsMNG::ApplyPlayerNameDecal(Material& shirt, const Color& numberColour) {
    shirt.SetTexture("_DecalTex", nullptr);
    shirt.SetColor("_DecalColor", Clear);
    const NameGen_LS* names = NameGen_LS::Instance();
    if (!names) {
        if (!Surroundings::IsAlone() && Surroundings::IsMatch())
            LogWarning("[MaterialsMNG] RT_NamePlayer 未找到，跳过背号贴花。");
        return;
    }
    shirt.SetTexture("_DecalTex", names->NameGen_Player().TargetTexture());
    shirt.SetColor("_DecalColor", numberColour);
}

void MaterialsMNG::SetBoots(SceneObject& jugador, int dorsal, NpcTeam team) {
    if (team == NpcTeam::PlayerPrincipal) {
        UpdatePlayerBoots();
        Wear(jugador, "Botas", Botas.front());
        return;
    }
    const DeviceQuality device = QualityMNG::Required().GetDeviceQuality();
    const int most = device == DeviceQuality::Low      ? 6
                     : device == DeviceQuality::Medium ? 8
                                                       : static_cast<int>(Botas.size());
    Wear(jugador, "Botas", Botas[static_cast<std::size_t>(1 + dorsal % (most - 1))]);
}

Task<> MaterialsMNG::InitializeBoots() {
    struct Range {
        const char* kind;
        int count;
    };
    for (const Range& range : {Range{"Boots_Common_0", 8}, Range{"Boots_Epic_0", 4}, Range{"Boots_Special_0", 7}})
        for (int number = 1; number <= range.count; ++number) {
            const std::string key = range.kind + std::to_string(number);
            if (const TexturePtr texture = Texture::Load(BootsFolder + key)) m_bootsTextures[key] = texture;
            co_await NextFrame();
        }
    UpdatePlayerBoots();
    std::vector<TexturePtr> all;
    for (const auto& [key, texture] : m_bootsTextures) all.push_back(texture);
    // The second pair stays as it was loaded, in BOOTS_BASE.
    for (std::size_t i = 2; i < Botas.size() && !all.empty(); ++i)
        Botas[i]->SetTexture("_MainTex", LooksRandom().Pick(all));
    m_bootsTexturesReady = true;
}

Task<> MaterialsMNG::SetupMainPlayerAsync(SceneObject* figure) {
    if (!figure) co_return;
    const Ref<SceneObject> player = figure;
    co_await WaitBootsTexturesReadyAsync();
    if (player) SetupEquipacion(*player, PlayerMNG::Required().TShirtNumber(), NpcTeam::PlayerPrincipal);
}

Task<> MaterialsMNG::LateSetupEquipacion(Ref<SceneObject> figure) {
    for (int frame = 0; frame < 2; ++frame) co_await EndOfFrame();
    if (figure) SetupEquipacion(*figure, PlayerMNG::Required().TShirtNumber(), NpcTeam::PlayerPrincipal);
}

Task<> MaterialsMNG::WaitBootsTexturesReadyAsync() {
    constexpr double MostSeconds = 15;
    const double since = Clock::RealTime();
    while (!m_bootsTexturesReady) {
        if (Clock::RealTime() - since >= MostSeconds) {
            LogWarning("[MaterialsMNG] 球鞋贴图加载超时，将使用材质上已有贴图。");
            co_return;
        }
        co_await NextFrame();
    }
}

MaterialsMNG::TexturePtr MaterialsMNG::BootsTexture(const std::string& key) const {
    const auto found = m_bootsTextures.find(key);
    if (found != m_bootsTextures.end()) return found->second;
    const auto base = m_bootsTextures.find(BOOTS_BASE);
    return base == m_bootsTextures.end() ? nullptr : base->second;
}

namespace {
// "Item_Boots_Epic_01" wears the texture "Boots_Epic_01".
std::string KeyOf(const Comprable* boots) {
    return boots ? ReplaceAll(boots->SpriteName(), "Item_", "") : MaterialsMNG::BOOTS_BASE;
}
}  // namespace

std::string MaterialsMNG::WornBootsKey() const {
    return KeyOf(Surroundings::IsAlone() ? nullptr : ItemsMNG::Required().GetCurrentEquipedBoots());
}

void MaterialsMNG::UpdatePlayerBoots() {
    if (const TexturePtr texture = BootsTexture(WornBootsKey())) Botas.front()->SetTexture("_MainTex", texture);
}
MaterialsMNG::MaterialPtr MaterialsMNG::GetPlayerBoots() {
    UpdatePlayerBoots();
    return Botas.front();
}
MaterialsMNG::MaterialPtr MaterialsMNG::GetBootsByName(const std::string& boots) {
    const Comprable* item = boots.empty() ? nullptr : ShopMNG::Required().FindComprable(boots);
    const TexturePtr texture = item || boots.empty() ? BootsTexture(KeyOf(item)) : nullptr;
    if (!texture) return GetPlayerBoots();
    Botas.front()->SetTexture("_MainTex", texture);
    return Botas.front();
}
MaterialsMNG::MaterialPtr MaterialsMNG::GetRandomBoots() const { return LooksRandom().Pick(Botas); }

void MaterialsMNG::SetTrainingTshirt() {
    matAmigo->SetColor("_ShirtColor", *Color::Parse("#D3D5D2FF"));
    matAmigo->SetColor("_BorderShirtColor", *Color::Parse("#FF8B01FF"));
    matAmigo->SetColor("_TrouserColor", *Color::Parse("#313B3DFF"));
    matAmigo->SetTexture("_ShirtTex", GetTextureTShirt(TipoEquipacion::Entrenamiento));
    matAmigo->SetTexture("_DecalTex", nullptr);
    for (const MaterialPtr& number : NumerosAmigo)  // they had the colour for the kit before it
        if (number) number->SetColor("_Color", KitColours::DarkNumber);
    auto* boots = ComponentOf<Renderer>(Scenes::Find(std::string(Meshes) + "Botas"));
    if (!boots) {
        LogWarning("[MaterialsMNG] SetTrainingTshirt: 未找到 Player:Geometria:...:Botas，跳过球鞋材质绑定。");
        return;
    }
    UpdatePlayerBoots();
    boots->SetAllMaterials(Botas.front());
}

// --- the stadium

void MaterialsMNG::SetupFlags(SceneObject* banderas, SceneObject* banderasAnim) {
    RandomStream& random = LooksRandom();
    const int first = random.Int(0, FlagCount);
    int second = std::min(first + random.Int(1, 3), FlagCount - 1);
    while (second == first) second = random.Int(0, FlagCount);
    const auto texture = [](int number) {
        return Texture::Load("Assets/ArtRes/Textures/Stadium/flag_" + std::to_string(number + 1));
    };
    const Color a = matFlags->GetColor("_ColorA");
    Color b = matFlags->GetColor("_ColorB");
    constexpr float Alike = 0.2F;
    if (KitColours::GetEuclideanDistanceBetweenColors(a, b) < Alike) b = m_homeTrousers;
    const auto wave = [&](const MaterialPtr& material, int flag) {
        material->SetColor("_ColorA", a);
        material->SetColor("_ColorB", b);
        material->SetTexture("_MainTex", texture(flag));
    };
    wave(matFlags, first);
    wave(matFlags2, second);
    wave(matFlagsCrowd, first);
    wave(matFlagsCrowd2, second);
    matSmallFlags->SetColor("_ColorA", a);
    matSmallFlags->SetColor("_ColorB", b);
    const auto either = [&random](const MaterialPtr& one, const MaterialPtr& other) {
        return random.Int(0, 2) ? one : other;
    };
    if (banderas)
        for (Renderer* flag : banderas->GetAllInChildren<Renderer>(true))
            flag->SetAllMaterials(flag->Name().find("grid") != std::string::npos ? matSmallFlags
                                                                                 : either(matFlags, matFlags2));
    if (banderasAnim)
        for (Renderer* flag : banderasAnim->GetAllInChildren<Renderer>(true))
            flag->SetAllMaterials(either(matFlagsCrowd, matFlagsCrowd2));
}

void MaterialsMNG::SetupGrass(int homeID) {
    const auto divisible = [homeID](int by) { return homeID % by == 0; };
    const int pattern = divisible(2) ? (divisible(3) || divisible(4) ? 3 : 0) : (divisible(3) || divisible(5) ? 2 : 1);
    const std::string picture = "Assets/ArtRes/Textures/Stadium/grass_pattern_" + std::to_string(pattern + 1);
    matGrass->SetTexture("_PatternTex", Texture::Load(picture));
    Run(PreloadTexture(picture, 1));  // the newspaper's photo shows it again
}

}  // namespace kickvane

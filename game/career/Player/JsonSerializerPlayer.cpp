// The footballer himself: figures, relations, skills and training.
#include "engine/core/EnumNames.h"
#include "engine/core/Text.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Basics/JsonLists.h"

namespace kickvane {

using engine::Json;

namespace {

constexpr auto SkillNames = engine::EnumNames<SkillTypes>;
constexpr std::array LevelNames{"LevelPotencia", "LevelTecnica", "LevelTiros", "LevelVision"};
constexpr std::array WeekNames{"lJorPotencia", "lJorTecnica", "lJorTirosLibres", "lJorVision"};

SkillTypes SkillOf(const std::string& name) {
    if (const auto skill = engine::EnumNamed<SkillTypes>(name); skill && skill != SkillTypes::None) return *skill;
    throw engine::JsonError(engine::format("'{}' is no skill", name));
}

}  // namespace

Json JsonSerializer::SerializePlayerStats(const PlayerMNG& player) {
    const PlayerMNG::Stats& stats = player.GetStats();
    return Json::Object()
        .Set("Level", stats.level)
        .Set("CurrentEXP", stats.experience)
        .Set("MaxEXP", stats.maxExp)
        .Set("Strenght", stats.strength)
        .Set("Status", stats.status == StatusPlayer::InitialBonus ? "InitialBonus" : "Normal")
        .Set("Coins", stats.coins)
        .Set("Gems", stats.gems)
        .Set("ForceSub", stats.forceSub)
        .Set("FixturesNegotiationRemaining", stats.fixturesRemaining)
        .Set("NegotiationRetriesRemaining", stats.retriesRemaining)
        .Set("FirstTimeNotSummoned", stats.firstTimeNotSummoned);
}

void JsonSerializer::DeserializePlayerStats(const Json& node) {
    if (!node.IsObject()) throw engine::JsonError("The footballer's figures are no object");
    PlayerMNG::Required().Init(
        {.level = node["Level"].Int(),
         .experience = node["CurrentEXP"].Int(),
         .maxExp = node["MaxEXP"].Int(),
         .coins = node["Coins"].Int(),
         .gems = node["Gems"].Int(20),
         .strength = node["Strenght"].Int(),
         .status = node["Status"].Text() == "InitialBonus" ? StatusPlayer::InitialBonus : StatusPlayer::Normal,
         .forceSub = node["ForceSub"].Flag(),
         .fixturesRemaining = node["FixturesNegotiationRemaining"].Int(),
         .retriesRemaining = node["NegotiationRetriesRemaining"].Int(),
         .firstTimeNotSummoned = node["FirstTimeNotSummoned"].Int()});
}

Json JsonSerializer::SerializePlayerEnergy(const PlayerMNG& player) {
    return Json::Object().Set("EnergyPieces", player.EnergyPieces());
}

void JsonSerializer::DeserializePlayerEnergy(const Json& node) {
    PlayerMNG::Required().SetEnergyPiecesWithoutSave(node["EnergyPieces"].Int(PlayerMNG::MaxEnergyPieces));
}

Json JsonSerializer::SerializeRelaciones(const RelacionesMNG& relaciones) {
    return Json::Object()
        .Set("entrenador", relaciones.Entrenador())
        .Set("equipo", relaciones.Equipo())
        .Set("fans", relaciones.Fans())
        .Set("entrenadorSeleccion", relaciones.EntrenadorSeleccion())
        .Set("equipoSeleccion", relaciones.EquipoSeleccion())
        .Set("fansSeleccion", relaciones.FansSeleccion())
        .Set("novia", 0)
        .Set("noviaActual", 0)
        .Set("sponsors", relaciones.getPatrocinadores())
        .Set("EntrenosMAX", relaciones.EntrenamientosMax())
        .Set("LastFixtureGirlfriendImprovedRelation", 0);
}

RelacionesSavedData JsonSerializer::DeserializeRelaciones(const Json& node) {
    const auto whole = [&](const char* name) { return engine::ToWhole(node[name].Double()); };
    return {.trainer = whole("entrenador"),
            .team = whole("equipo"),
            .fans = whole("fans"),
            .nat_trainer = whole("entrenadorSeleccion"),
            .nat_team = whole("equipoSeleccion"),
            .nat_fans = whole("fansSeleccion"),
            .sponsors = whole("sponsors"),
            .maxTrainings = node["EntrenosMAX"].Int()};
}

Json JsonSerializer::SerializeHabilidades(const HabilidadesMNG& habilidades) {
    const HabilidadesMNG::SavedData data = habilidades.GetSavedData();
    Json node = Json::Object();
    for (std::size_t i = 0; i < 4; ++i) node.Set(SkillNames[i], data.skills[i]);
    for (std::size_t i = 0; i < 4; ++i) node.Set(WeekNames[i], data.lastWeeks[i]);
    return node.Set("EntrenamientosMax", data.trainingsLeft);
}

void JsonSerializer::DeserializeAbility(const Json& node) {
    HabilidadesMNG::SavedData data;
    for (std::size_t i = 0; i < 4; ++i) {
        data.skills[i] = node[SkillNames[i]].Float();
        data.lastWeeks[i] = node[WeekNames[i]].Int();
    }
    data.trainingsLeft = node["EntrenamientosMax"].Int();
    HabilidadesMNG::Required().setSavedData(data);
}

Json JsonSerializer::SerializeEntrenamientos(const EntrenamientoMNG& entrenamientos) {
    Json node = Json::Object(), collected = Json::List();
    for (std::size_t i = 0; i < 4; ++i) {
        const auto skill = static_cast<SkillTypes>(i);
        std::string stars;
        for (const int level : entrenamientos.GetLevels(skill))
            stars += engine::format("{}{}", stars.empty() ? "" : ",", level);
        node.Set(LevelNames[i], stars);
        collected.Add(Json::Object()
                          .Set("Skill", SkillNames[i])
                          .Set("Levels", WriteInts(entrenamientos.CollectedRewards(skill))));
    }
    return node.Set("CollectedRewards", std::move(collected));
}

void JsonSerializer::DeserializeEntrenamientos(const Json& node) {
    EntrenamientoMNG& training = EntrenamientoMNG::Required();
    for (std::size_t i = 0; i < 4; ++i) {
        const auto stars = engine::Split(node[LevelNames[i]].Text(), ',');
        EntrenamientoMNG::Levels levels{};
        for (std::size_t level = 0; level < std::min(stars.size(), levels.size()); ++level)
            levels[level] = std::clamp(engine::ToInt(stars[level]), 0, 3);
        training.SetLevels(static_cast<SkillTypes>(i), levels);
    }
    for (const Json& entry : node["CollectedRewards"].Items())
        for (const Json& level : entry["Levels"].Items())
            training.AddCollectedReward(SkillOf(entry["Skill"].Text()), level.Int());
}

}  // namespace kickvane

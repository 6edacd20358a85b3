#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "engine/storage/Json.h"
#include "game/career/Tactics/Boosters.h"

namespace kickvane {

class Achievement;
class AgentePersonalMNG;
class BebidasMNG;
class BoostersMNG;
class Calendario;
class Clasificacion;
class CompeticionBase;
class CompetitionsGroup;
class Contract;
class DrinksManager;
class EntrenadorPersonalMNG;
class EntrenamientoMNG;
class EquipoBase;
class HabilidadesMNG;
class ItemsMNG;
class LujoMNG;
class PatrocinadoresMNG;
class PlayerMNG;
class Profile;
class RelacionesMNG;
class Temporada;
class XPBooster;
struct AchievementProgress;
struct CompetitionHistory;
struct PatrocinadoresSavedData;
struct RelacionesSavedData;
struct Statistics;
struct UnlockedItem;

// Most saved records as JSON and back, with the names, the order and the texts of their files.
// All values are written as texts. A missing member reads as 0, false, an empty list or an empty text; a list or an
// object where a text is, or a text where a list is, raises an error to whoever owns the file. Each family of records
// has a .cpp file of its own: JsonSerializerWorld.cpp, JsonSerializerSeason.cpp ...
class JsonSerializer {
public:
    JsonSerializer() = delete;

    // --- teams and competitions
    static engine::Json SerializeEquipo(const EquipoBase& equipo);
    static std::shared_ptr<EquipoBase> DeserializeEquipo(const engine::Json& node);
    static engine::Json SerializeCompeticion(const CompeticionBase& competicion);
    // None for a kind that there is not.
    static std::shared_ptr<CompeticionBase> DeserializeCompeticion(const engine::Json& node);
    static engine::Json SerializeCalendario(const Calendario& calendario);
    static Calendario DeserializeCalendario(const engine::Json& node);
    static engine::Json SerializeClasificacion(const Clasificacion& clasificacion);
    static Clasificacion DeserializeClasificacion(const engine::Json& node);

    // --- the season and the footballer's records in it
    static engine::Json SerializeTemporada(const Temporada& temporada);
    static std::unique_ptr<Temporada> DeserializeTemporada(const engine::Json& node);
    static engine::Json SerializeCompetitionsGroup(const CompetitionsGroup& group);
    static std::shared_ptr<CompetitionsGroup> DeserializeCompetitionsGroup(const engine::Json& node);
    static engine::Json SerializeStatistics(const Statistics& statistics);
    static Statistics DeserializeStatistics(const engine::Json& node);
    static engine::Json SerializeCompetitionHistory(const CompetitionHistory& history);
    static CompetitionHistory DeserializeCompetitionHistory(const engine::Json& node);

    // --- the career's records
    static engine::Json SerializeProfile(const Profile& profile);
    static std::unique_ptr<Profile> DeserializeProfile(const engine::Json& node);
    static engine::Json SerializePlayerStats(const PlayerMNG& player);
    static void DeserializePlayerStats(const engine::Json& node);
    static engine::Json SerializePlayerEnergy(const PlayerMNG& player);
    static void DeserializePlayerEnergy(const engine::Json& node);
    static engine::Json SerializeRelaciones(const RelacionesMNG& relaciones);
    static RelacionesSavedData DeserializeRelaciones(const engine::Json& node);
    static engine::Json SerializePatrocinadores(const PatrocinadoresMNG& patrocinadores);
    static PatrocinadoresSavedData DeserializeSponsors(const engine::Json& node);
    static engine::Json SerializeContract(const Contract& contract);
    static std::unique_ptr<Contract> DeserializeContract(const engine::Json& node);
    static engine::Json SerializeHabilidades(const HabilidadesMNG& habilidades);
    static void DeserializeAbility(const engine::Json& node);
    static engine::Json SerializeEntrenamientos(const EntrenamientoMNG& entrenamientos);
    static void DeserializeEntrenamientos(const engine::Json& node);

    // --- things that he owns
    static engine::Json SerializeAgentes(const AgentePersonalMNG& agentes);
    static void DeserializeAgente(const engine::Json& node);
    static engine::Json SerializeEntrenadores(const EntrenadorPersonalMNG& entrenadores);
    static void DeserializeEntrenador(const engine::Json& node);
    static engine::Json SerializeBotas(const ItemsMNG& items);
    static void DeserializeBoots(const engine::Json& node);
    static engine::Json SerializeLujos(const LujoMNG& lujo);
    static void DeserializeLujo(const engine::Json& node);
    static engine::Json SerializeDrinks(const BebidasMNG& bebidas);
    static void DeserializeDrinks(const engine::Json& node);

    // --- boosters, the shop's lists, timers
    static engine::Json SerializeBoosters(const BoostersMNG& boosters);
    // Each reads one of the record's three lists.
    static engine::OrderedMap<Boosters::Type, Boosters> DeserializeBoosters(const engine::Json& list);
    static std::map<BoosterSlot::Sockets, Boosters::Type> DeserializeSlots(const engine::Json& list);
    static std::map<BoosterSlot::Sockets, BoosterSlot::Type> DeserializeSlotsState(const engine::Json& list);
    static engine::Json SerializeXPBooster(const std::vector<std::shared_ptr<XPBooster>>& boosters);
    static std::vector<std::shared_ptr<XPBooster>> DeserializeXPBooster(const engine::Json& node);
    static engine::Json SerializeEnergyBuff(const DrinksManager& drinks);
    static void DeserializeEnergyBuff(const engine::Json& node);
    static engine::Json SerializeUnlockedProducts(const std::vector<UnlockedItem>& items);
    static void DeserializeUnlockedItems(const engine::Json& node);
    static engine::Json SerializeDailyPurchasedProducts(const engine::OrderedMap<std::string, int>& purchases);
    static void DeserializePurchasedItems(const engine::Json& node);
    // The start of the older counter of energy.
    static engine::Json SerializeEnergyRecovery(const std::string& time);
    static std::string DeserializeEnergyRecovery(const engine::Json& node);
    // The texts of the free and the scorer's box.
    static engine::Json SerializeRewards(const std::array<std::string, 2>& texts);
    static std::array<std::string, 2> DeserializeRewards(const engine::Json& node);

    // --- achievements and the newspaper
    static engine::Json SerializePlayerAchievements(const std::vector<Achievement*>& achievements);
    static std::vector<AchievementProgress> DeserializePlayerAchievements(const engine::Json& node);
    // One row of the shipped table; none for a row that is left out.
    static std::unique_ptr<Achievement> DeserializeAchievement(const engine::Json& node);
    static std::map<std::string, std::string> DesearilizeHighlight(const engine::Json& node);  // text by language
};

}  // namespace kickvane

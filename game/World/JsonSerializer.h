#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/storage/Json.h"

namespace kickvane {

class AgentePersonalMNG;
class Calendario;
class Clasificacion;
class CompeticionBase;
class CompetitionsGroup;
class Contract;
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
struct CompetitionHistory;
struct Statistics;

// Every saved record as JSON and back: the one place that decides the names, the order and the texts of the save files.
// All values are written as texts. A missing member reads as 0, false, an empty list or an empty text; a list or an object
// where a text is, or a text where a list is, raises an error to whoever owns the file.
// Each family of records has a .cpp file of its own: JsonSerializerWorld.cpp, JsonSerializerSeason.cpp ...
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

    // --- the career's records (their owners add the remaining operations here)
    static engine::Json SerializeProfile(const Profile& profile);
    static std::unique_ptr<Profile> DeserializeProfile(const engine::Json& node);
    static engine::Json SerializePlayerStats(const PlayerMNG& player);
    static void DeserializePlayerStats(const engine::Json& node);
    static engine::Json SerializePlayerEnergy(const PlayerMNG& player);
    static void DeserializePlayerEnergy(const engine::Json& node);
    static engine::Json SerializeRelaciones(const RelacionesMNG& relaciones);
    static engine::Json SerializePatrocinadores(const PatrocinadoresMNG& patrocinadores);
    static engine::Json SerializeContract(const Contract& contract);
    static std::unique_ptr<Contract> DeserializeContract(const engine::Json& node);
    static engine::Json SerializeHabilidades(const HabilidadesMNG& habilidades);
    static void DeserializeAbility(const engine::Json& node);

    // --- things that he owns
    static engine::Json SerializeAgentes(const AgentePersonalMNG& agentes);
    static void DeserializeAgente(const engine::Json& node);
    static engine::Json SerializeEntrenadores(const EntrenadorPersonalMNG& entrenadores);
    static void DeserializeEntrenador(const engine::Json& node);
    static engine::Json SerializeBotas(const ItemsMNG& items);
    static void DeserializeBoots(const engine::Json& node);
    static engine::Json SerializeLujos(const LujoMNG& lujo);
    static void DeserializeLujo(const engine::Json& node);
};

}  // namespace kickvane

#include "engine/core/Text.h"
#include "game/career/Competitions/CompetitionHistory.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Basics/JsonLists.h"

// The season and the footballer's records in it.
namespace kickvane {

using engine::Json;

// The members that are whole numbers, in their order.
static constexpr std::pair<const char*, int TemporadaData::*> Counters[] = {
    {"AñoActual", &TemporadaData::añoActual},
    {"SemanasTotales", &TemporadaData::semanasTotales},
    {"PartidosAcumulados", &TemporadaData::partidosAcumuladosCarrera},
    {"SemanaActualTemporada", &TemporadaData::semanaActualTemporada},
    {"SemanaActualJugador", &TemporadaData::semanaActualJugador},
    {"IndiceSiguienteCompeticionTemporada", &TemporadaData::indiceSiguienteCompeticionTemporada},
    {"IndiceSiguienteCompeticionJugador", &TemporadaData::indiceSiguienteCompeticionJugador},
};

static Json WriteWeeks(const WeekCalendar& calendario) {
    Json list = Json::List();
    for (const auto& [week, competiciones] : calendario)
        list.Add(Json::Object().Set("Semana", week).Set("ListaCompeticiones", WriteInts(competiciones)));
    return list;
}

static WeekCalendar ReadWeeks(const Json& list) {
    WeekCalendar calendario;
    for (const Json& node : list.Items())
        if (!calendario.emplace(node["Semana"].Int(), ReadInts(node["ListaCompeticiones"])).second)
            throw engine::JsonError(engine::format("the season's week {} is there twice", node["Semana"].Int()));
    return calendario;
}

Json JsonSerializer::SerializeTemporada(const Temporada& temporada) {
    const TemporadaData& data = temporada.Data();
    Json node = Json::Object(), pending = Json::List(), groups = Json::List();
    for (const auto& [name, counter] : Counters) node.Set(name, data.*counter);
    for (const PromocionPendiente& one : data.promocionesPendientes)
        pending.Add(Json::Object().Set("EquipoID", one.EquipoID).Set("OrigenID", one.OrigenID));
    for (const auto& [nameID, group] : data.competitionGroups) groups.Add(SerializeCompetitionsGroup(*group));
    node.Set("TemporadaJugadorFinalizada", data.temporadaJugadorFinalizada)
        .Set("CompeticionesVisibles", WriteInts(data.competicionesVisibles))
        .Set("CalendarioTemporada", WriteWeeks(data.calendarioTemporada))
        .Set("CalendarioJugador", WriteWeeks(data.calendarioJugador))
        .Set("PromocionesPendientes", std::move(pending))
        .Set("CompetitionGroups", std::move(groups));
    return node;
}

std::unique_ptr<Temporada> JsonSerializer::DeserializeTemporada(const Json& node) {
    TemporadaData data;
    for (const auto& [name, counter] : Counters) data.*counter = node[name].Int(data.*counter);
    data.temporadaJugadorFinalizada = node["TemporadaJugadorFinalizada"].Flag();
    data.competicionesVisibles = ReadInts(node["CompeticionesVisibles"]);
    data.calendarioTemporada = ReadWeeks(node["CalendarioTemporada"]);
    data.calendarioJugador = ReadWeeks(node["CalendarioJugador"]);
    for (const Json& one : node["PromocionesPendientes"].Items())
        data.promocionesPendientes.push_back({one["EquipoID"].Int(), one["OrigenID"].Int()});
    for (const Json& one : node["CompetitionGroups"].Items()) {
        auto group = DeserializeCompetitionsGroup(one);
        auto& place = data.competitionGroups[group->NameID()];
        if (place) throw engine::JsonError(engine::format("the competition {} is there twice", group->NameID()));
        place = std::move(group);
    }
    return std::make_unique<Temporada>(std::move(data));
}

// --- statistics. A group's and a career's have names of their own for the same things.

static constexpr std::pair<const char*, int CompetitionStatistics::*> GroupCounters[] = {
    {"Goals", &CompetitionStatistics::Goals},
    {"Passes", &CompetitionStatistics::Passes},
    {"Assists", &CompetitionStatistics::Assists},
    {"Hattrick", &CompetitionStatistics::Hattricks},
    {"StarMan", &CompetitionStatistics::Starman},
    {"Qualification", nullptr},  // the sum of the ratings
    {"BestGoal", &CompetitionStatistics::BestGoal},
    {"BestPass", &CompetitionStatistics::BestPass},
    {"StartingMatches", &CompetitionStatistics::StartingMatches},
    {"SubstituteMatches", &CompetitionStatistics::SubstituteMatches},
    {"TotalMatches", &CompetitionStatistics::Matches},
};
static constexpr std::pair<const char*, int Statistics::*> CareerCounters[] = {
    {"Matches", &Statistics::Matches},
    {"Goals", &Statistics::Goals},
    {"Hattricks", &Statistics::Hattricks},
    {"Passes", &Statistics::Passes},
    {"Assists", &Statistics::Assists},
    {"Starman", &Statistics::Starman},
    {"CumulativeScore", nullptr},
    {"BestGoal", &Statistics::BestGoal},
    {"BestPass", &Statistics::BestPass},
    {"MatchesWon", &Statistics::MatchesWon},
    {"MatchesDraw", &Statistics::MatchesDraw},
    {"MatchesLost", &Statistics::MatchesLost},
};
// A group keeps no results.
static_assert(std::size(CareerCounters) == sizeof(Statistics) / sizeof(int) &&
                  std::size(GroupCounters) + 3 == sizeof(CompetitionStatistics) / sizeof(int),
              "what has no name in these lists is lost when the game closes");

template <typename Record, std::size_t N>
static Json WriteCounters(const Record& record, const std::pair<const char*, int Record::*> (&counters)[N]) {
    Json node = Json::Object();
    for (const auto& [name, counter] : counters)
        counter ? node.Set(name, record.*counter) : node.Set(name, record.CumulativeScore);
    return node;
}

template <typename Record, std::size_t N>
static Record ReadCounters(const Json& node, const std::pair<const char*, int Record::*> (&counters)[N]) {
    Record record;
    for (const auto& [name, counter] : counters)
        if (counter)
            record.*counter = node[name].Int(record.*counter);
        else
            record.CumulativeScore = node[name].Float();
    return record;
}

Json JsonSerializer::SerializeStatistics(const Statistics& statistics) {
    return WriteCounters(statistics, CareerCounters);
}

Statistics JsonSerializer::DeserializeStatistics(const Json& node) { return ReadCounters(node, CareerCounters); }

Json JsonSerializer::SerializeCompetitionsGroup(const CompetitionsGroup& group) {
    return Json::Object()
        .Set("NameID", group.NameID())
        .Set("CompetitionPhases", WriteInts(group.CompetitionPhases()))
        .Set("Statistics", WriteCounters(group.Statistics(), GroupCounters));
}

std::shared_ptr<CompetitionsGroup> JsonSerializer::DeserializeCompetitionsGroup(const Json& node) {
    return std::make_shared<CompetitionsGroup>(node["NameID"].Int(), ReadInts(node["CompetitionPhases"]),
                                               ReadCounters(node["Statistics"], GroupCounters));
}

// --- history

Json JsonSerializer::SerializeCompetitionHistory(const CompetitionHistory& history) {
    return Json::Object()
        .Set("TeamName", history.TeamName)
        .Set("TeamNationTLA", history.TeamNationTLA)
        .Set("ID", history.CompetitionID)
        .Set("TLA", history.CompetitionTLA)
        .Set("NameID", history.CompetitionNameID)
        .Set("PhaseInfo", history.CompetitionPhaseInfoID)
        .Set("CompetitionType", history.CompetitionType)
        .Set("CompetitionResult", history.CompetitionResult)
        .Set("CompetitionWon", history.CompetitionWon)
        .Set("SpriteName", history.CompetitionSpriteName)
        .Set("Statistics", SerializeStatistics(history.CompetitionStats));
}

CompetitionHistory JsonSerializer::DeserializeCompetitionHistory(const Json& node) {
    return {.TeamName = node["TeamName"].Text(),
            .TeamNationTLA = node["TeamNationTLA"].Text(),
            .CompetitionID = node["ID"].Int(),
            .CompetitionTLA = node["TLA"].Text(),
            .CompetitionNameID = node["NameID"].Int(),
            .CompetitionPhaseInfoID = node["PhaseInfo"].Int(),
            .CompetitionType = node["CompetitionType"].Int(),
            .CompetitionResult = node["CompetitionResult"].Int(),
            .CompetitionWon = node["CompetitionWon"].Flag(),
            .CompetitionSpriteName = node["SpriteName"].Text(),
            .CompetitionStats = DeserializeStatistics(node["Statistics"])};
}

}  // namespace kickvane

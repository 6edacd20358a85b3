
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FaseGrupos.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/JsonSerializer.h"
#include "game/career/World/Liga.h"
#include "game/career/World/Nacion.h"
#include "game/system/Basics/JsonLists.h"

// Teams and competitions.
namespace kickvane {

using engine::Json;

static std::string ColorText(const engine::Color& color) { return color.Text().substr(0, 7); }  // opaque

static engine::Color ReadColor(const Json& node) {
    return engine::Color::Parse(node.Text()).value_or(engine::White).WithAlpha(1);
}

Json JsonSerializer::SerializeEquipo(const EquipoBase& equipo) {
    Json node = Json::Object();
    node.Set("ID", equipo.ID())
        .Set("Nombre", equipo.Nombre())
        .Set("TLA", equipo.TLA())
        .Set("Fuerza", equipo.Fuerza())
        .Set("TipoEquipacion", static_cast<int>(equipo.TipoEquipacion()))
        .Set("CompeticionesID", WriteInts(equipo.CompeticionesID()));
    if (const auto* nacion = dynamic_cast<const Nacion*>(&equipo))
        node.Set("Nacionalidad", nacion->Nacionalidad())
            .Set("ContinenteID", nacion->ContinenteID())
            .Set("IsoCode", nacion->IsoCode());
    else
        node.Set("NacionID", static_cast<const Equipo&>(equipo).NacionID());
    node.Set("ColorLocal1", ColorText(equipo.ColorLocal1()))
        .Set("ColorLocal2", ColorText(equipo.ColorLocal2()))
        .Set("ColorPantalon", ColorText(equipo.ColorPantalon()))
        .Set("ColorVisitante1", ColorText(equipo.ColorVisitante1()))
        .Set("ColorVisitante2", ColorText(equipo.ColorVisitante2()))
        .Set("EstadioLongitud", equipo.EstadioLongitud())
        .Set("EstadioLatitud", equipo.EstadioLatitud());
    return node;
}

std::shared_ptr<EquipoBase> JsonSerializer::DeserializeEquipo(const Json& node) {
    EquipoData data{.id = node["ID"].Int(),
                    .nombre = node["Nombre"].Text(),
                    .tla = node["TLA"].Text(),
                    .fuerza = node["Fuerza"].Int(),
                    .tipoEquipacion = static_cast<TipoEquipacion>(node["TipoEquipacion"].Int()),
                    .competicionesID = ReadInts(node["CompeticionesID"]),
                    .colorLocal1 = ReadColor(node["ColorLocal1"]),
                    .colorLocal2 = ReadColor(node["ColorLocal2"]),
                    .colorPantalon = ReadColor(node["ColorPantalon"]),
                    .colorVisitante1 = ReadColor(node["ColorVisitante1"]),
                    .colorVisitante2 = ReadColor(node["ColorVisitante2"]),
                    .estadioLongitud = node["EstadioLongitud"].Double(),
                    .estadioLatitud = node["EstadioLatitud"].Double()};
    if (node.Has("NacionID")) return std::make_shared<Equipo>(std::move(data), node["NacionID"].Int());
    return std::make_shared<Nacion>(std::move(data), node["Nacionalidad"].Text(), node["ContinenteID"].Int(),
                                    node["IsoCode"].Text());
}

// --- competitions

static Json WriteRules(const Promociones& reglas) {
    Json list = Json::List();
    for (const auto& regla : reglas)
        list.Add(Json::Object()
                     .Set("Origen", regla->OrigenID())
                     .Set("Posicion", regla->Posicion())
                     .Set("Destino", regla->DestinoID())
                     .Set("TipoPromocion", static_cast<int>(regla->TipoPromocion()))
                     .Set("Completada", regla->Completada()));
    return list;
}

static Promociones ReadRules(const Json& list) {
    Promociones reglas;
    for (const Json& node : list.Items())
        reglas.push_back(std::make_shared<Promocion>(
            node["Origen"].Int(), node["Posicion"].Int(), node["Destino"].Int(),
            static_cast<TipoPromocion>(node["TipoPromocion"].Int()), node["Completada"].Flag()));
    return reglas;
}

// The fixtures and the table of a league, a group or a knockout phase, which lack them before the draw.
template <typename Competition>
static void WriteState(Json& node, const Competition& competicion) {
    if (competicion.Calendario())
        node.Set("Calendario", JsonSerializer::SerializeCalendario(*competicion.Calendario()));
    if constexpr (requires { competicion.Clasificacion(); })
        if (competicion.Clasificacion())
            node.Set("Clasificacion", JsonSerializer::SerializeClasificacion(*competicion.Clasificacion()));
}

static std::optional<Calendario> ReadCalendar(const Json& node) {
    if (!node.Has("Calendario")) return std::nullopt;
    return JsonSerializer::DeserializeCalendario(node["Calendario"]);
}

static std::optional<Clasificacion> ReadTable(const Json& node) {
    if (!node.Has("Clasificacion")) return std::nullopt;
    return JsonSerializer::DeserializeClasificacion(node["Clasificacion"]);
}

Json JsonSerializer::SerializeCompeticion(const CompeticionBase& competicion) {
    const CompeticionData& data = competicion.Data();
    Json node = Json::Object();
    node.Set("TipoCompeticion", static_cast<int>(data.tipoCompeticion))
        .Set("ID", data.id)
        .Set("NacionID", data.nacionID)
        .Set("TLA", data.tla)
        .Set("NameID", data.nameID)
        .Set("PhaseID", data.phaseID)
        .Set("PhaseInfo", data.phaseInfo)
        .Set("Equipos", WriteInts(data.equipos))
        .Set("FormatoPartidos", static_cast<int>(data.formatoPartidos))
        .Set("JornadaActual", data.jornadaActual)
        .Set("SemanaInicio", data.semanaInicio)
        .Set("AñoInicio", data.añoInicio)
        .Set("AñosVolverAJugar", data.añosVolverAJugar)
        .Set("Comenzada", data.comenzada)
        .Set("Finalizada", data.finalizada)
        .Set("PromocionesComenzar", WriteRules(data.promocionesParaComenzar))
        .Set("PromocionesFinalizar", WriteRules(data.promocionesAlFinalizar));
    if (const auto* liga = dynamic_cast<const Liga*>(&competicion)) {
        WriteState(node, *liga);
        node.Set("Division", liga->Division());
    } else if (const auto* fase = dynamic_cast<const FaseEliminatoria*>(&competicion)) {
        node.Set("TipoCalendario", static_cast<int>(fase->TipoCalendario()));
        WriteState(node, *fase);
        node.Set("EquiposClasificados", WriteInts(fase->EquiposClasificados()))
            .Set("EquiposEliminados", WriteInts(fase->EquiposEliminados()));
    } else if (const auto* grupos = dynamic_cast<const FaseGrupos*>(&competicion)) {
        Json list = Json::List();
        for (const Grupo& grupo : grupos->Grupos()) {
            Json one = Json::Object();
            one.Set("Equipos", WriteInts(grupo.Equipos()));
            WriteState(one, grupo);
            list.Add(std::move(one));
        }
        node.Set("JornadasTotales", grupos->JornadasTotales()).Set("Grupos", std::move(list));
    }
    return node;
}

std::shared_ptr<CompeticionBase> JsonSerializer::DeserializeCompeticion(const Json& node) {
    const int kind = node["TipoCompeticion"].Int();
    if (kind < 0 || kind > static_cast<int>(TipoCompeticion::FaseGruposMundial)) return nullptr;
    CompeticionData data{.tipoCompeticion = static_cast<TipoCompeticion>(kind),
                         .id = node["ID"].Int(),
                         .nacionID = node["NacionID"].Int(),
                         .tla = node["TLA"].Text(),
                         .nameID = node["NameID"].Int(),
                         .phaseID = node["PhaseID"].Int(),
                         .phaseInfo = node["PhaseInfo"].Int(),
                         .equipos = ReadInts(node["Equipos"]),
                         .formatoPartidos = static_cast<FormatoPartidos>(node["FormatoPartidos"].Int()),
                         .jornadaActual = node["JornadaActual"].Int(),
                         .semanaInicio = node["SemanaInicio"].Int(),
                         .añoInicio = node["AñoInicio"].Int(),
                         .añosVolverAJugar = node["AñosVolverAJugar"].Int(),
                         .comenzada = node["Comenzada"].Flag(),
                         .finalizada = node["Finalizada"].Flag(),
                         .promocionesParaComenzar = ReadRules(node["PromocionesComenzar"]),
                         .promocionesAlFinalizar = ReadRules(node["PromocionesFinalizar"])};
    switch (data.tipoCompeticion) {
        case TipoCompeticion::Liga:
            return std::make_shared<Liga>(std::move(data), node["Division"].Int(), ReadCalendar(node), ReadTable(node));
        case TipoCompeticion::FaseEliminatoriaNacional:
        case TipoCompeticion::FaseEliminatoriaInternacionalClubs:
        case TipoCompeticion::FaseEliminatoriaInternacionalSelecciones:
        case TipoCompeticion::FaseEliminatoriaMundial:
            return std::make_shared<FaseEliminatoria>(
                std::move(data), static_cast<TipoCalendarioEliminatorio>(node["TipoCalendario"].Int()),
                ReadCalendar(node), ReadInts(node["EquiposClasificados"]), ReadInts(node["EquiposEliminados"]));
        default: {
            std::vector<Grupo> grupos;
            for (const Json& one : node["Grupos"].Items())
                grupos.emplace_back(ReadInts(one["Equipos"]), ReadCalendar(one), ReadTable(one));
            return std::make_shared<FaseGrupos>(std::move(data), std::move(grupos));
        }
    }
}

Json JsonSerializer::SerializeCalendario(const Calendario& calendario) {
    Json matchdays = Json::Object();
    int number = 0;
    for (const Jornada& jornada : calendario.Encuentros()) {
        Json list = Json::List();
        for (const auto& encuentro : jornada) {
            // All that it has: a further one doesn't compile until it is named here, and must be read below.
            const auto& [home, away, homeGoals, awayGoals, isPlayed, homeKicks, awayKicks] = *encuentro;
            Json node = Json::Object();
            node.Set("EquipoLocalID", home)
                .Set("EquipoVisitanteID", away)
                .Set("GolesLocal", homeGoals)
                .Set("GolesVisitante", awayGoals)
                .Set("EncuentroJugado", isPlayed)
                .Set("HomeKicks", homeKicks)
                .Set("AwayKicks", awayKicks);
            list.Add(std::move(node));
        }
        matchdays.Set(std::to_string(++number), std::move(list));
    }
    Json node = Json::Object();
    node.Set("JornadasTotales", calendario.JornadasTotales()).Set("Encuentros", std::move(matchdays));
    return node;
}

Calendario JsonSerializer::DeserializeCalendario(const Json& node) {
    std::vector<Jornada> jornadas;
    for (int number = 1; number <= node["Encuentros"].Count(); ++number) {
        Jornada& jornada = jornadas.emplace_back();
        for (const Json& one : node["Encuentros"][std::to_string(number)].Items()) {
            auto encuentro = std::make_shared<Encuentro>(one["EquipoLocalID"].Int(), one["EquipoVisitanteID"].Int());
            encuentro->SetGolesLocal(one["GolesLocal"].Int());
            encuentro->SetGolesVisitante(one["GolesVisitante"].Int());
            encuentro->SetEncuentroJugado(one["EncuentroJugado"].Flag());
            encuentro->m_homeKicks = one["HomeKicks"].Int();
            encuentro->m_awayKicks = one["AwayKicks"].Int();
            jornada.push_back(std::move(encuentro));
        }
    }
    return Calendario(std::move(jornadas));
}

// --- tables

static constexpr std::pair<const char*, int DatosClasificacion::*> Columns[] = {
    {"EquipoID", &DatosClasificacion::EquipoID},     {"CompeticionID", &DatosClasificacion::CompeticionID},
    {"PJ", &DatosClasificacion::PartidosJugados},    {"PG", &DatosClasificacion::PartidosGanados},
    {"PE", &DatosClasificacion::PartidosEmpatados},  {"PP", &DatosClasificacion::PartidosPerdidos},
    {"GolesFavor", &DatosClasificacion::GolesFavor}, {"GolesContra", &DatosClasificacion::GolesContra},
    {"Puntos", &DatosClasificacion::Puntos},         {"Diferencia", &DatosClasificacion::DiferenciaPosicion},
};

Json JsonSerializer::SerializeClasificacion(const Clasificacion& clasificacion) {
    Json list = Json::List();
    for (const DatosClasificacion& row : clasificacion.DatosClasificacion()) {
        Json node = Json::Object();
        for (const auto& [name, column] : Columns) node.Set(name, row.*column);
        list.Add(std::move(node));
    }
    return list;
}

Clasificacion JsonSerializer::DeserializeClasificacion(const Json& list) {
    std::vector<DatosClasificacion> rows;
    for (const Json& node : list.Items()) {
        DatosClasificacion& row = rows.emplace_back();
        for (const auto& [name, column] : Columns) row.*column = node[name].Int();
    }
    return Clasificacion(std::move(rows));
}

}  // namespace kickvane

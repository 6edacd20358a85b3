#include <algorithm>
#include <array>
#include <span>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FaseGrupos.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Liga.h"
#include "game/career/World/Nacion.h"

// The six tables: rows at line ends, fields at commas, no quoting. A row that begins with the header's word is skipped.
namespace kickvane {

WorldTables WorldTables::FromFolder(const std::string& folder) {
    const auto read = [&](const char* name) { return engine::Files::Read(folder + "/" + name).value_or(""); };
    return {.clubs = read("Clubs.csv"),
            .clubsChallenges = read("ClubsChallenges.csv"),
            .nations = read("Nations.csv"),
            .continents = read("Continents.csv"),
            .competitions = read("Competitions.csv"),
            .promotionPlaces = read("PromotionPlaces.csv")};
}

namespace {

class CsvRow {
public:
    explicit CsvRow(std::string_view line) {
        for (std::size_t start = 0; m_count < m_fields.size();) {
            const std::size_t end = line.find(',', start);
            m_fields[m_count++] = line.substr(start, end - start);
            if (end == std::string_view::npos) break;
            start = end + 1;
        }
    }
    std::string_view Raw(std::size_t column) const {
        if (column >= m_count) throw std::runtime_error(engine::format("column {} is missing", column));
        return m_fields[column];
    }
    // The files of a season take no text that is much longer.
    std::string Text(std::size_t column) const {
        constexpr std::size_t Longest = 50;
        return engine::FromCodePoints(engine::CodePoints(Raw(column)).substr(0, Longest));
    }
    // The longest ids have five digits.
    int Int(std::size_t column, int most = 99'999) const {
        const int value = engine::ToInt(Raw(column), -1);
        if (value < 0 || value > most) Fault(column, engine::format("a whole number up to {}", most));
        return value;
    }
    double Number(std::size_t column) const {
        constexpr double None = -1e300;
        const double value = engine::ToDouble(Raw(column), None);
        if (value == None) Fault(column, "a number");
        return value;
    }
    engine::Color Color(std::size_t column) const {
        const auto color = engine::Color::Parse(engine::Trim(Raw(column)));
        if (!color) Fault(column, "a colour");
        return *color;
    }

private:
    [[noreturn]] void Fault(std::size_t column, std::string_view wanted) const {
        throw std::runtime_error(engine::format("\"{}\" in column {} is not {}", m_fields[column], column, wanted));
    }
    std::array<std::string_view, 24> m_fields;
    std::size_t m_count = 0;
};

// Calls the reader with every row. One that can't be read is logged and left out.
template <typename Read>
void ReadTable(std::string_view text, const char* name, std::string_view headerWord, Read read) {
    if (text.empty()) {
        engine::LogError("The table {} is missing or empty", name);
        return;
    }
    int line = 0;
    for (std::size_t start = 0; start <= text.size(); ++line) {
        const std::size_t end = std::min(text.find('\n', start), text.size());
        std::string_view row = text.substr(start, end - start);
        start = end + 1;
        if (row.ends_with('\r')) row.remove_suffix(1);
        if (row.empty() && start > text.size()) break;  // after the last line end
        if (row.substr(0, row.find(',')) == headerWord) continue;
        try {
            read(CsvRow(row));
        } catch (const std::exception& error) {
            engine::LogError("{}, line {}: {}; the row is left out", name, line + 1, error.what());
        }
    }
}

TipoEquipacion GetTipoEquipacionFromId(int code) {
    using enum TipoEquipacion;
    static constexpr std::array Kits{LineasHorizontales,
                                     RayasVerticales,
                                     LineaDiagonal,
                                     LineaDiagonal,
                                     LineaCentralVertical,
                                     LineaCentralHorizontal,
                                     Lisa,
                                     LineasHorizontales,
                                     LineaCentralHorizontal,
                                     LisaMangasDistintas,
                                     Lisa,
                                     Lisa,
                                     Cuadros};
    return code >= 1 && code <= static_cast<int>(Kits.size()) ? Kits[static_cast<std::size_t>(code - 1)] : Lisa;
}

// The columns that clubs and national teams share.
EquipoData ReadTeam(const CsvRow& row) {
    return {.id = row.Int(0),
            .nombre = row.Text(1),
            .tla = row.Text(2),
            .fuerza = row.Int(3),
            .tipoEquipacion = GetTipoEquipacionFromId(row.Int(6)),
            .colorLocal1 = row.Color(7),
            .colorLocal2 = row.Color(8),
            .colorPantalon = row.Color(9),
            .colorVisitante1 = row.Color(10),
            .colorVisitante2 = row.Color(11),
            .estadioLongitud = row.Number(4),
            .estadioLatitud = row.Number(5)};
}

// One row of the competitions table, as its columns decide what it becomes.
std::shared_ptr<CompeticionBase> ReadCompetition(const CsvRow& row) {
    enum Scope { Continental = 1, World = 2 };
    enum Kind { League = 0, Knockout = 1, Groups = 4 };
    const int scope = row.Int(2), kind = row.Int(5), every = row.Int(9), groups = row.Int(12, 32),
              groupFormat = row.Int(13);
    const auto format = [](int raw) { return raw == 2 ? FormatoPartidos::IdaVuelta : FormatoPartidos::PartidoUnico; };
    const FormatoPartidos grouped = format(groupFormat), knockout = format(row.Int(14));
    CompeticionData data{.id = row.Int(0),
                         .nacionID = row.Int(4),
                         .tla = row.Text(1),
                         .nameID = row.Int(17),
                         .phaseID = row.Int(18),
                         .phaseInfo = row.Int(19),
                         .semanaInicio = row.Int(7),
                         .añoInicio = row.Int(6),
                         .añosVolverAJugar = every};

    const auto groupPhase = [&](TipoCompeticion tipo) {
        data.tipoCompeticion = tipo;
        data.formatoPartidos = grouped;
        return std::make_shared<FaseGrupos>(std::move(data), groups);
    };
    const auto knockoutPhase = [&](TipoCompeticion tipo, FormatoPartidos formato) {
        data.tipoCompeticion = tipo;
        data.formatoPartidos = formato;
        return std::make_shared<FaseEliminatoria>(std::move(data), TipoCalendarioEliminatorio::Aleatorio);
    };
    if (scope == Continental && every == 1) {
        if (groups != 1) return groupPhase(TipoCompeticion::FaseGruposInternacionalClubs);
        return knockoutPhase(TipoCompeticion::FaseEliminatoriaInternacionalClubs, knockout);
    }
    if (scope == Continental) {
        const bool alwaysGroups = data.id == 210 || data.id == 220 || data.id == 260;
        if (kind == Knockout && (groups != 1 || alwaysGroups))
            return groupPhase(TipoCompeticion::FaseGruposInternacionalSelecciones);
        return knockoutPhase(TipoCompeticion::FaseEliminatoriaInternacionalSelecciones,
                             kind == Knockout ? knockout : FormatoPartidos::NoSeJuega);
    }
    if (scope == World) {
        if (groups != 1) return groupPhase(TipoCompeticion::FaseGruposMundial);
        return knockoutPhase(TipoCompeticion::FaseEliminatoriaMundial,
                             row.Int(8) ? knockout : FormatoPartidos::NoSeJuega);
    }
    if (kind == Groups) return groupPhase(TipoCompeticion::FaseGruposNacional);
    if (kind == Knockout) return knockoutPhase(TipoCompeticion::FaseEliminatoriaNacional, knockout);
    if (kind != League) return nullptr;
    data.tipoCompeticion = TipoCompeticion::Liga;
    data.formatoPartidos = static_cast<FormatoPartidos>(groupFormat);
    return std::make_shared<Liga>(std::move(data), row.Int(16));
}

}  // namespace

void FootballWorld::LoadAllCSVData() {
    m_equipos = std::make_shared<EquipoMap>();
    m_competiciones = std::make_shared<CompeticionMap>();
    m_teamsChallenge.Clear();
    LoadEquiposCSV();
    LoadNacionesCSV();
    if (m_continentes.IsEmpty()) LoadContinentesCSV();
    LoadCompeticionesCSV();
    LoadPromotionPlacesCSV();
    RepartirEquipos();
    LoadClubsChallengesCVS();
}

void FootballWorld::LoadClubsCSV(std::string_view text, EquipoMap& equipos, bool challenge) {
    ReadTable(text, challenge ? "ClubsChallenges" : "Clubs", "id", [&](const CsvRow& row) {
        EquipoData data = ReadTeam(row);
        for (std::size_t column : {13, 14})
            if (const int competicion = row.Int(column)) data.competicionesID.push_back(competicion);
        const int id = data.id, nacion = row.Int(12);
        if (equipos.Has(id)) return;
        auto club = std::make_shared<Equipo>(std::move(data), nacion);
        club->SetIsChallengeTeam(challenge);
        equipos[id] = std::move(club);
    });
}

void FootballWorld::LoadEquiposCSV() { LoadClubsCSV(m_tables.clubs, *m_equipos, false); }
void FootballWorld::LoadClubsChallengesCVS() { LoadClubsCSV(m_tables.clubsChallenges, m_teamsChallenge, true); }

void FootballWorld::LoadNacionesCSV() {
    EquipoMap& equipos = *m_equipos;
    // The group phases that all nations of a continent belong to.
    static const std::vector<int> Phases[] = {{}, {90}, {10158, 120}, {190}, {230, 220}, {250}, {270, 290}};
    ReadTable(m_tables.nations, "Nations", "id", [&](const CsvRow& row) {
        EquipoData data = ReadTeam(row);
        const int id = data.id, continente = row.Int(13);
        if (equipos.Has(id)) throw std::runtime_error(engine::format("the id {} is taken", id));
        if (continente >= 1 && continente < static_cast<int>(std::size(Phases)))
            data.competicionesID = Phases[continente];
        equipos[id] = std::make_shared<Nacion>(std::move(data), row.Text(12), continente,
                                               engine::ReplaceAll(row.Text(14), "\r", ""));
    });
}

void FootballWorld::LoadContinentesCSV() {
    ReadTable(m_tables.continents, "Continents", "id", [&](const CsvRow& row) {
        auto continente = std::make_shared<Continente>(row.Int(0), row.Text(1), row.Text(2), row.Text(3), row.Text(4),
                                                       row.Text(5), row.Int(6));
        if (!m_continentes.Has(row.Int(0))) m_continentes[row.Int(0)] = std::move(continente);
    });
}

void FootballWorld::LoadCompeticionesCSV() {
    ReadTable(m_tables.competitions, "Competitions", "id", [&](const CsvRow& row) {
        const auto competicion = ReadCompetition(row);
        if (!competicion) return;
        if (m_competiciones->Has(competicion->ID())) throw std::runtime_error("the id is taken");
        (*m_competiciones)[competicion->ID()] = competicion;
    });
}

void FootballWorld::LoadPromotionPlacesCSV() {
    ReadTable(m_tables.promotionPlaces, "PromotionPlaces", "parentid", [&](const CsvRow& row) {
        const auto regla = std::make_shared<Promocion>(row.Int(0), row.Int(1), row.Int(2));
        if (CompeticionBase* origen = FindCompeticion(regla->OrigenID())) origen->AddPromocionAlFinalizar(regla);
        if (CompeticionBase* destino = FindCompeticion(regla->DestinoID())) destino->AddPromocionParaComenzar(regla);
    });
}

// Teams enter the competitions that their rows name. Who plays in none leaves the world.
void FootballWorld::RepartirEquipos() {
    auto playing = std::make_shared<EquipoMap>();
    playing->Reserve(static_cast<std::size_t>(m_equipos->Size()));
    for (const auto& [id, equipo] : *m_equipos) {
        bool plays = false;
        for (int competicionID : equipo->CompeticionesID())
            if (CompeticionBase* competicion = FindCompeticion(competicionID)) {
                competicion->AddEquipo(id);
                plays = true;
            }
        if (plays) (*playing)[id] = equipo;
    }
    m_equipos = std::move(playing);
}

void FootballWorld::LoadAllTeamsNames() {
    m_allEquiposNames.Clear();
    for (const auto& [id, club] : ReadAllClubs()) m_allEquiposNames[id] = club->Nombre();
}

EquipoMap FootballWorld::ReadAllClubs() const {
    EquipoMap clubs;
    LoadClubsCSV(m_tables.clubs, clubs, false);
    return clubs;
}

}  // namespace kickvane

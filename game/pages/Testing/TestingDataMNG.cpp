#include "game/pages/Testing/TestingDataMNG.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/World/CompeticionBase.h"

namespace kickvane {

ENGINE_LASTING(TestingDataMNG);

namespace {

using DataRow = TestingDataMNG::TestingDataEntry;
struct Column {
    const char* name;
    int DataRow::* value;
};
#define COLUMN(field) {#field, &DataRow::field}
constexpr Column Columns[] = {COLUMN(MonedasIngresadas),
                              COLUMN(MonedasGastadas),
                              COLUMN(MonedasActuales),
                              COLUMN(GemasIngresadas),
                              COLUMN(GemasGastadas),
                              COLUMN(GemasActuales),
                              COLUMN(Nivel),
                              COLUMN(Potencia),
                              COLUMN(TirosLibres),
                              COLUMN(Tecnica),
                              COLUMN(Vision),
                              COLUMN(RelacionNovia),
                              COLUMN(RelacionPatrocinador),
                              COLUMN(RelacionEntrenador),
                              COLUMN(RelacionEquipo),
                              COLUMN(RelacionFans),
                              COLUMN(RelacionEntrenadorNacional),
                              COLUMN(RelacionEquipoNacional),
                              COLUMN(RelacionFansNacional),
                              COLUMN(PartidosGanados),
                              COLUMN(PartidosPerdidos),
                              COLUMN(PartidosEmpatados),
                              COLUMN(PosicionLiga),
                              COLUMN(Nota),
                              COLUMN(ResultadoPartidoJugador),
                              COLUMN(ResultadoPartidoOponente),
                              COLUMN(JugadasPenalti),
                              COLUMN(JugadasTiroLibre),
                              COLUMN(JugadasPase),
                              COLUMN(JugadasPorteria)};
#undef COLUMN

int Whole(float value) { return static_cast<int>(value); }

void AddPlayer(DataRow& row) {
    const PlayerMNG& player = PlayerMNG::Required();
    const HabilidadesMNG& skills = HabilidadesMNG::Required();
    const RelacionesMNG& relations = RelacionesMNG::Required();
    row.MonedasActuales = player.Coins();
    row.GemasActuales = player.Gems();
    row.Nivel = player.Level();
    row.Potencia = Whole(skills.GetPower());
    row.TirosLibres = Whole(skills.GetFreekicks());
    row.Tecnica = Whole(skills.GetTechnique());
    row.Vision = Whole(skills.GetVision());
    row.RelacionNovia = Whole(relations.getGirlfriend());
    row.RelacionPatrocinador = Whole(relations.getPatrocinadores());
    row.RelacionEntrenador = Whole(relations.getEntrenadorClub());
    row.RelacionEquipo = Whole(relations.getEquipoClub());
    row.RelacionFans = Whole(relations.getFansClub());
    row.RelacionEntrenadorNacional = Whole(relations.getEntrenadorSeleccion());
    row.RelacionEquipoNacional = Whole(relations.getEquipoSeleccion());
    row.RelacionFansNacional = Whole(relations.getFansSeleccion());
}

}  // namespace

void TestingDataMNG::DescribeFields(engine::FieldList& fields) {
    fields("captureData", CaptureData);
    fields("autoSaveCSV", AutoSaveCSV);
}

void TestingDataMNG::OnStart() {
    PlayerMNG& player = PlayerMNG::Required();
    player.OnCoinsMoved.Add(this, [this](int amount) { amount < 1 ? AddSpentCoins(-amount) : AddEarnedCoins(amount); });
    player.OnGemsMoved.Add(this, [this](int amount) { amount < 1 ? AddSpentGems(-amount) : AddEarnedGems(amount); });
    PartidoMNG& match = PartidoMNG::Required();
    match.OnMiniGameStartCallback.Add(this, [this, &match] { AddPlayedType(match.PlayMiniJuego()); });
    match.OnMatchCountedCallback.Add(this, [this, &match] {
        SaveMatchResult(match.HasWon() - match.HasLost());
        SaveCompetitionAndEncounter(match.getCurrentCompetition(), match.getCurrentEncuentro());
    });
}

void TestingDataMNG::AddPlayedType(MiniGameType play) {
    if (!CaptureData) return;
    using enum MiniGameType;
    if (play == matchPenalti) ++m_sinceLastRow.JugadasPenalti;
    if (play == matchTiroLibre) ++m_sinceLastRow.JugadasTiroLibre;
    if (play == matchPase) ++m_sinceLastRow.JugadasPase;
    if (play == matchPorteria) ++m_sinceLastRow.JugadasPorteria;
}

int TestingDataMNG::LeaguePosition() const {
    const bool isLeague = m_competition && m_competition->IsLiga();
    return isLeague ? m_competition->PosicionDe(PlayerMNG::Required().EquipoID()) : 0;
}

void TestingDataMNG::CaptureDataSnapshot() {
    if (!CaptureData) return;
    const DataRow last = GetCurrentData();
    DataRow row = std::exchange(m_sinceLastRow, {});
    AddPlayer(row);
    row.PartidosGanados = last.PartidosGanados + (m_matchResult == 1);
    row.PartidosPerdidos = last.PartidosPerdidos + (m_matchResult == -1);
    row.PartidosEmpatados = last.PartidosEmpatados + (m_matchResult == 0);
    row.PosicionLiga = LeaguePosition();
    const PartidoMNG& match = PartidoMNG::Required();
    row.Nota = Whole(match.getCalificacion());
    row.ResultadoPartidoJugador = match.GetPlayerTeamGoals();
    row.ResultadoPartidoOponente = match.GetRivalTeamGoals();
    CapturedData.push_back(row);
    if (AutoSaveCSV) SaveCSVFromData();
}

std::string TestingDataMNG::Csv() const {
    std::string text;
    for (const Column& column : Columns) text += std::string(column.name) + ",";
    text += "\n";
    for (const DataRow& row : CapturedData) {
        for (const Column& column : Columns) text += std::to_string(row.*column.value) + ",";
        text += "\n";
    }
    return text;
}

void TestingDataMNG::SaveCSVFromData() const {
    const std::string path = engine::Files::DataFolder() + "/datos.csv";
    engine::LogInfo("guardando archivo en: {}", path);
    engine::Files::WriteAtomic(path, Csv());
}

void TestingDataMNG::LogSavedData() const {
    for (const DataRow& row : CapturedData)
        for (const Column& column : Columns) engine::LogInfo("{} {}", column.name, row.*column.value);
}

}  // namespace kickvane

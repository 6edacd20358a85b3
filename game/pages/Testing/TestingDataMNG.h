#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/career/Training/MiniGameType.h"

namespace kickvane {

class CompeticionBase;
class Encuentro;

// For balancing: notes the career's figures after each match, and writes them into "datos.csv". Off unless the scene
// says otherwise.
class TestingDataMNG : public engine::Component, public engine::Single<TestingDataMNG> {
public:
    struct TestingDataEntry {
        int MonedasIngresadas = 0, MonedasGastadas = 0, MonedasActuales = 0;
        int GemasIngresadas = 0, GemasGastadas = 0, GemasActuales = 0;
        int Nivel = 0, Potencia = 0, TirosLibres = 0, Tecnica = 0, Vision = 0;
        int RelacionNovia = 0, RelacionPatrocinador = 0, RelacionEntrenador = 0, RelacionEquipo = 0, RelacionFans = 0;
        int RelacionEntrenadorNacional = 0, RelacionEquipoNacional = 0, RelacionFansNacional = 0;
        int PartidosGanados = 0, PartidosPerdidos = 0, PartidosEmpatados = 0, PosicionLiga = 0, Nota = 0;
        int ResultadoPartidoJugador = 0, ResultadoPartidoOponente = 0;
        int JugadasPenalti = 0, JugadasTiroLibre = 0, JugadasPase = 0, JugadasPorteria = 0;
    };

    bool CaptureData = false;
    bool AutoSaveCSV = false;
    std::vector<TestingDataEntry> CapturedData;

    // What happened since the last row.
    void AddSpentCoins(int amount) { Count(m_sinceLastRow.MonedasGastadas, amount); }
    void AddEarnedCoins(int amount) { Count(m_sinceLastRow.MonedasIngresadas, amount); }
    void AddSpentGems(int amount) { Count(m_sinceLastRow.GemasGastadas, amount); }
    void AddEarnedGems(int amount) { Count(m_sinceLastRow.GemasIngresadas, amount); }
    void AddPlayedType(MiniGameType play);
    void SaveMatchResult(int result) { m_matchResult = result; }  // 1 won, 0 drawn, -1 lost
    void SaveCompetitionAndEncounter(std::shared_ptr<CompeticionBase> competition,
                                     std::shared_ptr<Encuentro> encounter) {
        m_competition = std::move(competition);
        m_encounter = std::move(encounter);
    }

    void CaptureDataSnapshot();
    void SaveCSVFromData() const;
    std::string Csv() const;
    TestingDataEntry GetCurrentData() const { return CapturedData.empty() ? TestingDataEntry{} : CapturedData.back(); }
    void LogSavedData() const;

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    void Count(int& counter, int amount) const { counter += CaptureData ? amount : 0; }
    int LeaguePosition() const;

    TestingDataEntry m_sinceLastRow;
    int m_matchResult = 0;
    std::shared_ptr<CompeticionBase> m_competition;
    std::shared_ptr<Encuentro> m_encounter;
};

}  // namespace kickvane

#include "game/Career/AgentePersonalMNG.h"
#include "game/Career/Contract.h"
#include "game/Career/EntrenadorPersonalMNG.h"
#include "game/CompetitionSystem/Calendario.h"
#include "game/CompetitionSystem/Clasificacion.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/MiniGames/DrinksManager.h"
#include "game/Training/HabilidadesMNG.h"
#include "game/World/JsonSerializer.h"
#include "tests/game/Career/CareerTest.h"

namespace kickvane {
namespace {

using engine::Json;
using S = JsonSerializer;

template <auto Read, auto Write>
Json Back(const Json& stored) {
    const auto record = Read(stored);
    if constexpr (requires { *record; })
        return Write(*record);
    else
        return Write(record);
}

template <auto Read, auto Write, typename Manager>
Json Through(const Json& stored) {
    Read(stored);
    return Write(Manager::Required());
}

using StoredNamesTest = CareerTest;

// A name that changes in writer and reader alike passes every round trip, and zeroes its value in every career there
// is.
TEST_F(StoredNamesTest, WhatCareersHoldIsReadAndWrittenBackUnchanged) {
    const std::pair<Json (*)(const Json&), const char*> records[] = {
        {Back<&S::DeserializeEquipo, &S::SerializeEquipo>,
         R"({"ID":"11","Nombre":"Wien","TLA":"WIE","Fuerza":"75","TipoEquipacion":"1","CompeticionesID":["350"],)"
         R"("NacionID":"13","ColorLocal1":"#152452","ColorLocal2":"#F48FB5","ColorPantalon":"#17181C",)"
         R"("ColorVisitante1":"#A6D93B","ColorVisitante2":"#7B1733","EstadioLongitud":"16.5",)"
         R"("EstadioLatitud":"48.25"})"},
        {Back<&S::DeserializeEquipo, &S::SerializeEquipo>,
         R"({"ID":"13","Nombre":"Austria","TLA":"AUT","Fuerza":"70","TipoEquipacion":"1",)"
         R"("CompeticionesID":["290"],"Nacionalidad":"Austrian","ContinenteID":"6","IsoCode":"AT",)"
         R"("ColorLocal1":"#152452","ColorLocal2":"#F48FB5","ColorPantalon":"#17181C",)"
         R"("ColorVisitante1":"#A6D93B","ColorVisitante2":"#7B1733","EstadioLongitud":"16.5",)"
         R"("EstadioLatitud":"48.25"})"},
        {Back<&S::DeserializeCompeticion, &S::SerializeCompeticion>,
         R"({"TipoCompeticion":"0","ID":"20","NacionID":"13","TLA":"AUT","NameID":"10","PhaseID":"1",)"
         R"("PhaseInfo":"101","Equipos":["11","12"],"FormatoPartidos":"2","JornadaActual":"1",)"
         R"("SemanaInicio":"3","AñoInicio":"4","AñosVolverAJugar":"5","Comenzada":"True","Finalizada":"True",)"
         R"("PromocionesComenzar":[],"PromocionesFinalizar":[{"Origen":"20","Posicion":"100","Destino":"350",)"
         R"("TipoPromocion":"1","Completada":"True"}],"Division":"2"})"},
        {Back<&S::DeserializeCalendario, &S::SerializeCalendario>,
         R"({"JornadasTotales":"1","Encuentros":{"1":[{"EquipoLocalID":"11","EquipoVisitanteID":"12",)"
         R"("GolesLocal":"3","GolesVisitante":"2","EncuentroJugado":"True"}]}})"},
        {Back<&S::DeserializeClasificacion, &S::SerializeClasificacion>,
         R"([{"EquipoID":"1","CompeticionID":"2","PJ":"3","PG":"4","PE":"5","PP":"6","GolesFavor":"7",)"
         R"("GolesContra":"8","Puntos":"9","Diferencia":"10"}])"},
        {Back<&S::DeserializeTemporada, &S::SerializeTemporada>,
         R"({"AñoActual":"1","SemanasTotales":"2","PartidosAcumulados":"3","SemanaActualTemporada":"4",)"
         R"("SemanaActualJugador":"5","IndiceSiguienteCompeticionTemporada":"6",)"
         R"("IndiceSiguienteCompeticionJugador":"7","TemporadaJugadorFinalizada":"True",)"
         R"("CompeticionesVisibles":["20"],"CalendarioTemporada":[{"Semana":"2","ListaCompeticiones":["350"]}],)"
         R"("CalendarioJugador":[{"Semana":"3","ListaCompeticiones":["20"]}],)"
         R"("PromocionesPendientes":[{"EquipoID":"11","OrigenID":"20"}],"CompetitionGroups":[]})"},
        {Back<&S::DeserializeCompetitionsGroup, &S::SerializeCompetitionsGroup>,
         R"({"NameID":"10","CompetitionPhases":["20"],"Statistics":{"Goals":"1","Passes":"2","Assists":"3",)"
         R"("Hattrick":"4","StarMan":"5","Qualification":"6.5","BestGoal":"7","BestPass":"8",)"
         R"("StartingMatches":"9","SubstituteMatches":"10","TotalMatches":"19"}})"},
        {Back<&S::DeserializeCompetitionHistory, &S::SerializeCompetitionHistory>,
         R"({"TeamName":"AUT","TeamNationTLA":"AUT","ID":"60","TLA":"WLD","NameID":"1","PhaseInfo":"110",)"
         R"("CompetitionType":"7","CompetitionResult":"110","CompetitionWon":"True","SpriteName":"Cup",)"
         R"("Statistics":{"Matches":"1","Goals":"2","Hattricks":"3","Passes":"4","Assists":"5","Starman":"6",)"
         R"("CumulativeScore":"7.5","BestGoal":"8","BestPass":"9","MatchesWon":"10","MatchesDraw":"11",)"
         R"("MatchesLost":"12"}})"},
        {Back<&S::DeserializeProfile, &S::SerializeProfile>,
         R"({"ID":"0","Name":"Leo","NationID":"42","TeamID":"11","CompetitionID":"20",)"
         R"("ConvocadoSeleccion":"True","TShirt":"7","Age":"19","PFID":"none","PFLogin":"","Level":"3",)"
         R"("Gems":"25","Matches":"40"})"},
        {Back<&S::DeserializeContract, &S::SerializeContract>,
         R"({"BaseSalary":"62","CurrentSalary":"70","CurrentGoalBonus":"25","CurrentAssistsBonus":"5",)"
         R"("MaxSalaryMultiplier":"1.25","AppliedBalanceMultiplier":"true"})"},
        {Back<&S::DeserializeRewards, &S::SerializeRewards>,
         R"({"Quick":"01/02/2026 10:00:00,3","Slow":"01/03/2026 11:00:00,4,5"})"},
        {Through<&S::DeserializePlayerStats, &S::SerializePlayerStats, PlayerMNG>,
         R"({"Level":"2","CurrentEXP":"30","MaxEXP":"150","Strenght":"90","Status":"InitialBonus","Coins":"151",)"
         R"("Gems":"21","ForceSub":"True","FixturesNegotiationRemaining":"4","NegotiationRetriesRemaining":"2",)"
         R"("FirstTimeNotSummoned":"1"})"},
        {Through<&S::DeserializePlayerEnergy, &S::SerializePlayerEnergy, PlayerMNG>, R"({"EnergyPieces":"13"})"},
        {Through<&S::DeserializeAbility, &S::SerializeHabilidades, HabilidadesMNG>,
         R"({"Potencia":"11","Tecnica":"12","TirosLibres":"13","Vision":"14","lJorPotencia":"1",)"
         R"("lJorTecnica":"2","lJorTirosLibres":"3","lJorVision":"4","EntrenamientosMax":"3"})"},
        {Through<&S::DeserializeAgente, &S::SerializeAgentes, AgentePersonalMNG>,
         R"([{"Agent0":"AgentAmateur","durRest0":"0"},{"Agent1":"AgentPro","durRest1":"4"},{"Agent2":"AgentExp",)"
         R"("durRest2":"0"}])"},
        {Through<&S::DeserializeEntrenador, &S::SerializeEntrenadores, EntrenadorPersonalMNG>,
         R"([{"Trainer0":"TrainAmateur","durRest0":"0"},{"Trainer1":"TrainPro","durRest1":"4"},)"
         R"({"Trainer2":"TrainExp","durRest2":"0"}])"},
        {Through<&S::DeserializeEnergyBuff, &S::SerializeEnergyBuff, DrinksManager>,
         R"({"EnergyEffectEnd":"03/02/2026 13:00:00.000","LastTimeChecked":"03/02/2026 12:00:00.000"})"},
    };
    for (const auto& [again, stored] : records)
        EXPECT_EQ(again(Json::ParseOrThrow(stored)).WriteTexts(), Json::ParseOrThrow(stored).WriteTexts());
}

}  // namespace
}  // namespace kickvane

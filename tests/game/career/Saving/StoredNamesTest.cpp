#include <cstring>

#include "game/career/Achievements/LogrosMNG.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/Contract.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Match/PendingRewardsMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Shop/BebidasMNG.h"
#include "game/career/Shop/Comprable.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Shop/XPBooster.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/World/Calendario.h"
#include "game/career/World/Clasificacion.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Saving/PrefKey.h"
#include "tests/game/CareerTest.h"
#include "tests/support/ExpectedLog.h"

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

template <auto Write, typename Manager>
Json Written() {
    return Write(Manager::Required());
}

std::string Tight(const Json& record) { return engine::ReplaceAll(record.WriteTexts(), " ", ""); }

using StoredNamesTest = CareerTest;

template <typename Enum>
bool BeginsWith(const std::vector<std::string_view>& stored) {
    const auto& names = engine::EnumNames<Enum>;
    return std::equal(stored.begin(), stored.end(), names.begin(),
                      names.begin() + std::min(stored.size(), names.size()));
}

// A new member anywhere else would turn his trophies into other ones.
TEST(StoredNumbers, KeepTheirMeaning) {
    EXPECT_TRUE(BeginsWith<PlayerAward>({"POTY_Club", "POTY_National", "POTY_Young", "POTY_League", "POTY_World"}));
    EXPECT_TRUE(BeginsWith<MatchReward>({"Experience", "Coach", "Team", "Fans", "Coins", "Energy"}));
    EXPECT_TRUE(BeginsWith<ProgressionMNG::EndPage>({"None", "Result", "Review", "Awards", "Transfers"}));
}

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
         R"("GolesLocal":"7","GolesVisitante":"6","EncuentroJugado":"True","HomeKicks":"5","AwayKicks":"4"}]}})"},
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
        {[](const Json& stored) {
             S::DeserializePurchasedItems(stored);
             return S::SerializeDailyPurchasedProducts(
                 {{"EnergyOne", Shop().FindComprable("EnergyOne")->CurrentPurchases()}});
         },
         R"({"LastPurchaseDate":"03/02/2026 12:00:00.000","PurchasedProducts":[{"ItemID":"EnergyOne","PurchaseCount":"2"}]})"},
        {[](const Json& stored) {
             S::DeserializeUnlockedItems(stored);
             return S::SerializeUnlockedProducts(Shop().GetUnlockedItems());
         },
         R"([{"CurrentCondition":"2","ItemID":"TutoBoots1","ExpireTime":"03/02/2026 12:00:00.000","CurrentStock":"1"}])"},
        {Back<&S::DeserializeXPBooster, &S::SerializeXPBooster>,
         R"([{"NameBooster":"BoosterXPx4","CurrentMatchDuration":"2","IsEquipped":"True"}])"},
    };
    for (const auto& [again, stored] : records)
        EXPECT_EQ(again(Json::ParseOrThrow(stored)).WriteTexts(), Json::ParseOrThrow(stored).WriteTexts());
}

// Records that list the whole catalogue, or hold figures that follow from others: what is written has the pieces
// between the stars.
TEST_F(StoredNamesTest, WhatFilesHoldComesThroughAStartAndASave) {
    const struct {
        const char *file, *stored;
        Json (*write)();
        const char* piece = nullptr;  // all that is stored but its last bracket, unless given
    } records[] = {
        {"Botas", R"([{"Boots0":"TutoBoots1","durRest0":"3","Equipped":"TutoBoots1"}])",
         Written<&S::SerializeBotas, ItemsMNG>},
        {"Lujo", R"([{"Name0":"Phone","durRest0":"3","Owned":"true"}])", Written<&S::SerializeLujos, LujoMNG>},
        {"Boosters",
         R"({"Boosters":[{"Booster":"UpliftI","Amount":"2"}],"Slots":[{"Slot":"Socket1","Booster":"UpliftI"},)"
         R"({"Slot":"Socket2","Booster":"Empty"},{"Slot":"Socket3","Booster":"Empty"}],"SlotsState":[)"
         R"({"Slot":"Socket1","State":"Unlocked"},{"Slot":"Socket2","State":"LockedLevel"},{"Slot":"Socket3","State":"Unlocked"}]})",
         Written<&S::SerializeBoosters, BoostersMNG>},
        {"Relaciones",
         R"({"entrenador":"41","equipo":"42","fans":"43","entrenadorSeleccion":"44","equipoSeleccion":"45",)"
         R"("fansSeleccion":"46","novia":"0","noviaActual":"0","sponsors":"47","EntrenosMAX":"2"})",
         Written<&S::SerializeRelaciones, RelacionesMNG>},
        {"Sponsors",
         R"({"nextPatron":"3","vMax":"20","vMin":"10","LastJornadaSponsorCheck":"4","LastJornadaCambioEquipoCheck":"5"})",
         Written<&S::SerializePatrocinadores, PatrocinadoresMNG>,
         R"("LastJornadaSponsorCheck":"4","LastJornadaCambioEquipoCheck":"5")"},
        {"PlayerTrainings",
         R"({"LevelPotencia":"1","LevelTecnica":"2","LevelTiros":"3","LevelVision":"1,2",)"
         R"("CollectedRewards":[{"Skill":"Vision","Levels":["5"]}]})",
         Written<&S::SerializeEntrenamientos, EntrenamientoMNG>,
         R"("LevelPotencia":"1,*"LevelTecnica":"2,*"LevelTiros":"3,*"LevelVision":"1,2,*"CollectedRewards":[*{"Skill":"Vision","Levels":["5"]})"},
        {"Bebidas", R"({"DrinkList":[{"Bebidas0":"EngMax","Cantidad0":"2"}],"TotalBought":"5","TotalDrunk":"3"})",
         Written<&S::SerializeDrinks, BebidasMNG>,
         R"("DrinkList":[{"Bebidas0":"EngMax","Cantidad0":"2"}*"TotalBought":"5","TotalDrunk":"3")"},
        {"Achievements",
         R"([{"ID":"1","CurrentStep":"1","Completed":"True","Collected":"False","Finished":"False","Untold":"True"}])",
         [] { return S::SerializePlayerAchievements({LogrosMNG::Required().GetAchievementById(1)}); }},
    };
    for (const auto& record : records) CareerFile(record.file).Save(Json::ParseOrThrow(record.stored));
    Restart();
    for (const auto& [file, stored, write, piece] : records) {
        const std::string written = Tight(write());
        for (const std::string& part : engine::Split(piece ? piece : std::string(stored, std::strlen(stored) - 1), '*'))
            EXPECT_TRUE(written.contains(part)) << file << " has no " << part << " in " << written.substr(0, 400);
    }
}

// The end of each test compares what lies in its career's files with the list; here it is every key of the settings.
TEST_F(StoredNamesTest, EveryKeyOfTheSettings) {
    for (const PrefKey* key : PrefKey::All()) engine::Settings::SetInt((*key)(), 1);
    engine::Settings::Save();
}

TEST_F(StoredNamesTest, AKeyThatStandsTwiceIsDamage) {
    m_isPlayed = false;
    const auto twice = [](const std::string& entry) { return Json::ParseOrThrow("[" + entry + "," + entry + "]"); };
    EXPECT_THROW(S::DeserializeBoosters(twice(R"({"Booster":"UpliftI","Amount":"2"})")), engine::JsonError);
    EXPECT_THROW(S::DeserializeSlots(twice(R"({"Slot":"Socket1","Booster":"Empty"})")), engine::JsonError);
    engine::Files::WriteAtomic(PathOf("PlayerAwards"), twice(R"({"Year":"1","Awards":["2"]})").WriteTexts());
    engine::Files::WriteAtomic(
        PathOf("PlayerCareerStats"),
        Json().Set("TeamsHistory", twice(R"({"Year":"1","Team":"Leeds","Statistics":{}})")).WriteTexts());
    const ExpectedLog awards("PlayerAwards.txt"), statistics("PlayerCareerStats.txt");
    EXPECT_TRUE(DataManager::Required().LoadPlayerAwards());
    EXPECT_TRUE(DataManager::Required().PlayerAwards().IsEmpty());  // as its copy has it
    EXPECT_TRUE(DataManager::Required().LoadPlayerCareerStats());
    EXPECT_TRUE(DataManager::Required().TeamsHistoryStats().empty());
}

}  // namespace
}  // namespace kickvane

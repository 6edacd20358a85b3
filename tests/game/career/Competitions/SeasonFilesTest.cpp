#include <gtest/gtest.h>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/storage/Files.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/World/Liga.h"
#include "game/pages/Scenes/OvGameManager.h"
#include "game/system/Saving/Encryption.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/TestFolder.h"

using namespace kickvane;
using engine::Files;

namespace {

constexpr const char* Names[] = {"Temporada.txt",      "Equipos.txt",           "Competiciones.txt",
                                 "SeasonsHistory.txt", "PlayerCareerStats.txt", "PlayerAwards.txt"};

// A career whose game is started anew as often as a test likes.
struct SeasonFiles : testing::Test {
    TestFolder folder;

    SeasonFiles() {
        engine::Content::MountFolder("content");
        Start(16201);
    }
    ~SeasonFiles() override {
        engine::Runtime::Reset();
        engine::Content::UnmountAll();
    }

    void Start(int club) {
        engine::Runtime::Reset();
        engine::Random::Seed(3);
        engine::InstantiateLasting("Assets/ArtRes/Prefabs/Launch/Global_ROOT");
        OvGameManager::Required().selectedProfile = 0;
        PlayerMNG::Required().InitializeVars("Leo", club, 62, false, 10, 16);
        engine::Runtime::Step(0.02);
    }
    static CompetitionManager& Manager() { return CompetitionManager::Required(); }
    static DataManager& Data() { return DataManager::Required(); }

    // Into the second half of the second season, with something in every file.
    void PlayCareer() {
        Manager().CreateTemporada();
        while (!Manager().TemporadaActual()->TemporadaJugadorFinalizada())
            Manager().SimularSiguienteJornadaWithoutSave();
        Manager().AddPlayerAward(PlayerAward::POTY_League);
        Manager().StartNextSeason();
        for (int match = 0; match < 25; ++match) Manager().SimularSiguienteJornadaWithoutSave();
        Manager().UpdatePlayerStats(*Manager().GetFirstDivision(), Data().GetEquipo(16201),
                                    {{2, 3, 1, 20, 30}, 2, Statistics::MATCH_WON, 8});
        Manager().SaveDataDirect();
    }
    static std::string State() {
        const Temporada& season = *Manager().TemporadaActual();
        return engine::format("year {} week {}, {} and {} years, {} goals, {}", season.AñoActual(),
                              season.SemanaActualJugador(), Data().SeasonsHistory().Size(),
                              Data().PlayerAwards().Size(), Data().ClubCareerStats().Goals,
                              season.GetFirstDivision()->Clasificacion()->ToString());
    }
    std::string Path(const std::string& name) const { return folder / ("0/" + name); }
};

}  // namespace

TEST_F(SeasonFiles, ComeBackWhole) {
    PlayCareer();
    const std::string before = State();
    const auto next = Manager().TemporadaActual()->GetSiguienteEncuentroJugador()->ToString();
    Start(16201);
    Manager().InitCurrentTemporada();
    EXPECT_EQ(State(), before);
    EXPECT_EQ(Manager().TemporadaActual()->GetSiguienteEncuentroJugador()->ToString(), next);
    for (const char* name : Names) EXPECT_EQ(Files::Read(Path(name)), Files::Read(Path(name) + "_bkp")) << name;
}

TEST_F(SeasonFiles, ComeBackWhateverTheTablesCallTheClubs) {
    WorldTables tables = WorldTables::FromFolder("content/Assets/ArtRes/GameRes/data/world");
    std::string clubs;
    for (std::string line : engine::Split(tables.clubs, '\n')) {
        const std::string odd = clubs.size() % 2 ? "\xE9" : std::string(300, 'x');
        clubs += line.insert(std::min(line.find(',') + 1, line.size()), odd) + "\n";
    }
    tables.clubs = clubs;
    Data().SetTables(tables);
    Data().LoadAllCSVData();
    Manager().CreateTemporada();
    const std::string before = State();
    Start(16201);
    Manager().InitCurrentTemporada();
    EXPECT_EQ(State(), before);
}

TEST_F(SeasonFiles, FallBackToTheirCopies) {
    PlayCareer();
    const std::string before = State();
    const std::pair<const char*, std::string (*)(std::string)> damages[] = {
        {"cut", [](std::string text) { return text.substr(0, text.size() / 2); }},
        {"emptied", [](std::string) { return std::string(); }},
        {"flipped", [](std::string text) { return text[text.size() / 3] ^= 1, text; }},
    };
    for (const auto& [what, damage] : damages)
        for (const char* name : Names) {
            SCOPED_TRACE(std::string(name) + " " + what);
            const std::string sound = Files::Read(Path(name) + "_bkp").value();
            Files::WriteAtomic(Path(name), damage(sound));
            Start(16201);
            {
                const ExpectedLog aside(name);
                Manager().InitCurrentTemporada();
            }
            EXPECT_EQ(State(), before);
            EXPECT_EQ(Files::Read(Path(name)), sound);
        }
}

TEST_F(SeasonFiles, SayWhatIsLostWithoutCopies) {
    PlayCareer();
    const auto years = Data().SeasonsHistory().Size();
    for (const char* name : {"Equipos.txt", "Equipos.txt_bkp", "PlayerAwards.txt", "PlayerAwards.txt_bkp"})
        Files::WriteAtomic(Path(name), "neither");
    Start(16201);
    {
        ExpectedLog season("The season is lost"), awards("lost the footballer's awards"), aside("damaged");
        Manager().InitCurrentTemporada();
    }
    EXPECT_EQ(Manager().TemporadaActual()->AñoActual(), 1);
    EXPECT_EQ(Data().SeasonsHistory().Size(), years);  // what could be read stays
    EXPECT_EQ(Data().ClubCareerStats().Goals, 2);
    EXPECT_EQ(Data().PlayerAwards().Size(), 0);
}

TEST_F(SeasonFiles, GoOnForTheClubThatHeHasJoinedElsewhere) {
    Manager().CreateTemporada();
    for (int match = 0; match < 3; ++match) Manager().SimularSiguienteJornadaWithoutSave();
    Manager().SaveDataDirect();
    int other = 0;  // of the nation's other division
    for (const auto& [id, team] : Data().Equipos())
        if (const Liga* league = team->IsNation() ? nullptr : team->GetLeague();
            league && league->NacionID() == 62 && !league->HasEquipo(16201))
            other = id;
    Start(other);
    Manager().InitCurrentTemporada();
    const auto next = Manager().TemporadaActual()->GetSiguienteEncuentroJugador();
    ASSERT_TRUE(next);
    EXPECT_TRUE(next->EquipoLocalID() == other || next->EquipoVisitanteID() == other);
    EXPECT_LT(Manager().TemporadaActual()->SemanaActualJugador(), 8);
}

TEST_F(SeasonFiles, GiveWayToTheNextSeasonWhenHeHasGoneAbroadElsewhere) {
    Manager().CreateTemporada();
    int year = 1;
    for (const bool isRival : {true, false}) {  // in a cup of the continent
        int abroad = 0;
        for (const auto& [id, club] : Data().ReadAllClubs())
            if (!Manager().TemporadaActual()->LigaDe(id) && Data().Equipos().Has(id) == isRival) abroad = id;
        Start(abroad);
        Manager().InitCurrentTemporada();
        EXPECT_TRUE(Manager().TemporadaActual()->LigaDe(abroad));
        EXPECT_EQ(Manager().TemporadaActual()->AñoActual(), ++year);
        EXPECT_FALSE(Files::Exists(Path("Habilidades.txt"))) << "nobody has read his skills yet";
    }
}

TEST_F(SeasonFiles, KeepAClubThatTheTablesHaveDropped) {
    Manager().CreateTemporada();
    const auto next = Manager().TemporadaActual()->GetSiguienteEncuentroJugador()->ToString();
    Start(16201);
    Data().SharedEquipos()->Erase(16201);
    Manager().InitCurrentTemporada();
    EXPECT_EQ(Manager().TemporadaActual()->GetSiguienteEncuentroJugador()->ToString(), next);

    const auto season = Files::Read(Path("Temporada.txt"));
    Start(19999);
    EXPECT_THROW(Manager().InitCurrentTemporada(), std::runtime_error);
    EXPECT_EQ(Files::Read(Path("Temporada.txt")), season) << "it may still be his";
}

TEST_F(SeasonFiles, GiveWayToTheNextSeasonWhenTheCalendarIsEmpty) {
    Manager().CreateTemporada();
    TemporadaData damaged = Manager().TemporadaActual()->Data();
    damaged.calendarioJugador.clear();
    Data().SaveTemporadaJson(Temporada(damaged));
    Start(16201);
    const ExpectedLog dump("the calendar has no next match");
    Manager().InitCurrentTemporada();
    EXPECT_TRUE(Manager().TemporadaActual()->GetSiguienteEncuentroJugador());
    EXPECT_EQ(Manager().TemporadaActual()->AñoActual(), 2);
}

TEST_F(SeasonFiles, KnowWhatHeHasWon) {
    Manager().CreateTemporada();
    using enum TipoCompeticion;
    for (const auto& [kind, won] : {std::pair{Liga, true}, {FaseEliminatoriaMundial, false}}) {
        CompetitionHistory entry;
        entry.CompetitionType = static_cast<int>(kind);
        entry.CompetitionWon = won;
        Manager().AddCompetitionHistory(entry);
        EXPECT_EQ(Data().HasWonCompetition(kind), won);
        EXPECT_EQ(Data().HasWonCompetition(1, kind), won);
        EXPECT_FALSE(Data().HasWonCompetition(2, kind));
    }
}

TEST_F(SeasonFiles, KeepAwardsOnceAndTellEachTime) {
    Manager().CreateTemporada();
    int told = 0;
    Manager().OnPlayerAwardWonCallback.Add([&] { ++told; });
    Manager().AddPlayerAward(PlayerAward::POTY_Club);
    Manager().AddPlayerAward(PlayerAward::POTY_Club);
    EXPECT_EQ(told, 2);
    EXPECT_EQ(Data().PlayerAwards().At(1).size(), 1U);
    EXPECT_EQ(Manager().GetDivisionCount(62), 2);
    EXPECT_EQ(Manager().GetDivisionCount(999), 1);
}

TEST_F(SeasonFiles, BeginAnewWhenNothingCanFollowTheSeason) {
    Manager().CreateTemporada();
    while (!Manager().TemporadaActual()->TemporadaJugadorFinalizada()) Manager().SimularSiguienteJornadaWithoutSave();
    Manager().SaveDataDirect();
    const std::string season =
        DataManager::DecompressSaveText(Encryption::Decrypt(*Files::Read(Path("Temporada.txt"))));
    const std::string sent = engine::ReplaceAll(season, R"("AñoActual":"1")", R"("AñoActual":"99999")");
    ASSERT_NE(sent, season);
    for (const char* name : {"Temporada.txt", "Temporada.txt_bkp"})
        Files::WriteAtomic(Path(name), Encryption::Encipher(DataManager::CompressSaveText(sent)));
    Start(16201);
    Manager().InitCurrentTemporada();
    ASSERT_EQ(Manager().TemporadaActual()->AñoActual(), 99'999);
    {
        const ExpectedLog refused("no sound season"), lost("The season is lost");
        Manager().StartNextSeason();
    }
    Start(16201);
    Manager().InitCurrentTemporada();
    EXPECT_EQ(Manager().TemporadaActual()->AñoActual(), 1);
    EXPECT_FALSE(Manager().TemporadaActual()->TemporadaJugadorFinalizada());
}

TEST_F(SeasonFiles, OutliveWrongTables) {
    const auto play = [&](const WorldTables& tables) {
        while (!Manager().TemporadaActual()->TemporadaJugadorFinalizada())
            Manager().SimularSiguienteJornadaWithoutSave();
        Manager().SaveDataDirect();
        Data().SetTables(tables);
        Manager().StartNextSeason();
    };
    const auto yearAfterRestart = [&] {
        Start(16201);
        Manager().InitCurrentTemporada();
        return Manager().TemporadaActual()->AñoActual();
    };
    const WorldTables sound = WorldTables::FromFolder("content/Assets/ArtRes/GameRes/data/world");
    WorldTables lostNations = sound, manyRivals = sound;
    for (const char* nation : {"71", "75", "95", "175"})  // which fill the cups
        lostNations.clubs = engine::ReplaceAll(lostNations.clubs, engine::format(",{},", nation), ",99999,");
    for (int id = 60'000; id < 61'000; ++id)
        manyRivals.clubsChallenges +=
            engine::format("{},Rival,RIV,50,0,0,7,#102030,white,black,white,black,62,0,0\n", id);
    Manager().CreateTemporada();
    int year = 1;
    EXPECT_EQ(yearAfterRestart(), year);
    {
        const ExpectedLog refused("no sound season");
        play(lostNations);
    }
    EXPECT_EQ(yearAfterRestart(), ++year);
    play(manyRivals);
    EXPECT_EQ(yearAfterRestart(), ++year);
}

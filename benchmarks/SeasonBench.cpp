#include "app/Session.h"
#include "benchmarks/Limits.h"
#include "engine/core/Random.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Files.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/Scenes/OvGameManager.h"
#include "tools/career/CareerGame.h"

using namespace kickvane;

namespace {

// A career in England, whose continent has the most leagues.
struct Career {
    Career() { game.NewCareer("Alex", 16201); }
    CareerGame game{Session::HomeFolder(), 1};
    static CompetitionManager& Manager() { return CompetitionManager::Required(); }
    static void PlayToWeek(int week) {
        while (Manager().TemporadaActual()->SemanaActualJugador() < week)
            Manager().SimularSiguienteJornadaWithoutSave();
    }
};

}  // namespace

static void SeasonWeek(benchmark::State& state) {
    const Career career;
    for (auto _ : state) {
        if (Career::Manager().TemporadaActual()->SemanaActualJugador() > 30) {
            state.PauseTiming();
            Career::PlayToWeek(65);
            Career::Manager().TemporadaActual()->PrepararSiguienteTemporada();
            state.ResumeTiming();
        }
        Career::Manager().SimularSiguienteJornadaWithoutSave();
    }
}
TIME_LIMIT(SeasonWeek, 0.21);

static void SeasonWithRollover(benchmark::State& state) {
    const Career career;
    for (auto _ : state) {
        Career::PlayToWeek(65);
        Career::Manager().TemporadaActual()->PrepararSiguienteTemporada();
    }
}
TIME_LIMIT(SeasonWithRollover, 25);

static void SeasonSaveWithoutDiskWait(benchmark::State& state) {
    const Career career;
    for (auto _ : state) {
        state.PauseTiming();  // while something new happens
        Career::PlayToWeek(Career::Manager().TemporadaActual()->SemanaActualJugador() % 64 + 1);
        state.ResumeTiming();
        Career::Manager().SaveDataDirect();
    }
}
TIME_LIMIT(SeasonSaveWithoutDiskWait, 3.7);

static void SeasonLoad(benchmark::State& state) {
    const Career career;
    Career::PlayToWeek(40);
    Career::Manager().SaveDataDirect();
    for (auto _ : state) Career::Manager().InitCurrentTemporada();
}
TIME_LIMIT(SeasonLoad, 12);

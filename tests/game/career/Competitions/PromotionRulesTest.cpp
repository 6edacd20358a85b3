#include <gtest/gtest.h>

#include "game/career/Competitions/Temporada.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/Liga.h"
#include "tests/game/career/Competitions/SmallWorld.h"

namespace kickvane {
namespace {

constexpr int First = 1, Second = 2, PlayOff = 3, Cup = 4, Abroad = 350;

// Clubs 101 and 102 of the second division have played a tie, which 101 won; 102 plays abroad too.
struct Season : SmallWorld {
    Temporada season;

    Season() : SmallWorld({50, 50}), season(TemporadaData{.promocionesPendientes = {{101, Second}, {102, Second}}}) {
        CompeticionMap& all = *world.SharedCompeticiones();
        const auto round = [&](int id, std::vector<int> teams, std::vector<int> won, std::vector<int> lost) {
            all[id] = std::make_shared<FaseEliminatoria>(
                CompeticionData{
                    .tipoCompeticion = TipoCompeticion::FaseEliminatoriaNacional, .id = id, .equipos = teams},
                TipoCalendarioEliminatorio::Aleatorio, std::nullopt, won, lost);
        };
        all[First] = std::make_shared<Liga>(CompeticionData{.id = First}, 1);
        all[Second] = std::make_shared<Liga>(CompeticionData{.id = Second, .equipos = ids}, 2);
        round(PlayOff, ids, {101}, {102});
        round(Cup, {}, {}, {});
        round(Abroad, {102}, {}, {});
        season.Install(world.SharedEquipos(), world.SharedCompeticiones());
        career.side.equipoID = 101;
    }
    const std::vector<int>& Teams(int id) const { return world.GetCompeticion(id).EquiposCompeticion(); }
};

TEST(PromotionRules, SendTheSameTeamsWhicheverSideLooksFirst) {
    const std::pair<int, std::vector<int>> rules[] = {
        {100, {101, 102}}, {101, {101}}, {103, {101}}, {104, {102}}, {107, {102}}};
    for (const auto& [code, teams] : rules)
        for (const bool pulls : {true, false}) {
            Season one;
            const auto rule = std::make_shared<Promocion>(PlayOff, code, Cup);
            one.world.GetCompeticion(PlayOff).AddPromocionAlFinalizar(rule);
            one.world.GetCompeticion(Cup).AddPromocionParaComenzar(rule);
            if (pulls)
                EXPECT_TRUE(one.season.CheckPromocionesParaComenzar(one.world.GetCompeticion(Cup)));
            else
                one.season.DoPromocionesAlFinalizar(one.world.GetCompeticion(PlayOff));
            EXPECT_EQ(one.Teams(Cup), teams) << code;
            EXPECT_TRUE(rule->Completada()) << code;
        }
}

TEST(PromotionRules, APlayOffTakesItsWinnerUpAndTellsHim) {
    for (const int club : {101, 102}) {
        Season one;
        one.career.side.equipoID = club;
        int told = 0;
        one.season.OnTeamAscension.Add([&] { ++told; });
        one.world.GetCompeticion(PlayOff).AddPromocionAlFinalizar(std::make_shared<Promocion>(PlayOff, 103, First));
        one.season.DoPromocionesAlFinalizar(one.world.GetCompeticion(PlayOff));
        EXPECT_EQ(one.Teams(First), std::vector{101});
        EXPECT_EQ(one.Teams(Second), std::vector{102});
        EXPECT_EQ(told, club == 101 ? 1 : 0);
    }
}

}  // namespace
}  // namespace kickvane

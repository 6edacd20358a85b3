#pragma once

#include "game/career/World/FootballWorld.h"

namespace kickvane {

// While it lives, the footballer plays no match himself: his club's and his nation's are scored like all others.
class Spectator : public SeasonCareer {
public:
    Spectator() : m_career(FootballWorld::Current().Career()) { FootballWorld::Current().SetCareer(this); }
    ~Spectator() override { FootballWorld::Current().SetCareer(&m_career); }
    Spectator(const Spectator&) = delete;
    Spectator& operator=(const Spectator&) = delete;

    PlayerSide Side() const override {
        PlayerSide side = m_career.Side();
        side.statusConvocado = 0;
        return side;
    }
    void AddCompetitionHistory(const CompetitionHistory& history) override { m_career.AddCompetitionHistory(history); }
    void OnSeasonStatsOver() override { m_career.OnSeasonStatsOver(); }

private:
    SeasonCareer& m_career;
};

}  // namespace kickvane

#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"

// A career without a game around it: the footballer stays at one club, and his matches are scored like all others.
class Career {
public:
    explicit Career(unsigned seed);

    // Begins in year 1 at a club.
    void Begin(int club);
    // Reads the season of a data folder instead. False when it can't be read.
    bool Read(const std::string& folder);
    // Plays on to a week of a year, over as many seasons as it takes. Week 65 is the end.
    void PlayTo(int year, int week);

    kickvane::FootballWorld& World() { return m_data; }
    kickvane::Temporada& Season() { return *m_season; }
    // Called at the end of every season.
    std::function<void()> onSeasonEnd;

private:
    kickvane::SeasonCareer m_footballer;
    kickvane::DataManager m_data;
    std::unique_ptr<kickvane::Temporada> m_season;
};

#pragma once

namespace kickvane {

struct CompetitionHistory;

// The user's footballer as the season sees him.
struct PlayerSide {
    int equipoID = 0;  // his club
    int nacionID = 0;
    bool convocadoSeleccion = false;           // called up by his nation
    bool winMatch = false, loseMatch = false;  // debug switches: his match is scored without being played
};

// The career that a season belongs to: the season asks it about the footballer and reports to it. As it stands it
// answers with fixed values, for seasons that run without the game around them.
class SeasonCareer {
public:
    virtual ~SeasonCareer() = default;
    virtual PlayerSide Side() const { return side; }
    virtual void AddCompetitionHistory(const CompetitionHistory&) {}
    // The season's statistics are over; the next ones start from 0.
    virtual void OnSeasonStatsOver() {}

    PlayerSide side;
};

}  // namespace kickvane

#pragma once

#include <string>

#include "engine/scene/Scenes.h"

namespace kickvane {

class CompeticionBase;

// Tells how a competition ended for the player: his place, or how far he came, and where he goes from here.
class EndCompetitionGUI : public engine::Component, public engine::Single<EndCompetitionGUI> {
public:
    void Show(int competitionId, bool won);
    void OnButtonContinue();

    // "1st", in Chinese with the word before the number.
    static std::string PositionText(int position);

private:
    struct Outcome {
        enum Card { None, Winner, Loser } card = None;
        std::string text;
        int position = -1;  // in a league or group
    };
    static Outcome OutcomeOf(const CompeticionBase& competition, int side);
    int m_id = -1;
};

}  // namespace kickvane

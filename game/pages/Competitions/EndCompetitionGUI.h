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

    // The "st" of "1st".
    static std::string GetPositionSign(int position);
    // The language puts it before the number.
    static bool NeedPrefixChange();

private:
    struct Outcome {
        enum Card { None, Winner, Loser } card = None;
        std::string text;
        std::string cheer;  // key of the words over a title won
        std::string medal;  // picture, for the first three
    };
    static Outcome OutcomeOf(const CompeticionBase& competition, int side);
    static void ShowAward(engine::SceneObject& award, const CompeticionBase& competition, int side,
                          const Outcome& outcome);
    // Where his place takes him: up, down, or into a cup.
    static void ShowWayOn(engine::SceneObject& line, const CompeticionBase& competition, int side);
    int m_id = -1;
};

}  // namespace kickvane

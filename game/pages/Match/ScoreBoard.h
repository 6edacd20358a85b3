#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

class Encuentro;

// Both sides, score and minute in little room.
class ScoreBoard : public engine::Component {
public:
    // Of the running match. A goal that the user has just scored counts before the play is over.
    void FillData(bool withGoal);
    void FillData(const Encuentro& fixture, int minute);

    void DescribeFields(engine::FieldList& fields) override;

private:
    void ShowTeam(const char* side, int team, bool isPlayers);
    void Show(const Encuentro& fixture, bool playerIsLocal, int home, int away, int minute);
    bool m_showVS = false;
};

}  // namespace kickvane

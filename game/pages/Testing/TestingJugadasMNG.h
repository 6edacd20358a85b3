#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// For whoever works on a play: with one of the two scenes switched on in "Global_ROOT", the game opens that scene
// without a career and builds the play there again and again.
class TestingJugadasMNG : public engine::Component {
public:
    bool Testing_MatchScene = false, Testing_TrainingScene = false;
    engine::TemplateName TestJugada;
    bool CabronMode = false;  // the hardest keeper

    bool IsTesting() const { return Testing_MatchScene || Testing_TrainingScene; }

    void DescribeFields(engine::FieldList& fields) override;
};

}  // namespace kickvane

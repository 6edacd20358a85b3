#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

enum class MiniGameType;

// For whoever works on a play: with one of the two scenes switched on in "Global_ROOT", the game opens that scene
// without a career and builds the play there again and again.
class TestingJugadasMNG : public engine::Component {
public:
    bool Testing_MatchScene = false, Testing_TrainingScene = false;
    engine::TemplateName TestJugada;
    bool CabronMode = false;  // the hardest keeper

    bool IsTesting() const { return Testing_MatchScene || Testing_TrainingScene; }
    // The play, and again after every result.
    void StartTestingMatch();
    void OnResultTesting(int event);
    // For designing plays in a loaded match scene; nothing calls them.
    static void EditorLoadScene();
    static void EditorArea();
    static void EditorPase();
    static void EditorPenalti();
    static void EditorFalta();

    void DescribeFields(engine::FieldList& fields) override;

private:
    engine::Task<> BuildTestPlay(double delaySeconds);
};

}  // namespace kickvane

#pragma once

#include "game/system/Services/LevelScript.h"

namespace kickvane {

class MatchGUI;

// Of the match scene. The director runs OnLoad once the scene is the active one.
class PartidoJugadas3D_LS : public LevelScript, public engine::Single<PartidoJugadas3D_LS> {
public:
    // Who meets whom, while the teams come out; none in a scene without it.
    engine::SceneObject* ScoreIntro() const { return m_scoreIntro; }
    void ShowScoreIntro();
    engine::SceneObject* ScoreBoard() const { return Child("UI Root/MatchGUI/Panel_Match/ScoreBoard"); }
    MatchGUI* MatchGui() const;

    void OnLoad() override { IsLoaded = true; }
    void OnCreated() override {}
    void DescribeFields(engine::FieldList& fields) override;

private:
    engine::Ref<engine::SceneObject> m_scoreIntro;
};

}  // namespace kickvane

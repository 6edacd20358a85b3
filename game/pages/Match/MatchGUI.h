#pragma once

#include <functional>
#include <string>

#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "game/pages/Match/CommentaryPhrase.h"

namespace engine {
class ScrollView;
}

namespace kickvane {

class Boosters;
class Encuentro;
class ScoreBoard;

// The screen of a match. It has two faces: the commentary, and a small scoreboard over the user's own plays. It follows
// the match by its events and hands on what the user decides: to go on, and how fast.
class MatchGUI : public engine::Component, public engine::Single<MatchGUI> {
public:
    void ShowComments();
    void HideComments();
    void ShowScore();
    void ShowTutorialScore(const Encuentro& fixture, int minute);
    void HideScore();

    void OnButtonContinue();
    void OnButtonTimer(int speed);
    // For a single button that goes round the speeds. The screen has none yet.
    void OnButtonTimer();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnStart() override;

private:
    void FollowMatch();
    void WireSpeedButtons();

    void OnUpdateComments(Comment kind, const std::string& minute, const Boosters* tactic);
    void AddComment(Comment kind, const std::string& minute, const Boosters* tactic);
    void AddPeriod(const char* key, bool waits);
    void ShowNewest();
    void OnUpdateClock();
    void OnMatchStart();
    void OnHalfTime();
    void OnMatchEnd();
    void OnExtraTimeBegin();
    void OnExtraTimeHalf();
    void OnExtraTimeEnd();
    void OnExtraTimePenalties();
    void OnPenaltyLaunched(int team, bool scored);
    void ShowPenaltyScore();
    void OnGoalScored();
    void FillScores(const std::function<void(ScoreBoard&)>& fill);
    void ShowDragZone(bool shown);
    void OnBoosterStartDrag() { ShowDragZone(true); }
    void OnBoosterEndDrag(engine::SceneObject*) { ShowDragZone(false); }
    void OnBoosterUsed() { ShowDragZone(false); }
    void ShowDragHint();
    void TeachTactics();
    void TutorialBoosterMatchEnds();

    engine::TemplateName m_lineTemplate, m_periodTemplate;
    engine::Ref<engine::SceneObject> m_panel, m_comments, m_background, m_scoreObject;
    engine::Ref<engine::Label> m_clock;
    engine::Ref<engine::ScrollView> m_scroll;
    engine::Ref<engine::Table> m_lines;
    engine::Ref<ScoreBoard> m_score;
    engine::Ref<engine::SceneObject> m_score2, m_labelMatchSpeed;  // where the scene has them
    engine::Ref<engine::SceneObject> m_lesson;                     // her words about tactics, while they count
    bool m_isFirstScore = true;                                    // it drops in
    bool m_boosterMatchTutorialDone = false;
};

}  // namespace kickvane

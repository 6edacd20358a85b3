#include "game/pages/Match/MatchGUI.h"

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Tween.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/World/Encuentro.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Match/HeaderMatchGUI.h"
#include "game/pages/Match/ScoreBoard.h"
#include "game/pages/Tactics/TacticCommentConfigurer.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(MatchGUI);

static constexpr const char* Speeds = "Button_Time_Control";

void MatchGUI::DescribeFields(FieldList& fields) {
    fields("line", m_lineTemplate);
    fields("periodLine", m_periodTemplate);
    fields.Optional("score2", m_score2);
    fields.Optional("labelMatchSpeed", m_labelMatchSpeed);
}

void MatchGUI::OnCreated() {
    m_panel = Child("Panel_Match");
    m_comments = m_panel->Child("Container_Comments");
    m_background = m_panel->Child("Background");
    m_scoreObject = m_panel->Child("ScoreBoard");
    m_score = m_scoreObject->Get<ScoreBoard>();
    m_clock = m_comments->Find<Label>("Container_Timer/Label_Time");
    m_scroll = m_comments->Find<ScrollView>("Container_Match_Commentary/ScrollView");
    m_lines = m_comments->Find<Table>("Container_Match_Commentary/ScrollView/Table");
    m_comments->Find<Button>("Button_Continue")->Tapped.Add(this, &MatchGUI::OnButtonContinue);
}

void MatchGUI::OnStart() {
    WireSpeedButtons();
    FollowMatch();
}

void MatchGUI::FollowMatch() {
    PartidoMNG& match = PartidoMNG::Required();
    match.Commentary.OnNewOpportunityCallback.AddOnce(this, &MatchGUI::OnUpdateComments);
    match.OnInitMatchCallback.AddOnce(this, &MatchGUI::OnMatchStart);
    match.OnHalfTimeCallback.AddOnce(this, &MatchGUI::OnHalfTime);
    match.OnMatchEndCallback.AddOnce(this, &MatchGUI::OnMatchEnd);
    match.OnExtraTimeCallback.AddOnce(this, &MatchGUI::OnExtraTimeBegin);
    match.OnExtraTimeHalfCallback.AddOnce(this, &MatchGUI::OnExtraTimeHalf);
    match.OnExtraTimeEndCallback.AddOnce(this, &MatchGUI::OnExtraTimeEnd);
    match.OnExtraTimePenaltiesCallback.AddOnce(this, &MatchGUI::OnExtraTimePenalties);
    match.OnPenaltyLaunchCallback.AddOnce(this, &MatchGUI::OnPenaltyLaunched);
    match.OnClockUpdatedCallback.AddOnce(this, &MatchGUI::OnUpdateClock);
    match.OnGoalScoredCallback.AddOnce(this, &MatchGUI::OnGoalScored);
    match.OnBoosterStartDragCallback.AddOnce(this, &MatchGUI::OnBoosterStartDrag);
    match.OnBoosterEndDragCallback.AddOnce(this, &MatchGUI::OnBoosterEndDrag);
    match.OnBoosterUsedCallback.AddOnce(this, &MatchGUI::OnBoosterUsed);
    BoostersMNG::Required().OnSlotsUpdatedCallback.AddOnce(this, &MatchGUI::ShowDragHint);
    ShowDragHint();
}

// --- the two faces

void MatchGUI::ShowComments() {
    TeachTactics();
    m_panel->SetActive(true);
    m_comments->SetActive(true);
    m_background->SetActive(true);
    m_scoreObject->SetActive(false);
    Require<HeaderMatchGUI>().UpdateDataHeader();
}

void MatchGUI::HideComments() {
    m_comments->SetActive(false);
    m_background->SetActive(false);
}

void MatchGUI::ShowScore() {
    m_panel->SetActive(true);
    HideComments();
    m_scoreObject->SetActive(true);
    FillScores([](ScoreBoard& score) { score.FillData(false); });
    if (std::exchange(m_isFirstScore, false)) m_scoreObject->Require<TweenScale>().PlayForward();
}

void MatchGUI::ShowTutorialScore(const Encuentro& fixture, int minute) {
    m_panel->SetActive(true);
    HideComments();
    m_scoreObject->SetActive(true);
    FillScores([&](ScoreBoard& score) { score.FillData(fixture, minute); });
}

void MatchGUI::HideScore() { m_scoreObject->SetActive(false); }

void MatchGUI::OnGoalScored() {
    FillScores([](ScoreBoard& score) { score.FillData(true); });
}

void MatchGUI::FillScores(const std::function<void(ScoreBoard&)>& fill) {
    fill(*m_score);
    if (m_score2) fill(m_score2->Require<ScoreBoard>());
}

// --- commentary

void MatchGUI::OnUpdateClock() { m_clock->SetText(format("{}'", PartidoMNG::Required().Clock.getMatchMinute())); }

void MatchGUI::OnUpdateComments(Comment kind, const std::string& minute, const Boosters* tactic) {
    PartidoMNG& match = PartidoMNG::Required();
    if (!match.Commentary.HasNuevaJugada()) return;
    AddComment(kind, minute, tactic);
    match.Commentary.LimpiarJugada();
    Require<HeaderMatchGUI>().UpdateDataHeader();
    OnUpdateClock();
}

void MatchGUI::AddComment(Comment kind, const std::string& minute, const Boosters* tactic) {
    auto* line = ComponentOf<CommentaryPhrase>(Instantiate(m_lineTemplate, &m_lines->Object()));
    if (!line) return;
    const PartidoMNG& match = PartidoMNG::Required();
    line->Init(minute, match.Commentary.TextosJugada().back(), match.Commentary.EquipoJugada(), kind);
    if (tactic) line->Require<TacticCommentConfigurer>().SetConfig(tactic->BoosterType);
    if (kind == Comment::Goal) line->StartBlinking();
    ShowNewest();
}

// The last line stands at the lower edge, once there are more than fit in, soon after the score that it tells of.
void MatchGUI::ShowNewest() {
    m_lines->Reposition();
    After(0.25F, [this] {
        constexpr Vector2 Below{0, 1e5F};
        constexpr float Quickly = 16;
        if (!m_scroll->IsDragging()) m_scroll->SpringTo(m_scroll->Inside(Below), Quickly);
    });
}

// --- the parts of the match

void MatchGUI::AddPeriod(const char* key, bool waits) {
    if (SceneObject* line = Instantiate(m_periodTemplate, &m_lines->Object()))
        line->Find<Label>("Base/Label_Time")->SetKey(key);
    ShowNewest();
    if (!waits) return;
    OnUpdateClock();
    // While the clock will run again, the speeds stay beside the button.
    constexpr float BesideSpeeds = -216;
    const bool isLast = !PartidoMNG::Required().Clock.IsPlayed();
    SceneObject& next = *m_comments->Child("Button_Continue");
    next.SetLocalPosition({isLast ? 0 : BesideSpeeds, next.LocalPosition().y, 0});
    next.SetActive(true);
    m_comments->Child("Tactics_Slots_Ingame")->SetActive(false);
    m_comments->Child(Speeds)->SetActive(!isLast);
}

void MatchGUI::OnMatchStart() {
    OnUpdateClock();
    AddPeriod("K_PARTIDO_STARTMATCH", false);
}

void MatchGUI::OnHalfTime() { AddPeriod("K_PARTIDO_HALFTIME", true); }

void MatchGUI::OnMatchEnd() { AddPeriod("K_PARTIDO_ENDMATCH", true); }

void MatchGUI::OnExtraTimeBegin() {
    const bool severalLegs = PartidoMNG::Required().TypeMatch() == PartidoMNG::SeveralLegs;
    AddPeriod(severalLegs ? "K_PARTIDO_EXTRATIME_AWAYGOALRULE" : "K_PARTIDO_EXTRATIME", true);
}

void MatchGUI::OnExtraTimeHalf() { AddPeriod("K_PARTIDO_HALFEXTRATIME", true); }

void MatchGUI::OnExtraTimeEnd() {
    AddPeriod("K_PARTIDO_ENDMATCH", true);
    Require<HeaderMatchGUI>().UpdateDataHeader();
}

void MatchGUI::OnExtraTimePenalties() {
    for (const char* hidden : {"Container_Timer", "Container_Media_Bars"}) m_comments->Child(hidden)->SetActive(false);
    m_comments->Child("Container_Match_Commentary/Label_Commentary")->SetActive(false);
    m_comments->Child("Container_Penalties")->SetActive(true);
    ShowPenaltyScore();
    AddPeriod("K_PARTIDO_PENALTIES", true);
}

// --- penalty shoot-out

void MatchGUI::OnPenaltyLaunched(int team, bool scored) {
    const PartidoMNG& match = PartidoMNG::Required();
    const char* side = team == match.getCurrentEncuentro()->EquipoLocalID() ? "Left" : "Right";
    const int kick = (match.Penalties.PenaltyCount + 1) / 2;
    if (SceneObject* mark = m_comments->ChildOptional(format(
            "Container_Penalties/Penalties_Team_{0}/Penalty_0{1}/Penalty_0{1}_{2}", side, kick, scored ? "Yes" : "No")))
        mark->SetActive(true);
    ShowPenaltyScore();
}

void MatchGUI::ShowPenaltyScore() {
    const PartidoMNG& match = PartidoMNG::Required();
    m_comments->Find<Label>("Container_Penalties/Penalties_Result/Label_Result")
        ->SetText(LocalizedScore(match.Penalties.PenaltyGoalsHome, match.Penalties.PenaltyGoalsVisitor));
}

// --- what the user decides

void MatchGUI::OnButtonContinue() {
    PartidoMNG& match = PartidoMNG::Required();
    m_comments->Child("Button_Continue")->SetActive(false);
    m_comments->Child("Tactics_Slots_Ingame")->SetActive(match.Clock.IsPlayed());
    match.onContinueClicked();
}

void MatchGUI::WireSpeedButtons() {
    for (int speed = 0; speed < 3; ++speed)
        m_comments->Find<Button>(format("{}/Button_Fast_0{}_Off", Speeds, speed + 1))->Tapped.Add(this, [this, speed] {
            OnButtonTimer(speed);
        });
    OnButtonTimer(PartidoMNG::Required().Clock.getVelocidad());
}

void MatchGUI::OnButtonTimer(int speed) {
    PartidoMNG::Required().Clock.SetVelocidad(speed);
    for (int i = 0; i < 3; ++i) {
        m_comments->Child(format("{}/Button_Fast_0{}_On", Speeds, i + 1))->SetActive(i == speed);
        m_comments->Child(format("{}/Button_Fast_0{}_Off", Speeds, i + 1))->SetActive(i != speed);
    }
}

void MatchGUI::OnButtonTimer() {
    constexpr std::array Names{"0.5x", "1x", "1.5x"};
    PartidoMNG& match = PartidoMNG::Required();
    match.Clock.swapVelocidad();
    m_labelMatchSpeed->Require<Label>().SetText(Names[static_cast<std::size_t>(match.Clock.getVelocidad())]);
}

// --- tactics

// A play has a zone of its own.
void MatchGUI::ShowDragZone(bool shown) {
    if (!m_comments->IsActive()) return;
    m_comments->Child("Usability_Booster")->SetActive(shown);  // a quick hand is there before the zone is seen
    SceneObject* zone = m_comments->Child("Drag_Zone_Active");
    auto& fade = zone->Require<TweenAlpha>();
    if (shown) {
        zone->SetActive(true);
        fade.JumpToStart();
    }
    fade.Play(shown);
}

// As long as he has one that he may play now. On the bench that may come later.
void MatchGUI::ShowDragHint() {
    const bool canPlay = BoostersMNG::Required().HasOneForThePitch();
    m_comments->Child("Tactics_Slots_Ingame/Label_Drag")->SetActive(canPlay);
    if (m_lesson) m_lesson->SetActive(canPlay);
}

// The lesson about tactics takes place in a match.
void MatchGUI::TeachTactics() {
    TutorialManager& tutorial = TutorialManager::Required();
    using Steps = TutorialManager::TutorialSteps;
    if (!tutorial.IsAt(Steps::Boosters) || m_boosterMatchTutorialDone) return;
    constexpr int LastLesson = 8;
    if (tutorial.CurrentStepProgress() > LastLesson) {
        tutorial.SetTutorialProgress(Steps::End, 0, true);
        return;
    }
    m_lesson = Object().Parent()->Child("TutorialGUI/Panel_Tutorial/TutoCommentsTactic");
    ShowDragHint();
    tutorial.OnBoosterTutorialMatchFinished.AddOnce(this, &MatchGUI::TutorialBoosterMatchEnds);
}

void MatchGUI::TutorialBoosterMatchEnds() {
    TutorialManager::Required().OnBoosterTutorialMatchFinished.Clear();
    TutorialManager::Required().TutorialBoosterMatchEnable = false;
    m_boosterMatchTutorialDone = true;
    m_comments->Child("Drag_Zone_Active")->SetActive(false);
    std::exchange(m_lesson, nullptr)->SetActive(false);
}

}  // namespace kickvane

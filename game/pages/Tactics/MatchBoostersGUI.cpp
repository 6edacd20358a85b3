#include "engine/scene/Component.h"
#include "engine/tasks/Scheduler.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Tween.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Tactics/Boosters.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/pages/Tactics/TacticSlotConfigurer.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Plays/JugadasMNG.h"

namespace kickvane {

namespace {
BallShooter* BallOfPlay() { return JugadasMNG::Instance() ? JugadasMNG::Required().Ball() : nullptr; }
}  // namespace

// The tactics that help in a play: three times the sweet spot, and a slower slider. Offered until the ball is kicked.
class MatchBoostersGUI : public engine::Component {
public:
    void OnCreated() override {
        m_panel = Child("Panel_Match");
        PartidoMNG& match = PartidoMNG::Required();
        match.OnMiniGameStartCallback.AddOnce(this, &MatchBoostersGUI::OnPlayStarted);
        match.OnReplayPlayCallback.AddOnce(this, &MatchBoostersGUI::OnPlayStarted);
        match.OnMiniGameEndCallback.AddOnce(this, &MatchBoostersGUI::OnPlayEnd);
        match.OnBoosterStartDragCallback.AddOnce(this, &MatchBoostersGUI::OnDragStarts);
        match.OnBoosterEndDragCallback.AddOnce(this, &MatchBoostersGUI::OnDragEnds);
        BoostersMNG::Required().OnMatchBoosterUsedCallback.AddOnce(this, &MatchBoostersGUI::HidePanel);
    }

private:
    void OnPlayStarted() {
        m_showing.Stop();
        m_showing = Run(ShowPanel());
    }
    void OnPlayEnd() {
        HidePanel();
        m_panel->SetActive(false);
        if (BallShooter* ball = BallOfPlay()) ball->lUpdateIADelegate.RemoveAllOf(this);
    }
    void HidePanel() {
        m_showing.Stop();
        if (m_panel->IsActiveSelf()) m_panel->Find<engine::TweenPosition>("Tactics_Slots_Ingame")->PlayReverse();
    }
    void ShowDropZone(bool shown) { m_panel->Child("Drop_Zone_Container")->SetActive(shown); }
    void OnDragEnds(engine::SceneObject*) { ShowDropZone(false); }
    void OnDragStarts() { ShowDropZone(true); }
    // The play loads first: there is nothing to help with before its ball lies there.
    engine::Task<> ShowPanel() {
        do co_await engine::NextFrame();
        while (!BallOfPlay());
        if (!ShowCards()) co_return;
        BallOfPlay()->lUpdateIADelegate.AddOnce(this, &MatchBoostersGUI::HidePanel);
        m_panel->SetActive(true);
        ShowDropZone(false);
        auto* slide = m_panel->Find<engine::TweenPosition>("Tactics_Slots_Ingame");
        slide->JumpToStart();
        slide->PlayForward();
    }
    // Whether he may still use one of them in this play.
    bool ShowCards() {
        if (PartidoMNG::Required().Clock.PlayingPenalties()) return false;  // no team-mate shoots there
        if (BoostersMNG::Required().SlotsLocked()) return false;
        const bool focus = ShowCard("Container_Tactics_Focus", Boosters::Type::Focus);
        const bool slow = ShowCard("Container_Tactics_Timewarp", Boosters::Type::TimeWarp);
        return focus || slow;
    }
    bool ShowCard(const char* container, Boosters::Type type) {
        const bool usable = BoostersMNG::Required().IsReady(type);
        engine::SceneObject* place = m_panel->Child(std::string("Tactics_Slots_Ingame/Tactics_Slots/") + container);

        auto* card = place->Find<TacticSlotConfigurer>("Slot_Tactic_Booster");
        card->SetConfig(type, true);
        if (!usable) card->SetUsedBooster();
        return usable;
    }

    engine::Ref<engine::SceneObject> m_panel;
    engine::TaskHandle m_showing;
};
ENGINE_COMPONENT(MatchBoostersGUI);

}  // namespace kickvane

#include <array>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/scene/Template.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

constexpr const char* Laugh = "Assets/ArtRes/Prefabs/Match/Cheer";

AnimState AnyOf(AnimState first, AnimState last) {
    return static_cast<AnimState>(LooksRandom().Int(static_cast<int>(first), static_cast<int>(last) + 1));
}
AnimState Cheer() { return AnyOf(AnimState::Animar, AnimState::CorrerCuneo); }
constexpr std::array ScorersJoys{AnimState::CorrerCuneo,      AnimState::Baile,         AnimState::CorrerAvion,
                                 AnimState::CorrerManoVuelta, AnimState::CorrerPlancha, AnimState::CorrerRodillas,
                                 AnimState::VolteretaLateral};
AnimState Disappointment() { return AnyOf(AnimState::DobleManos, AnimState::Vuelta); }

// After a goal: the scorer runs off and celebrates, his side comes to him, the others can't believe it.
class ActionCelebration final : public IAStatus {
    enum class Stage { RunsToSpot, RunsToScorer, Plays, JogsBack };

public:
    void onSet(NPCBaseController& npc) override {
        npc.Mover().EnableIK(false);
        const NPCBaseController* scorer = m_scorer = npc.Ball().Kicker();
        if (npc.Info().team != NpcTeam::Defensor) Instantiate(Laugh, &npc.Object());
        constexpr float CloseEnough = 75;
        if (scorer == &npc) {
            npc.Mover().destIAPosition = npc.GetClosestCelebrationTarget();
            m_stage = Stage::RunsToSpot;
        } else if (npc.Info().team == NpcTeam::Defensor) {
            npc.Mover().ResetAnimatorValues();
            Play(npc, Disappointment());
        } else if (scorer && Distance(npc.Object().Position(), scorer->Object().Position()) < CloseEnough) {
            m_stage = Stage::RunsToScorer;
        } else {
            Play(npc, Cheer());
        }
    }

    void updateIA(NPCBaseController& npc) override {
        const auto distance = [&npc] { return Distance(npc.Object().Position(), npc.Mover().destIAPosition); };
        if (m_stage == Stage::RunsToSpot) {
            if (distance() >= 3)
                npc.Mover().moveWithSpeed(NPCBaseController::MAX_SPEED_NPC + 70);
            else
                Play(npc, LooksRandom().Another(ScorersJoys));
        } else if (m_stage == Stage::RunsToScorer) {
            npc.Mover().destIAPosition = PlaceBehindScorer(npc);
            npc.Mover().moveWithSpeed(NPCBaseController::MAX_SPEED_NPC - 2);
            // Beside him all the way: who cheers before he stands is left behind, or hidden by his cartwheel.
            const bool stands = ScorerStands();
            if (distance() < 1.5F && m_scorer->Mover().CurrentAnim() != AnimState::None && stands) {
                npc.Mover().ResetAnimatorValues();
                Play(npc, Cheer());
            }
        } else if (m_stage == Stage::Plays && npc.Info().team != NpcTeam::Defensor) {
            TurnToCamera(npc);
        } else if (m_stage == Stage::JogsBack) {
            npc.Mover().moveWithSpeed(6.5F);
        }
    }

private:
    // To his left and right by turns, so that nobody runs into him or hides him.
    Vector3 PlaceBehindScorer(const NPCBaseController& npc) const {
        const NPCBaseController& scorer = *m_scorer;
        int place = 0;
        for (const auto& mate : IAComunicator::Instance().GetTeamInfo(NpcTeam::Atacante).allNpcs) {
            if (mate == &npc) break;
            place += mate != &scorer;
        }
        const float side = place % 2 ? -1 : 1, row = static_cast<float>(place / 2);
        // Close behind wings they would seem to have his hands in their faces.
        const bool flies = scorer.Mover().CurrentAnim() == AnimState::CorrerAvion;
        const Vector3 wake = flies ? Vector3{side, 0, -18} : Zero3;
        return scorer.Object().Position() + Vector3{side * (3.8F + row), 0, -7 - 8 * row} + wake;
    }

    bool ScorerStands() {
        const Vector3 before = std::exchange(m_scorerWas, m_scorer->Object().Position());
        constexpr float StandingSpeed = 3, RunUpSeconds = 0.5F;  // to a cartwheel
        if (Distance(before, m_scorerWas) > StandingSpeed * Clock::PhysicsStepSeconds) m_scorerMoved = PlayClock::Now();
        return PlayClock::Now() - m_scorerMoved > RunUpSeconds;
    }

    // The camera stands up the pitch. A clip that turns him by itself is left alone after its first moment.
    void TurnToCamera(NPCBaseController& npc) const {
        constexpr float TurnSeconds = 0.3F, DegreesPerSecond = 720;
        if (PlayClock::Now() - m_playsSince > TurnSeconds) return;
        npc.Object().SetRotation(
            RotateTowards(npc.Object().Rotation(), {}, DegreesPerSecond * Clock::PhysicsStepSeconds));
    }

    void Play(NPCBaseController& npc, AnimState anim) {
        m_stage = Stage::Plays;
        m_playsSince = PlayClock::Now();
        npc.Mover().doAnim(anim, true, [&npc, this] {
            // Jogging off before the scorer does, a teammate would run into the camera.
            if (npc.Info().team != NpcTeam::Defensor && m_scorer && m_scorer->Mover().CurrentAnim() != AnimState::None)
                return Play(npc, Cheer());
            npc.Mover().destIAPosition = {npc.Object().Position().x, 0, 200};
            m_stage = Stage::JogsBack;
        });
    }
    Ref<NPCBaseController> m_scorer;  // the ball knows only who kicked it last
    Stage m_stage = Stage::Plays;
    double m_playsSince = 0, m_scorerMoved = 0;
    Vector3 m_scorerWas;
};
IA_ACTION(ActionCelebration);

}  // namespace
}  // namespace kickvane

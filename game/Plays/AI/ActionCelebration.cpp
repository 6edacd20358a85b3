/*
 * Lets an NPC react to a goal according to his part in it. onSet picks the first stage, updateIA
 * moves him on each update, and Play starts an animation whose end sends him jogging back. Scorer
 * and teammates may run before they play, while the other side plays at once.
 */
#include "engine/core/Random.h"
#include "game/Plays/BallShooter.h"
#include "game/Plays/MoveIAController.h"
#include "game/Plays/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

// Relies on the order of AnimState: what is declared between first and last can come up, so moving
// its entries changes the choice.
AnimState AnyOf(AnimState first, AnimState last) {
    return static_cast<AnimState>(LooksRandom().Int(static_cast<int>(first), static_cast<int>(last) + 1));
}
AnimState Cheer() { return AnyOf(AnimState::Animar, AnimState::CorrerCuneo); }
AnimState ScorersJoy() { return AnyOf(AnimState::CorrerCuneo, AnimState::VolteretaLateral); }
AnimState Disappointment() { return AnyOf(AnimState::DobleManos, AnimState::Vuelta); }

// After a goal: the scorer runs off and celebrates, his side comes to him, the others can't believe it.
class ActionCelebration final : public IAStatus {
    enum class Stage { RunsToSpot, RunsToScorer, Plays, JogsBack };

public:
    void onSet(NPCBaseController& npc) override {
        npc.Mover().EnableIK(false);
        const NPCBaseController* scorer = npc.Ball().Kicker();
        constexpr float CloseEnough = 75;
        // Asked before the team, so whoever kicked the ball celebrates, even if he is a Defensor.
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
            // Runs until he is less than 3 from the spot, then celebrates there.
            if (distance() >= 3)
                npc.Mover().moveWithSpeed(NPCBaseController::MAX_SPEED_NPC + 70);
            else
                Play(npc, ScorersJoy());
        } else if (m_stage == Stage::RunsToScorer) {
            // The target is renewed on each update because the scorer is running himself. Without
            // a kicker the last target stays.
            if (const NPCBaseController* scorer = npc.Ball().Kicker())
                npc.Mover().destIAPosition = scorer->Object().Position();
            npc.Mover().moveWithSpeed(NPCBaseController::MAX_SPEED_NPC - 2);
            // Stops short of the scorer, whose own position is the target.
            if (distance() < 10) {
                npc.Mover().ResetAnimatorValues();
                Play(npc, Cheer());
            }
        } else if (m_stage == Stage::JogsBack) {
            npc.Mover().moveWithSpeed(6.5F);
        }
    }

private:
    void Play(NPCBaseController& npc, AnimState anim) {
        // Set before the animation starts, so that it can't overwrite the stage that the callback
        // sets. The callback holds npc and this by address, so both must outlive the animation.
        m_stage = Stage::Plays;
        npc.Mover().doAnim(anim, true, [&npc, this] {
            // Keeps his x and changes only the depth: from x 12 he heads for (12, 0, 200).
            npc.Mover().destIAPosition = {npc.Object().Position().x, 0, 200};
            m_stage = Stage::JogsBack;
        });
    }
    Stage m_stage = Stage::Plays;
};
IA_ACTION(ActionCelebration);

}  // namespace
}  // namespace kickvane

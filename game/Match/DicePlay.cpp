/*
 * Decides a play with one random number instead of a mini-game. Low luck is good: the level raises
 * the number and the footballer's skills lower it. The end goes to the arbiter after its queue is
 * cleared.
 */
#include "game/Match/DicePlay.h"

#include "engine/core/Random.h"
#include "game/Match/OvGameEventsMNG.h"
#include "game/Training/HabilidadesMNG.h"

namespace kickvane {

void DicePlay::Report(MiniGameType play, int level) {
    using engine::Random;
    OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
    const float skill = HabilidadesMNG::Required().PlayerSkillsSum() / 400;
    // At level 2 and skill 0.5 the roll shifts by 0.16 - 0.15 = 0.01.
    const float luck = Random::Real(0, 1) + static_cast<float>(level) * 0.08F - skill * 0.3F;
    const bool isPass = play == MiniGameType::matchPase || play == MiniGameType::standby;
    const float succeeds = isPass ? 0.72F : play == MiniGameType::matchPenalti ? 0.8F : 0.5F;

    arbiter.ClearQueue();
    OvGameEvents end = OvGameEvents::Gol;
    if (isPass) {
        // A pass below 0.14 becomes a goal, below 0.72 it arrives, otherwise the rival gets the
        // ball.
        const bool scored = luck < 0.14F;
        if (luck < succeeds) arbiter.InsertEvent(OvGameEvents::Pase);
        end = scored ? OvGameEvents::Gol : luck < succeeds ? OvGameEvents::Pase : OvGameEvents::Enemigo;
    } else if (luck >= succeeds) {
        end = Random::Int(0, 2) ? OvGameEvents::Fuera : OvGameEvents::PorteroParada;
    }
    arbiter.MatchEventResults(end);
    arbiter.OnResultCallback(static_cast<int>(end));
}

}  // namespace kickvane

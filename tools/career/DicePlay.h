#pragma once

#include "engine/core/Random.h"
#include "engine/scene/Component.h"
#include "game/Match/OvGameEventsMNG.h"
#include "game/Match/PartidoMNG.h"
#include "game/Training/HabilidadesMNG.h"

// Takes the user's plays where there is no pitch: his skills and luck decide how they end.
class DicePlay : public engine::Component {
public:
    void OnStart() override {
        kickvane::PartidoMNG& match = kickvane::PartidoMNG::Required();
        match.OnMiniGameStartCallback.Add(this, &DicePlay::Begin);
        match.OnReplayPlayCallback.Add(this, &DicePlay::Begin);
        // Somebody else may end the play first.
        kickvane::OvGameEventsMNG::Instance().OnResultCallback.Add(this, [this](int) { CancelAllAfter(); });
    }

private:
    void Begin() {
        constexpr float Seconds = 1.5F;
        CancelAllAfter();
        if (!kickvane::PartidoMNG::IsStarted()) After(Seconds, &DicePlay::Report);
    }

    void Report() {
        using namespace kickvane;
        using engine::Random;
        const PartidoMNG& match = PartidoMNG::Required();
        if (!match.IsMiniJuegoTime()) return;
        const MiniGameType play = match.PlayMiniJuego();
        OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
        const float skill = HabilidadesMNG::Required().PlayerSkillsSum() / 400;
        const float luck = Random::Real(0, 1) + static_cast<float>(match.JugadaDifficultyLevel) * 0.08F - skill * 0.3F;
        const bool isPass = play == MiniGameType::matchPase || play == MiniGameType::standby;
        const float succeeds = isPass ? 0.72F : play == MiniGameType::matchPenalti ? 0.8F : 0.5F;
        arbiter.ClearQueue();
        OvGameEvents end = OvGameEvents::Gol;
        if (isPass) {
            const bool scored = luck < 0.14F;
            if (luck < succeeds) arbiter.InsertEvent(OvGameEvents::Pase);
            end = scored ? OvGameEvents::Gol : luck < succeeds ? OvGameEvents::Pase : OvGameEvents::Enemigo;
        } else if (luck >= succeeds) {
            end = Random::Int(0, 2) ? OvGameEvents::Fuera : OvGameEvents::PorteroParada;
        }
        arbiter.MatchEventResults(end);
        arbiter.OnResultCallback(static_cast<int>(end));
    }
};

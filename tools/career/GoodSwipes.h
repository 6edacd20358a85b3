#pragma once

#include <algorithm>
#include <array>

#include "engine/core/Random.h"
#include "engine/scene/Component.h"
#include "game/Match/OvGameEventsMNG.h"
#include "game/Match/PartidoMNG.h"

// Ends the user's plays as often well as good swipes end the real ones, which `tools/plays/run try` measures.
class GoodSwipes : public engine::Component {
public:
    int Rewinds = 0;  // failed plays of this match that he may still try again

    void OnStart() override {
        kickvane::PartidoMNG::Required().OnMiniGameStartCallback.Add(this, [this] { After(0.2F, &GoodSwipes::Swipe); });
    }

private:
    void Swipe() {
        using namespace kickvane;
        // By the play's level: how often it brings a goal, and how often a pass arrives at least.
        constexpr std::array Goals{0.70F, 0.62F, 0.32F, 0.26F}, Passes{0.85F, 0.80F, 0.65F, 0.55F};
        constexpr float Penalty = 0.7F;
        const PartidoMNG& match = PartidoMNG::Required();
        const auto level = static_cast<std::size_t>(std::clamp(match.JugadaDifficultyLevel, 0, 3));
        const bool isPass = match.PlayMiniJuego() == MiniGameType::matchPase;
        const float scores = match.PlayMiniJuego() == MiniGameType::matchPenalti ? Penalty : Goals[level];
        const float succeeds = isPass ? Passes[level] : scores;
        float luck = engine::Random::Real(0, 1);
        for (; luck >= succeeds && Rewinds > 0; --Rewinds) luck = engine::Random::Real(0, 1);

        OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
        arbiter.ClearQueue();
        if (isPass && luck < succeeds) arbiter.InsertEvent(OvGameEvents::Pase);
        const OvGameEvents end = luck < scores     ? OvGameEvents::Gol
                                 : luck < succeeds ? OvGameEvents::Pase
                                 : isPass          ? OvGameEvents::Enemigo
                                                   : OvGameEvents::Fuera;
        arbiter.MatchEventResults(end);
        arbiter.OnResultCallback(static_cast<int>(end));
    }
};

#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/pages/Match/MatchOnPitch.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Plays/ContadorJugadas.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "tools/plays/PlayOdds.h"
#include "tools/plays/Swiper.h"

// Takes the user's plays where there is no pitch. They end well as often as swipes of his skill end the real ones.
class DicePlay : public engine::Component, public engine::Single<DicePlay> {
public:
    Skill Swipes = Skill::Good;
    int Rewinds = 0;                          // failed plays of this match that he may still try again
    engine::Event<const std::string&> Began;  // "jugadapase_3/7"; not again for a replay

    void OnStart() override {
        kickvane::ContadorJugadas::ContarJugadas();
        kickvane::PartidoMNG& match = kickvane::PartidoMNG::Required();
        match.OnMiniGameStartCallback.Add(this, &DicePlay::Begin);
        match.OnReplayPlayCallback.Add(this, &DicePlay::Swipe);
        // Somebody else may end the play first.
        kickvane::OvGameEventsMNG::Instance().OnResultCallback.Add(this, [this](int) { CancelAllAfter(); });
    }

private:
    PlayOdds Odds() const {
        using namespace kickvane;
        const PartidoMNG& match = PartidoMNG::Required();
        const Rivalry now{Surroundings::Level(), Surroundings::StrengthOfRivals(),
                          JugadasMNG::SkillFor(match.PlayMiniJuego())};
        const std::string family = m_play.substr(0, m_play.find('/'));
        PlayOdds odds = OddsAt(now, family, static_cast<std::size_t>(Swipes));
        // The keeper of hard mode (`HARD=1`) leaves him hardly any goals, and his teammates half of theirs. Others wait
        // for the hardest free kicks anyway.
        if (match.HardMode && family != "jugadatl_3") odds.goals /= odds.arrive ? 2 : 8;
        return odds;
    }

    void Begin() {
        using namespace kickvane;
        if (MatchOnPitch::IsStarted()) return;
        const PartidoMNG& match = PartidoMNG::Required();
        m_play = engine::ToLowerAscii(match.OrderedPlay());
        if (m_play.empty()) m_play = JugadasMNG::DrawPlay(match.PlayMiniJuego(), match.JugadaDifficultyLevel);
        Began(m_play);
        Swipe();
    }

    void Swipe() {
        constexpr float Seconds = 1.5F;
        CancelAllAfter();
        if (!kickvane::MatchOnPitch::IsStarted()) After(Seconds, &DicePlay::Report);
    }

    void Report() {
        using namespace kickvane;
        const PartidoMNG& match = PartidoMNG::Required();
        if (!match.IsMiniJuegoTime()) return;
        const auto [goals, arrive] = Odds();
        int luck = engine::Random::Int(0, 100);
        for (; luck >= goals && Rewinds > 0; --Rewinds) luck = engine::Random::Int(0, 100);

        OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
        arbiter.ClearQueue();
        if (luck < arrive) arbiter.InsertEvent(OvGameEvents::Pase);
        const OvGameEvents end = luck < goals                   ? OvGameEvents::Gol
                                 : luck < arrive || arrive == 0 ? OvGameEvents::PorteroParada
                                                                : OvGameEvents::Enemigo;
        arbiter.MatchEventResults(end);
        arbiter.OnResultCallback(static_cast<int>(end));
    }

    std::string m_play;
};

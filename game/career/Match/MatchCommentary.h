#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "game/career/Match/Comment.h"
#include "game/career/Match/MatchClock.h"
#include "game/career/Match/MatchSound.h"
#include "game/career/Training/MiniGameType.h"

namespace kickvane {

class Boosters;

// What is told and heard of a match. The screen takes the lines that are new.
class MatchCommentary {
public:
    explicit MatchCommentary(const MatchClock& clock) : m_clock(clock) {}

    // A line is there: its minute or "", and the tactic that it is about, or none.
    engine::Event<Comment, const std::string&, const Boosters*> OnNewOpportunityCallback;
    engine::Event<MatchSound> OnSoundCallback;

    void Begin() { LimpiarJugada(), m_lastMinute = -1; }
    void AgregarJugada(const std::string& key, int team = 0, Comment kind = Comment::Plain,
                       const Boosters* tactic = nullptr);
    // What a team is about to play, once that is certain: of set pieces when the referee awards them.
    void Announce(MiniGameType play, int team);

    bool HasNuevaJugada() const { return !m_lines.empty(); }
    bool BlinkJugada() const { return m_last.kind == Comment::Goal; }
    bool ShowDetailsJugada() const { return m_last.kind == Comment::Chance; }
    bool JugadaAbucheo() const { return m_last.kind == Comment::Boo; }
    const std::string& MinutoJugada() const { return m_last.minute; }
    int EquipoJugada() const { return m_last.team; }  // -1: about the player
    const std::vector<std::string>& TextosJugada() const { return m_lines; }
    void LimpiarJugada();

    bool swTestingRandomComment = false;  // for developers: lines grow by up to 80 letters

private:
    const MatchClock& m_clock;
    std::vector<std::string> m_lines;
    struct {
        Comment kind = Comment::Plain;
        int team = 0;
        std::string minute;
    } m_last;
    int m_lastMinute = -1;
};

}  // namespace kickvane

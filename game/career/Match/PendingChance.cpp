#include "game/career/Match/PendingChance.h"

#include "engine/core/EnumTable.h"
#include "engine/core/Random.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/PlayKind.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/MatchValues.h"
#include "game/system/Basics/Wordings.h"

namespace kickvane {

using engine::Random;

namespace {

// What he plays of a chance; standby where dice decide.
MiniGameType PlayOf(ChanceType chance) {
    using enum MiniGameType;
    static constexpr engine::EnumTable<ChanceType, MiniGameType> Plays{
        {standby, matchTiroLibre, matchPenalti, matchCorner, matchPase, matchPorteria, standby, standby, standby}};
    return Plays[chance];
}

float FreeKickSkill() { return HabilidadesMNG::Required().GetFreekicks(); }

// Which of them he gets depends on his free kicks; a new player sees all of them soon.
ChanceType ChooseSetPiece() {
    const auto oneIn = [](int chances) { return Random::Int(1, chances + 1) == 1; };
    const auto isTrusted = [](int from, int to, int newUntil, int luck) {
        return FreeKickSkill() >= static_cast<float>(Random::Int(from, to)) || CareerMatches() < newUntil ||
               Random::Int(1, luck) == 7;
    };
    if (oneIn(OvValues::MATCH_PENALTY_PROBABILITY) && isTrusted(0, 100, 2, 11)) return ChanceType::penalty;
    if (oneIn(OvValues::MATCH_FREEKICKS_PROBABILITY) && isTrusted(-20, 80, 10, 21)) return ChanceType::freeKick;
    return oneIn(OvValues::MATCH_CORNER_PROBABILITY) ? ChanceType::corner : ChanceType::porteria;
}

}  // namespace

void PendingChance::Tell(const std::string& key, Comment kind) {
    m_commentary.AgregarJugada(key, m_sides.EquipoOfensivo, kind);
}

void PendingChance::Await(ChanceType kind, bool isHis) {
    m_kind = kind;
    m_figures.chances += isHis;
}

// --- it begins

void PendingChance::ChanceForPlayer(bool isGoalChance) {
    m_sides.SetPlayerAsAttackTeam();
    Tell(Wordings::OneOf("K_PARTIDO_GAMEPLAYER"), Comment::Chance);
    const ChanceType kind = isGoalChance ? ChooseSetPiece() : ChanceType::wonBall;
    if (PlayKind::Of(PlayOf(kind)).IsSetPiece()) m_commentary.Announce(PlayOf(kind), m_sides.EquipoOfensivo);
    Await(kind, true);
}

void PendingChance::ChancePlayerWonBall() {
    m_sides.SetPlayerAsAttackTeam();
    Tell("K_PARTIDO_PLAYERWONBALL1");
    Await(ChanceType::wonBall, true);
}

void PendingChance::ChanceSetPiece(ChanceType kind, bool isOnPitch) {
    const bool penalty = kind == ChanceType::penalty, corner = kind == ChanceType::corner;
    m_commentary.Announce(PlayOf(kind), m_sides.EquipoOfensivo);
    const auto isTrusted = [&] {
        return FreeKickSkill() >= static_cast<float>(Random::Int(-15, 75)) || (!corner && CareerMatches() < 2) ||
               (penalty ? Random::Int(0, 11) == 7 : Random::Int(0, 7) == 1);
    };
    Await(kind, isOnPitch && m_sides.EquipoOfensivo == m_sides.MiEquipo && isTrusted());
}

void PendingChance::Shoot(const std::string& line, std::optional<bool> goesIn) {
    m_goesIn = goesIn;
    Tell(line, Comment::Chance);
    Await(ChanceType::shoot);
}

void PendingChance::ChanceShoot(std::optional<bool> goesIn) { Shoot(Wordings::OneOf("K_PARTIDO_SHOOT"), goesIn); }

void PendingChance::ChanceIntercept() {
    m_sides.EquipoOfensivo = m_sides.Oponente;
    m_commentary.AgregarJugada(Wordings::OneOf("K_PARTIDO_INTERCEPT"), m_sides.MiEquipo, Comment::Chance);
    Await(ChanceType::intercept);
}

void PendingChance::ChanceMoveForward() {
    Tell(Wordings::OneOf("K_PARTIDO_MOVEFORWARD"));
    Await(ChanceType::moveForward);
}

// --- and ends

float PendingChance::Minutes() const {
    if (m_kind == ChanceType::shoot) return 2;
    if (m_kind == ChanceType::penalty) return 3;
    return PlayKind::Of(PlayOf(m_kind)).IsSetPiece() ? 2.5F : 1;
}

MiniGameType PendingChance::End(bool rivalIsHeld) {
    const MiniGameType play = PlayOf(m_kind);
    if (m_kind == ChanceType::intercept)
        EndIntercept();
    else if (m_kind == ChanceType::moveForward)
        EndMoveForward();
    else if (std::exchange(m_kind, ChanceType::standby) == ChanceType::shoot)
        EndShot(rivalIsHeld && m_sides.EquipoOfensivo != m_sides.MiEquipo);
    return play;
}

void PendingChance::EndShot(bool isHeld) {
    constexpr int FarAhead = 3;
    const bool isOwn = m_sides.EquipoOfensivo == m_sides.MiEquipo;
    const int lead = isOwn ? m_sides.GetGoalsDifference() : -m_sides.GetGoalsDifference();
    const bool isLucky = Random::Int(1, 6) == 1 && lead < FarAhead;
    if (m_goesIn.value_or(isLucky) && !isHeld) {
        m_sides.AddGoal();
        m_commentary.OnSoundCallback(isOwn ? MatchSound::GoalFor : MatchSound::GoalAgainst);
        Tell(Wordings::OneOf("K_PARTIDO_SHOOTGOOD"), Comment::Goal);
    } else {
        m_commentary.OnSoundCallback(MatchSound::NearMiss);
        Tell(Wordings::OneOf("K_PARTIDO_SHOOTBAD"));
    }
}

void PendingChance::EndIntercept() {
    constexpr int FirstMatches = 3;
    const bool won = Random::Int(1, 4) == 1, isForHim = won && Random::Int(1, 5) == 1;
    if (isForHim && CareerMatches() < FirstMatches) return;  // too early for him: the duel goes on
    m_commentary.AgregarJugada(Wordings::OneOf(won ? "K_PARTIDO_INTERCEPTGOOD" : "K_PARTIDO_INTERCEPTBAD"),
                               m_sides.MiEquipo);
    if (isForHim) return ChancePlayerWonBall();
    if (!won && Random::Int(1, 5) == 1) return ChanceMoveForward();
    if (won) Tell(Wordings::OneOf("K_PARTIDO_FAILATTACK"));
    m_kind = ChanceType::standby;
}

// His side goes on after a miss. So those told here leave the ball in play, and the next shot is at a loose ball.
void PendingChance::EndMoveForward() {
    if (m_sides.EquipoOfensivo == m_sides.MiEquipo) {
        if (Random::Int(1, 3) == 1)
            Tell("K_PARTIDO_SHOOTBAD" + std::to_string(Random::Pick(std::vector{4, 5, 7})));
        else
            Shoot("K_PARTIDO_SHOOT" + std::to_string(Random::Pick(std::vector{8, 10})));
    } else if (Random::Int(1, 6) == 1) {
        ChanceIntercept();
    } else {
        ChanceShoot();
    }
}

}  // namespace kickvane

#include "engine/core/EnumTable.h"
#include "engine/core/Random.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/PlayKind.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/MatchValues.h"
#include "game/career/World/Encuentro.h"
#include "game/system/Basics/Wordings.h"

// What happens in a minute: chances, how they are announced, and how those that nobody plays end.
namespace kickvane {

using engine::Random;

// What he plays of a chance; standby where dice decide.
static MiniGameType PlayOf(ChanceType chance) {
    using enum MiniGameType;
    static constexpr engine::EnumTable<ChanceType, MiniGameType> Plays{
        {standby, matchTiroLibre, matchPenalti, matchCorner, matchPase, matchPorteria, standby, standby, standby}};
    return Plays[chance];
}

float PartidoMNG::FreeKickSkill() { return HabilidadesMNG::Required().GetFreekicks(); }

// --- the plan

void PartidoMNG::GenerateChances() {
    const auto [own, rival] = DifficultyMNG::Required().CalculateResult();
    m_playerCalculate = own;
    m_rivalCalculate = rival;
    const float trust = RelacionesMNG::Required().getEquipoValue() / 100;  // of those who pass to him
    const int most = m_esfuerzo + OvValues::MATCH_MIN_CHANCES;
    m_schedule.Generate({.ownGoals = own,
                         .rivalGoals = rival,
                         .ordinaryChances = static_cast<int>(trust * static_cast<float>(most)) - own,
                         .minuteOn = iMinutePlayerOn,
                         .singleTie = iTypeMatch == SingleMatch});
}

void PartidoMNG::SetOportunidades() {
    m_schedule.Spread({.minuteOn = iMinutePlayerOn, .singleTie = iTypeMatch == SingleMatch},
                      RelacionesMNG::Required().getEquipoValue(), m_esfuerzo + OvValues::MATCH_MIN_CHANCES,
                      iTypeMatch == SeveralLegs);
}

void PartidoMNG::GeneraExtraTimeChances() {
    m_playerCalculate = GetPlayerTeamGoals();
    m_rivalCalculate = GetRivalTeamGoals();
    m_schedule.Set(Random::Int(93, 103), ChanceSchedule::Goal);
    if (Random::Int(0, 101) >= 50) {
        m_schedule.Set(Random::Int(106, 115), ChanceSchedule::Goal);
        ++m_playerCalculate;
    } else {
        m_schedule.Set(Random::Int(103, 114), ChanceSchedule::RivalGoal);
        ++m_rivalCalculate;
    }
}

void PartidoMNG::CreateJugadaTrucada(bool ours, ChanceType kind) {
    SetPlayerAsAttackTeam();
    if (!ours) SwitchTeams();
    if (kind == ChanceType::shoot) {
        m_shotGoesIn = true;
        ChanceShoot();
    }
    if (kind == ChanceType::wonBall) ChancePlayerWonBall();
    if (kind == ChanceType::intercept) ChanceIntercept();
    if (kind == ChanceType::moveForward) ChanceMoveForward();
}

void PartidoMNG::ForceGolDesempate() { CreateJugadaTrucada(Random::Int(1, 11) <= 5, ChanceType::shoot); }

// --- a chance begins

void PartidoMNG::Await(ChanceType chance, bool ofPlayer) {
    m_chance = chance;
    m_timekeeper = 0;
    if (ofPlayer) ++Figures.chances;
}

void PartidoMNG::CreateJugada(bool forPlayer) {
    if (forPlayer) {
        SetPlayerAsAttackTeam();
        ChanceForPlayer();
        return;
    }
    const auto strength = [](int team) { return DataManager::Required().GetEquipo(team).Fuerza(); };
    const int home = m_currentEncuentro->EquipoLocalID(), away = m_currentEncuentro->EquipoVisitanteID();
    const int homePush = Random::Int(1, strength(home) + 6), awayPush = Random::Int(1, strength(away) + 1);
    EquipoOfensivo = homePush > awayPush ? home : away;
    if (EquipoOfensivo != MiEquipo || GetPlayerTeamGoals() >= m_playerCalculate) m_shotGoesIn = false;
    ChanceShoot();
}

void PartidoMNG::ChanceForPlayer() {
    AgregarJugada(Wordings::OneOf("K_PARTIDO_GAMEPLAYER"), EquipoOfensivo, Comment::Chance);
    const bool goalChance = m_schedule.At(iMatchMinute - 1) == ChanceSchedule::Goal;
    const ChanceType kind = goalChance ? ChooseSetPiece() : ChanceType::wonBall;
    if (PlayKind::Of(PlayOf(kind)).IsSetPiece()) AnnouncePlay(PlayOf(kind));
    Await(kind, true);
}

// Which of them he gets depends on his free kicks; a new player sees all of them soon.
ChanceType PartidoMNG::ChooseSetPiece() {
    const auto oneIn = [](int chances) { return Random::Int(1, chances + 1) == 1; };
    const auto isTrusted = [](int from, int to, int newUntil, int luck) {
        return FreeKickSkill() >= static_cast<float>(Random::Int(from, to)) || CareerMatches() < newUntil ||
               Random::Int(1, luck) == 7;
    };
    if (oneIn(OvValues::MATCH_PENALTY_PROBABILITY) && isTrusted(0, 100, 2, 11)) return ChanceType::penalty;
    if (oneIn(OvValues::MATCH_FREEKICKS_PROBABILITY) && isTrusted(-20, 80, 10, 21)) return ChanceType::freeKick;
    return oneIn(OvValues::MATCH_CORNER_PROBABILITY) ? ChanceType::corner : ChanceType::porteria;
}

// What is about to be played, once that is certain: of set pieces when the referee awards them.
void PartidoMNG::AnnouncePlay(MiniGameType type) {
    const PlayKind& play = PlayKind::Of(type);
    if (play.whistle) OnSoundCallback(*play.whistle);
    if (play.announced)
        AgregarJugada(play.announced, EquipoOfensivo, play.IsSetPiece() ? Comment::Chance : Comment::Plain);
}

// A set piece of whichever side attacks. It is his when he's on the pitch and they leave it to him.
void PartidoMNG::ChanceSetPiece(ChanceType kind) {
    const bool penalty = kind == ChanceType::penalty, corner = kind == ChanceType::corner;
    AnnouncePlay(PlayOf(kind));
    const bool playing = EquipoOfensivo == MiEquipo && iMinutePlayerOn >= 0 && iMinutePlayerOn < iMatchMinute;
    const auto isTrusted = [&] {
        return FreeKickSkill() >= static_cast<float>(Random::Int(-15, 75)) || (!corner && CareerMatches() < 2) ||
               (penalty ? Random::Int(0, 11) == 7 : Random::Int(0, 7) == 1);
    };
    Await(kind, playing && isTrusted());
}

void PartidoMNG::ChanceShoot() { AnnounceShot(Wordings::OneOf("K_PARTIDO_SHOOT")); }

void PartidoMNG::AnnounceShot(const std::string& line) {
    AgregarJugada(line, EquipoOfensivo, Comment::Chance);
    Await(ChanceType::shoot, false);
}

void PartidoMNG::ChanceIntercept() {
    EquipoOfensivo = Oponente;
    AgregarJugada(Wordings::OneOf("K_PARTIDO_INTERCEPT"), MiEquipo, Comment::Chance);
    Await(ChanceType::intercept, false);
}

void PartidoMNG::ChanceMoveForward() {
    AgregarJugada(Wordings::OneOf("K_PARTIDO_MOVEFORWARD"), EquipoOfensivo);
    Await(ChanceType::moveForward, false);
}

void PartidoMNG::ChancePlayerWonBall() {
    SetPlayerAsAttackTeam();
    AgregarJugada("K_PARTIDO_PLAYERWONBALL1", MiEquipo);
    Await(ChanceType::wonBall, true);
}

// --- and ends

void PartidoMNG::UpdateChance() {
    float steps = 1;
    if (m_velocidad < 2) {
        if (m_chance == ChanceType::shoot) steps = 2;
        if (m_chance == ChanceType::freeKick || m_chance == ChanceType::corner) steps = 2.5F;
        if (m_chance == ChanceType::penalty) steps = 3;
    }
    if (!TimeCounter(steps)) return;
    if (const MiniGameType play = PlayOf(m_chance); play != MiniGameType::standby) {
        m_chance = ChanceType::standby;
        return LanzarMiniJuego(play);
    }
    if (m_chance == ChanceType::shoot) return ResolveShot();
    if (m_chance == ChanceType::intercept) return ResolveIntercept();
    if (m_chance == ChanceType::moveForward) return ResolveMoveForward();
}

void PartidoMNG::AddGoal(int team) {
    Encuentro& match = *m_currentEncuentro;
    if (team == match.EquipoLocalID())
        match.SetGolesLocal(match.GolesLocal() + 1);
    else
        match.SetGolesVisitante(match.GolesVisitante() + 1);
}

void PartidoMNG::ResolveShot() {
    constexpr int FarAhead = 3;
    const int lead = EquipoOfensivo == MiEquipo ? GetGoalsDifference() : -GetGoalsDifference();
    const bool isLucky = Random::Int(1, 6) == 1 && lead < FarAhead;
    const bool isHeld = EquipoOfensivo != MiEquipo && BoostersMNG::Required().SolidDefenseEnabled();
    m_chance = ChanceType::standby;
    if (m_shotGoesIn.value_or(isLucky) && !isHeld) {
        AddGoal(EquipoOfensivo);
        EquipoOfensivo == MiEquipo ? OnSoundCallback(MatchSound::GoalFor) : OnSoundCallback(MatchSound::GoalAgainst);
        AgregarJugada(Wordings::OneOf("K_PARTIDO_SHOOTGOOD"), EquipoOfensivo, Comment::Goal);
    } else {
        OnSoundCallback(MatchSound::NearMiss);
        AgregarJugada(Wordings::OneOf("K_PARTIDO_SHOOTBAD"), EquipoOfensivo);
    }
    m_shotGoesIn.reset();
}

void PartidoMNG::ResolveIntercept() {
    constexpr int FirstMatches = 3;
    const bool won = Random::Int(1, 4) == 1, isForHim = won && Random::Int(1, 5) == 1;
    if (isForHim && CareerMatches() < FirstMatches) return;  // too early for him: the duel goes on
    AgregarJugada(Wordings::OneOf(won ? "K_PARTIDO_INTERCEPTGOOD" : "K_PARTIDO_INTERCEPTBAD"), MiEquipo);
    if (isForHim) return ChancePlayerWonBall();
    if (!won && Random::Int(1, 5) == 1) return ChanceMoveForward();
    if (won) AgregarJugada(Wordings::OneOf("K_PARTIDO_FAILATTACK"), EquipoOfensivo);
    m_chance = ChanceType::standby;
}

// His side goes on after a miss. So those told here leave the ball in play, and the next shot is at a loose ball.
void PartidoMNG::ResolveMoveForward() {
    if (EquipoOfensivo == MiEquipo) {
        if (Random::Int(1, 3) == 1)
            AgregarJugada("K_PARTIDO_SHOOTBAD" + std::to_string(Random::Pick(std::vector{4, 5, 7})), EquipoOfensivo);
        else
            AnnounceShot("K_PARTIDO_SHOOT" + std::to_string(Random::Pick(std::vector{8, 10})));
    } else if (Random::Int(1, 6) == 1) {
        ChanceIntercept();
    } else {
        ChanceShoot();
    }
}

}  // namespace kickvane

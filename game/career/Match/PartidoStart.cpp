#include <algorithm>

#include "engine/core/Random.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/World/FaseEliminatoria.h"

// From the fixture to the kick-off.
namespace kickvane {

using engine::Random;

bool PartidoMNG::IsEventMatch() {
    return ChallengeInfoState::IsChallengeState(ChallengeInfoState::ChallengeState::PlayingMatchChallenge);
}

void PartidoMNG::SetCompeticionYEncuentro(std::shared_ptr<CompeticionBase> competicion,
                                          std::shared_ptr<Encuentro> encuentro) {
    m_currentCompetition = std::move(competicion);
    m_currentEncuentro = std::move(encuentro);
}

bool PartidoMNG::IsForNation() const {
    return m_currentCompetition && m_currentCompetition->IsCompeticionSelecciones();
}

void PartidoMNG::ChooseFixture() {
    const GuideProgress& tutorial = GuideProgress::Required();
    if (tutorial.OnTutorialMatch()) {
        SetCompeticionYEncuentro(tutorial.TutorialCompetition, tutorial.TutorialFixture);
    } else if (IsEventMatch()) {
        SetCompeticionYEncuentro(nullptr, ChallengeMNG::Required().State().MatchData);
    } else {
        HabilidadesMNG::Required().Rust();
        SetCompeticionYEncuentro(NextCompetition(), NextFixture());
        // What is left of a match that was given up.
        if (m_currentEncuentro && !m_currentEncuentro->EncuentroJugado()) {
            m_currentEncuentro->SetGolesLocal(0);
            m_currentEncuentro->SetGolesVisitante(0);
        }
    }
}

void PartidoMNG::InitTeams() {
    if (!m_currentEncuentro) return;
    m_playerIsLocal = m_currentEncuentro->PlayerIsLocal();
    MiEquipo = m_currentEncuentro->GetPlayerTeam();
    Oponente = m_currentEncuentro->GetOtherTeam();
}

void PartidoMNG::ResetMatch() {
    Figures = {};
    EnergyConsumed = HardMode = m_playRuns = m_boosterDragged = false;
    m_isFree = DrinksManager::Required().EnergyBuffActive();
    m_shotGoesIn.reset();
    m_resultadoType = 1;
    Earnings.Begin();
    m_play = MiniGameType::standby;
    m_chance = ChanceType::standby;
    m_part = NotStarted;
    m_timekeeper = 0;
    iMatchMinute = iMinutePlayerOn = 0;
    m_lastCommentTime = -1;
    LimpiarJugada();
    ResetPenaltiesStats();
    PlayerMNG::Required().MultiplyBoosterEquiped = 1;  // until his first play uses a booster up
    CompetitionManager::Required().WinMatch = CompetitionManager::Required().LoseMatch = false;
}

void PartidoMNG::ChooseTieType() {
    iTypeMatch = NoTie;
    const auto* knockout = dynamic_cast<const FaseEliminatoria*>(m_currentCompetition.get());
    if (!knockout || knockout->CanFinishInDraw()) return;
    iTypeMatch = knockout->FormatoPartidos() == FormatoPartidos::PartidoUnico ? SingleMatch : SeveralLegs;
}

void PartidoMNG::StartMatch() {
    ResetMatch();
    ChooseFixture();
    if (IsEventMatch())  // one that is never finished counts as lost
        ChallengeMNG::Required().State().SaveOfflineProgress(ChallengeInfoState::ChallengeMatchResult::LOSE);
    m_esfuerzo = std::max(m_esfuerzo, 1);
    InitTeams();
    m_statusConvocado = PlayerMNG::Required().MatchSummonStatus();
    OnMatchPreparedCallback();
    ChooseTieType();
    if (DEBUG_PENALTIES) iTypeMatch = SingleMatch;
    EnterSquad();
    if ((SkipMatch == Skip::None && !DEBUG_PENALTIES) || m_part == Over) return;
    iMatchMinute = ChanceSchedule::Minutes;  // the next step of the clock ends extra time
    m_part = SecondExtra;
}

void PartidoMNG::EnterSquad() {
    if (!m_currentEncuentro || m_statusConvocado == 0) {  // also after the last match of a season
        if (m_currentEncuentro) {
            iMinutePlayerOn = -1;
            iMatchMinute = 90;
        }
        m_timePaused = true;
        m_part = Over;
        StatsTemporales();
        OnMatchEndCallback();  // the screen offers the way back
        CountMatch();
        return;
    }
    if (m_statusConvocado == 1) iMinutePlayerOn = Random::Int(46, 56);
    GenerateChances();
    SetPartOfMatch();
}

// --- a matchday without him

void PartidoMNG::StartMatchNoConvocated() {
    ResetMatch();
    ChooseFixture();
    InitTeams();
    m_statusConvocado = 0;
    if (!m_currentEncuentro || !m_currentCompetition) return;
    CurrentSeason()->OnMatchSimulated.AddOnce(this, &PartidoMNG::RecordMissedMatch);
}

void PartidoMNG::RecordMissedMatch() {
    CompetitionManager& competitions = CompetitionManager::Required();
    Temporada& season = *competitions.TemporadaActual();
    season.OnMatchSimulated.Remove(this, &PartidoMNG::RecordMissedMatch);
    const PlayedMatch match{.result = MatchResult()};
    if (const auto* group = season.CompetitionGroups().Find(m_currentCompetition->NameID()))
        (*group)->Statistics().UpdateStatistics(match);
    StatsTemporales();
    competitions.UpdatePlayerStats(*m_currentCompetition, DataManager::Required().GetEquipo(MiEquipo), match);
    OnMatchCountedCallback();
    PatrocinadoresMNG::Required().CheckSponsors();
    RenewPlays();
}

// --- the two sides

std::array<float, 2> PartidoMNG::FillTeamSkill(SkillTypes skill) const {
    if (!m_currentEncuentro || skill == SkillTypes::None) return {};
    const float own = 2 * HabilidadesMNG::Required().GetSkill(skill);
    const float rival = 2 * (DifficultyMNG::Required().RivalSkill(skill) * 100);
    return m_currentEncuentro->PlayerIsLocal() ? std::array{own, rival} : std::array{rival, own};
}

std::array<float, 2> PartidoMNG::AverageSkills() const {
    std::array<float, 2> sums{};
    for (const auto& [skill, name] : FourSkills) {
        const auto [home, away] = FillTeamSkill(skill);
        sums[0] += home;
        sums[1] += away;
    }
    return {sums[0] * 0.125F, sums[1] * 0.125F};
}

}  // namespace kickvane

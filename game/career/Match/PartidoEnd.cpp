#include <algorithm>
#include <climits>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/PendingRewardsMNG.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Rewards/PiggyBankMNG.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/MatchValues.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Saving/SeasonKeys.h"

// From the final whistle on: the result, and all that hangs on it.
namespace kickvane {

using namespace engine;

namespace {

// Runs of matches, which later ones depend on.
void CountRun(const std::string& key, bool goesOn, int longest = INT_MAX) {
    Settings::SetInt(key, goesOn ? std::min(Settings::GetInt(key) + 1, longest) : 0);
}

CompetitionsGroup* GroupOf(const CompeticionBase* competition) {
    const auto* group = competition ? CurrentSeason()->CompetitionGroups().Find(competition->NameID()) : nullptr;
    return group ? group->get() : nullptr;
}

}  // namespace

// --- the result

void PartidoMNG::StatsTemporales() {
    if (getCurrentEncuentro()) m_result = MatchResult();
}

PlayedMatch PartidoMNG::Played() const { return {Figures, m_statusConvocado, MatchResult(), getCalificacion()}; }

int PartidoMNG::RandomRange(int least, int most) { return Random::Int(least, most + 1); }

// A match that a developer skipped still needs a score and a performance.
void PartidoMNG::SkipWithResult() {
    Figures = {};
    if (SkipMatch == Skip::Normal) {
        const auto [own, rival] = Schedule.PlannedScore();
        SetScore(own, rival);
        Figures.goals = std::max(0, own - Random::Int(0, 2));
        Figures.assists = own - Figures.goals;
        Figures.chances = OvValues::MATCH_MIN_CHANCES + Random::Int(0, own + 1);
        Figures.passes = std::max(0, Figures.chances - own);
        if (m_typeMatch != NoTie && !IsTieDecided()) {
            EquipoOfensivo = Random::Int(0, 2) ? MiEquipo : Oponente;
            AddGoal();
        }
    } else {
        const bool wins = SkipMatch == Skip::Win;
        wins ? SetScore(3, 0) : SetScore(1, 3);
        Figures.goals = wins ? RandomRange(1, 3) : RandomRange(0, 2);
        Figures.assists = wins ? RandomRange(1, 3) : RandomRange(0, 2);
        Figures.chances = RandomRange(7, 12);
        Figures.passes = RandomRange(Figures.chances - Figures.goals, Figures.chances - Figures.goals / 2);
    }
    Clock.Enter(MatchClock::Over);
    StatsTemporales();
}

void PartidoMNG::MatchStats() {
    if (SkipMatch != Skip::None) SkipWithResult();
    using enum ChallengeInfoState::ChallengeMatchResult;
    if (IsEventMatch())
        return ChallengeMNG::Required().State().SaveOfflineProgress(GetGoalsDifference() > 0 ? WIN : LOSE);
    const auto strength = [](int team) { return DataManager::Required().GetEquipo(team).Fuerza(); };
    const RelacionesMNG& relations = RelacionesMNG::Required();
    const auto [coach, team, fans] = RelacionesMNG::KeysOf(IsForNation());
    Report = {{.level = PlayerMNG::Required().Level(),
               .minuteOn = iMinutePlayerOn,
               .did = Figures,
               .result = MatchResult(),
               .homeGoals = getHomeScore(),
               .awayGoals = getAwayScore(),
               .strengthAhead = strength(MiEquipo) - strength(Oponente)},
              {{{relations.getEntrenadorValue(), relations.IsFull(coach)},
                {relations.getEquipoValue(), relations.IsFull(team)},
                {relations.getFansValue(), relations.IsFull(fans)}}}};
    constexpr float GoodEnough = 4;
    if (Report.Merit() > GoodEnough) PlayerMNG::Required().SetForzarSustituto(false);
    getCurrentEncuentro()->SetEncuentroJugado(true);
    CountResults();
}

void PartidoMNG::CountResults() {
    if (auto* group = GroupOf(getCurrentCompetition().get())) group->Statistics().UpdateStatistics(Played());
    const bool won = GetGoalsDifference() > 0 && !GuideProgress::Required().PlayingTutorial();
    if (won) Settings::SetText(PlayerPrefKeys::LAST_MATCH_RATE(), ShortestText(getCalificacion()));
    CountRun(PlayerPrefKeys::WIN_STREAK(), won);
    SaveTotalMatchs();
    SaveConsecutiveLosses();
    SaveConsecutiveVictories();
    OnMatchCountedCallback();
}

void PartidoMNG::SaveTotalMatchs() { CountRun(PlayerPrefKeys::NUM_TOTAL_MATCHS(), true, 20); }
void PartidoMNG::SaveConsecutiveLosses() const {
    CountRun(PlayerPrefKeys::NUM_CONSECUTIVE_LOSSES(), GetGoalsDifference() < 0, 4);
}
void PartidoMNG::SaveConsecutiveVictories() const {
    CountRun(PlayerPrefKeys::NUM_CONSECUTIVE_VICTORIES(), GetGoalsDifference() > 0, 4);
}

// --- what it brings and costs

// With the final whistle, as he may never tap on. The match counts whole or not at all: the week, his records, what he
// has earned and what has worn.
void PartidoMNG::CountMatch() {
    const Files::Together together;
    if (getCurrentEncuentro()) MatchStats();
    Earnings.Count(Figures);
    if (Figures.goals > 0) {
        RewardsMNG::Required().AddGoals(Figures.goals);
        PiggyBankMNG::Required().AddGoals(Figures.goals);
    }
    if (!IsEventMatch() && getCurrentEncuentro()) {
        CompetitionManager& competitions = CompetitionManager::Required();
        competitions.UpdatePlayerStats(*getCurrentCompetition(), DataManager::Required().GetEquipo(MiEquipo), Played());
        KeepRewards();
        competitions.SimularSiguienteJornadaWithoutSave();
        competitions.SaveDataDirect();
    } else if (IsEventMatch()) {
        for (const auto& [key, more] : {std::pair{PlayerPrefKeys::CHALLENGE_GOALS(), Figures.goals},
                                        std::pair{PlayerPrefKeys::CHALLENGE_MATCHES(), 1}})
            Settings::SetInt(key, Settings::GetInt(key) + more);
    }
    ProfileManager::Required().OnMatchesUpdated();
    RewardsMNG::Required().SaveData();
    RestarJornadaToElements();
    Stakes::Settle();
}

void PartidoMNG::KeepRewards() {
    const PendingRewardsMNG::Amounts amounts{
        Report.getExperiencia(),
        static_cast<int>(Report.getTpcBoss()),
        static_cast<int>(Report.getTpcTeam()),
        static_cast<int>(Report.getTpcFans()),
        Earnings.getCoinsTotal() + Earnings.getCoinsTotalAgente(),
        Earnings.getEnergyTrainer(),
    };
    PendingRewardsMNG::Required().Keep(amounts, IsForNation());
}

void PartidoMNG::RestarJornadaToElements() {
    ItemsMNG::Required().RestarJornadaItems();
    if (IsEventMatch()) return;
    EntrenadorPersonalMNG::Required().RestarJornada();
    AgentePersonalMNG::Required().RestarJornada();
    LujoMNG::Required().RestarJornada();
    RenewPlays();
    constexpr int FirstMatches = 4;
    if (CareerMatches() > FirstMatches) PlayerMNG::Required().UpdateStatus(StatusPlayer::Normal);
}

// Each matchday gives back what he may do until the next one, whether or not he played.
void PartidoMNG::RenewPlays() {
    HabilidadesMNG::Required().ResetEntrenamientosMax();
    RelacionesMNG::Required().ResetPlayRelacionesMax();
    DrinksManager::Required().ResetVideoEnergyCount();
}

void PartidoMNG::RecordMissedMatch() {
    CompetitionManager& competitions = CompetitionManager::Required();
    competitions.TemporadaActual()->OnMatchSimulated.Remove(this, &PartidoMNG::RecordMissedMatch);
    const PlayedMatch match{.result = MatchResult()};
    if (auto* group = GroupOf(getCurrentCompetition().get())) group->Statistics().UpdateStatistics(match);
    StatsTemporales();
    competitions.UpdatePlayerStats(*getCurrentCompetition(), DataManager::Required().GetEquipo(MiEquipo), match);
    OnMatchCountedCallback();
    PatrocinadoresMNG::Required().CheckSponsors();
    RenewPlays();
}

// --- the cup

bool PartidoMNG::HasWonCompetition() const {
    const CompeticionBase* competition = getCurrentCompetition().get();
    if (!competition || IsEventMatch() || !competition->CompeticionFinalizada()) return false;
    const int side = competition->GetPlayerTeam();
    if (competition->IsLiga()) return competition->PosicionDe(side) == 1;
    const auto* knockout = dynamic_cast<const FaseEliminatoria*>(competition);
    const auto* group = GroupOf(competition);
    return knockout && group && group->GetLastPhaseID() == knockout->ID() &&
           Contains(knockout->EquiposClasificados(), side);
}

// --- for developers

void PartidoMNG::QA_SkipMatch(bool win) {
    ChooseFixture();
    if (!getCurrentEncuentro()) return;
    SkipMatch = win ? Skip::Win : Skip::Lose;
    InitTeams();
    MatchStats();
    SkipMatch = Skip::None;
}

}  // namespace kickvane

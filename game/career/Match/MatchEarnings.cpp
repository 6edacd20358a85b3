#include "game/career/Match/MatchEarnings.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Shop/LujoMNG.h"

namespace kickvane {

Contract* MatchEarnings::GetPlayerContract() {
    ProgressionMNG& progression = ProgressionMNG::Required();
    if (!progression.GetContract()) {
        engine::LogWarning("[MatchEarnings] Contract 未初始化，尝试加载合同数据");
        progression.LoadContractData();
    }
    return progression.GetContract();
}

void MatchEarnings::Count(const CountedFigures& did) {
    if (const Contract* own = GetPlayerContract())
        m_contract = {own->CurrentSalary, did.goals * own->CurrentGoalsBonus, did.assists * own->CurrentAssistsBonus};
    m_contract.sponsors = PatrocinadoresMNG::Required().getTotalBonus();
    const AgentePersonalMNG& agents = AgentePersonalMNG::Required();
    m_agent = {agents.GetCurrentBonusSalary(), did.goals * agents.GetCurrentBonusGoals(),
               did.assists * agents.GetCurrentBonusAssists(), agents.GetCurrentBonusSponsors()};
    const EntrenadorPersonalMNG& trainers = EntrenadorPersonalMNG::Required();
    m_trainer = trainers.getCurrentTrainer();
    m_trainerEnergy = trainers.getEnergyCurrentTrainer();
    m_luxuryEnergy = LujoMNG::Required().getEnergyTotalLujo();
}

// --- rest

int MatchEarnings::CalculateDaysOff() {
    const Temporada& season = *CurrentSeason();
    constexpr int DaysOfBreak = 30, DaysOfWeek = 6;
    if (season.TemporadaJugadorFinalizada()) return DaysOfBreak;
    const bool weekIsNew = season.IndiceSiguienteCompeticionJugador() == 0;
    const auto week = season.CalendarioJugador().find(season.SemanaActualJugador() - (weekIsNew ? 1 : 0));
    if (week == season.CalendarioJugador().end()) return weekIsNew ? DaysOfWeek : 0;
    const int matches = static_cast<int>(week->second.size());
    return matches > 0 ? DaysOfWeek / matches : 0;
}

int MatchEarnings::GetEnergyRestDay() {
    constexpr int Full = 100;
    if (GuideProgress::Required().PlayingTutorial()) {
        using Steps = GuideProgress::TutorialSteps;
        const Steps step = GuideProgress::Required().CurrentStep;
        if (step < Steps::PostMatchRelations)
            return m_restEnergy =
                       step == Steps::FirstMatch ? std::max(60 - PlayerMNG::Required().getEnergy(), 10) : Full;
    }
    if (m_restEnergy >= 0) return m_restEnergy;
    if (CurrentSeason()->TemporadaJugadorFinalizada()) return Full;
    const int days = CalculateDaysOff();
    return m_restEnergy = (days == 2 ? 10 : days == 3 ? 15 : 20) + engine::Random::Int(10, 21);
}

}  // namespace kickvane

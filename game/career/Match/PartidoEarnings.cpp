#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"

// What the match brings him. The screens after the match pay it out.
namespace kickvane {

using engine::Random;

Contract* PartidoMNG::GetPlayerContract() {
    ProgressionMNG& progression = ProgressionMNG::Required();
    if (!progression.GetContract()) {
        engine::LogWarning("[PartidoMNG] Contract 未初始化，尝试加载合同数据");
        progression.LoadContractData();
    }
    return progression.GetContract();
}

int PartidoMNG::getCoinsSueldo() const {
    const Contract* contract = GetPlayerContract();
    return contract ? contract->CurrentSalary : 0;
}
int PartidoMNG::getCoinsBonoGoles() const {
    const Contract* contract = GetPlayerContract();
    return contract ? contract->CurrentGoalsBonus * Figures.goals : 0;
}
int PartidoMNG::getCoinsBonoAsistencia() const {
    const Contract* contract = GetPlayerContract();
    return contract ? contract->CurrentAssistsBonus * Figures.assists : 0;
}
int PartidoMNG::getCoinsPatrocinio() const { return PatrocinadoresMNG::Required().getTotalBonus(); }
int PartidoMNG::getCoinsTotal() const {
    return getCoinsSueldo() + getCoinsBonoGoles() + getCoinsPatrocinio() + getCoinsBonoAsistencia();
}
int PartidoMNG::getCoinsTotalAgente() const {
    return getCoinsSueldoAgente() + getCoinsAsistAgente() + getCoinsGolesAgente() + getCoinsPatrocinioAgente();
}

int PartidoMNG::getExperiencia() const {
    return static_cast<int>(static_cast<float>(m_experience) * PlayerMNG::Required().MultiplyBoosterEquiped);
}

static bool InTutorial() { return GuideProgress::Required().PlayingTutorial(); }

// In the guided matches everybody likes him a little more.
float PartidoMNG::RelationChange(std::size_t relation) const {
    const float change = m_relationChanges[relation];
    return change == 0 && InTutorial() ? static_cast<float>(Random::Int(1, 3)) : change;
}

// --- rest

int PartidoMNG::CalculateDaysOff() {
    const Temporada& season = *CurrentSeason();
    constexpr int DaysOfBreak = 30, DaysOfWeek = 6;
    if (season.TemporadaJugadorFinalizada()) return DaysOfBreak;
    const bool weekIsNew = season.IndiceSiguienteCompeticionJugador() == 0;
    const auto week = season.CalendarioJugador().find(season.SemanaActualJugador() - (weekIsNew ? 1 : 0));
    if (week == season.CalendarioJugador().end()) return weekIsNew ? DaysOfWeek : 0;
    const int matches = static_cast<int>(week->second.size());
    return matches > 0 ? DaysOfWeek / matches : 0;
}

int PartidoMNG::GetEnergyRestDay() {
    constexpr int Full = 100;
    if (InTutorial()) {
        using Steps = GuideProgress::TutorialSteps;
        const Steps step = GuideProgress::Required().CurrentStep;
        if (step < Steps::PostMatchRelations)
            return m_energyRestDay =
                       step == Steps::FirstMatch ? std::max(60 - PlayerMNG::Required().getEnergy(), 10) : Full;
    }
    if (m_energyRestDay >= 0) return m_energyRestDay;
    if (CurrentSeason()->TemporadaJugadorFinalizada()) return Full;
    const int days = CalculateDaysOff();
    return m_energyRestDay = (days == 2 ? 10 : days == 3 ? 15 : 20) + Random::Int(10, 21);
}

}  // namespace kickvane

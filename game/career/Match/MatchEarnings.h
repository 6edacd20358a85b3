#pragma once

#include <string>

#include "game/career/Competitions/Statistics.h"

namespace kickvane {

class Contract;

// What a match brings him in coins and energy, and the rest until the next one. The pages after the match pay it out.
class MatchEarnings {
public:
    void Count(const CountedFigures& did);  // before agent, trainer and luxury lose this match
    static Contract* GetPlayerContract();   // or none

    int getCoinsSueldo() const { return m_contract.salary; }
    int getCoinsBonoGoles() const { return m_contract.goals; }
    int getCoinsBonoAsistencia() const { return m_contract.assists; }
    int getCoinsPatrocinio() const { return m_contract.sponsors; }
    int getCoinsTotal() const { return m_contract.Total(); }
    int getCoinsSueldoAgente() const { return m_agent.salary; }
    int getCoinsGolesAgente() const { return m_agent.goals; }
    int getCoinsAsistAgente() const { return m_agent.assists; }
    int getCoinsPatrocinioAgente() const { return m_agent.sponsors; }
    int getCoinsTotalAgente() const { return m_agent.Total(); }
    int getEnergyLujo() const { return m_luxuryEnergy; }
    int getEnergyTrainer() const { return m_trainerEnergy; }
    const std::string& Trainer() const { return m_trainer; }  // who was at work, maybe for the last time

    static int CalculateDaysOff();  // before the next match
    int GetEnergyRestDay();         // of these, drawn once
    // That he has once all is paid out.
    int GetTotalEnergyPostMatch() const { return m_totalEnergy; }
    void SetTotalEnergyPostMatch(int pieces) { m_totalEnergy = pieces; }

private:
    struct Coins {
        int salary = 0, goals = 0, assists = 0, sponsors = 0;
        int Total() const { return salary + goals + assists + sponsors; }
    } m_contract, m_agent;
    int m_luxuryEnergy = 0, m_trainerEnergy = 0;
    std::string m_trainer;
    int m_restEnergy = -1, m_totalEnergy = 0;
};

}  // namespace kickvane

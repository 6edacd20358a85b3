#pragma once

#include <string>

#include "game/career/Competitions/Statistics.h"

namespace kickvane {

class Contract;

// What a match brings him in coins and energy, and the rest until the next one. The pages after the match pay it out.
class MatchEarnings {
public:
    struct Coins {
        int salary = 0, goals = 0, assists = 0, sponsors = 0;
        int Total() const { return salary + goals + assists + sponsors; }
    } contract, agent;
    int luxuryEnergy = 0, trainerEnergy = 0;
    std::string trainer;                    // who was at work, maybe for the last time
    void Count(const CountedFigures& did);  // before agent, trainer and luxury lose this match
    static Contract* GetPlayerContract();   // or none

    int getCoinsSueldo() const { return contract.salary; }
    int getCoinsBonoGoles() const { return contract.goals; }
    int getCoinsBonoAsistencia() const { return contract.assists; }
    int getCoinsPatrocinio() const { return contract.sponsors; }
    int getCoinsTotal() const { return contract.Total(); }
    int getCoinsSueldoAgente() const { return agent.salary; }
    int getCoinsGolesAgente() const { return agent.goals; }
    int getCoinsAsistAgente() const { return agent.assists; }
    int getCoinsPatrocinioAgente() const { return agent.sponsors; }
    int getCoinsTotalAgente() const { return agent.Total(); }
    int getEnergyLujo() const { return luxuryEnergy; }
    int getEnergyTrainer() const { return trainerEnergy; }

    static int CalculateDaysOff();  // before the next match
    int GetEnergyRestDay();         // of these, drawn once
    // That he has once all is paid out.
    int GetTotalEnergyPostMatch() const { return m_totalEnergy; }
    void SetTotalEnergyPostMatch(int pieces) { m_totalEnergy = pieces; }

private:
    int m_restEnergy = -1, m_totalEnergy = 0;
};

}  // namespace kickvane

#pragma once

#include <string>

#include "game/career/Competitions/Statistics.h"

namespace kickvane {

class Contract;

// What a match brings him in coins and energy, and the rest until the next one. The pages after the match pay it out.
class MatchEarnings {
public:
    struct Terms {
        int salary = 0, goal = 0, assist = 0, sponsors = 0;  // coins, the second and third for each
    };
    explicit MatchEarnings(const CountedFigures& did) : m_did(did) {}

    Terms contract, agent;
    int luxuryEnergy = 0, trainerEnergy = 0;
    std::string trainer;  // who was at work, maybe for the last time
    void Begin() { m_restEnergy = -1; }
    void ReadTerms();                      // as they are before agent, trainer and luxury lose this match
    static Contract* GetPlayerContract();  // or none

    int getCoinsSueldo() const { return contract.salary; }
    int getCoinsBonoGoles() const { return m_did.goals * contract.goal; }
    int getCoinsBonoAsistencia() const { return m_did.assists * contract.assist; }
    int getCoinsPatrocinio() const { return contract.sponsors; }
    int getCoinsTotal() const { return Total(contract); }
    int getCoinsSueldoAgente() const { return agent.salary; }
    int getCoinsGolesAgente() const { return m_did.goals * agent.goal; }
    int getCoinsAsistAgente() const { return m_did.assists * agent.assist; }
    int getCoinsPatrocinioAgente() const { return agent.sponsors; }
    int getCoinsTotalAgente() const { return Total(agent); }
    int getEnergyLujo() const { return luxuryEnergy; }
    int getEnergyTrainer() const { return trainerEnergy; }

    static int CalculateDaysOff();  // before the next match
    int GetEnergyRestDay();         // of these, drawn once
    // That he has once all is paid out.
    int GetTotalEnergyPostMatch() const { return m_totalEnergy; }
    void SetTotalEnergyPostMatch(int pieces) { m_totalEnergy = pieces; }

private:
    int Total(const Terms& terms) const {
        return terms.salary + m_did.goals * terms.goal + m_did.assists * terms.assist + terms.sponsors;
    }

    const CountedFigures& m_did;
    int m_restEnergy = -1, m_totalEnergy = 0;
};

}  // namespace kickvane

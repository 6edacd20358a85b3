/*
 * Serves the casino's games with random numbers, the player's wealth and the draw that decides
 * whether a round is rigged. That draw weighs his coins against his salary.
 */
#include "game/MiniGames/Casino/CasinoGame.h"

#include <algorithm>

#include "game/Career/ProgressionMNG.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/Messages/MessagesMNG.h"
#include "game/MiniGames/Casino/CasinoGUI.h"

namespace kickvane {

namespace {

constexpr int RichGems = 30;

// 0 when there is no progression or no contract.
int Salary() {
    const auto* progress = ProgressionMNG::Instance();
    const Contract* contract = progress ? progress->GetContract() : nullptr;
    return contract ? contract->CurrentSalary : 0;
}

}  // namespace

engine::RandomStream& CasinoGame::Chance() { return engine::SecretRandom(); }

int CasinoGame::Coins() { return CompetitionManager::Required().GetPlayerCoins(); }

bool CasinoGame::IsInPlayerRichCase() {
    // Dividing by 2.0 keeps the half: 101 coins exceed a salary of 50, as 50.5 does.
    return Coins() / 2.0 > Salary() || CompetitionManager::Required().GetPlayerGems() > RichGems;
}

int CasinoGame::RigThreshold(int coins, int salary) {
    constexpr float Least = 5, Most = 20;
    // Also keeps the division below from a salary of 0.
    if (salary <= 0) return static_cast<int>(Most);
    // With a salary of 1000, 2000 coins give 5, 12500 give 12 and 50000 give 20.
    return static_cast<int>(std::clamp(static_cast<float>(coins) / static_cast<float>(salary), Least, Most));
}

bool CasinoGame::IsRigged() { return Chance().Int(0, 100) <= RigThreshold(Coins(), Salary()); }

void CasinoGame::CountGambled(int bet) {
    if (auto* messages = MessagesMNG::Instance()) messages->TotalGambled += bet;
}

CasinoGUI& CasinoGame::Casino() const { return *Get<CasinoGUI>(); }

}  // namespace kickvane

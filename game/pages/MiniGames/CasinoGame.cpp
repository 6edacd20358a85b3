#include "game/pages/MiniGames/CasinoGame.h"

#include <algorithm>

#include "engine/storage/Files.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/pages/MiniGames/CasinoGUI.h"

namespace kickvane {

namespace {

constexpr int RichGems = 30;

int Salary() {
    const Contract* contract = ProgressionMNG::Required().GetContract();
    return contract ? contract->CurrentSalary : 0;
}

}  // namespace

int CasinoGame::placeBet() const { return Casino().PlaceBet; }

engine::RandomStream& CasinoGame::Chance() { return engine::SecretRandom(); }

int CasinoGame::Coins() { return CompetitionManager::Required().GetPlayerCoins(); }

bool CasinoGame::IsInPlayerRichCase() {
    return Coins() / 2.0 > Salary() || CompetitionManager::Required().GetPlayerGems() > RichGems;
}

int CasinoGame::RigThreshold(int coins, int salary) {
    constexpr float Least = 5, Most = 20;
    if (salary <= 0) return static_cast<int>(Most);
    return static_cast<int>(std::clamp(static_cast<float>(coins) / static_cast<float>(salary), Least, Most));
}

bool CasinoGame::IsRigged() { return Chance().Int(0, 100) <= RigThreshold(Coins(), Salary()); }

void CasinoGame::TakeBet(int bet) { PlayerMNG::Required().AddCoins(-bet); }

void CasinoGame::KeepPrize(int prize) {
    const engine::Files::Together together;
    Stakes::Settle();
    Stakes::PutCoins(prize);
}

void CasinoGame::Pay(int prize) {
    Stakes::Settle();
    if (prize > 0) PlayerMNG::Required().AddCoins(prize);
}

void CasinoGame::CountGambled(int bet) { MessagesMNG::Required().TotalGambled += bet; }

CasinoGUI& CasinoGame::Casino() const { return Require<CasinoGUI>(); }

}  // namespace kickvane

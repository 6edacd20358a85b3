/*
 * Keeps one note in the settings: a balance and the coins owed while the player has exactly that
 * balance. GiveBack pays if the balance matches and drops the note in either case.
 */
#include "game/MiniGames/Casino/OpenBet.h"

#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "game/Career/PlayerMNG.h"
#include "game/Persistence/PlayerPrefKeys.h"

namespace kickvane {

using engine::Settings;

namespace {

// "As long as he has this many coins, he is owed so many."
void Note(int coins, int owed) {
    Settings::SetText(PlayerPrefKeys::CASINO_BET(), std::to_string(coins) + " " + std::to_string(owed));
    Settings::Save();
}

void Forget() {
    Settings::Delete(PlayerPrefKeys::CASINO_BET());
    Settings::Save();
}

}  // namespace

bool OpenBet::IsOpen() { return Settings::Has(PlayerPrefKeys::CASINO_BET()); }

void OpenBet::Place(int bet) {
    auto* player = PlayerMNG::Instance();
    // With 100 coins and a bet of 30 the note is "70 30". Stopped before the deduction, 100
    // doesn't match and nothing is paid; afterwards 70 matches and 30 come back.
    Note(player->Coins() - bet, bet);
    player->AddCoins(-bet);
}

void OpenBet::Settle(int prize) {
    if (prize > 0) Pay(prize);
    Forget();
}

void OpenBet::Pay(int coins) {
    auto* player = PlayerMNG::Instance();
    // Once paid, the balance no longer matches, so a prize isn't paid twice.
    Note(player->Coins(), coins);
    player->AddCoins(coins);
}

void OpenBet::GiveBack() {
    const std::string note = Settings::GetText(PlayerPrefKeys::CASINO_BET());
    const auto* player = PlayerMNG::Instance();
    // Without a player the note stays for a later call.
    if (note.empty() || !player) return;
    const std::vector<std::string> words = engine::Split(note, ' ');
    if (words.size() == 2 && engine::ToInt(words[0]) == player->Coins()) Pay(engine::ToInt(words[1]));
    Forget();
}

}  // namespace kickvane

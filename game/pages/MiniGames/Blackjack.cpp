#include "game/pages/MiniGames/Blackjack.h"

#include "engine/tasks/Waits.h"
#include "game/pages/MiniGames/CardRow.h"
#include "game/pages/MiniGames/CasinoGUI.h"

namespace kickvane {

ENGINE_COMPONENT(Blackjack);

namespace {
constexpr float TurnedSeconds = 0.34F;  // from the shoe until a card can be read
}

CardRow& Blackjack::Cards(const char* side) const {
    return *Find<CardRow>(std::string("Panel_Blackjack/Cards_") + side);
}

void Blackjack::Start(const bool& offered, bool counts) {
    if (bJugando) return;
    if (!CanPay(placeBet())) return Casino().ShowShopPopup();
    if (!offered) return;
    Casino().HideBanners();
    bJugando = bCambioCarta = true;
    showDealButton = showRebetButton = false;
    lastBet = placeBet();
    TakeBet(lastBet);
    if (counts) CountGambled(lastBet);
    DestroyAll();
    KeepHand();
    Routine(DealCards());
}

void Blackjack::KeepHand() const {
    const engine::RandomStream chance = Chance();  // the cards to come stay as they are
    BlackjackRound rest = m_round;
    KeepPrize(BlackjackRound::Prize(rest.PlayOut(), lastBet));
    Chance() = chance;
}

void Blackjack::DestroyAll() {
    StopRoutines();
    m_round.Start();
    ShowTotals();
    Cards("Player").Clear();
    Cards("Dealer").Clear();
}

void Blackjack::Restart() {
    StopRoutines();
    bJugando = bCambioCarta = false;
    showRebetButton = true;
}

// --- dealing

void Blackjack::ShowTotals() {
    playersHand = m_round.player.total;
    dealersHand = m_round.dealer.total;
}

void Blackjack::DealPlayerCard(const std::string& name) {
    const PlayingCard card = m_round.DealToPlayer(IsInPlayerRichCase() && IsRigged());
    KeepHand();
    Cards("Player").Add(card, BlackjackRound::ValueOf(card), name);
    After(TurnedSeconds, &Blackjack::ShowTotals);
}

void Blackjack::DealDealerCard(const std::string& name) {
    const PlayingCard card = m_round.DealToDealer();
    KeepHand();
    Cards("Dealer").Add(card, BlackjackRound::ValueOf(card), name);
    After(TurnedSeconds, &Blackjack::ShowTotals);
}

engine::Task<> Blackjack::DealCards() {
    co_await engine::Seconds(m_waitTime);
    DealPlayerCard("playerFirst");
    co_await engine::Seconds(m_waitTime);
    DealDealerCard("dealerFirst");
    co_await engine::Seconds(m_waitTime);
    DealPlayerCard("playerSecond");
    co_await engine::Seconds(m_waitTime);
    Cards("Dealer").AddFaceDown("blank");
    co_await engine::Seconds(m_waitTime);
    bCambioCarta = false;
    const Result result = m_round.CheckPlayer();
    ShowTotals();  // of two aces one counts 1 now
    EndIfDecided(result);
}

void Blackjack::Hit() {
    if (!IsHisTurn()) return;
    if (!m_round.PlayerMayDraw()) return End(Result::Bust);
    bCambioCarta = true;
    Routine(DrawCard());
}

engine::Task<> Blackjack::DrawCard() {
    DealPlayerCard("hit" + std::to_string(m_round.player.cards - 1));
    const Result result = m_round.CheckPlayer();
    co_await engine::Seconds(m_waitTime);
    bCambioCarta = false;
    EndIfDecided(result);
}

void Blackjack::Stand() {
    if (!IsHisTurn()) return;
    bCambioCarta = true;
    Routine(PlayDealer());
}

engine::Task<> Blackjack::PlayDealer() {
    Cards("Dealer").TakeFaceDown();
    while (m_round.DealerDraws()) {
        DealDealerCard(m_round.dealer.cards == 1 ? "dealerSecond"
                                                 : "dealer" + std::to_string(m_round.dealer.cards + 1));
        const Result result = m_round.CheckDealer();
        co_await engine::Seconds(m_waitTime);
        if (EndIfDecided(result)) co_return;
    }
    End(m_round.Compare());
}

// --- outcomes

bool Blackjack::EndIfDecided(Result result) {
    if (result == Result::None) return false;
    End(result);
    return true;
}

void Blackjack::End(Result result) {
    bJugando = bCambioCarta = result != Result::Bust;  // after a bust he can go on at once
    showRebetButton = true;
    Pay(BlackjackRound::Prize(result, lastBet));
    ShowBanner(result);
}

void Blackjack::ShowBanner(Result result) const {
    switch (result) {
        case Result::Win:
            return Casino().Ganar();
        case Result::PlayerBlackJack:
            return Casino().Jackpot();
        case Result::Tie:
            return Casino().Empate();
        case Result::Lose:
            return Casino().Perder();
        case Result::DealerBlackJack:
            return Casino().BlackjackDealer();
        default:
            return Casino().Pasado();
    }
}

}  // namespace kickvane

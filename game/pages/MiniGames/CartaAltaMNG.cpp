#include "game/pages/MiniGames/CartaAltaMNG.h"

#include "engine/graphics/ParticleSystem.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "game/pages/MiniGames/CasinoGUI.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

ENGINE_COMPONENT(CartaAltaMNG);

using engine::Vector3;

namespace {

constexpr const char* Table = "Panel_HighCard/Cards";
constexpr Vector3 Shoe{760, 620, 0}, NewPlace{238, 0, 0}, OpenPlace{-238, 0, 0};
constexpr float CardScale = 1.75F, TurnSeconds = 0.3F;

void PlayCardSound() { SoundMNG::Required().SoundCartas(); }

}  // namespace

WhatCard* CartaAltaMNG::MakeCard(const char* name) {
    engine::SceneObject* card = engine::Instantiate(m_card, Child(Table));
    card->SetName(name);
    card->SetLocalScale(CardScale);
    return card->Get<WhatCard>();
}

void CartaAltaMNG::PlaceFaceDown() {
    PlayCardSound();
    m_newCard = MakeCard("blank");
    m_newCard->Slide(Shoe, NewPlace, false);
}

void CartaAltaMNG::Play() {
    if (!CanPay(placeBet())) return Casino().ShowShopPopup();
    if (bJugando) return;
    Casino().HideBanners();
    ResetAll();
    bJugando = true;
    m_lastBet = placeBet();
    TakeBet(m_lastBet);
    CountGambled(m_lastBet);
    PlaceFaceDown();
    const PlayingCard card = m_round.Start();
    m_openCard = MakeCard("CartaInicio");
    m_openCard->Show(card, card.rank);
    m_openCard->Slide(Shoe, OpenPlace, true);
    KeepGame(m_round);
}

void CartaAltaMNG::KeepGame(HighCardRound rest) const {
    const engine::RandomStream chance = Chance();  // the cards to come stay as they are
    KeepPrize(rest.PlayOut() ? 2 * m_lastBet : 0);
    Chance() = chance;
}

void CartaAltaMNG::ResetAll() {
    StopRoutines();
    Child(Table)->DestroyChildren();
    m_round.current = m_round.streak = 0;
    bJugando = bCambioCarta = false;
}

void CartaAltaMNG::Restart() {
    StopRoutines();
    bJugando = bCambioCarta = false;
}

int CartaAltaMNG::OpenRank() const { return m_openCard && m_openCard->IsOpen() ? m_openCard->cardNumber : 0; }

void CartaAltaMNG::Guess(bool high) {
    if (!IsHisTurn()) return;
    bCambioCarta = true;
    const PlayingCard card = m_round.Reveal(high, IsInPlayerRichCase() && IsRigged());
    HighCardRound rest = m_round;
    if (rest.Guess(high, card)) {
        rest.current = card.rank;
        KeepGame(rest);
    } else {
        KeepPrize(0);
    }
    PlayCardSound();
    m_newCard->Object().SetName("CartaNueva");
    m_newCard->Show(card, card.rank);
    m_newCard->TurnOver();
    Routine(Compare(high, card));
}

engine::Task<> CartaAltaMNG::Compare(bool high, PlayingCard card) {
    co_await engine::Seconds(TurnSeconds);
    if (!m_round.Guess(high, card)) co_return End(false);
    if (m_round.streak == HighCardRound::Goal) co_return End(true);
    co_await ChangeCard();
    m_round.current = card.rank;
    PlaceFaceDown();
    bCambioCarta = false;
}

engine::Task<> CartaAltaMNG::ChangeCard() {
    SoundMNG::Required().SoundAcertar();
    auto* sparks = Find<engine::ParticleSystem>("Panel_HighCard/ParticleCarta");
    sparks->Play();
    co_await engine::Seconds(1.5);
    m_openCard->Leave();
    sparks->Stop();
    engine::SceneObject& card = m_newCard->Object();
    m_newCard->MoveTo(OpenPlace, 0.35F);
    co_await engine::Seconds(0.5);
    card.SetName("CartaUsada");
    m_openCard = m_newCard;
}

void CartaAltaMNG::End(bool won) {
    Pay(won ? 2 * m_lastBet : 0);
    won ? Casino().Ganar() : Casino().Perder();
}

}  // namespace kickvane

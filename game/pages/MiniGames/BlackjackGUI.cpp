#include "game/pages/MiniGames/BlackjackGUI.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/pages/MiniGames/Blackjack.h"
#include "game/pages/MiniGames/CasinoGUI.h"

namespace kickvane {

ENGINE_COMPONENT(BlackjackGUI);

void BlackjackGUI::OnCreated() {
    m_table = Child("Panel_Blackjack");
    const auto bind = [this](const char* name, void (BlackjackGUI::*handler)()) {
        m_table->Find<engine::Button>(name)->Tapped.Add(this, handler);
    };
    bind("Button_Deal", &BlackjackGUI::OnPlayClick);
    bind("Button_Rebet", &BlackjackGUI::OnRebetClick);
    bind("Button_Hit", &BlackjackGUI::OnHitClick);
    bind("Button_Stand", &BlackjackGUI::OnStandClick);
}

// Even a try that fails for want of coins counts as a visit with a bet.
void BlackjackGUI::OnPlayClick() {
    if (!m_lock.Take()) return;
    Require<Blackjack>().Deal();
    CasinoGUI::ForgetForcedVisit();
}

void BlackjackGUI::OnRebetClick() {
    if (!m_lock.Take()) return;
    Require<Blackjack>().Rebet();
    CasinoGUI::ForgetForcedVisit();
}

void BlackjackGUI::OnHitClick() {
    if (m_lock.Take()) Require<Blackjack>().Hit();
}

void BlackjackGUI::OnStandClick() {
    if (m_lock.Take()) Require<Blackjack>().Stand();
}

void BlackjackGUI::OnFrame() {
    if (!Require<CasinoGUI>().bBlackjack) return;
    const auto& game = Require<Blackjack>();
    ShowTotal("Marker_Player", game.playersHand);
    ShowTotal("Marker_Dealer", game.dealersHand);
    ShowButtons();
}

void BlackjackGUI::ShowTotal(const char* marker, int total) const {
    engine::SceneObject& object = *m_table->Child(marker);
    object.SetActive(total > 0);
    object.Find<engine::Label>("Label")->SetNumber(total);
}

void BlackjackGUI::ShowButtons() const {
    const auto& game = Require<Blackjack>();
    const bool playing = game.IsPlaying(), isFirst = game.showDealButton;
    m_table->Child("Button_Deal")->SetActive(!playing && isFirst);
    m_table->Child("Button_Rebet")->SetActive(!playing && !isFirst);
    for (const char* name : {"Button_Hit", "Button_Stand"}) {
        m_table->Child(name)->SetActive(playing);
        m_table->Find<engine::Button>(name)->SetInteractive(game.IsHisTurn());
    }
    Require<CasinoGUI>().ShowBetting(!playing);
}

}  // namespace kickvane

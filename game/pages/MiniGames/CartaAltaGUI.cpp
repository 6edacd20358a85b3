#include "game/pages/MiniGames/CartaAltaGUI.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/pages/MiniGames/CartaAltaMNG.h"
#include "game/pages/MiniGames/CasinoGUI.h"

namespace kickvane {

ENGINE_COMPONENT(CartaAltaGUI);

void CartaAltaGUI::OnCreated() {
    m_table = Child("Panel_HighCard");
    m_table->Find<engine::Button>("Button_Play")->Tapped.Add(this, &CartaAltaGUI::OnPlayClick);
    m_table->Find<engine::Button>("Button_Higher")->Tapped.Add(this, &CartaAltaGUI::OnAltaClick);
    m_table->Find<engine::Button>("Button_Lower")->Tapped.Add(this, &CartaAltaGUI::OnBajaClick);
}

void CartaAltaGUI::OnPlayClick() {
    if (!m_lock.Take()) return;
    Require<CartaAltaMNG>().Play();
    CasinoGUI::ForgetForcedVisit();
}

void CartaAltaGUI::OnAltaClick() {
    if (m_lock.Take()) Require<CartaAltaMNG>().High();
}

void CartaAltaGUI::OnBajaClick() {
    if (m_lock.Take()) Require<CartaAltaMNG>().Low();
}

void CartaAltaGUI::OnFrame() {
    auto& casino = Require<CasinoGUI>();
    if (!casino.bCartaAlta) return;
    const auto& game = Require<CartaAltaMNG>();
    const bool playing = game.IsPlaying();
    ShowStreak(game.Round().streak);
    ShowRanks(game.OpenRank());
    m_table->ShowEither("Button_Higher", "Button_Play", playing);
    m_table->Child("Button_Lower")->SetActive(playing);
    for (const char* name : {"Button_Higher", "Button_Lower"})
        m_table->Find<engine::Button>(name)->SetInteractive(game.IsHisTurn());
    casino.ShowBetting(!playing);
}

void CartaAltaGUI::ShowStreak(int streak) const {
    for (int i = 1; i <= HighCardRound::Goal; ++i)
        m_table->Child("Lights/Acierto0" + std::to_string(i))->SetActive(i <= streak);
}

// All ranks in their order, so that everybody sees where the open card stands.
void CartaAltaGUI::ShowRanks(int current) {
    if (current == m_shownRank) return;
    m_shownRank = current;
    for (int rank = 1; rank <= CardPile::Ranks; ++rank) {
        const auto* cell = m_table->Child("Ranks/" + std::to_string(rank));
        auto* mark = cell->Find<engine::Sprite>("Mark");
        mark->SetAlpha(rank == current ? 1 : 0);
        cell->Find<engine::Label>("Label")->SetOn(rank == current ? mark->GetPaint() : engine::Theme::GetPaint("dark"));
    }
}

}  // namespace kickvane

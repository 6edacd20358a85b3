#pragma once

#include <initializer_list>

#include "engine/scene/Component.h"
#include "engine/ui/Widget.h"

namespace kickvane {

enum class PopUpButtons;

// The casino: the choice of a game, the bet that all games share, and the banners that tell how a game ended. It exists
// only while it is open.
class CasinoGUI : public engine::Component {
public:
    bool bBlackjack = false, bCartaAlta = false;  // the card game that is open
    int PlaceBet = 0;                             // coins

    void OnCasinoClick();
    void OnBlackjackClick();
    void OnCartaAltaClick();
    void OnCarreraCaballosClick();
    // Behind the curtain that hides how the race is made ready.
    void CarreraCaballosTweenOn();
    void OnVolverClick();
    void ShowChoice();

    void AumentarApuesta() { StepBet(1); }
    void DisminuirApuesta() { StepBet(-1); }
    // The next rung of the ladder; the same multiple at its ends and for one that isn't on it.
    static int NextMultiple(int multiple, int step);

    void ShowShopPopup();  // his coins don't reach
    void OnPopUpClicked(PopUpButtons button);
    void ShowShopPopUpCoins();

    // --- how a game ended
    void Ganar();
    void Perder();
    void Empate();
    void Jackpot();
    void BlackjackDealer();
    void Pasado();
    void HideBanners();

    // --- for the games' own screens
    void ShowBetting(bool open);
    static void SetTouchable(const engine::SceneObject& parent, std::initializer_list<const char*> buttons, bool on);
    // He did what he was invited for.
    static void ForgetForcedVisit();

    void OnCreated() override;
    void OnStart() override;
    void OnPhysicsStep() override;

private:
    void SetBet(int coins);
    void StepBet(int step);
    void StackChips(int piles = 1) const;
    void OpenGame(engine::SceneObject& table);
    void FadeIn(engine::SceneObject& panel);
    void SetGameButtonsTouchable(bool touchable) const;
    void LeaveCasino();
    void LeaveRace();
    void VerSalidaSinJugar();
    void ShowBanner(const char* name);
    void ShowLoss(const char* banner);
    void RestartGame();

    engine::Ref<engine::SceneObject> m_choice, m_blackjackTable, m_highCardTable, m_raceScreen, m_bets, m_background;
    engine::Ref<engine::Widget> m_fading;
};

}  // namespace kickvane

#include "game/pages/MiniGames/CasinoGUI.h"

#include <algorithm>
#include <array>

#include "engine/core/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Tween.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/pages/Messages/RelationMessages.h"
#include "game/pages/MiniGames/Blackjack.h"
#include "game/pages/MiniGames/CarreraCaballosGUI.h"
#include "game/pages/MiniGames/CarreraCaballosManager.h"
#include "game/pages/MiniGames/CartaAltaMNG.h"
#include "game/pages/MiniGames/ChipStack.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Shop/ShopPopUpGUI.h"
#include "game/widgets/Bars/GUIUpdatersMNG.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(CasinoGUI);

using engine::Button;
using engine::Localized;
using engine::SceneObject;

namespace {

constexpr std::array Ladder{1, 2, 5, 7, 10, 15, 25, 50};
constexpr std::array GameButtons{"Button_BlackJack", "Button_HighCard", "Button_HorseRacing"};
constexpr float FadeSpeed = 9, ResultSeconds = 0.6F, BackStaysSeconds = 0.5F;
constexpr float BannerBetweenHands = 205, BannerBelowCards = -285;
constexpr int WinCoins = 40;

int CoinsScale() { return ShopMNG::Required().CoinsScale(); }

// Games are played to the talk around the tables.
void TurnMusicDown() {
    SoundMNG::Required().StopMusica();
    SoundMNG::Required().SoundAmbienteCasino();
}

}  // namespace

void CasinoGUI::OnCreated() {
    m_choice = Child("Panel_Choice");
    m_blackjackTable = Child("Panel_Blackjack");
    m_highCardTable = Child("Panel_HighCard");
    m_raceScreen = Child("Panel_HorseRace");
    m_bets = Child("Panel_Bets/Container_Bet");
    m_background = Child("Background");
    const auto bind = [](const SceneObject& parent, const char* path, CasinoGUI* self, void (CasinoGUI::*handler)()) {
        parent.Find<Button>(path)->Tapped.Add(self, handler);
    };
    bind(*m_choice, "Button_BlackJack", this, &CasinoGUI::OnBlackjackClick);
    bind(*m_choice, "Button_HighCard", this, &CasinoGUI::OnCartaAltaClick);
    bind(*m_choice, "Button_HorseRacing", this, &CasinoGUI::OnCarreraCaballosClick);
    bind(*m_choice, "Button_Exit", this, &CasinoGUI::OnVolverClick);
    bind(*m_bets, "Button_Back", this, &CasinoGUI::OnVolverClick);
    bind(*m_bets, "Button_Up", this, &CasinoGUI::AumentarApuesta);
    bind(*m_bets, "Button_Down", this, &CasinoGUI::DisminuirApuesta);
    bind(Object(), "Panel_Bets/Container_UserCoins/Container_Coin", this, &CasinoGUI::ShowShopPopUpCoins);
}

void CasinoGUI::OnStart() { SetBet(CoinsScale()); }

void CasinoGUI::OnCasinoClick() {
    GUIUpdatersMNG::Required().OnCasino();
    MenuScene::Required().HideMainNavPanel();
    m_choice->SetActive(true);
    m_bets->SetActive(false);
    for (const char* name : GameButtons) {
        auto* pop = m_choice->Find<engine::TweenScale>(name);
        pop->JumpToStart();
        pop->PlayForward();
    }
    MessagesMNG::Required().CoinsEnterCasino = PlayerMNG::Required().Coins();
}

// --- the bet

int CasinoGUI::NextMultiple(int multiple, int step) {
    const auto* const rung = std::ranges::find(Ladder, multiple);
    if (rung == Ladder.end()) return multiple;
    const auto place = std::clamp<std::ptrdiff_t>(rung - Ladder.begin() + step, 0, std::ssize(Ladder) - 1);
    return Ladder[static_cast<std::size_t>(place)];
}

void CasinoGUI::SetBet(int coins) {
    PlaceBet = coins;
    m_bets->Find<engine::Label>("Label_Bet")->SetNumber(coins);
    m_bets->Find<Button>("Button_Down")->SetInteractive(coins > Ladder.front() * CoinsScale());
    m_bets->Find<Button>("Button_Up")->SetInteractive(coins < Ladder.back() * CoinsScale());
    StackChips();
    if (m_raceScreen->IsActive()) Require<CarreraCaballosGUI>().GenerarApuestas();
}

void CasinoGUI::StackChips(int piles) const {
    const auto* const rung = std::ranges::find(Ladder, PlaceBet / CoinsScale());
    m_bets->Find<ChipStack>("Chips")->SetHeight((static_cast<int>(rung - Ladder.begin()) + 1) * piles);
}

void CasinoGUI::StepBet(int step) {
    const int multiple = PlaceBet / CoinsScale();
    const int next = NextMultiple(multiple, step);
    if (next == multiple) return;
    SetBet(next * CoinsScale());
    SoundMNG::Required().SoundCoin2();
}

void CasinoGUI::ShowBetting(bool open) {
    for (const char* name : {"Button_Up", "Button_Down", "Button_Back"}) m_bets->Child(name)->SetActive(open);
}

void CasinoGUI::SetTouchable(const SceneObject& parent, std::initializer_list<const char*> buttons, bool on) {
    for (const char* name : buttons) parent.Find<engine::TapArea>(name)->SetEnabled(on);
}

// --- not enough coins

void CasinoGUI::ShowShopPopup() {
    OvPopUpMNG::Required().ShowPopUpOkAndCancel(Localized("K_NotEnoughMoneyGet"), "", Localized("K_Ok"),
                                                Localized("K_Cancel"), [self = engine::Ref(this)](PopUpButtons button) {
                                                    if (self) self->OnPopUpClicked(button);
                                                });
}

void CasinoGUI::OnPopUpClicked(PopUpButtons button) {
    OvPopUpMNG::Required().DismissPopUp();
    if (button == PopUpButtons::BT_OK) ShowShopPopUpCoins();
}

void CasinoGUI::ShowShopPopUpCoins() { ShopPopUpGUI::Open()->SetCoinsTabEnabled({}); }

// --- from the choice to a game

void CasinoGUI::SetGameButtonsTouchable(bool touchable) const {
    for (const char* name : GameButtons) SetTouchable(*m_choice, {name}, touchable);
}

void CasinoGUI::FadeIn(SceneObject& panel) {
    m_fading = panel.Get<engine::Widget>();
    m_fading->SetAlpha(0);
}

void CasinoGUI::OnPhysicsStep() {
    if (!m_fading) return;
    m_fading->SetAlpha(engine::Lerp(m_fading->Alpha(), 1, FadeSpeed * engine::Clock::PhysicsStepSeconds));
    if (m_fading->Alpha() <= 0.998F) return;
    m_fading->SetAlpha(1);
    m_fading = nullptr;
}

void CasinoGUI::OpenGame(SceneObject& table) {
    auto* back = m_bets->Find<engine::TapArea>("Button_Back");
    back->SetEnabled(false);
    After(BackStaysSeconds, [back = engine::Ref(back)] {
        if (back) back->SetEnabled(true);
    });
    SetGameButtonsTouchable(false);
    TurnMusicDown();
    m_choice->SetActive(false);
    m_blackjackTable->SetActive(&table == m_blackjackTable);
    m_highCardTable->SetActive(&table == m_highCardTable);
    m_bets->SetActive(true);
    SetBet(PlaceBet);
    FadeIn(table);
}

void CasinoGUI::OnBlackjackClick() {
    bBlackjack = true;
    OpenGame(*m_blackjackTable);
    Require<Blackjack>().Restart();
    Require<Blackjack>().DestroyAll();
}

void CasinoGUI::OnCartaAltaClick() {
    bCartaAlta = true;
    OpenGame(*m_highCardTable);
    Require<CartaAltaMNG>().ResetAll();
}

void CasinoGUI::OnCarreraCaballosClick() {
    Child("BaseCollider")->SetActive(true);
    SetTouchable(*m_bets, {"Button_Back"}, false);
    SetGameButtonsTouchable(false);
    TurnMusicDown();
    auto& races = Require<CarreraCaballosManager>();
    races.Run(races.LoadSceneCarrera());
}

void CasinoGUI::CarreraCaballosTweenOn() {
    m_choice->SetActive(false);
    m_background->SetActive(false);
    m_raceScreen->SetActive(true);
    FadeIn(*m_raceScreen);
    m_bets->SetActive(true);
    ShowBetting(true);
    for (const char* name : {"Button_Back", "Chips"}) m_bets->Child(name)->SetActive(false);
    SetBet(PlaceBet);
}

// --- and back

void CasinoGUI::OnVolverClick() {
    if (m_choice->IsActive()) return LeaveCasino();
    if (m_raceScreen->IsActive()) LeaveRace();
    Stakes::Settle();  // a hand that he leaves is lost
    ShowChoice();
}

void CasinoGUI::ShowChoice() {
    Child("BaseCollider")->SetActive(false);
    SetTouchable(*m_bets, {"Button_Back"}, true);
    RestartGame();
    bBlackjack = bCartaAlta = false;
    m_blackjackTable->SetActive(false);
    m_highCardTable->SetActive(false);
    m_bets->SetActive(false);
    m_background->SetActive(true);
    m_choice->SetActive(true);
    FadeIn(*m_choice);
    SetGameButtonsTouchable(true);
    HideBanners();
    SoundMNG::Required().StopCrowd();
    SoundMNG::Required().PlayMusica();
}

void CasinoGUI::LeaveRace() {
    Require<CarreraCaballosManager>().Destroy3DGame();
    m_raceScreen->SetActive(false);
    for (const char* name : {"Button_Back", "Chips"}) m_bets->Child(name)->SetActive(true);
}

void CasinoGUI::LeaveCasino() {
    MenuScene::Required().ShowMainNavPanel(true);
    VerSalidaSinJugar();
    Object().Destroy();
}

void CasinoGUI::ForgetForcedVisit() { MessagesMNG::Required().UnsetForcedCasino(); }

// Somebody took him there, and he only looked at the carpet.
void CasinoGUI::VerSalidaSinJugar() {
    const MessagesMNG& messages = MessagesMNG::Required();
    if (!messages.IsForcedCasino()) return;
    std::make_shared<Message_DECREASE_RELATIONSHIP>(MSG_Locations::CASINO, Localized("K_YouHaventBet"),
                                                    messages.GetForcedCasinoRelationship())
        ->Show();
}

// --- how a game ended

void CasinoGUI::ShowBanner(const char* name) {
    HideBanners();
    engine::SceneObject& banners = *Child("Banners");
    banners.SetLocalPosition({0, bCartaAlta ? BannerBelowCards : BannerBetweenHands, 0});
    banners.Child(name)->SetActive(true);
    After(ResultSeconds, &CasinoGUI::RestartGame);
}

void CasinoGUI::HideBanners() {
    CancelAfter(&CasinoGUI::RestartGame);
    for (SceneObject* banner : Child("Banners")->Children()) banner->SetActive(false);
    StackChips();
}

// The next game can begin without a walk back to the choice; the banner stays until it does.
void CasinoGUI::RestartGame() {
    if (bBlackjack) Require<Blackjack>().Restart();
    if (bCartaAlta) Require<CartaAltaMNG>().Restart();
}

void CasinoGUI::Ganar() {
    ShowBanner("Win");
    SoundMNG::Required().SoundAcertar();
    StackChips(2);
    FX::CoinsBlackJack(Object().ToWorld({0, -1024, -200}), FX::CornerCoinPositionBlackJack(), WinCoins);
}

void CasinoGUI::Perder() { ShowLoss("Lose"); }

void CasinoGUI::Empate() {
    ShowBanner("Tie");
    SoundMNG::Required().SoundCancel();
}

void CasinoGUI::Jackpot() {
    ShowBanner("Jackpot");
    SoundMNG::Required().SoundNextRound();
    StackChips(2);
}

void CasinoGUI::BlackjackDealer() { ShowLoss("DealerJackpot"); }

void CasinoGUI::Pasado() { ShowLoss("Bust"); }

void CasinoGUI::ShowLoss(const char* banner) {
    ShowBanner(banner);
    SoundMNG::Required().SoundCancel();
    m_bets->Find<ChipStack>("Chips")->GoToHouse();
}

}  // namespace kickvane

#include "game/pages/MiniGames/CarreraCaballosGUI.h"

#include "engine/core/Clock.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/TextureView.h"
#include "engine/ui/Tween.h"
#include "game/pages/MiniGames/CarreraCaballosManager.h"
#include "game/pages/MiniGames/CasinoGUI.h"
#include "game/pages/MiniGames/RaceLens.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

ENGINE_COMPONENT(CarreraCaballosGUI);

using engine::SceneObject;
using engine::Vector3;

namespace {

constexpr float FirstRow = 150, RowStep = 240;
constexpr int ManyCoins = 1200, CoinsForMany = 60, CoinsOfOne = 20;

Vector3 RowPlace(int place) { return {0, FirstRow - RowStep * static_cast<float>(place - 1), 0}; }

}  // namespace

void CarreraCaballosGUI::OnCreated() {
    m_screen = Child("Panel_HorseRace/Panel");
    m_table = m_screen->Child("PanelCarreraCaballos");
    m_standings = m_screen->Child("PanelClasificacion");
    m_continue = m_screen->Child("BotonContinuar");
    m_exit = m_screen->Child("BotonSalir");
    m_bets = Child("Panel_Bets/Container_Bet");
    for (int horse = 1; horse <= RaceRules::Runners; ++horse)
        TableRow(horse).Find<engine::Button>("BotonApuesta")->Tapped.Add(this, [this, horse] {
            OnClickApuesta(horse);
        });
    m_continue->Find<engine::Button>("FondoBoton")->Tapped.Add(this, &CarreraCaballosGUI::OnContinuarClickReset);
    m_exit->Find<engine::Button>("TweenPress/Fondo")->Tapped.Add(Get<CasinoGUI>(), &CasinoGUI::OnVolverClick);
}

CarreraCaballosManager& CarreraCaballosGUI::Races() const { return Require<CarreraCaballosManager>(); }

SceneObject& CarreraCaballosGUI::TableRow(int horse) const {
    return *m_table->Child("Rows/TablaCaballo" + std::to_string(horse));
}

SceneObject& CarreraCaballosGUI::Standing(int horse) const {
    return *m_standings->Child("ClasiCaballo" + std::to_string(horse));
}

// Each part of the screen lies in its place at its tween's start, and outside of the window at its end.
void CarreraCaballosGUI::Slide(const SceneObject& object, bool in) {
    if (in) const_cast<SceneObject&>(object).SetActive(true);
    object.Require<engine::TweenPosition>().Play(!in);
}

void CarreraCaballosGUI::DespuesLoading() {
    for (SceneObject* part : {m_table.Get(), m_exit.Get()}) {
        part->Require<engine::TweenPosition>().JumpToEnd();
        Slide(*part, true);
    }
    m_standings->SetActive(false);
    m_continue->SetActive(false);
    SetExitTouchable(false);
    SetBetsTouchable(true);
}

void CarreraCaballosGUI::SetExitTouchable(bool touchable) const {
    CasinoGUI::SetTouchable(*m_exit, {"TweenPress/Fondo"}, touchable);
}

void CarreraCaballosGUI::SetBetsTouchable(bool touchable) const {
    for (int horse = 1; horse <= RaceRules::Runners; ++horse)
        CasinoGUI::SetTouchable(TableRow(horse), {"BotonApuesta"}, touchable);
}

// --- the field

void CarreraCaballosGUI::ListField() {
    for (int horse = 1; horse <= RaceRules::Runners; ++horse) {
        const int strength = Races().GetCaballoFuerza(horse);
        m_odds[std::size_t(horse - 1)] = RaceRules::Odds(strength);
        TableRow(horse).Find<engine::Label>("NombreCaballo")->SetText(Races().GetCaballoName(horse));
        Standing(horse).Find<engine::Label>("Label")->SetText(Races().GetCaballoName(horse));
        for (int star = 1; star <= RaceRules::MostStrength; ++star)
            TableRow(horse).Child("EstrellasCaballo/Star_" + std::to_string(star))->SetActive(star <= strength);
        ShowRow(horse, Row::Betting);
        TableRow(horse).SetLocalPosition(RowPlace(horse));
        Mark(horse, false);
    }
    GenerarApuestas();
}

void CarreraCaballosGUI::GenerarApuestas() {
    if (Races().CarreraActiva()) return;
    m_bet = Require<CasinoGUI>().PlaceBet;
    for (int horse = 1; horse <= RaceRules::Runners; ++horse) {
        TableRow(horse)
            .Find<engine::Label>("BotonApuesta/ApuestaCaballo")
            ->SetText("+" + engine::LocalizedNumber(Payout(horse)));
        TableRow(horse).Find<engine::Label>("LabelMonedas")->SetNumber(Payout(horse));
        TableRow(horse).Find<engine::Label>("Odds")->SetText("×" + std::to_string(Odds(horse)));
    }
}

// The winner keeps its payout in sight; the others only tell their place.
void CarreraCaballosGUI::ShowRow(int horse, Row look) const {
    const SceneObject& row = TableRow(horse);
    const bool betting = look == Row::Betting;
    row.Child("BotonApuesta")->SetActive(betting);
    row.ShowEither("Odds", "LabelPosicion", betting);
    row.Child("LabelMonedas")->SetActive(look == Row::Won);
    row.Child("SpriteMoneda")->SetActive(look == Row::Won);
    row.Child("FXFondo")->SetActive(look == Row::Won);
    if (!betting) row.Find<engine::Label>("LabelPosicion")->SetNumber(Races().GetCaballoPos(horse));
}

void CarreraCaballosGUI::Mark(int horse, bool chosen) const {
    TableRow(horse).Child("ManoTabla")->SetActive(chosen);
    TableRow(horse).Child("FondoClaro")->SetActive(chosen);
    Standing(horse).Child("ManoClasificacion")->SetActive(chosen);
    if (SceneObject* object = Races().HorseObject(horse))
        object->Child("Apuesta" + std::to_string(horse))->SetActive(chosen);
}

// --- every frame

void CarreraCaballosGUI::OnFrame() {
    if (Races().CarreraActiva()) MoveStandings();
}

void CarreraCaballosGUI::MoveStandings() const {
    const float part = 4 * engine::Clock::RealFrameSeconds();
    for (int horse = 1; horse <= RaceRules::Runners; ++horse) {
        const SceneObject* slot = m_standings->Child("Pos" + std::to_string(Races().GetCaballoPos(horse)));
        SceneObject& standing = Standing(horse);
        standing.SetLocalPosition(engine::Lerp(standing.LocalPosition(), slot->LocalPosition(), part));
    }
}

// --- a bet

void CarreraCaballosGUI::OnClickApuesta(int horse) {
    if (!m_lock.Take() || Races().CarreraActiva()) return;
    if (!Races().CanPay(Require<CasinoGUI>().PlaceBet)) return Require<CasinoGUI>().ShowShopPopup();
    CasinoGUI::ForgetForcedVisit();
    GenerarApuestas();
    CasinoGame::TakeBet(m_bet);
    CasinoGame::CountGambled(m_bet);
    SetBetsTouchable(false);
    SetExitTouchable(false);
    Races().IniciarCarrera("Caballo" + std::to_string(horse));
    CasinoGame::KeepPrize(Races().ComingWinner() == horse ? Payout(horse) : 0);
    Mark(horse, true);
    Routine(SalirMenu());
}

engine::Task<> CarreraCaballosGUI::SalirMenu() {
    m_bets->SetActive(false);
    Slide(*m_table, false);
    Slide(*m_exit, false);
    co_await engine::Seconds(0.5);
    m_standings->Require<engine::TweenPosition>().JumpToEnd();
    Slide(*m_standings, true);
}

// --- the finish

void CarreraCaballosGUI::OnWinner() {
    CasinoGame::Pay(Prize());
    SoundMNG::Required().SoundAplauso();
    TakePhoto();
}

void CarreraCaballosGUI::OnAllFinished() {
    bResultados = true;
    Routine(EntrarMenu());
}

void CarreraCaballosGUI::TakePhoto() {
    SceneObject& flash = *m_screen->Child("Flash");
    flash.SetActive(true);
    flash.Require<engine::TweenAlpha>().JumpToStart();
    flash.Require<engine::TweenAlpha>().PlayForward();
    SceneObject& photo = *m_screen->Child("PhotoFinish");
    auto* picture = photo.Find<engine::TextureView>("Picture");
    picture->SetTexture(Races().Lens()->TakePhoto(int(picture->Width()), int(picture->Height())));
    photo.SetActive(true);
}

engine::Task<> CarreraCaballosGUI::EntrarMenu() {
    for (int horse = 1; horse <= RaceRules::Runners; ++horse) {
        const int place = Races().GetCaballoPos(horse);
        TableRow(horse).SetLocalPosition(RowPlace(place));
        ShowRow(horse, place == 1 ? Row::Won : Row::Finished);
    }
    co_await engine::Seconds(0.3);
    m_screen->Child("PhotoFinish")->SetActive(false);
    Slide(*m_standings, false);
    co_await engine::Seconds(0.9);
    m_standings->SetActive(false);
    Slide(*m_table, true);
    m_continue->Require<engine::TweenPosition>().JumpToEnd();
    Slide(*m_continue, true);
    CasinoGUI::SetTouchable(*m_continue, {"FondoBoton"}, true);
    m_exit->SetActive(false);
    CheckGanador();
}

int CarreraCaballosGUI::Prize() const {
    const Caballo* horse = Races().GetHorseInfoByHorseID(Races().CaballoJugador);
    return horse && Races().GetCaballoPos(horse->ID) == 1 ? Payout(horse->ID) : 0;
}

void CarreraCaballosGUI::CheckGanador() {
    const int prize = Prize();
    if (prize == 0) return SoundMNG::Required().SoundGolContra();
    FX::Coins({0, -1, 0}, {0, 1, 0}, prize < ManyCoins ? prize / CoinsOfOne : CoinsForMany);
    SoundMNG::Required().SoundGolFavor();
    m_screen->Find<engine::ParticleSystem>("ParticulasPapeletas")->Play();
}

// --- the next race

void CarreraCaballosGUI::OnContinuarClickReset() {
    CasinoGUI::SetTouchable(*m_continue, {"FondoBoton"}, false);
    Slide(*m_continue, false);
    Routine(ResetGame());
}

engine::Task<> CarreraCaballosGUI::ResetGame() {
    Slide(*m_table, false);
    co_await engine::Seconds(0.5);
    Races().ResetearCaballos();
    bResultados = false;
    Races().Lens()->Show(RaceLens::Shot::Stalls);
    Races().Routine(Races().LerpCamara());
    Races().RecrearCaballos();
    co_await engine::Seconds(0.6);
    m_continue->SetActive(false);
    Slide(*m_table, true);
    Slide(*m_exit, true);
    co_await engine::Seconds(0.7);
    m_bets->SetActive(true);
    SetBetsTouchable(true);
    SetExitTouchable(true);
}

}  // namespace kickvane

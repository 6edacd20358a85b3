#pragma once

#include <array>

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "game/pages/MiniGames/RaceRules.h"
#include "game/widgets/Parts/TapLock.h"

namespace kickvane {

class CarreraCaballosManager;

// The betting side of the horse race: six runners with their odds, the standings during the race, and the results.
class CarreraCaballosGUI : public engine::Component {
public:
    bool bResultados = false;  // the results are shown

    void OnClickApuesta(int horse);
    void OnContinuarClickReset();
    void GenerarApuestas();  // the payouts, from odds and bet
    void DespuesLoading();
    void SetExitTouchable(bool touchable) const;
    // The first horse has crossed the line: what he won is his, also when the game ends before the table tells it.
    void OnWinner();
    void OnAllFinished();
    void ListField();

    int Odds(int horse) const { return m_odds[std::size_t(horse - 1)]; }
    int Payout(int horse) const { return Odds(horse) * m_bet; }

    void OnCreated() override;
    void OnFrame() override;

private:
    enum class Row { Betting, Won, Finished };
    CarreraCaballosManager& Races() const;
    engine::SceneObject& TableRow(int horse) const;
    engine::SceneObject& Standing(int horse) const;
    static void Slide(const engine::SceneObject& object, bool in);
    void MoveStandings() const;
    void ShowRow(int horse, Row look) const;
    void Mark(int horse, bool chosen) const;
    void SetBetsTouchable(bool touchable) const;
    engine::Task<> SalirMenu();
    engine::Task<> EntrarMenu();
    engine::Task<> ResetGame();
    void TakePhoto();
    int Prize() const;
    void CheckGanador();

    engine::Ref<engine::SceneObject> m_screen, m_table, m_standings, m_continue, m_exit, m_bets;
    std::array<int, RaceRules::Runners> m_odds{};
    int m_bet = 0;  // the one that the payouts are for
    TapLock m_lock;
};

}  // namespace kickvane

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "game/career/Player/EnergyOverTimeMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/pages/Navigation/MainMenu.h"

namespace kickvane {

namespace {
constexpr const char *Recovery = "Panel_MainNav/Container_EnergyRecoveryTimer",
                     *Buff = "Panel_MainNav/Container_Energy24";
}  // namespace

// The small clock beside the energy of the main menu: how long energy is still endless, else when the next pieces come
// back.
class EnergyRecoveryOverTimeGUI : public engine::Component {
public:
    void OnStart() override {
        auto& menu = Require<MainMenu>();
        menu.OnEnabledCallback.Add(this, &EnergyRecoveryOverTimeGUI::OnMainNavigationEnabled);
        menu.OnDisabledCallback.Add(this, &EnergyRecoveryOverTimeGUI::OnMainNavigationDisabled);
        GuideProgress::Required().OnTutorialEndCallback.Add(this, &EnergyRecoveryOverTimeGUI::Refresh);
    }

private:
    void OnMainNavigationEnabled() {
        PlayerMNG::Required().OnEnergyDataUpdatedCallback.AddOnce(this, &EnergyRecoveryOverTimeGUI::Refresh);
        DrinksManager::Required().OnEnergyBuffChangedCallback.AddOnce(this, &EnergyRecoveryOverTimeGUI::Refresh);
        Refresh();
    }

    void OnMainNavigationDisabled() {
        if (auto* player = PlayerMNG::Instance())
            player->OnEnergyDataUpdatedCallback.Remove(this, &EnergyRecoveryOverTimeGUI::Refresh);
        if (auto* drinks = DrinksManager::Instance())
            drinks->OnEnergyBuffChangedCallback.Remove(this, &EnergyRecoveryOverTimeGUI::Refresh);
        m_countdown.Stop();
        Child(Recovery)->SetActive(false);
        Child(Buff)->SetActive(false);
    }

    void Refresh() {
        m_countdown.Stop();
        if (Object().IsActive()) m_countdown = Routine(Count());
    }

    engine::Task<> Count() {
        while (true) {
            const auto& player = PlayerMNG::Required();
            const auto& drinks = DrinksManager::Required();
            const auto& recovery = EnergyOverTimeMNG::Required();
            const auto& tutorial = GuideProgress::Required();
            const bool counts = player.PlayerStatsLoaded() && !tutorial.PlayingTutorial();
            const bool isEndless = counts && drinks.EnergyBuffActive();
            const bool recovers = counts && !isEndless && recovery.DataLoaded() && !player.HasMaxEnergy();
            Child(Buff)->SetActive(isEndless);
            Child(Recovery)->SetActive(recovers);
            if (!isEndless && !recovers) co_return;
            Child(isEndless ? Buff : Recovery)
                ->Find<engine::Label>("Label_Time")
                ->SetText(
                    engine::TimeSpan::Seconds(isEndless ? drinks.RemainingBuffDuration() : recovery.RemainingSeconds())
                        .ClockText());
            co_await engine::Seconds(1);
        }
    }

    engine::TaskHandle m_countdown;
};

ENGINE_COMPONENT(EnergyRecoveryOverTimeGUI);

}  // namespace kickvane

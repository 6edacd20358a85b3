#include "engine/ui/Label.h"
#include "game/career/Player/EnergyOverTimeMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/widgets/Parts/CareerView.h"

namespace kickvane {

namespace {
constexpr const char *Recovery = "Panel_MainNav/Container_EnergyRecoveryTimer",
                     *Buff = "Panel_MainNav/Container_Energy24";
}  // namespace

// The small clock beside the energy of the main menu: how long energy is still endless, else when the next pieces come
// back.
class EnergyRecoveryOverTimeGUI : public CareerView {
public:
    void OnStart() override { Every(1, 1, &EnergyRecoveryOverTimeGUI::Outdate); }

protected:
    void Fill() override {
        const auto& player = PlayerMNG::Required();
        const auto& drinks = DrinksManager::Required();
        const auto& recovery = EnergyOverTimeMNG::Required();
        const bool counts = player.PlayerStatsLoaded() && !GuideProgress::Required().PlayingTutorial();
        const bool isEndless = counts && drinks.EnergyBuffActive();
        const bool recovers = counts && !isEndless && recovery.Recovering();
        Child(Buff)->SetActive(isEndless);
        Child(Recovery)->SetActive(recovers);
        if (!isEndless && !recovers) return;
        const auto seconds = isEndless ? drinks.RemainingBuffDuration() : recovery.RemainingSeconds();
        Child(isEndless ? Buff : Recovery)
            ->Find<engine::Label>("Label_Time")
            ->SetText(engine::TimeSpan::Seconds(seconds).ClockText());
    }
};

ENGINE_COMPONENT(EnergyRecoveryOverTimeGUI);

}  // namespace kickvane

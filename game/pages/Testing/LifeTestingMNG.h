#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// For balancing: spends energy and coins between two matches as a scripted player would, on the live managers. The game
// never calls it; `tools/career --profile 1` does.
class LifeTestingMNG : public engine::Component, public engine::Single<LifeTestingMNG> {
public:
    struct LifeSimulationInput {
        int MinEnergyToBuy = 0;
        int BootsToBuy = 0;  // a category
        bool OpenShortRewardBoxes = false, OpenGoalRewardBoxes = false;
        int EnergyRecoveryAmount = 0;
    };
    enum class SimulationTypes {
        BUY_ENERGY_IF_THRESHOLD,
        BUY_BEST_AFORDABLE_BOOTS,
        BUY_SELECTED_BOOTS_TYPE,
        TRAIN,
        IMPROVE_RELATIONSHIP,
        LUXURY,
        ENERGY_RECOVERY
    };
    enum class ProfileType { PERFIL1 };

    std::vector<SimulationTypes> SimulationList;
    ProfileType CurrentProfile = ProfileType::PERFIL1;
    int LifetimePlayedMinutes = 0, CurrentRewardBoxMinutes = 0, CurrentGoalBoxMinutes = 0;
    bool GoalBoxEnabled = false;

    LifeSimulationInput SetProfile(ProfileType profile);
    // One spell of play, after a match. Tells what was bought and opened.
    std::string SimulateLife(const LifeSimulationInput& input);

private:
    void PassMinutes(const LifeSimulationInput& input, std::string& log);
    static void DoStep(SimulationTypes step, const LifeSimulationInput& input, std::string& log);
};

namespace LifeTestingProfiles {

struct TestingProfile {
    std::vector<LifeTestingMNG::SimulationTypes> SimulationList;
    LifeTestingMNG::LifeSimulationInput LifeSimInput;
};
TestingProfile Perfil1();

}  // namespace LifeTestingProfiles

}  // namespace kickvane

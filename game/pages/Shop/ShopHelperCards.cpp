#include "game/pages/Shop/ShopHelperCards.h"

#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/career/Shop/ShopMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ShopAgentConfigurer);
ENGINE_COMPONENT(ShopTrainerConfigurer);

namespace {
std::string Plus(int bonus) { return "+" + std::to_string(bonus); }
}  // namespace

void ShopAgentConfigurer::SetSpecificResourceConfiguration(const std::string& itemId) {
    const ComprableItemPersonalAgent& agent = *ShopMNG::Required().GetAgent().At(itemId);
    SetText("Base_Salary/Label_Num", Plus(agent.BonusSalary()));
    SetText("Base_BonusGoal/Label_Num", Plus(agent.BonusGoals()));
    SetText("Base_BonusAssist/Label_Num", Plus(agent.BonusAssists()));
    SetText("Base_Sponsor/Label_Num", Plus(agent.BonusSponsors()));
    const int stars = AgentePersonalMNG::Required().GetAgentValue(itemId);
    Show("Star_02", stars >= 2);
    Show("Star_03", stars >= 3);
}

const ComprableItem* ShopAgentConfigurer::EquippedItem() const {
    return AgentePersonalMNG::Required().GetCurrentEquipedAgent();
}

void ShopTrainerConfigurer::SetSpecificResourceConfiguration(const std::string& itemId) {
    const ComprableItemPersonalTrainer& trainer = *ShopMNG::Required().GetTrainer().At(itemId);
    const int pieces = trainer.EnergyRecovery();
    engine::SceneObject& recovery = *Child("Base_RecoveryNRG/Label_Num");
    recovery.SetActive(pieces >= 1);
    recovery.Require<engine::Label>().SetText(std::to_string(pieces) + "/4");
    int piece = 0;
    for (engine::SceneObject* icon : recovery.Child("Icon_Recovery")->Children())
        if (icon->Name().contains("Icon_Energy_0")) icon->SetActive(piece++ < pieces);
    SetText("Base_MaxTrainingNRG/Label_Num", Plus(trainer.ExtraTrainings()));
    const int stars = EntrenadorPersonalMNG::Required().GetTrainerValue(itemId);
    Show("Star_02", stars >= 2);
    Show("Star_03", stars >= 3);
}

const ComprableItem* ShopTrainerConfigurer::EquippedItem() const {
    return EntrenadorPersonalMNG::Required().GetCurrentEquipedTrainer();
}

}  // namespace kickvane

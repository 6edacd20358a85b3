#include "game/widgets/Bars/BarKinds.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/widgets/Bars/EnergyUpdaters.h"
#include "game/widgets/Bars/SocialUpdaters.h"
#include "game/widgets/Bars/TrainingUpdaters.h"
#include "game/widgets/Parts/Colors.h"
#include "game/widgets/PopUps/PopUpConfig.h"

namespace kickvane {
namespace {

constexpr BarKind Kinds[] = {
    {PopUpBarConfig::TRAINER, "K_Coach", "Icon_Social_Coach",
     engine::ComponentType::Of<CoachRelationProgressBarUpdater>},
    {PopUpBarConfig::FANS, "K_Fans", "Icon_Social_Fans", engine::ComponentType::Of<FansRelationProgressBarUpdater>},
    {PopUpBarConfig::TEAM, "K_Team", "Icon_Social_Team", engine::ComponentType::Of<TeamRelationProgressBarUpdater>},
    {PopUpBarConfig::NAT_TRAINER, "K_Selection_Coach", "Icon_Social_Coach",
     engine::ComponentType::Of<SelectionCoachRelationProgressBarUpdater>},
    {PopUpBarConfig::NAT_FANS, "K_Selection_Fans", "Icon_Social_Fans",
     engine::ComponentType::Of<SelectionFansRelationProgressBarUpdater>},
    {PopUpBarConfig::NAT_TEAM, "K_Selection_Team", "Icon_Social_Team",
     engine::ComponentType::Of<SelectionTeamRelationProgressBarUpdater>},
    {PopUpBarConfig::GIRLFRIEND, "K_Girlfriend", "Icon_Social_Hearth", nullptr},
    {PopUpBarConfig::SPONSORS, "K_Sponsors", "Icon_Social_Sponsors",
     engine::ComponentType::Of<SponsorsRelationProgressBarUpdater>},
    {PopUpBarConfig::TECHNIQUE, "K_Skill_Technique", "Icon_Skill_Technique",
     engine::ComponentType::Of<TrainingTechniqueProgressBarUpdater>},
    {PopUpBarConfig::POWER, "K_Skill_Power", "Icon_Skill_Power",
     engine::ComponentType::Of<TrainingPowerProgressBarUpdater>},
    {PopUpBarConfig::FREEKICKS, "K_Skill_FreeKicks", "Icon_Skill_FreeKicks",
     engine::ComponentType::Of<TrainingFreeKicksProgressBarUpdater>},
    {PopUpBarConfig::VISION, "K_Skill_Vision", "Icon_Skill_Vision",
     engine::ComponentType::Of<TrainingVisionProgressBarUpdater>},
    {PopUpBarConfig::POWER_LEVEL, "K_Power", "Icon_Star_Base", engine::ComponentType::Of<PowerBarUpdater>},
    {PopUpBarConfig::ENERGY, "K_Energy", "26a1", engine::ComponentType::Of<EnergyBarUpdater>},
};

}  // namespace

ProgressBarUpdater* BarKind::AddUpdater(engine::SceneObject& bar) const {
    return updater ? dynamic_cast<ProgressBarUpdater*>(bar.Add(updater())) : nullptr;
}

const BarKind* FindBarKind(std::string_view type) {
    const auto* found = std::ranges::find(Kinds, type, &BarKind::type);
    return found == std::end(Kinds) ? nullptr : found;
}

void WriteChange(engine::Label& label, int percent) {
    label.SetText(engine::LocalizedPercent(engine::format("{:+}", percent)));
    label.SetColor(Colors::GetColor(percent < 0 ? Colors::ColorRed04 : Colors::ColorGreen07));
}

}  // namespace kickvane

/*
 * Extends the standard popup with a picture, one bar or a set of skill bars, and a coach row.
 * SetConfig has the base class fill the texts and buttons, then shows the parts that the config
 * asks for, and arranges them last, when it is settled which are shown. What a bar looks like
 * comes from a table, in which its type picks the label, the icon and the component that keeps it
 * up to date.
 */
#include "game/Menus/PopUps/GenericBarPopupConfigurer.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "game/Career/SocialUpdaters.h"
#include "game/Shop/EnergyUpdaters.h"
#include "game/Training/TrainingUpdaters.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(GenericBarPopupConfigurer);

struct BarKind {
    std::string_view type;
    const char *key, *icon;
    const engine::ComponentType& (*updater)();  // the component that lets it follow the career, or none
};
// Searched by type, for the single bar as well as for the children of "Container_Skills", whose
// object names must therefore equal these types. The updater is kept as a function and called only
// when a bar is filled, which lets the table be constexpr.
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

// An empty name or icon stands for the kind's own. The kind's name is a key and gets localized,
// while a given name is shown as it is.
void FillBar(engine::SceneObject& bar, const BarKind& kind, const std::string& name = {},
             const std::string& icon = {}) {
    bar.Find<engine::Label>("Label")->SetText(name.empty() ? engine::Localized(kind.key) : name);
    bar.Find<engine::Sprite>("Icon")->SetSprite(icon.empty() ? kind.icon : icon);
    if (kind.updater) bar.Add(kind.updater());
}

}  // namespace

void GenericBarPopupConfigurer::SetConfig(const PopUpBarConfig& config) {
    GenericPopupConfigurer::SetConfig(config);
    // The config's flag is a negative one: when it is set, automatic disabling is turned off.
    AutoDisableButtons(!config.IsDontDisableButtonsEnabled());
    if (!config.GetTemplateImageRoute().empty()) {
        ShowPart("Container_Image", true);
        engine::SceneObject* item =
            engine::Instantiate("Assets/ArtRes/GameRes/popupimages/" + config.GetTemplateImageRoute(),
                                Child("Container_Base/Container_Image/Item"));
        // The picture may not have been made, hence the test. Without a sprite in the config it
        // keeps the one from its template.
        if (item && !config.GetSprite().empty()) item->Find<engine::Sprite>("Item")->SetSprite(config.GetSprite());
    }
    ShowBar(config);
    ShowPart("Container_Social_Coach", config.ShowCoachUpset());
    Arrange();
}

void GenericBarPopupConfigurer::ShowBar(const PopUpBarConfig& config) {
    const bool all = config.GetBarType() == PopUpBarConfig::ALL;
    ShowPart("Container_Skills", all);
    ShowPart("Container_Bar", !all);
    if (all) {
        // A child whose name is not in the table is passed over and stays as the template made it.
        for (engine::SceneObject* bar : Child("Container_Base/Container_Skills")->Children())
            if (const auto* kind = std::ranges::find(Kinds, bar->Name(), &BarKind::type); kind != std::end(Kinds))
                FillBar(*bar, *kind);
        return;
    }
    const auto* kind = std::ranges::find(Kinds, config.GetBarType(), &BarKind::type);
    // A type that the table lacks hides the bar again, so the popup then shows neither a single
    // bar nor the set.
    if (kind == std::end(Kinds)) return ShowPart("Container_Bar", false);
    // Only the single bar takes a name and icon from the config; those of the set use the table's.
    FillBar(*Child("Container_Base/Container_Bar"), *kind, config.GetBarName(), config.GetBarIcon());
}

// Can be called after SetConfig to add a row, so the parts have to be arranged once more.
void GenericBarPopupConfigurer::ShowRow(const char* name) {
    ShowPart(name, true);
    Arrange();
}

}  // namespace kickvane

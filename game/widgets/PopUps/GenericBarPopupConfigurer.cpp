#include "game/widgets/PopUps/GenericBarPopupConfigurer.h"

#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/widgets/Bars/BarKinds.h"
#include "game/widgets/Bars/ProgressBarUpdater.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(GenericBarPopupConfigurer);

constexpr float SecondsPerSkillPoint = 0.75F;

void FillBar(engine::SceneObject& bar, const BarKind& kind, const std::string& name = {},
             const std::string& icon = {}) {
    bar.Find<engine::Label>("Label")->SetText(name.empty() ? engine::Localized(kind.key) : name);
    bar.Find<engine::Sprite>("Icon")->SetSprite(icon.empty() ? kind.icon : icon);
    kind.AddUpdater(bar);
}

void ShowChangeOf(const engine::SceneObject& bar, int percent) {
    engine::SceneObject& change = *bar.Child("Progress_Bar/Label_Change");
    change.SetActive(percent != 0);
    WriteChange(change.Require<engine::Label>(), percent);
    if (auto* updater = bar.Get<ProgressBarUpdater>()) updater->SetUnseen(percent);
}

}  // namespace

void GenericBarPopupConfigurer::SetConfig(const PopUpBarConfig& config) {
    GenericPopupConfigurer::SetConfig(config);
    AutoDisableButtons(!config.IsDontDisableButtonsEnabled());
    if (!config.GetTemplateImageRoute().empty()) {
        ShowPart("Container_Image", true);
        engine::SceneObject* item =
            engine::Instantiate("Assets/ArtRes/GameRes/popupimages/" + config.GetTemplateImageRoute(),
                                Child("Container_Base/Container_Image/Item"));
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
        for (engine::SceneObject* bar : Child("Container_Base/Container_Skills")->Children()) {
            FillBar(*bar, *FindBarKind(bar->Name()));
            bar->Require<ProgressBarUpdater>().SetUnitDuration(SecondsPerSkillPoint);
        }
        return;
    }
    const BarKind* kind = FindBarKind(config.GetBarType());
    if (!kind) return ShowPart("Container_Bar", false);
    FillBar(*Child("Container_Base/Container_Bar"), *kind, config.GetBarName(), config.GetBarIcon());
    m_barType = config.GetBarType();
}

void GenericBarPopupConfigurer::ShowChange(int percent) {
    ShowChangeOf(*Child("Container_Base/Container_Bar"), percent);
}

void GenericBarPopupConfigurer::ShowChange(const std::string& skill, int percent) {
    ShowChangeOf(*Child("Container_Base/Container_Skills/" + skill), percent);
}

void GenericBarPopupConfigurer::ShowAnswers(float yes, float no) {
    for (const auto& [button, points] :
         {std::pair{"Button_Accept", yes}, {"Button_AcceptVideo", yes}, {"Button_Cancel", no}}) {
        engine::SceneObject& change = *Child("Container_Base")->Child(button)->Child("Change");
        change.SetActive(points != 0);
        WriteChange(*change.Find<engine::Label>("Label_Change"),
                    RelacionesMNG::Required().ShownChange(m_barType, points));
    }
}

void GenericBarPopupConfigurer::ShowEnergyCost() {
    ShowPart("Container_Energy", true);
    Arrange();
}

}  // namespace kickvane

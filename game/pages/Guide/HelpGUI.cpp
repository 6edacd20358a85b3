#include "engine/ui/Button.h"
#include "game/pages/Guide/HelpMNG.h"

namespace kickvane {

// Over the menu: tells the help manager which panels explain which screen.
class HelpGUI : public engine::Component {
public:
    void OnStart() override;
};
ENGINE_COMPONENT(HelpGUI);

void HelpGUI::OnStart() {
    auto* help = &HelpMNG::Required();
    const engine::SceneObject* all = Child("Panel_Help");
    for (const engine::SceneObject* panel : all->Children())
        panel->Find<engine::Button>("Base_Collider")->Tapped.Add(help, &HelpMNG::HideHelp);

    const auto show = [&](HelpMNG::GUILocation location, std::initializer_list<const char*> names) {
        HelpMNG::Panels panels;
        for (const char* name : names) panels.push_back(all->Child(std::string("Container_Help_") + name));
        help->SetWidgetsForGUILocation(location, std::move(panels));
    };
    using enum HelpMNG::GUILocation;
    show(HOME_MAIN, {"HUD", "Home", "MainNav"});
    show(HOME_TRAINING, {"HUD", "Skills", "MainNav"});
    show(HOME_TRAINING_LEVELS, {"HUD", "Skill_Training"});
    show(HOME_SOCIAL, {"HUD", "Social", "MainNav"});
    show(HOME_SHOP, {"HUD", "Shop", "MainNav"});
    show(LOAD_CAREER, {"LoadCareer"});
    show(CHALLENGES, {"HUD", "Event"});
}

}  // namespace kickvane

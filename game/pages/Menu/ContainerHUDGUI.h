#pragma once

#include "game/widgets/Parts/CareerView.h"

namespace kickvane {

// The display over the main menu: name, level, coins, gems, energy and form. The numbers follow the career by
// themselves; this part keeps the name, the badge of the profile, and the buttons for rating and help.
class ContainerHUDGUI : public CareerView {
public:
    void RefreshRatePopupUi();
    void OnRateGameButtonClicked();
    void ShowHelp();

    void OnCreated() override;
    void OnEnabled() override;

protected:
    void Fill() override;

private:
    engine::SceneObject* RateButton() const { return ChildOptional("Container_Info_Settings/Button_RateGame"); }
};

}  // namespace kickvane

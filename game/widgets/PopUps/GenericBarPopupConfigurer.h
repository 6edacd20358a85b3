#pragma once

#include "game/widgets/PopUps/GenericPopupConfigurer.h"

namespace kickvane {

// A popup with the bar of a relation or skill in "Container_Base/Container_Bar", or all four skills in
// "Container_Skills".
class GenericBarPopupConfigurer : public GenericPopupConfigurer {
public:
    void SetConfig(const PopUpBarConfig& config);
    // By how many points the relation changes with a yes and with a no.
    void ShowAnswers(float yes, float no);
    // What the question costs, below the text.
    void ShowEnergyCost();
    // By how much the relation has fallen or risen, or one of all four skills: its bar moves there.
    void ShowChange(int percent);
    void ShowChange(const std::string& skill, int percent);

private:
    void ShowBar(const PopUpBarConfig& config);

    std::string m_barType;
};

}  // namespace kickvane

#pragma once

#include "game/widgets/PopUps/GenericPopupConfigurer.h"

namespace kickvane {

// A popup with the bar of a relation or skill in "Container_Base/Container_Bar", or all four skills in
// "Container_Skills".
class GenericBarPopupConfigurer : public GenericPopupConfigurer {
public:
    void SetConfig(const PopUpBarConfig& config);
    // By how many points the relation changes: with any answer, or with a yes and with a no.
    void ShowChange(float points);
    void ShowAnswers(float yes, float no);
    // What the question costs, below the text.
    void ShowEnergyCost();
    // By how much one of all four skills has fallen or risen: its bar moves there.
    void ShowChange(const std::string& skill, int percent);

private:
    void ShowBar(const PopUpBarConfig& config);

    std::string m_barType;
};

}  // namespace kickvane

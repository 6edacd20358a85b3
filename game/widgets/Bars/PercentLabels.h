#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"

namespace kickvane {

// Labels that follow the progress bar above them in the tree.
class BarLabel : public engine::Label {
public:
    void OnCreated() override;
    // Also when the bar stays but what it stands for has changed.
    void Follow();

protected:
    virtual std::string TextOf(float barValue) const = 0;

private:
    engine::Ref<engine::ProgressBar> m_bar;
};

class UILabelPercent : public BarLabel {  // "62%"
protected:
    std::string TextOf(float barValue) const override;
};

class UILabelFormat : public BarLabel {  // "62.4"; on no screen yet
protected:
    std::string TextOf(float barValue) const override;
};

class UILabelLevel : public BarLabel {  // experience: "40/100"
protected:
    std::string TextOf(float barValue) const override;
};

}  // namespace kickvane

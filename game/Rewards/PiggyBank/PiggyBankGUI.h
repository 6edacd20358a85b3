#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// The piggy bank's tile on the home page. It swallows the gems of the last match.
class PiggyBankGUI : public engine::Component {
public:
    void OnMainNavigationEnabled();
    void OnLevelUpdated();  // the same, but only while the menu is shown
    void OnButtonClick();

    void OnCreated() override;

private:
    engine::Task<> Show();
    void Hide();
    void Swallow();
    void Pulse(bool on);

    engine::TaskHandle m_flow;
};

}  // namespace kickvane

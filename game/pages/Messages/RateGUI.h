#pragma once

#include "engine/scene/Scenes.h"
#include "game/widgets/Parts/TapLock.h"

namespace kickvane {

// The panel that asks for a rating. RatePopupMNG decides when.
class RateGUI : public engine::Component, public engine::Single<RateGUI> {
public:
    bool IsShowing() const { return m_panelRate && m_panelRate->IsActive(); }
    void ShowRatePanel();
    void CloseRatePanel();

    void OnCreated() override;
    void OnStart() override;

private:
    // Without a reward the panel doesn't promise one.
    void ApplyOnlineParamsLayout();
    void OnClickClose();
    void OnClickGoRate();

    engine::Ref<engine::SceneObject> m_panelRate, m_labelReward, m_labelRate;
    TapLock m_buttonLock;
};

}  // namespace kickvane

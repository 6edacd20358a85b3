#pragma once

#include "engine/scene/Component.h"
#include "game/widgets/Parts/TapLock.h"

namespace kickvane {

// Buttons and totals of the blackjack table.
class BlackjackGUI : public engine::Component {
public:
    void OnPlayClick();
    void OnRebetClick();
    void OnHitClick();
    void OnStandClick();

    void OnCreated() override;
    void OnFrame() override;

private:
    void ShowButtons() const;
    void ShowTotal(const char* marker, int total) const;
    engine::Ref<engine::SceneObject> m_table;
    TapLock m_lock;
};

}  // namespace kickvane

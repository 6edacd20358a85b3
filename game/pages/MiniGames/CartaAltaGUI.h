#pragma once

#include "engine/scene/Component.h"
#include "game/widgets/Parts/TapLock.h"

namespace kickvane {

// Buttons, streak lights and the row of ranks at the table of "higher or lower".
class CartaAltaGUI : public engine::Component {
public:
    void OnPlayClick();
    void OnAltaClick();
    void OnBajaClick();

    void OnCreated() override;
    void OnFrame() override;

private:
    void ShowStreak(int streak) const;
    void ShowRanks(int current);
    engine::Ref<engine::SceneObject> m_table;
    TapLock m_lock;
    int m_shownRank = -1;
};

}  // namespace kickvane

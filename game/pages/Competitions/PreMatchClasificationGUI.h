#pragma once

#include <tuple>

#include "engine/scene/Scenes.h"
#include "game/pages/Messages/Message.h"
#include "game/widgets/Parts/CareerView.h"
#include "game/widgets/Parts/TapLock.h"

namespace kickvane {

class PreMatchMapGUI;

// What comes between the play button and a match, first view: the table, and whether he plays and why.
class PreMatchClasificationGUI : public CareerView, public engine::Single<PreMatchClasificationGUI> {
public:
    engine::SceneObject* PanelPreMatch() const { return m_panelPreMatch; }
    void ShowPanel();
    bool LockedButtons() const { return m_buttonLock.IsLocked(); }

    // Fills the table again when the next match is in another competition or week, or for another side.
    void Init();
    void FillCompetitionData();
    void ReferenciasEstoyConvocado();  // whether he plays, and why

    void OnButtonContinue();
    void OnButtonBack();
    void LockButtons() { m_buttonLock.Lock(); }
    void UnlockButtons() { m_buttonLock.Unlock(); }

    void OnCreated() override;
    void OnStart() override;

protected:
    void Fill() override { ReferenciasEstoyConvocado(); }

private:
    void NotificationEnd(MSG_Types type, MSG_Locations location);
    void ShowMap();
    void CenterMap();
    void ShowTable();
    void SkipMatch();

    engine::Ref<engine::SceneObject> m_panelPreMatch, m_containerClasification, m_containerMap;
    engine::Ref<PreMatchMapGUI> m_mapGUI;
    std::tuple<int, int, int> m_shownTable;  // competition, week, and his side, which he may leave within a week
    TapLock m_buttonLock;
};

}  // namespace kickvane

#pragma once

#include <tuple>

#include "engine/scene/Scenes.h"
#include "game/pages/Messages/Message.h"
#include "game/widgets/Parts/TapLock.h"

namespace kickvane {

class PreMatchMapGUI;

// What comes between the play button and a match, first view: the table, and whether he plays and why.
class PreMatchClasificationGUI : public engine::Component, public engine::Single<PreMatchClasificationGUI> {
public:
    engine::SceneObject* PanelPreMatch() const { return m_panelPreMatch; }
    bool LockedButtons() const { return m_buttonLock.IsLocked(); }

    // Fills the table again when the next match is in another competition or week, or for another side.
    void Init();
    void FillCompetitionData();
    // Shows the status that the home page has found.
    int CaseSwitch = 0;  // why he plays, or doesn't, as the home page has found
    void ReferenciasEstoyConvocado();

    void OnButtonContinue();
    void OnButtonBack();
    void LockButtons() { m_buttonLock.Lock(); }
    void UnlockButtons() { m_buttonLock.Unlock(); }

    void OnCreated() override;
    void OnStart() override;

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

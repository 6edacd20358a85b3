#pragma once

#include "engine/ui/Layout.h"
#include "game/widgets/Parts/TapLock.h"

namespace kickvane {

class ProfileSlot;

// The list of careers: load one, delete it, or start a new one. At the first show of a run the only career is loaded at
// once, so that a returning player comes straight to the menu; not when he has left the menu for this list.
class LoadCareerGUI : public engine::Component {
public:
    static bool IsGameAlreadyInit();
    static void SetGameAlreadyInit();

    void Show();
    void Hide();
    void ReloadPanelLoadCareer();
    void LockButtons(float seconds) { m_buttonLock.Lock(seconds); }
    // Whatever the row, there is one career.
    void OnButtonLoadProfile(int profileId);
    void OnButtonDeleteProfile(int profileId);
    void OnButtonNewProfile();
    void OnButtonSocialNetwork();
    void ShowHelp();

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    void GrabReferences();
    void FillRows();
    engine::SceneObject* AddNewCareerRow();
    void RepositionTable();
    engine::Task<> LoadSelectedCareer();
    void DeleteProfile(int profileId);

    engine::TemplateName m_profileTemplate, m_newCareerTemplate;
    engine::Ref<engine::SceneObject> m_panel, m_careers;
    engine::Ref<engine::Table> m_table;
    engine::Ref<ProfileSlot> m_lastCareer;
    TapLock m_buttonLock;
    bool m_bound = false;
};

}  // namespace kickvane

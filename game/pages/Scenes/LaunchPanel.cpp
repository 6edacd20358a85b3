#include "game/pages/Scenes/LaunchPanel.h"

#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(LaunchPanel);
}

void LaunchPanel::DescribeFields(engine::FieldList& fields) {
    fields("progressPlate", m_progressPlate);
    fields("progressBar", m_progressBar);
    fields("failure", m_failure);
    fields("ageNoticeButton", m_ageNoticeButton);
    fields("ageNoticePanelButton", m_ageNoticePanelButton);
}

void LaunchPanel::OnCreated() {
    HideAgeNoticePanel();
    m_ageNoticeButton->Tapped.Add(this, &LaunchPanel::ShowAgeNoticePanel);
    m_ageNoticePanelButton->Tapped.Add(this, &LaunchPanel::HideAgeNoticePanel);
}

void LaunchPanel::StartProgress() {
    m_progressPlate->SetActive(true);
    UpdateProgress(0);
}
void LaunchPanel::UpdateProgress(float progress) { m_progressBar->SetValue(progress); }
void LaunchPanel::EndProgress() { m_progressPlate->SetActive(false); }
void LaunchPanel::ShowFailure(bool isOfDisk) {
    EndProgress();
    if (isOfDisk) m_failure->Find<engine::Label>("Label_Reason")->SetKey("K_Launch_CantWrite");
    m_failure->SetActive(true);
}
void LaunchPanel::ShowAgeNoticePanel() { m_ageNoticePanelButton->Object().SetActive(true); }
void LaunchPanel::HideAgeNoticePanel() { m_ageNoticePanelButton->Object().SetActive(false); }

}  // namespace kickvane

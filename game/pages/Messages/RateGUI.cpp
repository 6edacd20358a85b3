#include "game/pages/Messages/RateGUI.h"

#include "engine/ui/Button.h"
#include "game/pages/Messages/RatePopupMNG.h"
#include "game/system/Platform/OnlineParms.h"
#include "game/system/Services/Services.h"

namespace kickvane {

ENGINE_COMPONENT(RateGUI);

void RateGUI::OnCreated() {
    m_panelRate = Child("Panel_Rate");
    m_labelReward = m_panelRate->Child("Container_Rate/Container_Shop_Tabs/img_labelReward");
    m_labelRate = m_panelRate->Child("Container_Rate/Container_Shop_Tabs/img_labelRate");
}

void RateGUI::OnStart() {
    m_panelRate->Find<engine::Button>("Container_Rate/Button_Close")->Tapped.Add(this, &RateGUI::OnClickClose);
    m_panelRate->Find<engine::Button>("Container_Rate/Button_goRate")->Tapped.Add(this, &RateGUI::OnClickGoRate);
}

void RateGUI::ApplyOnlineParamsLayout() {
    if (!Services::OnlineParms || !Services::OnlineParms->Data() || Services::OnlineParms->IsPvpOpened()) return;
    m_labelReward->SetActive(false);
    m_labelRate->SetLocalPosition({m_labelRate->LocalPosition().x, 0, 0});
}

void RateGUI::ShowRatePanel() {
    ApplyOnlineParamsLayout();
    m_panelRate->SetActive(true);
}

void RateGUI::CloseRatePanel() { m_panelRate->SetActive(false); }

void RateGUI::OnClickClose() {
    if (m_buttonLock.Take()) CloseRatePanel();
}

void RateGUI::OnClickGoRate() {
    if (m_buttonLock.IsLocked()) return;
    RatePopupMNG::Required().OnGoRateClicked(m_panelRate->Child("Container_Rate/Button_goRate")->Position());
}

}  // namespace kickvane

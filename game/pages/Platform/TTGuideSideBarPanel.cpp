#include "game/pages/Platform/TTGuideSideBarPanel.h"

#include "engine/core/Log.h"
#include "engine/ui/Button.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/Platform/PlatformSystems.h"
#include "game/pages/Rewards/RewardsGUI.h"
#include "game/system/Platform/TTSideBarData.h"
#include "game/system/Saving/SavableContainer.h"
#include "game/system/Services/Services.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Parts/UIGlobalMask.h"

namespace kickvane {

ENGINE_COMPONENT(TTGuideSideBarPanel);

TTSideBarData& TTGuideSideBarPanel::Data() { return SavableContainer::Instance()->Get<TTSideBarData>(); }

void TTGuideSideBarPanel::OnInit(IPanelArgs* args) {
    UIPanelEntity::OnInit(args);
    Find<engine::Button>("Card/Button_Close")->Tapped.Add(this, [this] { Close(); });
    Find<engine::Button>("Card/Button_GetAward")->Tapped.Add(this, &TTGuideSideBarPanel::OnGetAward);
    Find<engine::Button>("Card/Button_GotoSideBar")->Tapped.Add(this, &TTGuideSideBarPanel::OnGotoSideBar);
}

void TTGuideSideBarPanel::OnOpen(IPanelArgs* args) {
    UIPanelEntity::OnOpen(args);
    UIGlobalMask::OpenMask();
    const auto& sideBar = Services::TTSideBarSystem;
    Refresh(sideBar && sideBar->IsLaunchFromSideBar);
    if (sideBar) sideBar->OnTriggerLaunchFromSideBar.AddOnce(this, &TTGuideSideBarPanel::Refresh);
}

void TTGuideSideBarPanel::OnClose(bool fromStack, IPanelArgs* args) {
    UIGlobalMask::CloseMask();
    if (const auto& sideBar = Services::TTSideBarSystem)
        sideBar->OnTriggerLaunchFromSideBar.Remove(this, &TTGuideSideBarPanel::Refresh);
    UIPanelEntity::OnClose(fromStack, args);
}

void TTGuideSideBarPanel::Refresh(bool isLaunchFromSideBar) {
    const bool isOpen = !Data().IsGetDailyAward(), isFirst = !Data().IsGetFirstAward();
    Child("Card/Button_GotoSideBar")->SetActive(isOpen && !isLaunchFromSideBar);
    Child("Card/Button_GetAward")->SetActive(isOpen && isLaunchFromSideBar);
    ShowEither("Card/Reward_First", "Card/Reward_Daily", isFirst);
}

void TTGuideSideBarPanel::OnGetAward() {
    if (Data().IsGetDailyAward()) return;
    Data().SetGetDailyAward();
    if (Data().IsGetFirstAward()) {
        PlayerMNG::Required().AddGems(DailyGems);
        FX::Gems(Child("Card/Button_GetAward")->Position(), FX::CornerGemsPosition(), DailyGems);
    } else {
        Data().SetGetFirstAward();
        RewardsGUI::OpenSideBarRedBoxInstant();
    }
    Close();
}

void TTGuideSideBarPanel::OnGotoSideBar() {
    if (!Services::TTSideBarSystem) return;
    Services::TTSideBarSystem->NavigateToSceneBuilder
        .BuildSuccessCallback([] { engine::LogInfo("侧边栏场景跳转成功"); })
        .BuildCompleteCallback([] { engine::LogInfo("侧边栏场景跳转完成"); })
        .BuildErrorCallback(
            [](int code, const std::string& text) { engine::LogWarning("侧边栏场景跳转失败: {} {}", code, text); })
        .NavigateToScene(engine::Json::Object().Set("scene", "sidebar"));
}

}  // namespace kickvane

#pragma once

#include "game/system/Services/UIPanelEntity.h"

namespace kickvane {

class TTSideBarData;

// Tells of the platform's side bar, and pays players who came from there.
class TTGuideSideBarPanel : public UIPanelEntity {
public:
    static constexpr int DailyGems = 3;

    void Refresh(bool isLaunchFromSideBar);

    void OnInit(IPanelArgs* args) override;
    void OnOpen(IPanelArgs* args) override;
    void OnClose(bool fromStack, IPanelArgs* args) override;

private:
    static TTSideBarData& Data();
    void OnGetAward();
    void OnGotoSideBar();
};

}  // namespace kickvane

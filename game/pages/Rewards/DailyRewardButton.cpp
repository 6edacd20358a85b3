#include <algorithm>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/career/Rewards/DailyRewardMNG.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/widgets/Parts/CollectTile.h"
#include "game/widgets/Parts/GiftLook.h"

namespace kickvane {

// On the home page: says whether today's gift waits, and opens the calendar.
class DailyRewardButton : public engine::Component {
public:
    void OnCreated() override {
        Require<engine::Button>().Tapped.Add(this, &DailyRewardButton::OpenCalendar);
        if (auto* navigation = Object().GetInParents<MainMenu>())
            navigation->OnEnabledCallback.Add(this, &DailyRewardButton::Refresh);
        Every(1, 20, &DailyRewardButton::Refresh);  // midnight may pass
    }

    // With room for it, the tile also shows what comes next.
    void OnFrame() override {
        constexpr float LeftOfTitle = 132, RoomOfGift = 300, RoomOfBadge = 40, Least = 240;
        const float width = Require<engine::Widget>().Width();
        if (width == m_width) return;
        m_width = width;
        const bool showsGift = width > LeftOfTitle + Least + RoomOfGift;
        Child("Gift")->SetActive(showsGift);
        Find<engine::Widget>("Label_Title")->SetWidth(width - LeftOfTitle - (showsGift ? RoomOfGift : RoomOfBadge));
    }

private:
    void Refresh() {
        if (!IsRunning()) return;
        DailyRewardMNG* calendar = &DailyRewardMNG::Required();
        calendar->HandleDailyReward();
        Child("Corner/Notification")->SetActive(calendar->CanCollect());
        Require<CollectTile>().SetReady(calendar->CanCollect());
        const int next = std::min(calendar->GetCurrentRewardIndex(), DailyRewardMNG::MAX_DAILY_REWARDS);
        Find<engine::Sprite>("Gift/Item")->SetSprite(GiftLook::Of(calendar->RewardOf(next).item).sprite);
        Find<engine::Label>("Gift/Label_Quantity")->SetText(calendar->QuantityOf(next));
    }

    void OpenCalendar() {
        engine::SceneObject* page = MenuScene::Required().Child("UI Root");
        if (!page->ChildOptional("Popup_DailyReward"))
            engine::Instantiate("Assets/ArtRes/Prefabs/PopUps/Popup_DailyReward", page);
    }

    float m_width = 0;
};

ENGINE_COMPONENT(DailyRewardButton);

}  // namespace kickvane

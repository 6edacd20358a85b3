#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/career/Rewards/DailyRewardMNG.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/widgets/Parts/CollectTile.h"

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

private:
    void Refresh() {
        if (!IsRunning()) return;
        DailyRewardMNG* calendar = &DailyRewardMNG::Required();
        calendar->HandleDailyReward();
        Child("Corner/Notification")->SetActive(calendar->CanCollect());
        Require<CollectTile>().SetReady(calendar->CanCollect());
    }

    void OpenCalendar() {
        engine::SceneObject* page = MenuScene::Required().Child("UI Root");
        if (!page->ChildOptional("Popup_DailyReward"))
            engine::Instantiate("Assets/ArtRes/Prefabs/PopUps/Popup_DailyReward", page);
    }
};

ENGINE_COMPONENT(DailyRewardButton);

}  // namespace kickvane

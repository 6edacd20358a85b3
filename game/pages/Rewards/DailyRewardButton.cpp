#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/career/Rewards/DailyRewardMNG.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/widgets/Parts/CareerView.h"
#include "game/widgets/Parts/CollectTile.h"

namespace kickvane {

// On the home page: says whether today's gift waits, and opens the calendar.
class DailyRewardButton : public CareerView {
public:
    void OnCreated() override {
        Require<engine::Button>().Tapped.Add(this, &DailyRewardButton::OpenCalendar);
        Every(1, 20, &DailyRewardButton::Outdate);  // midnight may pass
    }

protected:
    void Fill() override {
        DailyRewardMNG* calendar = &DailyRewardMNG::Required();
        calendar->HandleDailyReward();
        Child("Corner/Notification")->SetActive(calendar->CanCollect());
        Require<CollectTile>().SetReady(calendar->CanCollect());
    }

private:
    void OpenCalendar() {
        engine::SceneObject* page = MenuScene::Required().Child("UI Root");
        if (!page->ChildOptional("Popup_DailyReward"))
            engine::Instantiate("Assets/ArtRes/Prefabs/PopUps/Popup_DailyReward", page);
    }
};

ENGINE_COMPONENT(DailyRewardButton);

}  // namespace kickvane

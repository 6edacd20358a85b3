#include "engine/core/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "game/career/Rewards/DailyRewardMNG.h"
#include "game/pages/Rewards/RewardsPanel.h"
#include "game/widgets/Parts/GiftLook.h"

namespace kickvane {

using engine::Button;
using engine::Label;

// The calendar of daily rewards. A tap on today's gift, or on the button, gives it.
class DailyRewardGUI : public engine::Component {
public:
    enum class CategoryItem { COMMON, RARE, EPIC };

    void GiveRewards() {
        const auto gifts = DailyRewardMNG::Required().GiveCurrentReward();
        OnClose();
        if (RewardsPanel* panel = gifts.empty() ? nullptr : RewardsPanel::Create()) panel->StartGiftCodeBox(gifts);
    }

    void OnClose() { Object().Destroy(); }

    void OnStart() override {
        Find<Button>("Panel_Daily_Reward/Button_Buy")->Tapped.Add(this, &DailyRewardGUI::GiveRewards);
        Find<Button>("Panel_Daily_Reward/Button_Close")->Tapped.Add(this, &DailyRewardGUI::OnClose);
    }
    void OnLateFrame() override {
        const engine::DateTime today = engine::Clock::Now().Date();
        if (std::exchange(m_day, today) != today) Fill();
    }

private:
    void Fill() {
        auto& calendar = DailyRewardMNG::Required();
        calendar.HandleDailyReward();
        engine::SceneObject& slots = *Child("Panel_Daily_Reward/Table_Slots");
        slots.DestroyChildren();
        for (int day = 1; day <= DailyRewardMNG::MAX_DAILY_REWARDS; ++day)
            if (engine::SceneObject* slot = engine::Instantiate("Assets/ArtRes/Prefabs/Parts/DailySlot", &slots))
                FillSlot(*slot, day);
        slots.Require<engine::Layout>().Reposition();
        ShowEither("Panel_Daily_Reward/Button_Buy", "Panel_Daily_Reward/Button_Tomorrow", calendar.CanCollect());
    }

    void FillSlot(engine::SceneObject& slot, int day) {
        using enum DailyRewardMNG::DailyRewardState;
        const auto& calendar = DailyRewardMNG::Required();
        const auto state = calendar.CalcStateDailyReward(day);
        for (const auto& [name, shownIn] : {std::pair{"Collected_Reward", COLLECTED},
                                            std::pair{"Actual_Reward", ACTUAL}, std::pair{"Future_Reward", FUTURE}}) {
            slot.Child(name)->SetActive(state == shownIn);
            slot.Find<Label>(std::string(name) + "/Label_Quantity")->SetText(calendar.QuantityOf(day));
        }
        const GiftLook look = GiftLook::Of(Gift::Of(calendar.RewardOf(day).item));
        slot.Find<engine::Sprite>("Item")->SetSprite(look.sprite);
        slot.Find<engine::Sprite>("Item")->SetAlpha(state == COLLECTED ? 0.4F : 1);
        slot.Find<Label>("Day/Label")->SetNumber(day);
        slot.Child("Tick")->SetActive(state == COLLECTED);
        using enum CategoryItem;
        for (const auto& [frame, category] :
             {std::pair{"Category/Category_Common", COMMON}, std::pair{"Category/Category_Rare", RARE},
              std::pair{"Category/Category_Epic", EPIC}})
            slot.Child(frame)->SetActive(look.rarity == static_cast<int>(category));
        if (state == ACTUAL) slot.Find<Button>("Actual_Reward")->Tapped.Add(this, &DailyRewardGUI::GiveRewards);
    }

    engine::DateTime m_day;  // midnight may pass over it
};

ENGINE_COMPONENT(DailyRewardGUI);

}  // namespace kickvane

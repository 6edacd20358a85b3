#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Widget.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/pages/Tactics/TacticBoostersGUI.h"
#include "game/pages/Tactics/TacticSlotConfigurer.h"
#include "tests/game/CareerTest.h"
#include "tests/support/Fingers.h"

namespace kickvane {
namespace {

using enum Boosters::Type;
using enum BoosterSlot::Sockets;

class TacticBoostersTest : public CareerTest {
protected:
    void Open() {
        m_root = engine::Template::FromText(R"(<template name="Menu_ROOT"><object name="UI Root"><Page/>
            <use template="Assets/ArtRes/Prefabs/Tactics/TacticBoostersGUI"/></object></template>)")
                     ->Instantiate();
        CareerGame::Frames(2);
        The<TacticBoostersGUI>().OpenTacticsPanel();
        CareerGame::Frames(20);
    }
    engine::SceneObject& At(const std::string& path) {
        return *m_root->Child("UI Root/TacticBoostersGUI/Panel_Tactics/Table/" + path);
    }
    engine::SceneObject& Slot(int number) {
        return At("Tactics_Slots/Container_Tactics_0" + std::to_string(number) + "/Slot_Tactic_Booster");
    }
    engine::SceneObject& Card(Boosters::Type tactic) {
        return At("Table_Booster_Selection/Horizontal_Scroll/Grid/" + Boosters::NameOf(tactic) +
                  "/Slot_Tactic_Booster");
    }
    static engine::Vector2 Middle(engine::SceneObject& object) {
        return object.Get<engine::Widget>()->PageRect().Centre();
    }
    void Drag(Boosters::Type tactic, int slot) {
        fingers::Drag(Middle(Card(tactic)), Middle(Slot(slot)), 6);
        CareerGame::Frames(20);
    }
    static Boosters::Type Held(BoosterSlot::Sockets socket) { return The<BoostersMNG>().Slots.at(socket); }

    engine::Ref<engine::SceneObject> m_root;
};

TEST_F(TacticBoostersTest, TakesATacticOnceAndOnlyIntoAnOpenSlot) {
    The<BoostersMNG>().AddBooster(GoalChance, 1);
    The<BoostersMNG>().AddBooster(Corner, 2);
    Open();
    Drag(GoalChance, 2);
    EXPECT_EQ(Held(Socket2), Empty) << "locked until level 5";
    Drag(PenaltyChance, 1);
    EXPECT_EQ(Held(Socket1), Empty) << "he has none";
    Drag(GoalChance, 1);
    EXPECT_EQ(Held(Socket1), GoalChance);
    EXPECT_TRUE(Card(GoalChance).Child("Tactic/Active")->IsActive());
    EXPECT_FALSE(The<BoostersMNG>().DragLocked());

    The<BoostersMNG>().UnlockLockedSlot();
    Drag(GoalChance, 3);
    EXPECT_EQ(Held(Socket3), Empty) << "it lies in the first slot";
    fingers::Tap(Card(Corner));
    fingers::Tap(Slot(3));
    EXPECT_EQ(Held(Socket3), Empty) << "only a drag equips";
    Drag(Corner, 3);

    Restart();
    EXPECT_EQ(Held(Socket1), GoalChance);
    EXPECT_EQ(Held(Socket3), Corner);
    The<BoostersMNG>().ConsumeBooster(GoalChance, 1);
    Open();
    EXPECT_TRUE(Slot(1).Child("Empty_Slot")->IsActive()) << "used up";
    EXPECT_FALSE(Card(GoalChance).Get<TacticSlotConfigurer>()->IsDraggable());
}

TEST_F(TacticBoostersTest, OpensSlotsForGems) {
    Player().AddGems(-Player().Gems());
    Open();
    EXPECT_EQ(Slot(2).Find<engine::Label>("Lock_Gems_Level/Label_User_Level")->Text(), "5");
    engine::SceneObject& buy = At("UnLock_Buttons/Button_Buy_LevelSlot");
    const auto isRed = [&] {
        return buy.Find<engine::Label>("Label_Coins")->GetPaint() == engine::Theme::GetPaint("alert");
    };
    EXPECT_TRUE(isRed());
    Player().AddGems(BoostersMNG::LEVEL_SLOT_PRICE + 99);
    CareerGame::Frames(2);
    EXPECT_FALSE(isRed());
    fingers::Tap(buy);
    EXPECT_EQ(Player().Gems(), 99);
    EXPECT_EQ(The<BoostersMNG>().SlotsState.at(Socket2), BoosterSlot::Type::Unlocked);
    EXPECT_FALSE(Slot(2).Child("Lock_Gems_Level")->IsActive());
    EXPECT_FALSE(buy.IsActive());
    fingers::Tap(At("UnLock_Buttons/Button_Buy_LockedSlot"));
    EXPECT_EQ(Player().Gems(), 99);
    EXPECT_EQ(The<BoostersMNG>().SlotsState.at(Socket3), BoosterSlot::Type::Locked) << "500 are asked for it";
}

}  // namespace
}  // namespace kickvane

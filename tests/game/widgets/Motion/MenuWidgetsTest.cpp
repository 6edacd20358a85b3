#include <gtest/gtest.h>

#include "engine/scene/Runtime.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "game/widgets/Motion/ScrollHelpers.h"
#include "game/widgets/Motion/UIButtonLocker.h"
#include "tests/support/Fingers.h"

namespace kickvane {
namespace {

using engine::SceneObject;

class MenuWidgetsTest : public testing::Test {
protected:
    MenuWidgetsTest() { engine::Content::MountFolder("content"); }
    ~MenuWidgetsTest() override {
        engine::Runtime::Reset();
        engine::Content::UnmountAll();
    }
    static SceneObject& Show(const std::string& elements) {
        SceneObject* root =
            engine::Template::FromText("<template name=\"Root\"><Page/>" + elements + "</template>")->Instantiate();
        Wait(0.1);
        return *root;
    }
    static void Wait(double seconds) {
        for (double time = 0; time < seconds; time += 0.05) engine::Runtime::Step(0.05);
    }
};

TEST_F(MenuWidgetsTest, ALockedButtonTakesNoTapForAWhile) {
    SceneObject& root = Show(R"(
        <button name="Below" size="200 100"/>
        <button name="Buy" size="200 100"><UIButtonLocker/></button>)");
    int taps = 0;
    for (const char* name : {"Buy", "Below"}) root.Find<engine::Button>(name)->Tapped.Add([&] { ++taps; });
    const auto tapAtOnce = [] {
        fingers::Press({});
        fingers::Lift();
    };
    fingers::Tap(*root.Child("Buy"));
    tapAtOnce();
    EXPECT_EQ(taps, 1);
    Wait(1.5);
    tapAtOnce();
    EXPECT_EQ(taps, 2) << "at once, not as if it had just come up";
}

TEST_F(MenuWidgetsTest, CommentsScrollOnceTheyFillTheirPanel) {
    SceneObject& root = Show(R"(
        <scroll name="Comments" size="400 500"><table name="Table" at="0 250">
          <widget name="1" size="400 200"/><widget name="2" size="400 200"/><CommentsUICenterOnChild/></table></scroll>)");
    SceneObject& table = *root.Child("Comments/Table");
    auto* centre = table.Get<CommentsUICenterOnChild>();
    const float before = root.Child("Comments")->LocalPosition().y;
    centre->CentreOn(table.Child("2"));
    Wait(1);
    EXPECT_FALSE(centre->EnableCenterOn());
    EXPECT_EQ(root.Child("Comments")->LocalPosition().y, before);

    for (const char* name : {"3", "4"}) SceneObject::Make(name, &table)->Add<engine::Widget>()->SetSize({400, 200});
    table.Get<engine::Layout>()->Reposition();
    centre->CentreOn(table.Child("4"));
    Wait(2);
    EXPECT_TRUE(centre->EnableCenterOn());
    centre->CentreOn(table.Child("4"));
    Wait(2);
    const engine::Rect newest = table.Child("4")->Get<engine::Widget>()->PageRect();
    EXPECT_NEAR(newest.y, -250, 2) << "at the lower edge";
}

}  // namespace
}  // namespace kickvane

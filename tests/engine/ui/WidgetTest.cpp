#include <gmock/gmock.h>

#include "engine/core/Clock.h"
#include "engine/host/Host.h"
#include "engine/input/Input.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/ui/Button.h"
#include "engine/ui/CentreOnChild.h"
#include "engine/ui/DragItem.h"
#include "engine/ui/Label.h"
#include "engine/ui/LateTap.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Page.h"
#include "engine/ui/PlayTween.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/Fingers.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class WidgetTest : public testing::Test {
protected:
    void SetUp() override { Content::MountFolder("content"); }
    void TearDown() override {
        Runtime::Reset();
        Content::UnmountAll();
    }
    // A page with these elements on it.
    SceneObject& Make(const std::string& elements) {
        m_template = Template::FromText("<template name=\"Root\"><Page/>" + elements + "</template>");
        m_root = m_template->Instantiate();
        Step();
        for (Button* button : m_root->GetAllInChildren<Button>(true))
            button->Tapped.Add([this, button] { m_taps.push_back(button->Name()); });
        return *m_root;
    }
    static void Step(int frames = 1) {
        for (int i = 0; i < frames; ++i) Runtime::Step(1.0 / 60);
    }
    std::vector<std::string> Taps() { return std::exchange(m_taps, {}); }
    Vector2 PlaceOf(std::string_view path) { return m_root->Child(path)->LocalPosition().XY(); }

    std::shared_ptr<const Template> m_template;
    Ref<SceneObject> m_root;
    std::vector<std::string> m_taps;
};

TEST_F(WidgetTest, TapsReachWhatIsDrawnLast) {
    SceneObject& root = Make(R"(
        <panel name="Low"><button name="A" size="200 200"/><button name="B" size="200 200" depth="3"/>
          <button name="C" size="200 200" depth="3"/></panel>
        <panel name="High" depth="10"><panel name="Inner" depth="-5"><button name="D" size="100 100" depth="-9"/></panel></panel>
        <sprite name="NoCollider" size="500 500" depth="99"/>)");
    fingers::Tap({0, 0});
    EXPECT_THAT(Taps(), ElementsAre("D"));
    fingers::Tap({80, 80});
    EXPECT_THAT(Taps(), ElementsAre("C"));
    root.Find<Widget>("Low/C")->SetDepth(1);
    fingers::Tap({80, 80});
    EXPECT_THAT(Taps(), ElementsAre("B"));
    root.Child("Low/A")->MoveToLast();
    root.Find<Widget>("Low/B")->SetDepth(1);
    root.Find<Widget>("Low/A")->SetDepth(1);
    fingers::Tap({80, 80});
    EXPECT_THAT(Taps(), ElementsAre("A"));
    // What can't be seen can't be tapped.
    root.Find<Panel>("Low")->SetAlpha(0);
    fingers::Tap({80, 80});
    EXPECT_THAT(Taps(), IsEmpty());
}

TEST_F(WidgetTest, TapsAreGivenUp) {
    SceneObject& root = Make(R"(<button name="A" size="400 200"/>)");
    TapArea* area = root.Find<TapArea>("A");
    fingers::Drag({0, 0}, {60, 0});
    EXPECT_THAT(Taps(), IsEmpty());
    fingers::Press({0, 0});
    Input::FeedLoss(0);  // the window went away
    Runtime::Step(0.02);
    fingers::Press({0, 0});
    area->SetEnabled(false);
    Step();
    area->SetEnabled(true);
    fingers::Lift();
    EXPECT_THAT(Taps(), IsEmpty());
    root.Find<Button>("A")->SetInteractive(false);
    fingers::Tap({0, 0});
    EXPECT_THAT(Taps(), IsEmpty());
    root.Find<Button>("A")->SetInteractive(true);
    fingers::Tap({0, 0});
    EXPECT_THAT(Taps(), ElementsAre("A"));
}

TEST_F(WidgetTest, AHandlerMayDestroyItsButton) {
    SceneObject& root = Make(R"(<button name="A" color="green" text="Go" size="400 200"/>)");
    Button* button = root.Find<Button>("A");
    button->Tapped.Clear();
    button->Tapped.Add([button] { button->Object().Destroy(); });
    button->Tapped.Add([this] { m_taps.emplace_back("second"); });
    fingers::Tap({0, 0});
    EXPECT_EQ(root.ChildCount(), 0);
    fingers::Tap({0, 0});
}

TEST_F(WidgetTest, ATapCountsForWhatHadBeenThereForAMoment) {
    SceneObject& root = Make(R"(<button name="Next" size="200 100"/><button name="Beside" at="300 0" size="200 100"/>
        <button name="Delete" decides="true" size="200 100" active="false"/>
        <button name="First" at="-300 0" size="200 100"/>
        <button name="On" main="true" at="-300 0" size="200 100" active="false"/>
        <widget name="Cards" size="1152 2048" depth="5" touch="true" active="false"/>)");
    const auto tap = [](Vector2 place) {
        fingers::Press(place);
        fingers::Lift();
    };
    root.Find<Button>("Next")->Tapped.Add([&] { root.ShowEither("Next", "Delete", false); });
    root.Find<Button>("First")->Tapped.Add([&] { root.ShowEither("First", "On", false); });
    const auto tapOn = [&](Vector2 place) {
        for (int i = 0; i < 5; ++i) {
            tap(place);
            Step(15);
        }
    };
    Step(30);
    tapOn({0, 0});
    tap({300, 0});
    tap({300, 0});
    EXPECT_THAT(Taps(), ElementsAre("Next", "Beside", "Beside")) << "the further taps were for the page before";
    tapOn({-300, 0});
    EXPECT_THAT(Taps(), ElementsAre("First", "On", "On", "On")) << "who taps on wants to get on, and to lose nothing";

    root.Child("Cards")->SetActive(true);
    Step(30);
    root.Child("Cards")->SetActive(false);
    tap({0, 0});
    EXPECT_THAT(Taps(), IsEmpty()) << "it was covered until now";
    SceneObject& beside = *root.Child("Beside");
    beside.SetLocalPosition({2000, 0, 0});
    Step(30);
    beside.SetLocalPosition({300, 0, 0});
    tap({300, 0});
    EXPECT_THAT(Taps(), IsEmpty()) << "it lay outside the page";
    Step(30);
    beside.SetLocalPosition({300, 200, 0});
    tap({300, 200});
    EXPECT_THAT(Taps(), ElementsAre("Beside")) << "he saw it slide";

    // A lock isn't seen, and a button that is switched on was there before.
    SceneObject& lock = *root.Child("Cards");
    lock.SetActive(true);
    lock.Require<TapArea>().SetSeeThrough();
    beside.Require<Button>().SetInteractive(false);
    Step(30);
    tap({300, 200});
    lock.SetActive(false);
    beside.Require<Button>().SetInteractive(true);
    tap({300, 200});
    EXPECT_THAT(Taps(), ElementsAre("Beside")) << "it has been there all the time";

    // Opening the page took long: he saw nothing of it meanwhile.
    Step(30);
    root.Child("Delete")->SetActive(false);
    root.Child("Next")->SetActive(true);
    Input::FeedPress(0, Page::Of(root)->ToPixels({}));
    Runtime::Step(1);
    fingers::Lift();
    EXPECT_THAT(Taps(), IsEmpty());
}

TEST_F(WidgetTest, AQuickSecondTapIsNotForTheRowThatMovesUp) {
    SceneObject& root = Make(R"(<button name="First" decides="true" size="200 100"/>
            <button name="Second" decides="true" at="0 -120" size="200 100"/>)");
    root.Find<Button>("First")->Tapped.Add([&] {
        root.Child("First")->SetLocalPosition({0, 400, 0});
        root.Child("Second")->SetLocalPosition({});
    });
    const auto tapTwice = [] {
        Step(60);
        for (int i = 0; i < 2; ++i) {
            fingers::Press({});
            fingers::Lift();
            Step(10);
        }
    };
    tapTwice();
    EXPECT_THAT(Taps(), ElementsAre("First"));
    tapTwice();
    EXPECT_THAT(Taps(), ElementsAre("Second", "Second"));
}

// They wait for their turn, and meanwhile the page below has long been seen.
TEST_F(WidgetTest, QuickClicksOnASlowMachineAreForWhatHeSawThen) {
    SceneObject& root = Make(R"(<button name="Below" main="true" size="200 100"/>
        <button name="Over" main="true" size="200 100" depth="1"/>)");
    root.Find<Button>("Over")->Tapped.Add([&root] { root.Child("Over")->SetActive(false); });
    const auto click = [place = Page::Of(root)->ToPixels({})] {
        Input::FeedPress(0, place);
        Input::FeedRelease(0, place);
    };
    for (const int clicks : {4, 3, 0}) {
        const auto pressFourTimes = [click, clicks] {
            for (int i = 0; i < 4; ++i) i < clicks ? click() : Input::FeedKey(Key::Enter);
            for (int frame = 0; frame < 8; ++frame) Runtime::Step(0.15);
        };
        root.Child("Over")->SetActive(true);
        Step(60);
        pressFourTimes();
        EXPECT_THAT(Taps(), ElementsAre("Over"));
        pressFourTimes();
        EXPECT_THAT(Taps(), ElementsAre("Below", "Below", "Below", "Below"));
    }

    root.Child("Over")->SetActive(true);
    Step(60);
    for (int i = 0; i < 3; ++i) {
        click();
        Input::FeedMove(0, {});
        for (int frame = 0; frame < 2; ++frame) Runtime::Step(0.2);
    }
    EXPECT_THAT(Taps(), ElementsAre("Over", "Below")) << "the third is for what the second has shown him";
}

TEST_F(WidgetTest, WhoTapsOnGetsOnWithinASecondAndDecidesNothing) {
    SceneObject& root = Make(R"(<button name="Buy" decides="true" size="200 100"/>
        <button name="Career" at="0 300" size="200 100"/><button name="On" main="true" at="0 -300" size="200 100"/>
        <widget name="Cards" size="1152 2048" depth="5" touch="true"/>)");
    for (const int pace : {7, 12, 18, 24, 30, 42}) {  // 0.12 to 0.7 s
        for (const char* name : {"Buy", "On", "Career"}) {
            SCOPED_TRACE(std::string(name) + ", a tap each " + std::to_string(pace) + " frames");
            const auto tap = [&, place = PlaceOf(name)] {
                fingers::Press(place);
                fingers::Lift();
                Step(pace - 2);
                return !Taps().empty();
            };
            root.Child("Cards")->SetActive(true);
            Step(60);
            for (int i = 0; i < 3; ++i) EXPECT_FALSE(tap());
            root.Child("Cards")->SetActive(false);
            int frames = 0;
            while (frames < 300 && !tap()) frames += pace;
            if (name == std::string_view("Buy"))
                EXPECT_GE(frames, 300);
            else
                EXPECT_LE(frames, 60);
        }
        fingers::Press({});
        fingers::Lift();
        EXPECT_THAT(Taps(), ElementsAre("Buy")) << "he has looked for it";
    }
}

TEST_F(WidgetTest, WhoCannotAwaitHisNextTurnIsHeard) {
    SceneObject& root = Make(R"(<widget size="1152 2048" touch="true"/>
        <button name="Guess" decides="true" size="200 100"/>)");
    auto& guess = *root.Find<Button>("Guess");
    guess.Tapped.Add([&guess] { guess.SetInteractive(false); });
    Step(60);
    for (int i = 0; i < 6; ++i) {
        fingers::Press({});
        fingers::Lift();
        Step(16);
        if (i == 2) guess.SetInteractive(true);
    }
    EXPECT_THAT(Taps(), ElementsAre("Guess", "Guess"));
}

TEST_F(WidgetTest, WhatWaitsForATapAnywhereHearsNoneBehindAQuestion) {
    Make("");
    Step(30);
    for (const bool isAsked : {true, false}) {
        Clock::Hold(isAsked);
        fingers::Press({});
        EXPECT_EQ(TapBegan(), !isAsked);
        fingers::Lift();
    }
}

TEST_F(WidgetTest, EnterTapsTheMainButtonWhenAFingerCould) {
    SceneObject& root = Make(R"(<button name="On" main="true" at="0 -600" size="400 100"/>
        <button name="Buy" at="0 -800" size="400 100"/><input name="Name" size="484 104"/>
        <sprite name="PopUp" size="1152 2048" touch="true" active="false">
            <button name="Ok" main="true" depth="1" size="200 100"/></sprite>)");
    const auto press = [](Key key) {
        Input::FeedKey(key);
        Step(4);
    };
    press(Key::Enter);
    EXPECT_THAT(Taps(), IsEmpty()) << "it has only just come up";
    Step(30);
    press(Key::Enter);
    press(Key::Space);
    press(Key::Tab);
    EXPECT_THAT(Taps(), ElementsAre("On", "On"));

    root.Child("PopUp")->SetActive(true);
    press(Key::Enter);
    EXPECT_THAT(Taps(), IsEmpty()) << "covered, and nobody has read the popup yet";
    Step(30);
    press(Key::Enter);
    root.Child("PopUp")->SetActive(false);
    press(Key::Enter);
    EXPECT_THAT(Taps(), ElementsAre("Ok")) << "the second press was meant for the popup";

    Step(30);
    fingers::Tap(*root.Child("Name"));
    Step(30);
    press(Key::Space);
    press(Key::Enter);
    EXPECT_THAT(Taps(), IsEmpty()) << "he is typing";
    press(Key::Enter);
    EXPECT_THAT(Taps(), ElementsAre("On"));
}

TEST_F(WidgetTest, TheWayBackIsTheTopmostThatAFingerReaches) {
    SceneObject& root = Make(R"(<button name="Leave" back="true" at="0 -600" size="400 100"/>
        <panel name="PopUp" depth="5"><widget name="Scrim" anchor="fill" touch="true"/>
            <button name="Close" back="true" depth="1" size="200 100"/></panel>
        <panel name="SlidOut" depth="9" at="1152 0"><button back="true" size="200 100"/></panel>)");
    Step(30);
    const auto goBack = [] {
        const bool goes = Touch::GoBack();
        Step(30);
        return goes;
    };
    EXPECT_TRUE(goBack());
    root.Child("PopUp/Close")->SetActive(false);
    EXPECT_FALSE(goBack()) << "it waits for an answer";
    root.Child("PopUp")->SetActive(false);
    Step(30);
    EXPECT_TRUE(goBack());
    EXPECT_THAT(Taps(), ElementsAre("Close", "Leave"));
}

TEST_F(WidgetTest, EveryTapSoundsOnceAlsoWhenItsButtonIsGone) {
    SceneObject& root = Make(R"(
        <button name="A" size="200 200" sound="Off"/><button name="B" size="200 200" at="300 0"/>
        <toggle name="C" size="200 200" at="-300 0"/>)");
    std::vector<std::string> sounds;
    Button::AnyTapped().Add(&root, [&](const std::string& sound) { sounds.push_back(sound); });
    root.Find<Button>("A")->Tapped.Add([&root] { root.Child("A")->Destroy(); });
    for (const Vector2 place : {Vector2{0, 0}, Vector2{300, 0}, Vector2{-300, 0}, Vector2{0, 0}}) fingers::Tap(place);
    EXPECT_THAT(sounds, ElementsAre("Off", "", ""));
}

TEST_F(WidgetTest, LayoutsCountWhatIsThereNow) {
    SceneObject& root = Make(R"(
        <grid name="Grid" cell="100 50" perLine="2"><widget name="1"/><widget name="2"/><widget name="3" active="false"/>
          <widget name="4"/></grid>
        <table name="Table" gap="0 10"><widget name="1" size="50 100"/><widget name="2" size="50 40" active="false"/>
          <object name="3"><widget size="50 60" at="0 500"/></object></table>
        <table name="Few" columns="3" gap="10 0" centred="true"><widget name="1" size="50 50"/><widget name="2" size="50 50"/>
          </table>)");
    EXPECT_EQ(PlaceOf("Grid/4"), Vector2(0, -50));
    EXPECT_EQ(PlaceOf("Table/1"), Vector2(0, -50));
    EXPECT_EQ(PlaceOf("Table/3"), Vector2(0, -110 - 30 - 500));
    EXPECT_EQ(PlaceOf("Few/1"), Vector2(-30, 0));
    EXPECT_EQ(PlaceOf("Few/2"), Vector2(30, 0));

    root.Child("Grid/1")->Destroy();
    SceneObject::Make("5", root.Child("Grid"))->Add<Widget>();
    root.Find<Grid>("Grid")->Reposition();
    EXPECT_EQ(PlaceOf("Grid/2"), Vector2(0, 0));
    EXPECT_EQ(PlaceOf("Grid/5"), Vector2(0, -50));
    root.Child("Table/2")->SetActive(true);
    root.Find<Table>("Table")->Reposition();
    EXPECT_EQ(PlaceOf("Table/2"), Vector2(0, -130));
}

TEST_F(WidgetTest, ScrollViewsFollowTheFingerAndStayInside) {
    SceneObject& root = Make(R"(
        <scroll name="List" size="400 500"><table name="Table">
          <button name="1" size="400 300"/><button name="2" size="400 300"/><button name="3" size="400 300"/></table></scroll>)");
    Widget* first = root.Find<Widget>("List/Table/1");
    EXPECT_FLOAT_EQ(first->PageRect().Centre().y, 100);  // its upper edge at that of the view
    fingers::Drag({0, 0}, {0, 200});
    EXPECT_THAT(Taps(), IsEmpty());
    EXPECT_GT(first->PageRect().Centre().y, 250);
    fingers::Drag({0, -200}, {0, 3000});
    Step(300);
    EXPECT_NEAR(first->PageRect().Centre().y, 500, 1);  // the last one's lower edge at that of the view
    fingers::Tap({0, -100});
    EXPECT_THAT(Taps(), ElementsAre("3"));
    fingers::Tap({0, -300});  // outside
    EXPECT_THAT(Taps(), IsEmpty());
    root.Find<ScrollView>("List")->SetEnabled(false);
    fingers::Drag({0, 0}, {0, -200});
    EXPECT_NEAR(first->PageRect().Centre().y, 500, 1);
    fingers::Tap({0, -100});
    EXPECT_THAT(Taps(), ElementsAre("3"));
    root.Find<ScrollView>("List")->SetEnabled(true);
    fingers::Drag({0, -200}, {0, 200});
    fingers::Press({0, 200});  // catches it on its way back
    fingers::Lift();
    Step(300);
    EXPECT_THAT(Taps(), IsEmpty());
    EXPECT_NEAR(first->PageRect().Centre().y, 500, 5);  // a pressed button is a little smaller
    auto* view = root.Find<Panel>("List");
    view->SetHeight(1000);
    Step(1);
    EXPECT_NEAR(first->PageRect().y + first->PageRect().height, view->PageRect().y + 1000, 5);
}

TEST_F(WidgetTest, ATapDoesntStopAListOnItsWay) {
    SceneObject& root = Make(R"(
        <scroll name="List" size="400 400"><widget name="Long" size="400 2000"/></scroll>)");
    Step(2);
    auto* list = root.Find<ScrollView>("List");
    const Vector2 end = list->Object().LocalPosition().XY() + Vector2{0, 800};
    list->SpringTo(end);
    Step(5);
    fingers::Tap({0, 0});
    Step(200);
    EXPECT_NEAR(list->Object().LocalPosition().y, end.y, 1);
}

TEST_F(WidgetTest, ATouchThatStopsAFlickedListIsNoTap) {
    SceneObject& root = Make(R"(
        <scroll name="List" size="400 400"><table name="Table">
          <scroll name="Row" axes="horizontal" size="400 300"><button name="InRow" size="400 300"/></scroll>
          <button name="Long" size="400 4000"/></table></scroll>)");
    const SceneObject& list = *root.Child("List");
    const auto touch = [&](Vector2 place) {
        const float before = list.LocalPosition().y;
        fingers::Press(place);
        fingers::Lift();
        Step(30);
        return list.LocalPosition().y - before;
    };
    Step(30);
    for (const Vector2 place : {Vector2{0, 150}, Vector2{0, -150}}) {
        fingers::Drag({0, -150}, {0, -100});
        EXPECT_EQ(touch(place), 0);
        EXPECT_THAT(Taps(), IsEmpty());
    }
    touch({});
    Input::FeedWheel(-1, Page::Of(root)->ToPixels({}));
    Step(5);
    EXPECT_GT(touch({}), 0) << "the wheel has turned it, which no click stops";
    EXPECT_THAT(Taps(), ElementsAre("Long", "Long"));
}

TEST_F(WidgetTest, TheNearestChildComesToTheMiddle) {
    SceneObject& root = Make(R"(
        <scroll name="Pages" size="400 400" axes="horizontal"><grid name="Grid" cell="400 400">
          <button name="1" size="400 400"/><button name="2" size="400 400"/><button name="3" size="400 400"/>
          <CentreOnChild/></grid></scroll>)");
    CentreOnChild* centre = root.Find<CentreOnChild>("Pages/Grid");
    std::vector<std::string> events;
    centre->Centring.Add([&](SceneObject* child) { events.push_back(child->Name()); });
    centre->Finished.Add([&] { events.emplace_back("done"); });
    Step(5);
    EXPECT_EQ(centre->Centred()->Name(), "1");
    events.clear();
    fingers::Drag({100, 0}, {-160, 0}, 20);
    Step(200);
    EXPECT_THAT(events, ElementsAre("2", "done"));
    EXPECT_NEAR(root.Find<Widget>("Pages/Grid/2")->PageRect().Centre().x, 0, 0.5);
    centre->CentreOn(root.Child("Pages/Grid/3"));
    Step(200);
    EXPECT_NEAR(root.Find<Widget>("Pages/Grid/3")->PageRect().Centre().x, 0, 0.5);

    // Also when the page is hidden while it is on its way.
    centre->CentreOn(root.Child("Pages/Grid/1"));
    Step(3);
    for (const bool shown : {false, true}) {
        root.Child("Pages")->SetActive(shown);
        Step(200);
    }
    EXPECT_NEAR(root.Find<Widget>("Pages/Grid/1")->PageRect().Centre().x, 0, 0.5);
    centre->CentreOn(root.Child("Pages/Grid/3"));
    Step(200);

    // The wheel goes from child to child, also in parts of a notch, and not beyond the last.
    for (const auto& [notches, child] : {std::pair{1.0F, "2"}, {0.6F, "2"}, {0.6F, "1"}, {-9.0F, "3"}}) {
        Input::FeedWheel(notches, Page::Of(root)->ToPixels({}));
        Step(200);
        EXPECT_NEAR(centre->Find<Widget>(child)->PageRect().Centre().x, 0, 0.5) << notches;
    }
}

TEST_F(WidgetTest, TheWheelMovesWhatCanGoItsWay) {
    SceneObject& root = Make(R"(
        <scroll name="List" size="400 400"><table name="Table">
          <scroll name="Row" axes="horizontal" size="400 300"><widget size="2000 300"/></scroll>
          <widget size="400 2000"/></table></scroll>)");
    Step(5);
    const SceneObject &list = *root.Child("List"), &row = *list.Child("Table/Row");
    const auto turn = [&](float up, float right) {
        const Vector2 before{row.LocalPosition().x, list.LocalPosition().y};
        Input::FeedWheel(up, Page::Of(root)->ToPixels({0, 150}), right);
        Step(100);
        return Vector2{row.LocalPosition().x, list.LocalPosition().y} - before;
    };
    const Vector2 sideways = turn(0, 1), down = turn(-1, 0);
    EXPECT_LT(sideways.x, -100);
    EXPECT_EQ(sideways.y, 0);
    EXPECT_GT(down.y, 50);
    EXPECT_EQ(down.x, 0) << "a row below the mouse doesn't hold the list";
}

TEST_F(WidgetTest, AListThatDoesntSnapStaysFullWhereverItIsSent) {
    SceneObject& root = Make(R"(
        <scroll name="List" size="400 400"><grid name="Grid" cell="400 200" perLine="1">
          <widget name="1" size="400 200"/><widget name="2" size="400 200"/><widget name="3" size="400 200"/>
          <widget name="4" size="400 200"/><CentreOnChild snaps="false"/></grid></scroll>)");
    CentreOnChild* centre = root.Find<CentreOnChild>("List/Grid");
    Step(5);
    for (const auto& [child, middle] : {std::pair{"4", -100.0F}, {"1", 100.0F}, {"3", 0.0F}}) {
        centre->CentreOn(centre->Child(child));
        Step(300);
        EXPECT_NEAR(centre->Find<Widget>(child)->PageRect().Centre().y, middle, 1) << child;
    }
    fingers::Drag({0, 0}, {0, -600}, 20);
    Step(300);
    EXPECT_NEAR(centre->Find<Widget>("1")->PageRect().Centre().y, 100, 1);
}

TEST_F(WidgetTest, AShortListMayLieInTheMiddleOfItsView) {
    SceneObject& root = Make(R"(
        <scroll name="List" size="400 800" centred="true"><widget name="Only" at="0 90" size="400 300"/></scroll>)");
    Step(2);
    EXPECT_FLOAT_EQ(root.Find<Widget>("List/Only")->PageRect().Centre().y, 0);
}

TEST_F(WidgetTest, ARowIsFirstShownWithAChildInTheMiddle) {
    for (const auto& [axes, place] : {std::pair{"horizontal", 0}, {"both", -50}}) {  // a map waits to be sent there
        SceneObject& root = Make(engine::ReplaceAll(R"(
            <scroll name="Row" size="400 400" axes="$"><grid name="Grid" cell="300 400">
              <widget name="1" size="300 400"/><widget name="2" size="300 400"/><CentreOnChild/></grid></scroll>)",
                                                    "$", axes));
        Step(20);
        EXPECT_NEAR(root.Find<Widget>("Row/Grid/1")->PageRect().Centre().x, place, 0.5) << axes;
    }
}

TEST_F(WidgetTest, AScrolledListKeepsItsFrameWhenItsSurroundingsChange) {
    SceneObject& root = Make(R"(
        <widget name="Around" size="800 800"><scroll name="List" size="400 400" anchor="top">
          <widget size="400 2000"/></scroll></widget>)");
    Step(5);
    root.Find<ScrollView>("Around/List")->MoveBy({0, 500});
    root.Find<Widget>("Around")->SetSize({800, 1000});
    EXPECT_NEAR(root.Find<Panel>("Around/List")->PageRect().Centre().y, 300, 0.5);
}

TEST_F(WidgetTest, AListInAWindowOfAnotherShapeShowsTheSame) {
    SceneObject& root = Make(R"(
        <scroll name="List" size="400 400"><grid name="Grid" cell="400 200" perLine="1">
          <widget size="400 200"/><widget size="400 200"/><widget size="400 200"/><widget size="400 200"/>
          <widget size="400 200"/><widget size="400 200"/></grid></scroll>)");
    Step(5);
    auto* list = root.Find<ScrollView>("List");
    // Where the upper edge of the content lies on the page: it starts at 200.
    const auto top = [&] {
        const Rect first = root.Child("List/Grid")->ChildAt(0)->Get<Widget>()->PageRect();
        return first.y + first.height;
    };
    struct Case {
        float scrolled, small, large;
    };
    for (const Case& one : {Case{0, 200, 300}, Case{150, 350, 450}, Case{800, 1000, 900}}) {
        list->ResetPosition();
        list->MoveBy({0, one.scrolled});
        for (const auto& [height, place] : {std::pair{600.0F, one.large}, {400.0F, one.small}}) {
            list->GetPanel().SetHeight(height);
            Step(5);
            EXPECT_NEAR(top(), place, 1) << one.scrolled << " in " << height;
        }
    }
}

TEST_F(WidgetTest, ListsWithinListsShareTheFinger) {
    SceneObject& root = Make(R"(
        <scroll name="Pages" size="400 400" axes="horizontal"><grid name="Grid" cell="400 400">
          <scroll name="List" size="400 400"><table name="Table">
            <button name="1" size="400 300"/><button name="2" size="400 300"/></table></scroll>
          <widget name="Other" size="400 400"/></grid></scroll>)");
    const SceneObject &pages = *root.Child("Pages"), &list = *pages.Child("Grid/List");
    Step(5);
    const Vector3 pagesBefore = pages.LocalPosition(), listBefore = list.LocalPosition();
    fingers::Drag({-20, 0}, {-10, 150});
    EXPECT_GT(list.LocalPosition().y, listBefore.y + 50);
    EXPECT_EQ(pages.LocalPosition().x, pagesBefore.x);
    Step(120);
    const float down = list.LocalPosition().y;
    fingers::Drag({0, 0}, {-150, 10});
    EXPECT_LT(pages.LocalPosition().x, pagesBefore.x - 50);
    EXPECT_EQ(list.LocalPosition().y, down);
}

TEST_F(WidgetTest, TweensPlayWhileTheyAreEnabled) {
    SceneObject& root = Make(R"(
        <widget name="A"><TweenPosition from="0 0" to="100 0" duration="0.5"/>
          <TweenAlpha from="0" to="1" duration="1" group="2" enabled="false"/>
          <widget name="Inner"><TweenScale from="1 1 1" to="2 2 2" duration="0.5" group="2" enabled="false"/></widget>
          <PlayTween group="2" withChildren="true"/></widget>
        <widget name="Late"><TweenPosition from="-50 0" to="0 0" duration="0.5" delay="1"/></widget>)");
    auto* move = root.Find<TweenPosition>("A");
    int finished = 0;
    move->Finished.Add([&] { ++finished; });
    Step(15);
    EXPECT_EQ(PlaceOf("Late").x, -50);  // waits where it will start
    EXPECT_NEAR(PlaceOf("A").x, 50, 0.1);
    Step(16);
    EXPECT_EQ(PlaceOf("A").x, 100);
    EXPECT_FALSE(move->IsPlaying());
    EXPECT_EQ(finished, 1);
    move->SetEnabled(true);  // starts over
    Step();
    EXPECT_EQ(PlaceOf("A").x, 0);
    Step(15);
    move->PlayReverse();  // from where it is
    Step(16);
    EXPECT_EQ(PlaceOf("A").x, 0);

    SceneObject& late = *root.Child("Late");
    late.Remove(late.Get<TweenPosition>());
    BeginTween<TweenPosition>(late, 0.5F, {50, 0, 0});  // a new one, too, starts from where it is
    EXPECT_LT(PlaceOf("Late").x, -30);

    auto* player = root.Find<PlayTween>("A");
    root.Child("A")->SetActive(false);
    player->Play();
    EXPECT_TRUE(root.Child("A")->IsActive());
    Step(50);
    EXPECT_EQ(root.Child("A/Inner")->LocalScale(), Vector3(2, 2, 2));
}

TEST_F(WidgetTest, ATweenToAndFroTurnsAtItsEndAlsoWhenAFrameHitsIt) {
    Make(R"(<widget name="A"><TweenPosition from="0 0" to="100 0" duration="0.5" loop="pingPong"/></widget>)");
    for (const float x : {50, 100, 50, 0, 50, 100}) {
        Runtime::Step(0.25);
        EXPECT_EQ(PlaceOf("A").x, x);
    }
}

TEST_F(WidgetTest, TweensBeginEachTimeThatTheirObjectIsShown) {
    SceneObject& root = Make(R"(
        <widget name="Page"><widget name="Own"><TweenPosition from="0 0" to="100 0" duration="0.5"/></widget>
          <widget name="Played"><TweenPosition from="0 0" to="100 0" duration="0.5" enabled="false"/></widget></widget>)");
    SceneObject& page = *root.Child("Page");
    auto* own = page.Find<TweenPosition>("Own");
    page.Find<TweenPosition>("Played")->PlayForward();
    for (const bool turnsBack : {false, true}) {
        Step(40);
        if (turnsBack) own->PlayReverse();
        Step(10);
        page.SetActive(false);
        page.SetActive(true);
        EXPECT_EQ(PlaceOf("Page/Own").x, 0);
        Step(16);
        EXPECT_NEAR(PlaceOf("Page/Own").x, 50, 0.1);
        EXPECT_EQ(PlaceOf("Page/Played").x, 100);  // what code plays is for once
    }
}

TEST_F(WidgetTest, ValuesTellOnceAndCanBeSetQuietly) {
    SceneObject& root = Make(R"(<toggle name="Toggle" at="0 300"/><slider name="Slider" size="400 32" value="0.2"/>
        <bar name="Steps" at="0 -200" size="100 32" steps="4"/>)");
    auto* toggle = root.Find<Toggle>("Toggle");
    auto* slider = root.Find<Slider>("Slider");
    std::vector<float> values;
    int clicks = 0;
    Button::AnyTapped().Add(&root, [&](const std::string&) { ++clicks; });
    toggle->Changed.Add([&] { values.push_back(toggle->IsOn() ? 1 : 0); });
    slider->Changed.Add([&] { values.push_back(slider->Value()); });
    fingers::Tap(toggle->Object());
    toggle->SetOnQuietly(false);
    slider->SetValueQuietly(0.9F);
    EXPECT_THAT(values, ElementsAre(1));
    fingers::Press({0, 0});
    fingers::Move({100, 0});
    fingers::Move({900, 0});
    fingers::Lift();
    EXPECT_THAT(values, ElementsAre(1, 0.5F, 0.75F, 1));
    EXPECT_EQ(clicks, 2);
    auto* bar = root.Find<ProgressBar>("Steps");
    bar->SetValue(0.6F);
    EXPECT_EQ(bar->Value(), 0.5F);
    EXPECT_EQ(bar->Foreground()->Width(), 50);
}

TEST_F(WidgetTest, TypingGoesToTheFieldThatWasTapped) {
    SceneObject& root = Make(R"(<input name="Name" size="484 104" limit="6"/>)");
    auto* input = root.Find<TextInput>("Name");
    int changes = 0, ended = 0;
    input->Changed.Add([&] { ++changes; });
    input->Ended.Add([&] { ++ended; });
    fingers::Type("lost");
    fingers::Tap(input->Object());
    fingers::Type("Ana");
    fingers::Type("😀ก𠮷𠮷");  // no font has the first two; the others take two units each, and only one fits in
    EXPECT_EQ(input->Text(), "Ana𠮷");
    Input::FeedKey(Key::Backspace);
    Input::FeedKey(Key::Home);
    Input::FeedKey(Key::Delete);
    Step();
    EXPECT_EQ(input->Text(), "na");
    EXPECT_EQ(changes, 4);
    fingers::Type("\u3000\u00A0\uFEFF");
    EXPECT_EQ(input->Text(), "   na") << "blanks as any other";
    Input::FeedKey(Key::SelectAll);
    fingers::Type("Leonie");
    EXPECT_EQ(input->Text(), "Leonie") << "in place of all that was there";
    Input::FeedKey(Key::SelectAll);
    Input::FeedKey(Key::Left);
    Input::FeedKey(Key::Backspace);
    Step();
    EXPECT_EQ(input->Text(), "Leone") << "an arrow lets go of it";
    changes = 4;
    input->SetTextQuietly("x");
    input->SetText("x");
    EXPECT_EQ(changes, 4);
    fingers::Tap({0, 600});
    EXPECT_EQ(ended, 1);
    fingers::Type("lost");
    EXPECT_EQ(input->Text(), "x");
}

TEST_F(WidgetTest, WhatIsBeingComposedIsSeenButNotYetTyped) {
    SceneObject& root = Make(R"(<input name="Name" size="484 104"/>)");
    auto* input = root.Find<TextInput>("Name");
    fingers::Tap(input->Object());
    fingers::Type("李");
    Input::FeedComposition("ming");
    Step();
    EXPECT_EQ(root.Find<Label>("Name/Label")->Text(), "李ming");
    EXPECT_EQ(input->Text(), "李");
    Input::FeedComposition("");
    fingers::Type("明");
    EXPECT_EQ(root.Find<Label>("Name/Label")->Text(), "李明");
    EXPECT_EQ(input->Text(), "李明");
}

class Ware : public DragItem {
public:
    inline static std::vector<std::string> log;

protected:
    void OnCopied(DragItem&) override { log.emplace_back("copied"); }
    void OnReleased(SceneObject* surface) override { log.push_back(surface ? surface->Name() : "nowhere"); }
    SceneObject* MakeCopy() override {
        SceneObject* copy = SceneObject::Make("Copy", Object().Parent());
        copy->Add<Widget>()->SetSize({100, 100});
        copy->Add<TapArea>();
        copy->Add<Ware>();
        return copy;
    }
};
ENGINE_COMPONENT(Ware);

TEST_F(WidgetTest, DraggedItemsFindTheSurfaceBelowTheFinger) {
    SceneObject& root = Make(R"(<widget name="Slot" at="0 400" size="200 200" touch="true"/>
        <scroll name="Shelf" size="400 300"><widget name="Item" size="100 100" touch="true"><Ware/></widget></scroll>)");
    Ware::log.clear();
    const Vector2 item = root.Find<Widget>("Shelf/Item")->PageRect().Centre();
    fingers::Drag(item, {0, 400});
    EXPECT_THAT(Ware::log, ElementsAre("copied", "Slot"));
    EXPECT_EQ(root.Find<Widget>("Shelf/Item")->PageRect().Centre(), item);
    for (const bool hides : {false, true}) {
        Ware::log.clear();
        fingers::Press(item);
        fingers::Move({0, 400});
        hides ? root.Child("Shelf")->SetActive(false) : Input::FeedLoss(0);
        Step();
        EXPECT_THAT(Ware::log, ElementsAre("copied", "nowhere")) << hides;
    }
    EXPECT_EQ(root.ChildCount(), 2);
}

// On a slow machine a whole gesture passes between two frames, and the mouse is elsewhere by the next one.
TEST_F(WidgetTest, AGestureWithinOneFrameCounts) {
    const SceneObject& root = Make(R"(<widget name="Slot" at="0 400" size="200 200" touch="true"/>
        <widget name="Item" at="-400 0" size="100 100" touch="true"><Ware/></widget>
        <scroll name="List" size="400 300"><widget name="Long" size="400 3000" touch="true"/></scroll>)");
    const auto gesture = [&root](Vector2 from, Vector2 to) {
        const Page& page = *Page::Of(root);
        Input::FeedPress(0, page.ToPixels(from));
        Input::FeedMove(0, page.ToPixels(to));
        Input::FeedRelease(0, page.ToPixels(to));
        Input::FeedMove(0, page.ToPixels({400, -400}));
        Step(3);
    };
    Ware::log.clear();
    gesture({-400, 0}, {0, 400});
    EXPECT_THAT(Ware::log, ElementsAre("copied", "Slot"));
    const float before = root.Find<Widget>("List/Long")->PageRect().y;
    gesture({0, 0}, {0, 100});
    Step(60);
    EXPECT_GT(root.Find<Widget>("List/Long")->PageRect().y, before + 300);  // it rolls on
}

TEST_F(WidgetTest, TextFitsIn) {
    SceneObject& root = Make(R"(
        <label name="Short" text="Go" size="400 60"/>
        <label name="Long" text="Gesamtweltmeisterschaftsqualifikation" size="400 60"/>
        <label name="Sentence" text="You need energy to start a match. Take a drink." wraps="true" size="400 200"/>
        <label name="Chinese" text="你需要体力才能开始比赛。喝点东西，或者休息一下吧！" wraps="true" size="400 300"/>
        <label name="Marked" text="[FF0000]red[-] [not a mark] [-]" markup="true" size="900 60"/>
        <label name="Free" text="wide" fit="free" align="left"/>)");
    const auto size = [&](const char* name) { return root.Find<Label>(name)->TextSize(); };
    EXPECT_FLOAT_EQ(size("Short").y, 44 * 1.2F);
    EXPECT_LE(size("Long").x, 400.5F);
    EXPECT_LT(size("Long").y, 44);
    EXPECT_EQ(root.Find<Label>("Sentence")->LineCount(), 3);
    EXPECT_LE(size("Chinese").x, 400.5F);
    EXPECT_GT(root.Find<Label>("Chinese")->LineCount(), 2);
    Label* plain = root.Find<Label>("Short");
    plain->SetText("red [not a mark] ");
    EXPECT_FLOAT_EQ(size("Marked").x, plain->TextSize().x);
    Label* free = root.Find<Label>("Free");
    EXPECT_EQ(free->LocalRect().x, 0);
    EXPECT_FLOAT_EQ(free->LocalRect().width, free->TextSize().x);
    // A name from elsewhere may be of any length. It took minutes to find where to cut this one.
    plain->SetText(std::string(200'000, 'w'));
    EXPECT_LE(size("Short").x, 400.5F);
    EXPECT_GT(size("Short").x, 300);
}

TEST_F(WidgetTest, NumbersAreWrittenAsTheLanguageDoes) {
    struct Case {
        const char *language, *thousands, *decimal, *percent, *less;
    };
    for (const Case& wanted :
         {Case{"English", "12,500", "7.5", "38.7%", "-10%"},
          Case{"Spanish", "12.500", "7,5", "38,7\u00A0%", "-10\u00A0%"},
          Case{"French", "12\u00A0500", "7,5", "38,7\u00A0%", "-10\u00A0%"},
          Case{"Italian", "12.500", "7,5", "38,7%", "-10%"}, Case{"Turkish", "12.500", "7,5", "%38,7", "-%10"},
          Case{"Chinese", "12,500", "7.5", "38.7%", "-10%"}}) {
        SCOPED_TRACE(wanted.language);
        Localization::SetLanguage(wanted.language);
        EXPECT_EQ(LocalizedNumber(12500), wanted.thousands);
        EXPECT_EQ(LocalizedNumber(-120), "-120");
        EXPECT_EQ(LocalizedDecimal("7.5"), wanted.decimal);
        EXPECT_EQ(LocalizedPercent("38.7"), wanted.percent);
        EXPECT_EQ(LocalizedPercent(-10), wanted.less);
        EXPECT_EQ(LocalizedDecimal("-inf"), "-inf");
    }
    EXPECT_EQ(LocalizedScore(4, 1), "4-1");
    Localization::SetLanguage("German");
    EXPECT_EQ(LocalizedScore(4, 1), "4:1");
    Localization::SetLanguage("English");
}

TEST_F(WidgetTest, LabelsFollowTheLanguage) {
    SceneObject& root = Make(R"(<label name="A" key="K_NewPlayer_Name"/><label name="B" key="K_NewPlayer_Name"/>)");
    root.Find<Label>("B")->SetText("mine");
    root.SetActive(false);
    Localization::SetLanguage("German");
    Localization::SetLanguage("Klingon");
    EXPECT_EQ(root.Find<Label>("A")->Text(), "Gib deinen Namen ein");
    EXPECT_EQ(root.Find<Label>("B")->Text(), "mine");
    EXPECT_EQ(Localized("K_NotEnoughLevelToNegotiate"),
              "Schon mehr Geld? Erreich erst mal Level 2, Neuling. Der Trainer murrt.");
    EXPECT_LT(Localization::Compare("Ägypten", "Andorra"), 0);
    const ExpectedLog missing("K_Nothing");
    EXPECT_EQ(Localized("K_Nothing"), "K_Nothing");
}

TEST_F(WidgetTest, CapitalsFollowTheLanguage) {
    EXPECT_EQ(Localization::InCapitals("São Tomé, łódź, россия, Çin"), "SÃO TOMÉ, ŁÓDŹ, РОССИЯ, ÇIN");
    Localization::SetLanguage("Turkish");
    EXPECT_EQ(Localization::InCapitals("Çin, ılık"), "ÇİN, ILIK");
}

TEST_F(WidgetTest, TheWindowDecidesWhatIsSeenOfThePage) {
    struct Case {
        int width, height;
        Vector2 page, canvas;
    };
    for (const Case& one : {Case{576, 1024, {1152, 2048}, {1152, 2048}}, Case{768, 1024, {1536, 2048}, {1536, 2048}},
                            Case{500, 1000, {1152, 2304}, {1125, 2250}}, Case{450, 1000, {1152, 2560}, {1125, 2500}}}) {
        Host host({.width = one.width, .height = one.height, .window = false});
        SceneObject& root = Make(R"(<sprite name="Back" anchor="fill"/>
            <panel name="Bar"><button name="Corner" anchor="topRight" at="-10 -20" size="100 60"/></panel>)");
        EXPECT_EQ(root.Get<Page>()->SeenSize(), one.page);
        EXPECT_EQ(root.Find<Widget>("Back")->Size(), one.page);
        const Vector2 corner = root.Find<Widget>("Bar/Corner")->PageRect().Centre();
        EXPECT_NEAR(corner.x, one.page.x / 2 - 60, 0.01);
        EXPECT_NEAR(corner.y, one.page.y / 2 - 50, 0.01);
        fingers::Tap(corner);
        EXPECT_THAT(Taps(), ElementsAre("Corner"));
        host.Resize(576, 1024);
        Step();
        EXPECT_NEAR(root.Find<Widget>("Bar/Corner")->PageRect().Centre().x, 576 - 60, 0.01);
        host.Resize(one.width, one.height);
        root.Get<Page>()->SetFit(Page::Fit::Canvas);
        EXPECT_EQ(root.Get<Page>()->SeenSize(), one.canvas);
        Runtime::Reset();
    }
}

}  // namespace
}  // namespace engine

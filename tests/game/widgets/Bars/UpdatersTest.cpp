#include <gtest/gtest.h>

#include "engine/scene/Runtime.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "game/widgets/Bars/CounterUpdater.h"
#include "game/widgets/Bars/GUIUpdatersMNG.h"
#include "game/widgets/Bars/PiecesBar.h"
#include "game/widgets/Bars/ProgressBarUpdater.h"
#include "tests/game/CareerTest.h"

namespace kickvane {
namespace {

using engine::Runtime;
using engine::SceneObject;

int g_career = 0;  // the value that the widgets show

struct TestCounter : CounterUpdater {
    TestCounter() : CounterUpdater(UpdaterKind::Coins, "TestCounter") {}
    int GetValue() const override { return g_career; }
};
struct TestBar : ProgressBarUpdater {
    TestBar() : ProgressBarUpdater(UpdaterKind::Power, "TestBar") {}
    int GetValue() const override { return g_career; }
};
struct TestPieces : PiecesBarUpdater {
    TestPieces() : PiecesBarUpdater(UpdaterKind::Energy, "TestPieces") {}
    int GetValue() const override { return g_career; }
};
ENGINE_COMPONENT(TestCounter);
ENGINE_COMPONENT(TestBar);
ENGINE_COMPONENT(TestPieces);

class UpdatersTest : public CareerTest {
protected:
    static void Wait(double seconds) {
        for (double time = 0; time < seconds; time += 0.05) Runtime::Step(0.05);
    }
    GUIUpdatersMNG* m_registry = &GUIUpdatersMNG::Required();
};

TEST_F(UpdatersTest, ACounterCountsWhenSeenAndIsSetWhenHidden) {
    g_career = 1000;
    SceneObject* counter = engine::Template::FromText(R"(<template>
        <label name="Label_Num"><LabelLerper curve="linear"/></label><TestCounter/></template>)")
                               ->Instantiate();
    engine::Label* label = counter->Find<engine::Label>("Label_Num");
    Wait(0.1);
    m_registry->Update(UpdaterKind::Coins);
    EXPECT_EQ(label->Text(), "1,000") << "the first value is not animated";
    g_career = 1050;
    m_registry->Update(UpdaterKind::Coins);
    Wait(0.875);  // half of 3.5 * 50 / 100 seconds
    EXPECT_NEAR(std::stoi(engine::ReplaceAll(label->Text(), ",", "")), 1025, 3);
    Wait(1);
    EXPECT_EQ(label->Text(), "1,050");
    g_career = 2000;
    m_registry->Update(UpdaterKind::Coins);
    Wait(0.5);
    counter->SetActive(false);
    EXPECT_EQ(label->Text(), "2,000") << "hidden half way, it ends on the true number";
    g_career = 5;
    m_registry->Update(UpdaterKind::Coins);
    EXPECT_EQ(label->Text(), "5");

    counter->SetActive(true);
    g_career = 16'777'217;
    m_registry->Update(UpdaterKind::Coins);
    Wait(4);
    EXPECT_EQ(label->Text(), "16,777,217");
    auto* lerper = label->Get<LabelLerper>();
    lerper->ShowPercent();
    lerper->SetPrefix("+");
    lerper->Play(0, 30, 1);
    lerper->Stop();
    EXPECT_EQ(label->Text(), "+30%");
    lerper->Play(0, 40, 1);
    label->Object().SetActive(false);
    EXPECT_EQ(label->Text(), "+40%");
}

TEST_F(UpdatersTest, TheMenuCountsWhatHeGotWhileItWasHiddenAndNotWhatHePaid) {
    g_career = 1000;
    SceneObject* counter = engine::Template::FromText(R"(<template>
        <label name="Label_Num"><LabelLerper/></label><TestCounter home="true"/></template>)")
                               ->Instantiate();
    const auto shownAfter = [&](std::initializer_list<int> changes) {
        for (const int change : changes) {
            g_career += change;
            m_registry->Update(UpdaterKind::Coins);
            Wait(0.1);
        }
        counter->SetActive(false);
        counter->SetActive(true);
        m_registry->OnMainNavigationEnabled();
        const std::string text = counter->Find<engine::Label>("Label_Num")->Text();
        Wait(4);
        return text;
    };
    Wait(0.1);
    m_registry->OnMainNavigationEnabled();
    EXPECT_EQ(shownAfter({-300}), "700");
    EXPECT_EQ(shownAfter({500, 500}), "700");
    EXPECT_EQ(shownAfter({-300, 50}), "1,400") << "a crate that he bought";
}

TEST_F(UpdatersTest, ABarMovesShowsItsNumberAndWarnsWhileItIsLow) {
    g_career = 60;
    SceneObject* bar = engine::Template::FromText(R"(<template>
        <bar name="Progress_Bar" size="300 32"><percentLabel name="Label_Num"/></bar>
        <object name="Notification"/><TestBar/></template>)")
                           ->Instantiate();
    Wait(0.1);
    m_registry->Update(UpdaterKind::Power);
    const auto* progress = bar->Find<engine::ProgressBar>("Progress_Bar");
    EXPECT_FLOAT_EQ(progress->Value(), 0.6F);
    EXPECT_FALSE(bar->Child("Notification")->IsActive());
    g_career = 20;
    m_registry->Update(UpdaterKind::Power);
    EXPECT_TRUE(bar->Child("Notification")->IsActive());
    Wait(1);
    EXPECT_GT(progress->Value(), 0.2F);
    Wait(3);
    EXPECT_FLOAT_EQ(progress->Value(), 0.2F);
    EXPECT_EQ(bar->Find<engine::Label>("Progress_Bar/Label_Num")->Text(), "20%");
}

TEST_F(UpdatersTest, PiecesFillOneByOneAndAGainOverridesALossThatWaits) {
    std::string containers;
    for (int i = 0; i < 5; ++i)
        containers +=
            "<object><object name='Base'/><object name='1'/><object name='2'/><object name='3'/><object "
            "name='4'/></object>";
    g_career = 14;
    SceneObject* bar = engine::Template::FromText(
                           "<template><object name='Containers'>" + containers +
                           "</object><UIPiecesBar pieces='Containers' "
                           "particlesContainer='Assets/ArtRes/Prefabs/Parts/EnergyBurstLarge' "
                           "particlesPiece='Assets/ArtRes/Prefabs/Parts/EnergyBurstSmall'/><TestPieces/></template>")
                           ->Instantiate();
    auto* pieces = bar->Get<UIPiecesBar>();
    Wait(0.1);
    m_registry->Update(UpdaterKind::Energy);
    EXPECT_EQ(pieces->NumberOfPieces(), 20);
    EXPECT_EQ(pieces->Value(), 14);
    EXPECT_FALSE(bar->Child("Containers")->ChildAt(3)->ChildAt(3)->IsActive());
    g_career = 20;
    m_registry->Update(UpdaterKind::Energy);
    Wait(0.3);
    EXPECT_LT(pieces->Value(), 20);
    Wait(1.5);
    EXPECT_EQ(pieces->Value(), 20);
    g_career = 16;
    m_registry->Update(UpdaterKind::Energy);
    Wait(0.5);
    EXPECT_EQ(pieces->Value(), 20) << "the containers pulse first";
    g_career = 18;
    m_registry->Update(UpdaterKind::Energy);
    Wait(3);
    EXPECT_EQ(pieces->Value(), 18);
    g_career = 14;
    m_registry->Update(UpdaterKind::Energy);
    Wait(0.5);
    bar->SetActive(false);
    EXPECT_EQ(pieces->Value(), 14) << "nobody sees the pulse any more";
}

TEST_F(UpdatersTest, WidgetsMoveFromWhatTheyShowedBeforeTheMatch) {
    m_registry->SaveValue("TestCounter", 100);
    m_registry->OnPrematch();
    EXPECT_EQ(m_registry->GetSavedValue("TestCounter"), 100);
    EXPECT_EQ(m_registry->GetSavedValue("unknown"), -1);
    EXPECT_EQ(m_registry->CurrentState(), GUIUpdatersMNG::GUIState::PRE_MATCH);
    g_career = 7;
    SceneObject* counter =
        engine::Template::FromText(R"(<template><label><LabelLerper/></label><TestCounter/></template>)")
            ->Instantiate();
    Wait(0.1);
    g_career = 8;
    m_registry->Update(UpdaterKind::Coins);
    EXPECT_EQ(m_registry->GetSavedValue("TestCounter"), 8) << "what these screens show is remembered at once";
    EXPECT_EQ(m_registry->Count(UpdaterKind::Coins), 1);
    counter->Destroy();
    EXPECT_EQ(m_registry->Count(UpdaterKind::Coins), 0);
}

}  // namespace
}  // namespace kickvane

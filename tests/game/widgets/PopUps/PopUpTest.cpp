#include "game/widgets/PopUps/PopUp.h"

#include <gtest/gtest.h>

#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "game/widgets/PopUps/PopUpView.h"

namespace kickvane {
namespace {

using engine::Ref;
using engine::Runtime;
using engine::SceneObject;

class PopUpTest : public testing::Test {
protected:
    PopUpTest() {
        m_root = SceneObject::Make("PopUpRoot");
        SceneObject::Make("TapTaker", m_root);
        m_root->SetActive(false);
        m_queue = SceneObject::Make("Queue")->Add<PopUp>();
    }
    ~PopUpTest() override { Runtime::Reset(); }
    static Ref<SceneObject> Popup(const char* name) { return SceneObject::Make(name); }
    std::string Shown() const { return m_queue->CurrentPopUp() ? m_queue->CurrentPopUp()->Name() : "none"; }
    static void Wait(double seconds) {
        for (double time = 0; time < seconds; time += 0.05) Runtime::Step(0.05);
    }

    SceneObject* m_root;
    PopUp* m_queue;
};

TEST_F(PopUpTest, TheNewestShowsFirstAndOneAtATime) {
    for (const char* name : {"a", "b", "c"}) m_queue->ShowPopUp(Popup(name));
    EXPECT_TRUE(m_queue->IsActivePopUp());
    EXPECT_EQ(Shown(), "none");
    Wait(0.3);
    EXPECT_EQ(Shown(), "c");
    EXPECT_TRUE(m_root->IsActive());
    m_queue->ShowPopUp(Popup("d"));
    Wait(0.3);
    EXPECT_EQ(Shown(), "c");
    for (const char* next : {"d", "b", "a", "none"}) {
        m_queue->DismissPopUp();
        EXPECT_EQ(Shown(), next) << "at once";
    }
    EXPECT_FALSE(m_root->IsActive());
    EXPECT_FALSE(m_queue->IsActivePopUp());
}

TEST_F(PopUpTest, ALockThrowsLaterPopupsAwayUntilTheNextDismissal) {
    m_queue->ShowPopUp(Popup("question"), true);
    const Ref<SceneObject> refused = Popup("refused");
    EXPECT_FALSE(m_queue->ShowPopUp(refused));
    EXPECT_FALSE(refused);
    Wait(0.3);
    m_queue->DismissPopUp();
    EXPECT_TRUE(m_queue->ShowPopUp(Popup("next")));
}

struct TestNotice : PopUpView {
    bool IsFadeOutPopUp() const override { return true; }
};

TEST_F(PopUpTest, NoticesWaitForNoAnswerAndNoQuestionForThem) {
    const auto notice = Popup("notice");
    notice->Add<TestNotice>();
    m_queue->ShowPopUp(notice);
    Wait(0.3);
    EXPECT_TRUE(m_queue->IsActivePopUp());
    EXPECT_FALSE(m_queue->WaitsForAnswer());
    m_queue->ShowPopUp(Popup("question"));
    EXPECT_TRUE(m_queue->WaitsForAnswer());
    Wait(0.3);
    EXPECT_EQ(Shown(), "question");
    m_queue->DismissPopUp();
    EXPECT_FALSE(m_queue->WaitsForAnswer());
}

TEST_F(PopUpTest, ALockedNoticeGivesWayToAQuestion) {
    for (const double seconds : {0.0, 0.3}) {  // before and after it shows
        for (const bool isShown : {true, false}) {
            const auto notice = Popup("notice");
            notice->Add<TestNotice>();
            EXPECT_EQ(m_queue->ShowPopUp(notice, true), isShown) << "the same one again";
        }
        Wait(seconds);
        EXPECT_TRUE(m_queue->ShowPopUp(Popup("question")));
        Wait(0.3);
        EXPECT_EQ(Shown(), "question");
        m_queue->DismissPopUp();
        EXPECT_EQ(Shown(), "none");
    }
}

TEST_F(PopUpTest, AFullQueueAndClearingLeaveNothingBehind) {
    const int before = static_cast<int>(engine::Scenes::Active()->Roots().size());
    for (int i = 0; i < PopUp::MAX_QUEUE_SIZE; ++i) EXPECT_TRUE(m_queue->ShowPopUp(Popup("waiting")));
    const Ref<SceneObject> eleventh = Popup("eleventh");
    EXPECT_FALSE(m_queue->ShowPopUp(eleventh));
    EXPECT_FALSE(eleventh);
    Wait(0.3);
    m_queue->DismissAndClear();
    EXPECT_EQ(Shown(), "none");
    EXPECT_EQ(static_cast<int>(engine::Scenes::Active()->Roots().size()), before);
    EXPECT_EQ(m_root->ChildCount(), 1);
}

TEST_F(PopUpTest, TwoQueuesShareTheRoot) {
    PopUp* toasts = SceneObject::Make("Toasts")->Add<PopUp>();
    m_queue->ShowPopUp(Popup("question"));
    toasts->ShowPopUp(Popup("toast"));
    Wait(0.3);
    m_queue->DismissPopUp();
    EXPECT_TRUE(m_root->IsActive()) << "the toast still shows";
    toasts->DelayedDismissPopUp(0.5F);
    Wait(0.7);
    EXPECT_FALSE(m_root->IsActive());
}

}  // namespace
}  // namespace kickvane

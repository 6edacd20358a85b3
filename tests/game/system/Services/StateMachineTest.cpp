#include <gtest/gtest.h>

#include "game/pages/Scenes/GameRoot.h"
#include "game/system/Services/EventCenterComponent.h"
#include "game/system/Services/Fsm.h"
#include "game/system/Services/ReferenceValue.h"
#include "tests/support/ExpectedLog.h"

namespace kickvane {
namespace {

std::string g_story;

struct Oven {
    int heat = 0;
};
using OvenFsm = Fsm<Oven>;
using OvenState = FsmState<Oven>;

template <char Letter>
struct Step : OvenState {
    void Tell(const char* what) { g_story += std::string(" ") + Letter + what; }
    void OnInit(Machine& fsm) override { OvenState::OnInit(fsm), Tell("+"); }
    void OnEnter(Machine& fsm) override { OvenState::OnEnter(fsm), Tell(">"); }
    void OnLeave(Machine& fsm) override { OvenState::OnLeave(fsm), Tell("<"); }
    void OnDestroy(Machine& fsm) override { OvenState::OnDestroy(fsm), Tell("-"); }
};

struct Note : IReference {
    std::string text;
    void Clear() override { text.clear(); }
};

class StateMachineTest : public testing::Test {
protected:
    void SetUp() override {
        ComponentFactory::Reset();
        ReferencePool::Store().Reset();
        GameRoot::Reference = ComponentFactory::GetOrAddSingletonComponent<ReferenceComponent>();
        g_story.clear();
    }
    void TearDown() override { ComponentFactory::Reset(); }
};

TEST_F(StateMachineTest, WalksItsStatesAndEndsThemInOrder) {
    FsmEntity* container = ComponentFactory::GetOrAddSingletonComponent<FsmEntity>();
    Oven oven;
    OvenFsm* fsm = container->CreateFsm(&oven);
    fsm->AddState(std::make_unique<Step<'a'>>());
    fsm->AddState(std::make_unique<Step<'b'>>());
    {
        const ExpectedLog early("Current state is invalid.");
        fsm->ChangeState<Step<'b'>>();
        const ExpectedLog twice("is already exist.");
        EXPECT_THROW(fsm->AddState(std::make_unique<Step<'a'>>()), std::logic_error);
    }
    fsm->Start<Step<'a'>>();
    fsm->ChangeState<Step<'a'>>();
    fsm->ChangeState<Step<'b'>>();
    {
        const ExpectedLog unknown("State is invalid.");
        fsm->ChangeState<Step<'c'>>();
        const ExpectedLog again("FSM is running, can not start again.");
        fsm->Start<Step<'a'>>();
    }
    EXPECT_EQ(fsm->GetState<Step<'b'>>()->Owner, &oven);

    Note* first = ReferencePool::Acquire<Note>();
    Note* second = ReferencePool::Acquire<Note>();
    fsm->SetData("note", first);
    fsm->SetData("note", second);
    EXPECT_EQ(fsm->GetData<Note>("note"), second);
    EXPECT_EQ(ReferencePool::Store().CountsOf(typeid(Note)).UnusedReferenceCount, 1);

    FsmEntity* other = ComponentFactory::Acquire<FsmEntity>();
    EXPECT_FALSE(other->DestroyFsm(fsm));
    EXPECT_TRUE(container->DestroyFsm(fsm));
    EXPECT_TRUE(fsm->IsDestroyed());
    EXPECT_EQ(g_story, " a+ b+ a> a< b> b< a- b-");
    EXPECT_EQ(ReferencePool::Store().CountsOf(typeid(Note)).UnusedReferenceCount, 2);

    OvenFsm* reused = container->CreateFsm(&oven);
    EXPECT_EQ(reused, fsm);
    EXPECT_FALSE(reused->HasState<Step<'a'>>());
    EXPECT_FALSE(reused->HasData("note"));
}

TEST_F(StateMachineTest, ReferencesComeBackCleanAndOnlyOnce) {
    Note* note = ReferencePool::Acquire<Note>();
    note->text = "old";
    ReferencePool::Release(note);
    ReferencePool::Release(note);
    ReferencePool::EnableStrictCheck = true;
    EXPECT_THROW(ReferencePool::Release(note), std::logic_error);
    ReferencePool::EnableStrictCheck = false;
    EXPECT_THROW(ReferencePool::Release(nullptr), std::invalid_argument);
    EXPECT_EQ(ReferencePool::Acquire<Note>(), note);
    EXPECT_EQ(note->text, "");
    const auto counts = ReferencePool::Store().CountsOf(typeid(Note));
    EXPECT_EQ(counts.AcquireReferenceCount, 2);
    EXPECT_EQ(counts.AddReferenceCount, 1);
    EXPECT_EQ(counts.UsingReferenceCount, 1);

    auto* value = ReferenceValue<int>::Create(7);
    value->Release();
    EXPECT_EQ(value->Value, 0);
    const ExpectedLog twice("has been released.");
    value->Release();
    EXPECT_NE(ReferenceValue<int>::Create(1), ReferenceValue<int>::Create(2));
}

struct Whistle : IEventArgs {
    int blows = 0;
    std::int64_t Id() const override { return 5; }
    void Clear() override { blows = 0; }
};
struct Listener : engine::Trackable {
    EventCenterComponent* center = nullptr;
    std::vector<int> heard;
    void Once(std::int64_t id, IEventArgs* args) {
        heard.push_back(static_cast<Whistle*>(args)->blows);
        center->Unsubscribe(id, this, &Listener::Once);
    }
    void Nested(std::int64_t id, IEventArgs* args) {
        const int blows = static_cast<Whistle*>(args)->blows;
        heard.push_back(10 * blows);
        if (blows == 1) {
            auto* second = GameRoot::Reference->Acquire<Whistle>();
            second->blows = 2;
            center->Fire(id, second);
        }
    }
};

TEST_F(StateMachineTest, EventsReachThoseWhoListenWhenTheyAreFired) {
    auto* center = ComponentFactory::GetOrAddSingletonComponent<EventCenterComponent>();
    Listener listener;
    listener.center = center;
    center->Subscribe(5, &listener, &Listener::Nested);
    center->Subscribe(5, &listener, &Listener::Once);
    auto* whistle = GameRoot::Reference->Acquire<Whistle>();
    whistle->blows = 1;
    center->Fire(5, whistle);
    EXPECT_EQ(listener.heard, (std::vector<int>{10, 20, 2, 1}));
    EXPECT_EQ(whistle->blows, 0);  // back in the pool
    const ExpectedLog unknown("事件9不存在");
    center->Unsubscribe(9, &listener, &Listener::Once);
}

}  // namespace
}  // namespace kickvane

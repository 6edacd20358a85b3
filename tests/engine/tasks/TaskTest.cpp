#include <gmock/gmock.h>

#include <atomic>
#include <future>
#include <thread>

#include "engine/core/BesideWork.h"
#include "engine/core/Clock.h"
#include "engine/scene/Runtime.h"
#include "engine/tasks/Waits.h"
#include "tests/support/ExpectedLog.h"

namespace engine {
namespace {

using testing::ElementsAre;

class TaskTest : public testing::Test {
protected:
    ~TaskTest() override { Runtime::Reset(); }
    static void Frames(int count, double seconds = 0.1) {
        for (int i = 0; i < count; ++i) Runtime::Step(seconds);
    }
    std::vector<std::string> m_log;
};

TEST_F(TaskTest, RunsAtOnceUpToItsFirstWaitAndThenByFrames) {
    auto inner = [&]() -> Task<int> {
        m_log.push_back("inner");
        co_await NextFrame();
        co_return 7;
    };
    auto outer = [&]() -> Task<> {
        m_log.push_back("outer");
        const int value = co_await inner();
        m_log.push_back(std::to_string(value));
        co_await Seconds(0.25);
        m_log.push_back("late");
    };
    Forget(outer());
    EXPECT_THAT(m_log, ElementsAre("outer", "inner"));
    Frames(1);
    EXPECT_EQ(m_log.back(), "7");
    Frames(2);
    EXPECT_EQ(m_log.back(), "7");
    Frames(1);
    EXPECT_EQ(m_log.back(), "late");
}

TEST_F(TaskTest, GameTimeStandsStillAtScaleZeroAndRealTimeGoesOn) {
    bool game = false, real = false;
    auto waitGame = [&]() -> Task<> {
        co_await Seconds(0.1);
        game = true;
    };
    auto waitReal = [&]() -> Task<> {
        co_await RealSeconds(0.1);
        real = true;
    };
    Clock::SetScale(0);
    Forget(waitGame());
    Forget(waitReal());
    Frames(5);
    EXPECT_TRUE(real);
    EXPECT_FALSE(game);
    Clock::SetScale(1);
    Frames(2);
    EXPECT_TRUE(game);
}

TEST_F(TaskTest, StoppingEndsTheWholeChainAndFreesIt) {
    struct Guard {
        std::vector<std::string>& log;
        ~Guard() { log.push_back("freed"); }
    };
    auto inner = [&]() -> Task<> {
        const Guard guard{m_log};
        co_await Seconds(100);
    };
    auto outer = [&]() -> Task<> {
        co_await inner();
        m_log.push_back("never");
    };
    TaskHandle handle = Forget(outer());
    Frames(1);
    handle.Stop();
    EXPECT_FALSE(handle.IsRunning());
    EXPECT_THAT(m_log, ElementsAre("freed"));
    Frames(1);
}

TEST_F(TaskTest, AFlowMayStopItselfAndGoesOnToItsNextWait) {
    TaskHandle handle;
    auto flow = [&]() -> Task<> {
        co_await NextFrame();
        handle.Stop();
        m_log.push_back("still here");
        co_await NextFrame();
        m_log.push_back("never");
    };
    handle = Forget(flow());
    Frames(4);
    EXPECT_THAT(m_log, ElementsAre("still here"));
}

TEST_F(TaskTest, AnErrorEndsOnlyItsOwnFlowAndNamesTheOwner) {
    auto failing = []() -> Task<> {
        co_await NextFrame();
        throw std::runtime_error("no such cup");
    };
    const ExpectedLog expected("the cups: no such cup");
    Forget(failing(), "the cups");
    Frames(2);

    bool caught = false;
    auto catching = [&]() -> Task<> {
        try {
            co_await failing();
        } catch (const std::runtime_error&) {
            caught = true;
        }
    };
    Forget(catching());
    Frames(2);
    EXPECT_TRUE(caught);
}

TEST_F(TaskTest, FirstGivesTheWinnerAndEndsTheOthers) {
    auto wait = [&](double seconds, std::string name) -> Task<> {
        co_await Seconds(seconds);
        m_log.push_back(name);
    };
    int winner = -1;
    auto race = [&]() -> Task<> {
        winner = co_await First(wait(0.5, "slow"), wait(0.2, "quick"));
        co_await All(wait(0.1, "a"), wait(0.3, "b"));
        m_log.push_back("all");
    };
    Forget(race());
    Frames(20);
    EXPECT_EQ(winner, 1);
    EXPECT_THAT(m_log, ElementsAre("quick", "a", "b", "all"));
}

TEST_F(TaskTest, SeveralMayWaitForOnePromise) {
    Promise<int> promise;
    int sum = 0;
    auto wait = [&]() -> Task<> { sum += co_await promise; };
    Forget(wait());
    Forget(wait());
    promise.Set(5);
    promise.Set(9);
    Forget(wait());
    EXPECT_EQ(sum, 15);
}

TEST_F(TaskTest, WorkOnAnotherThreadComesBackToTheMainThread) {
    std::thread::id worker, back;
    auto flow = [&]() -> Task<> {
        worker = co_await OnWorker([] { return std::this_thread::get_id(); });
        back = std::this_thread::get_id();
    };
    Forget(flow());
    for (int i = 0; i < 2000 && back == std::thread::id(); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Frames(1);
    }
    EXPECT_EQ(back, std::this_thread::get_id());
    EXPECT_NE(worker, back);
}

TEST_F(TaskTest, WhatWasBegunIsWrittenButNotReadOnceNobodyWaits) {
    std::promise<void> othersWait;
    std::atomic<int> reads = 0, writes = 0;
    const auto both = [&]() -> Task<> {
        const auto read = OnWorker([&] { return ++reads; });
        co_await OnWorker([&] { ++writes; });
    };
    Forget(OnWorker([&] { othersWait.get_future().wait(); }));
    for (int i = 0; i < 10; ++i) Forget(both());
    Runtime::Reset();
    othersWait.set_value();
    BesideWork::WaitUpTo(10);
    EXPECT_EQ(reads, 0);
    EXPECT_EQ(writes, 10);
}

}  // namespace
}  // namespace engine

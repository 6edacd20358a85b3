#pragma once

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <tuple>
#include <vector>

#include "engine/tasks/Scheduler.h"

// Everything that a Task can co_await, besides other tasks.
namespace engine {

namespace detail {

struct FrameWait : WaitNode {
    enum class Kind { NextFrame, EndOfFrame, PhysicsStep, GameTime, RealTime, Condition };
    Kind kind;
    double until = 0;
    std::function<bool()> condition;
    std::exception_ptr error;  // what the condition threw: the flow that waits gets it
    std::int64_t since = 0;    // the frame in which the wait began

    FrameWait(Kind waitKind, double seconds, std::function<bool()> waitCondition = {});
    bool await_ready() const { return kind == Kind::Condition && condition(); }
    template <typename Promise>
    void await_suspend(std::coroutine_handle<Promise> outer) {
        handle = outer;
        frame = &outer.promise();
        Begin();
    }
    void await_resume() const {
        if (error) std::rethrow_exception(error);
    }

private:
    void Begin();
};

void RunOnWorker(std::function<void()> work, std::function<void()> backOnMainThread);

template <typename... T>
struct FirstWait {
    std::tuple<Task<T>&...> all;
    bool await_ready() const {
        return std::apply([](auto&... task) { return (task.IsDone() || ...); }, all);
    }
    template <typename Outer>
    void await_suspend(std::coroutine_handle<Outer> outer) const {
        std::apply(
            [&](auto&... task) {
                ((task.Frame()->continuation = outer, task.Frame()->awaitedBy = &outer.promise()), ...);
            },
            all);
    }
    int await_resume() const {
        int place = -1, index = 0;
        std::apply([&](auto&... task) { ((place < 0 && task.IsDone() ? void(place = index) : void(), ++index), ...); },
                   all);
        return place;
    }
};

}  // namespace detail

inline auto NextFrame() { return detail::FrameWait(detail::FrameWait::Kind::NextFrame, 0); }
inline auto EndOfFrame() { return detail::FrameWait(detail::FrameWait::Kind::EndOfFrame, 0); }
inline auto PhysicsStep() { return detail::FrameWait(detail::FrameWait::Kind::PhysicsStep, 0); }
// Game time: stands still at time scale 0. At least one frame passes.
inline auto Seconds(double seconds) { return detail::FrameWait(detail::FrameWait::Kind::GameTime, seconds); }
inline auto RealSeconds(double seconds) { return detail::FrameWait(detail::FrameWait::Kind::RealTime, seconds); }
// Asked once a frame; goes on at once when it already holds.
inline auto Until(std::function<bool()> condition) {
    return detail::FrameWait(detail::FrameWait::Kind::Condition, 0, std::move(condition));
}

// A result that comes later. Copies share it, several flows may wait for it, and the first Set or Fail counts.
template <typename T>
class Promise {
public:
    void Set(T value) const {
        if (IsSet()) return;
        m_state->value.emplace(std::move(value));
        Wake();
    }
    void Fail(std::string reason) const {
        if (IsSet()) return;
        m_state->error = std::make_exception_ptr(std::runtime_error(std::move(reason)));
        Wake();
    }
    bool IsSet() const { return m_state->value || m_state->error; }

    auto operator co_await() const { return Wait(m_state); }

private:
    struct State {
        std::optional<T> value;
        std::exception_ptr error;
        WaitList waiting;
    };
    struct Wait : WaitNode {
        std::shared_ptr<State> state;
        explicit Wait(std::shared_ptr<State> shared) : state(std::move(shared)) {}
        bool await_ready() const { return state->value || state->error; }
        template <typename Outer>
        void await_suspend(std::coroutine_handle<Outer> outer) {
            handle = outer;
            frame = &outer.promise();
            state->waiting.Append(*this);
        }
        T await_resume() const {
            if (state->error) std::rethrow_exception(state->error);
            return *state->value;
        }
    };
    void Wake() const {
        const std::shared_ptr<State> state = m_state;  // a waiter may drop this promise
        while (WaitNode* node = state->waiting.Take()) Resume(*node);
    }
    std::shared_ptr<State> m_state = std::make_shared<State>();
};

struct Nothing {};

// Does the work on another thread and comes back to the main thread in a later frame. Work without a result, such as a
// write, is done in any case; any other is left out when its flow has ended before its turn.
template <typename Work>
Task<std::invoke_result_t<Work>> OnWorker(Work work) {
    using Result = std::invoke_result_t<Work>;
    using Kept = std::conditional_t<std::is_void_v<Result>, Nothing, Result>;
    struct Outcome {
        std::optional<Kept> value;
        std::exception_ptr error;
    };
    auto outcome = std::make_shared<Outcome>();
    Promise<bool> done;
    detail::RunOnWorker(
        [outcome, work = std::move(work)]() mutable {
            if (!std::is_void_v<Result> && outcome.use_count() == 1) return;
            try {
                if constexpr (std::is_void_v<Result>) {
                    work();
                    outcome->value.emplace();
                } else {
                    outcome->value.emplace(work());
                }
            } catch (...) {
                outcome->error = std::current_exception();
            }
        },
        [done] { done.Set(true); });
    co_await done;
    if (outcome->error) std::rethrow_exception(outcome->error);
    if constexpr (!std::is_void_v<Result>) co_return std::move(*outcome->value);
}

// Goes on when all are done. The first error among them is raised.
template <typename T>
Task<> All(std::vector<Task<T>> tasks) {
    for (Task<T>& task : tasks) co_await task;
}
template <typename... T>
Task<> All(Task<T>... tasks) {
    (void(co_await tasks), ...);
}

// Goes on when the first is done, gives its place in the list, and ends the others.
template <typename... T>
Task<int> First(Task<T>... tasks) {
    const int place = co_await detail::FirstWait<T...>{{tasks...}};
    const std::array<TaskFrame*, sizeof...(T)> frames{tasks.Frame()...};
    if (frames[static_cast<std::size_t>(place)] && frames[static_cast<std::size_t>(place)]->error)
        std::rethrow_exception(frames[static_cast<std::size_t>(place)]->error);
    co_return place;
}

}  // namespace engine

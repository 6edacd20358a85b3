#pragma once

#include <gtest/gtest.h>

#include <chrono>

#include "engine/core/BesideWork.h"
#include "engine/scene/Runtime.h"
#include "engine/tasks/Waits.h"

// Steps the game until the flow is done and gives its result; an error in it is raised here. Real time passes only as
// far as something outside the game, such as a server, takes it.
template <typename T>
T Await(engine::Task<T> task, double realSeconds = 30) {
    using Clock = std::chrono::steady_clock;
    const auto end = Clock::now() + std::chrono::duration<double>(realSeconds);
    while (!task.IsDone() && Clock::now() < end) {
        engine::Runtime::Step(1.0 / 60);
        engine::BesideWork::WaitUpTo(1.0 / 60);
    }
    if (!task.IsDone()) throw std::runtime_error("the flow is not done after its time");
    std::optional<T> result;
    const auto take = [](engine::Task<T> done, std::optional<T>& into) -> engine::Task<> { into = co_await done; };
    const engine::Task<> taking = take(std::move(task), result);
    if (taking.Frame()->error) std::rethrow_exception(taking.Frame()->error);
    return std::move(*result);
}
inline void Await(engine::Task<> task, double realSeconds = 30) {
    const auto wrap = [](engine::Task<> inner) -> engine::Task<bool> {
        co_await inner;
        co_return true;
    };
    Await<bool>(wrap(std::move(task)), realSeconds);
}

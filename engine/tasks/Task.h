#pragma once

#include <coroutine>
#include <exception>
#include <optional>
#include <utility>

namespace engine {

struct TaskRoot;

// What every coroutine frame knows, whatever it returns.
struct TaskFrame {
    std::coroutine_handle<> continuation;  // resumed when this one is done
    TaskFrame* awaitedBy = nullptr;
    TaskRoot* root = nullptr;  // set on the outermost frame only
    std::exception_ptr error;
};

// A flow that waits on its way. It runs at once up to its first wait. Await it, or hand it to Component::Run,
// Component::Routine or engine::Forget; dropping it ends it.
template <typename T = void>
class [[nodiscard]] Task;

namespace detail {

struct FinalWait {
    bool await_ready() const noexcept { return false; }
    template <typename Promise>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> self) const noexcept {
        const std::coroutine_handle<> next = self.promise().continuation;
        return next ? next : std::noop_coroutine();
    }
    void await_resume() const noexcept {}
};

template <typename T>
struct TaskPromiseBase : TaskFrame {
    std::suspend_never initial_suspend() noexcept { return {}; }
    FinalWait final_suspend() noexcept { return {}; }
    void unhandled_exception() noexcept { error = std::current_exception(); }
};
template <typename T>
struct TaskPromise : TaskPromiseBase<T> {
    std::optional<T> value;
    Task<T> get_return_object();
    template <typename U>
    void return_value(U&& result) {
        value.emplace(std::forward<U>(result));
    }
    T Take() { return std::move(*value); }
};
template <>
struct TaskPromise<void> : TaskPromiseBase<void> {
    Task<void> get_return_object();
    void return_void() {}
    void Take() {}
};

}  // namespace detail

template <typename T>
class [[nodiscard]] Task {
public:
    using promise_type = detail::TaskPromise<T>;
    using Handle = std::coroutine_handle<promise_type>;

    Task() = default;
    explicit Task(Handle handle) : m_handle(handle) {}
    Task(Task&& other) noexcept : m_handle(std::exchange(other.m_handle, nullptr)) {}
    Task& operator=(Task&& other) noexcept {
        std::swap(m_handle, other.m_handle);
        return *this;
    }
    ~Task() {
        if (m_handle) m_handle.destroy();
    }

    bool IsDone() const { return !m_handle || m_handle.done(); }
    TaskFrame* Frame() const { return m_handle ? &m_handle.promise() : nullptr; }

    auto operator co_await() & { return Wait{m_handle}; }
    auto operator co_await() && { return Wait{m_handle}; }

private:
    struct Wait {
        Handle handle;
        bool await_ready() const noexcept { return !handle || handle.done(); }
        template <typename Promise>
        void await_suspend(std::coroutine_handle<Promise> outer) const noexcept {
            handle.promise().continuation = outer;
            handle.promise().awaitedBy = &outer.promise();
        }
        T await_resume() const {
            if (handle && handle.promise().error) std::rethrow_exception(handle.promise().error);
            return handle.promise().Take();
        }
    };
    Handle m_handle = nullptr;
};

namespace detail {
template <typename T>
Task<T> TaskPromise<T>::get_return_object() {
    return Task<T>(std::coroutine_handle<TaskPromise>::from_promise(*this));
}
inline Task<void> TaskPromise<void>::get_return_object() {
    return Task<void>(std::coroutine_handle<TaskPromise>::from_promise(*this));
}
}  // namespace detail

}  // namespace engine

#include "engine/tasks/Scheduler.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/core/BesideWork.h"
#include "engine/core/Clock.h"
#include "engine/core/Failure.h"
#include "engine/tasks/Waits.h"

namespace engine {

struct TaskRoot : std::enable_shared_from_this<TaskRoot> {
    Task<> task;
    std::string owner;
    int running = 0;  // how many of its resumes are on the call stack
    bool stopped = false;
};

namespace {

using detail::FrameWait;

// Does work on one other thread, in order, and hands back what is to be called on the main thread.
class Worker {
public:
    void Add(std::function<void()> work, std::function<void()> back) {
        const std::lock_guard lock(m_mutex);
        if (!m_thread.joinable()) m_thread = std::jthread([this](std::stop_token stop) { Loop(stop); });
        m_jobs.push_back({std::move(work), std::move(back)});
        BesideWork::Begin();
        m_wake.notify_one();
    }
    std::vector<std::function<void()>> TakeDone() {
        const std::lock_guard lock(m_mutex);
        return std::exchange(m_done, {});
    }

private:
    struct Job {
        std::function<void()> work, back;
    };
    void Loop(std::stop_token stop) {
        std::unique_lock lock(m_mutex);
        while (m_wake.wait(lock, stop, [this] { return !m_jobs.empty(); })) {
            Job job = std::move(m_jobs.front());
            m_jobs.pop_front();
            lock.unlock();
            job.work();
            job.work = nullptr;
            lock.lock();
            m_done.push_back(std::move(job.back));
            BesideWork::End();
        }
    }

    std::mutex m_mutex;
    std::condition_variable_any m_wake;
    std::deque<Job> m_jobs;
    std::vector<std::function<void()>> m_done;
    std::jthread m_thread;  // last: it stops before the rest goes
};

struct State {
    WaitList frame, endOfFrame, physicsStep;
    std::vector<std::shared_ptr<TaskRoot>> roots;
    Worker worker;
};
State& S() {
    static State state;
    return state;
}

TaskRoot* RootOf(TaskFrame* frame) {
    while (frame->awaitedBy) frame = frame->awaitedBy;
    return frame->root;
}

// Frees a flow that is done or stopped, unless it is on the call stack right now.
void Settle(const std::shared_ptr<TaskRoot>& root) {
    if (root->running > 0 || (!root->stopped && !root->task.IsDone())) return;
    if (std::erase(S().roots, root) == 0) return;
    if (!root->stopped && root->task.Frame() && root->task.Frame()->error)
        Guarded(root->owner, [&] { std::rethrow_exception(root->task.Frame()->error); });
    root->stopped = true;
    root->task = {};
}

bool Holds(FrameWait& wait) {
    try {
        return wait.condition();
    } catch (...) {
        wait.error = std::current_exception();
        return true;
    }
}

bool IsDue(FrameWait& wait) {
    if (Clock::FrameNumber() <= wait.since) return false;
    switch (wait.kind) {
        case FrameWait::Kind::GameTime:
            return Clock::Time() >= wait.until;
        case FrameWait::Kind::RealTime:
            return Clock::RealTime() >= wait.until;
        case FrameWait::Kind::Condition:
            return Holds(wait);
        default:
            return true;
    }
}

// Resumes what is due, in the order in which it began to wait. What begins to wait meanwhile stays for the next time.
void RunList(WaitList& list) {
    if (list.IsEmpty()) return;
    WaitList now;
    now.TakeAllFrom(list);
    while (WaitNode* node = now.Take()) {
        if (IsDue(static_cast<FrameWait&>(*node)))
            Resume(*node);
        else
            list.Append(*node);
    }
}

}  // namespace

namespace detail {

FrameWait::FrameWait(Kind waitKind, double seconds, std::function<bool()> waitCondition)
    : kind(waitKind), condition(std::move(waitCondition)) {
    if (kind == Kind::GameTime) until = Clock::Time() + seconds;
    if (kind == Kind::RealTime) until = Clock::RealTime() + seconds;
}

void FrameWait::Begin() {
    since = kind == Kind::EndOfFrame || kind == Kind::PhysicsStep ? -1 : Clock::FrameNumber();
    WaitList& list = kind == Kind::EndOfFrame    ? S().endOfFrame
                     : kind == Kind::PhysicsStep ? S().physicsStep
                                                 : S().frame;
    list.Append(*this);
}

void RunOnWorker(std::function<void()> work, std::function<void()> backOnMainThread) {
    S().worker.Add(std::move(work), std::move(backOnMainThread));
}

}  // namespace detail

void Resume(WaitNode& node) {
    TaskRoot* found = RootOf(node.frame);
    const std::shared_ptr<TaskRoot> root = found ? found->shared_from_this() : nullptr;
    if (!root) {
        node.handle.resume();
        return;
    }
    if (root->stopped) return;
    ++root->running;
    node.handle.resume();
    --root->running;
    Settle(root);
}

void Scheduler::Run(TaskPhase phase) {
    switch (phase) {
        case TaskPhase::PhysicsStep:
            RunList(S().physicsStep);
            break;
        case TaskPhase::EndOfFrame:
            RunList(S().endOfFrame);
            break;
        case TaskPhase::Frame:
            for (const auto& back : S().worker.TakeDone()) Guarded("the end of work on another thread", back);
            RunList(S().frame);
            break;
    }
}

void Scheduler::Reset() {
    while (!S().roots.empty()) {
        const std::shared_ptr<TaskRoot> root = S().roots.back();
        S().roots.pop_back();
        root->stopped = true;
        root->task = {};
    }
}

bool TaskHandle::IsRunning() const { return m_root && !m_root->stopped && !m_root->task.IsDone(); }

void TaskHandle::Stop() {
    if (!IsRunning()) return;
    m_root->stopped = true;
    Settle(m_root);
}

TaskHandle Forget(Task<> task, std::string owner) {
    auto root = std::make_shared<TaskRoot>();
    root->task = std::move(task);
    root->owner = std::move(owner);
    if (TaskFrame* frame = root->task.Frame()) frame->root = root.get();
    S().roots.push_back(root);
    Settle(root);
    return TaskHandle(root);
}

}  // namespace engine

#pragma once

#include <memory>
#include <string>

#include "engine/tasks/Task.h"

namespace engine {

// A coroutine that waits in one of the scheduler's lists. It lives in the coroutine's own frame, so that ending the
// coroutine takes it out of the list.
class WaitNode {
public:
    WaitNode() = default;
    WaitNode(const WaitNode&) = delete;
    WaitNode& operator=(const WaitNode&) = delete;
    ~WaitNode() { Unlink(); }

    std::coroutine_handle<> handle;
    TaskFrame* frame = nullptr;

    void Unlink() {
        if (!m_next) return;
        m_previous->m_next = m_next;
        m_next->m_previous = m_previous;
        m_next = m_previous = nullptr;
    }

private:
    friend class WaitList;
    WaitNode* m_next = nullptr;
    WaitNode* m_previous = nullptr;
};

class WaitList {
public:
    WaitList() { m_end.m_next = m_end.m_previous = &m_end; }
    ~WaitList() {
        while (Take()) {
        }
        m_end.m_next = m_end.m_previous = nullptr;
    }
    void Append(WaitNode& node) {
        node.m_previous = m_end.m_previous;
        node.m_next = &m_end;
        m_end.m_previous->m_next = &node;
        m_end.m_previous = &node;
    }
    WaitNode* First() { return IsEmpty() ? nullptr : m_end.m_next; }
    WaitNode* Take() {
        WaitNode* first = First();
        if (first) first->Unlink();
        return first;
    }
    bool IsEmpty() const { return m_end.m_next == &m_end; }
    void TakeAllFrom(WaitList& other) {
        while (WaitNode* node = other.Take()) Append(*node);
    }

private:
    WaitNode m_end;
};

// Resumes the coroutine that waits here, and afterwards ends flows that were stopped or are done.
void Resume(WaitNode& node);

// Main loop only. Frame comes after all OnFrame hooks.
enum class TaskPhase { PhysicsStep, Frame, EndOfFrame };
class Scheduler {
public:
    static void Run(TaskPhase phase);
    // Ends every flow and forgets all waits.
    static void Reset();
};

// A started flow. It outlives its handle; the owner's name stands in the log when it fails.
class TaskHandle {
public:
    TaskHandle() = default;
    explicit TaskHandle(std::shared_ptr<TaskRoot> root) : m_root(std::move(root)) {}
    bool IsRunning() const;
    void Stop();

private:
    std::shared_ptr<TaskRoot> m_root;
};

// Starts a flow that belongs to nobody: it ends when it is done.
TaskHandle Forget(Task<> task, std::string owner = "a flow of the app");

}  // namespace engine

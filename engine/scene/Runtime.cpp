#include "engine/scene/Runtime.h"

#include <array>
#include <memory>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/scene/DelayedCalls.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Scheduler.h"

namespace engine {

// The running components that override one hook, in the order in which they were enabled.
class Runtime::HookList {
public:
    HookList(int hook, void (Component::*method)()) : m_hook(hook), m_method(method) {}
    void Add(Component& component) {
        if ((component.Type().hooks & m_hook) == 0 || (component.m_enlisted & m_hook) != 0) return;
        component.m_enlisted |= m_hook;
        m_components.emplace_back(&component);
    }
    void Call() {
        // By index: hooks enable further components, whose turn comes at the end of the same round.
        for (std::size_t i = 0; i < m_components.size(); ++i) {
            Component* component = m_components[i];
            if (component && component->m_running && component->m_started)
                component->Guarded([&] { (component->*m_method)(); });
        }
        std::erase_if(m_components, [this](const Ref<Component>& component) {
            if (component && component->m_running) return false;
            if (component) component->m_enlisted &= ~m_hook;
            return true;
        });
    }

private:
    int m_hook;
    void (Component::*m_method)();
    std::vector<Ref<Component>> m_components;
};

struct Runtime::State {
    HookList physicsStep{ComponentType::PhysicsStep, &Component::OnPhysicsStep};
    HookList frame{ComponentType::Frame, &Component::OnFrame};
    HookList lateFrame{ComponentType::LateFrame, &Component::OnLateFrame};
    std::vector<Ref<Component>> starts;
    std::vector<std::unique_ptr<SceneObject>> deadObjects;
    std::vector<std::unique_ptr<Component>> deadComponents;
    double physicsTime = 0;  // game time up to which steps were made
};

Runtime::State& Runtime::S() {
    static State state;
    return state;
}

namespace {

using WorkLists = std::array<std::vector<std::function<void()>>, static_cast<std::size_t>(FramePoint::Count)>;
WorkLists& Work() {
    static WorkLists work;
    return work;
}
std::vector<std::function<void()>>& ResetWork() {
    static std::vector<std::function<void()>> work;
    return work;
}

void Do(FramePoint point) {
    for (const auto& work : Work()[static_cast<std::size_t>(point)]) Guarded("the frame's work", work);
}

void TellAll(const std::function<void(Component&)>& tell) {
    for (Component* component : Scenes::FindComponents<Component>(true))
        if (component->IsAlive()) component->Guarded([&] { tell(*component); });
}

// After a long pause the world goes on slowly rather than with a hundred steps at once.
constexpr int MostStepsInFrame = 15;

}  // namespace

void Runtime::Step(double realSeconds) {
    const Files::Gathering saves;
    Clock::BeginFrame(realSeconds);
    Do(FramePoint::Input);
    RunStarts();

    int steps = 0;
    const float scale = Clock::Scale();
    while (Clock::Time() - S().physicsTime >= Clock::PhysicsStepSeconds - 1e-9) {
        S().physicsTime += Clock::PhysicsStepSeconds;
        if (++steps > MostStepsInFrame || Clock::Scale() < scale) continue;  // slow motion begins at once
        Clock::SetInPhysicsStep(true);
        S().physicsStep.Call();
        Do(FramePoint::BeforePhysicsStep);
        Do(FramePoint::AfterPhysicsStep);
        Scheduler::Run(TaskPhase::PhysicsStep);
        Clock::SetInPhysicsStep(false);
        RunStarts();
    }

    Do(FramePoint::Frame);
    DelayedCalls::Run();
    RunStarts();
    S().frame.Call();
    Scheduler::Run(TaskPhase::Frame);
    RunStarts();
    Do(FramePoint::Late);
    S().lateFrame.Call();
    RunStarts();
    Do(FramePoint::Layout);
    Do(FramePoint::Draw);
    Scheduler::Run(TaskPhase::EndOfFrame);
    Do(FramePoint::End);

    // Their destructors may bury more.
    while (!S().deadObjects.empty() || !S().deadComponents.empty()) {
        const auto objects = std::exchange(S().deadObjects, {});
        const auto components = std::exchange(S().deadComponents, {});
    }
    Settings::SaveChangesOfThisThread();
}

bool Runtime::AddWork(FramePoint point, std::function<void()> work) {
    Work()[static_cast<std::size_t>(point)].push_back(std::move(work));
    return true;
}
bool Runtime::AddResetWork(std::function<void()> work) {
    ResetWork().push_back(std::move(work));
    return true;
}

void Runtime::Pause(bool paused) {
    TellAll([paused](Component& component) { component.OnPaused(paused); });
}
void Runtime::Focus(bool focused) {
    TellAll([focused](Component& component) { component.OnFocus(focused); });
}
void Runtime::Quit() {
    const Files::Gathering saves;
    TellAll([](Component& component) { component.OnQuit(); });
    Settings::Save();
}

void Runtime::Reset() {
    Scenes::Reset();
    Scheduler::Reset();
    DelayedCalls::Reset();
    for (const auto& work : ResetWork()) work();
    BackedFile::Losses().clear();
    S() = {};
    Clock::Reset();
}

void Runtime::Enlist(Component& component) {
    S().physicsStep.Add(component);
    S().frame.Add(component);
    S().lateFrame.Add(component);
    if (!component.m_started) S().starts.emplace_back(&component);
}

void Runtime::RunStarts() {
    for (std::size_t i = 0; i < S().starts.size(); ++i) {
        Component* component = S().starts[i];
        if (!component || !component->IsRunning() || component->m_started) continue;
        component->m_started = true;
        component->Guarded([&] { component->OnStart(); });
    }
    S().starts.clear();
}

void Runtime::Bury(std::unique_ptr<SceneObject> object) { S().deadObjects.push_back(std::move(object)); }
void Runtime::Bury(std::unique_ptr<Component> component) { S().deadComponents.push_back(std::move(component)); }

}  // namespace engine

#pragma once

#include <functional>
#include <memory>

namespace engine {

class Component;
class SceneObject;

// Points of a frame at which engine folders do their work, in this order.
enum class FramePoint { Input, BeforePhysicsStep, AfterPhysicsStep, Frame, Late, Layout, Draw, End, Count };

// The main loop without a window. Hosts call Step; engine folders hang their work into it.
class Runtime {
public:
    // One frame: input, starts, physics steps, frame hooks, flows, late hooks, layout, drawing, end of frame; then
    // everything destroyed in it is freed.
    static void Step(double realSeconds);

    // Work at the same point runs in the order in which it was added, and stays for the whole process.
    static bool AddWork(FramePoint point, std::function<void()> work);

    static void Pause(bool paused);
    static void Focus(bool focused);
    // Tells every component that the game ends.
    static void Quit();
    // Forgets all scenes, flows and clocks, so that another game can start in this process. Engine folders take part by
    // adding their own work.
    static void Reset();
    static bool AddResetWork(std::function<void()> work);

private:
    friend class Component;
    friend class SceneObject;
    class HookList;
    struct State;
    static State& S();
    static void Enlist(Component& component);
    static void Bury(std::unique_ptr<SceneObject> object);
    static void Bury(std::unique_ptr<Component> component);
    static void RunStarts();
};

}  // namespace engine

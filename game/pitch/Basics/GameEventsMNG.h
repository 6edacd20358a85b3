#pragma once

#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// Something that happened in a play, as a reporter hands it to the arbiter.
struct GameEvent {
    virtual ~GameEvent() = default;
    double priority = 0;  // the highest one settles the play
    int Type = 0;
    float Delay = 0;  // seconds of real time between the event and the play's result
};

// Collects events, highest priority first and equal ones in the order in which they came.
class GameEventsMNG {
public:
    static constexpr double MIN_FINISH_PRIORITY = 5;

    virtual ~GameEventsMNG() = default;

    virtual void InsertEvent(std::shared_ptr<GameEvent> event);
    void InsertEvent(std::shared_ptr<GameEvent> event, double priority);
    // Whether the first event is strong enough to settle the play.
    virtual bool EvaluateGameEvents() const;
    GameEvent* GetFirstOfType(int type) const;
    virtual void ClearQueue() { m_queue.clear(); }
    // Waits in game time, tells the kind of the event and clears the queue.
    engine::Task<> CallSubscribers(std::shared_ptr<GameEvent> event);

    engine::Event<int> OnResultCallback;  // the kind of the deciding event

protected:
    virtual void OnInsertEvent(GameEvent&) {}
    const std::vector<std::shared_ptr<GameEvent>>& Queue() const { return m_queue; }

private:
    static constexpr std::size_t MaxEvents = 32;
    std::vector<std::shared_ptr<GameEvent>> m_queue;
};

}  // namespace kickvane

#include "game/pitch/Basics/GameEventsMNG.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/tasks/Waits.h"

namespace kickvane {

void GameEventsMNG::InsertEvent(std::shared_ptr<GameEvent> event) {
    if (m_queue.size() >= MaxEvents) {
        engine::LogInfo("The play has too many events already; one of kind {} is left out", event->Type);
        return;
    }
    const auto place =
        std::ranges::find_if(m_queue, [&](const auto& other) { return other->priority < event->priority; });
    GameEvent& inserted = **m_queue.insert(place, std::move(event));
    OnInsertEvent(inserted);
}

void GameEventsMNG::InsertEvent(std::shared_ptr<GameEvent> event, double priority) {
    event->priority = priority;
    GameEventsMNG::InsertEvent(std::move(event));
}

bool GameEventsMNG::EvaluateGameEvents() const {
    return !m_queue.empty() && m_queue.front()->priority >= MIN_FINISH_PRIORITY;
}

GameEvent* GameEventsMNG::GetFirstOfType(int type) const {
    const auto found = std::ranges::find_if(m_queue, [type](const auto& event) { return event->Type == type; });
    return found == m_queue.end() ? nullptr : found->get();
}

engine::Task<> GameEventsMNG::CallSubscribers(std::shared_ptr<GameEvent> event) {
    co_await engine::Seconds(static_cast<double>(event->Delay));
    OnResultCallback(event->Type);
    ClearQueue();
}

}  // namespace kickvane

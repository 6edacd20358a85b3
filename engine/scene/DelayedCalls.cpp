#include "engine/scene/DelayedCalls.h"

#include <memory>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/scene/Component.h"

namespace engine {
namespace {

struct Call {
    Ref<Component> owner;
    double due = 0;
    float interval = 0;
    std::string key;
    std::function<void()> function;
};
std::vector<std::shared_ptr<Call>> g_calls;

template <typename Condition>
void EraseIf(Condition condition) {
    std::erase_if(g_calls, [&](const std::shared_ptr<Call>& call) {
        if (!condition(*call)) return false;
        call->owner = nullptr;  // it may be among those that are due right now
        return true;
    });
}

}  // namespace

void DelayedCalls::Add(Component* owner, float seconds, float interval, std::string key,
                       std::function<void()> function) {
    if (!owner->IsAlive()) return;
    const double due = Clock::Time() + seconds;
    g_calls.push_back(std::make_shared<Call>(Call{owner, due, interval, std::move(key), std::move(function)}));
}

void DelayedCalls::Cancel(const Component* owner, const std::string& key) {
    EraseIf([&](const Call& call) { return call.owner.Get() == owner && call.key == key; });
}

void DelayedCalls::CancelAll(const Component* owner) {
    EraseIf([&](const Call& call) { return call.owner.Get() == owner; });
}

void DelayedCalls::Run() {
    const double now = Clock::Time();
    std::vector<std::shared_ptr<Call>> due;
    for (const auto& call : g_calls)
        if (call->due <= now || !call->owner) due.push_back(call);
    if (due.empty()) return;
    std::ranges::stable_sort(due, {}, [](const auto& call) { return call->due; });
    for (const auto& call : due) {
        if (call->owner && call->interval > 0)
            call->due += call->interval;
        else
            std::erase(g_calls, call);
        if (call->owner) call->owner->Guarded(call->function);
    }
}

void DelayedCalls::Reset() { g_calls.clear(); }

}  // namespace engine

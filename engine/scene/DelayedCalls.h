#pragma once

#include <functional>
#include <string>

namespace engine {

class Component;

// Calls that components asked for later in game time.
class DelayedCalls {
public:
    static void Add(Component* owner, float seconds, float interval, std::string key, std::function<void()> function);
    static void Cancel(const Component* owner, const std::string& key);
    static void CancelAll(const Component* owner);
    // Makes the calls that are due, the earliest first.
    static void Run();
    static void Reset();
};

}  // namespace engine

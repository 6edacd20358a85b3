/*
 * Holds the callbacks of one request and runs them when its answer arrives: success or error
 * first, then completion. Self is the deriving class, so the setters return that type and its own
 * methods can end the chain. Callbacks are taken out before they run, which keeps a second answer
 * from running them again.
 */
#pragma once

#include <functional>
#include <string>
#include <utility>

namespace kickvane {

// A request to the mini-game platform: its callbacks are set one after the other, then it is sent. It answers once.
template <typename Self, typename... Answer>
class PlatformRequest {
public:
    using Success = std::function<void(Answer...)>;
    using Complete = std::function<void()>;
    using Error = std::function<void(int code, const std::string& text)>;

    Self& BuildSuccessCallback(Success callback) { return Set(m_success, std::move(callback)); }
    Self& BuildCompleteCallback(Complete callback) { return Set(m_complete, std::move(callback)); }
    Self& BuildErrorCallback(Error callback) { return Set(m_error, std::move(callback)); }

    void OnSuccess(Answer... answer) {
        // The callback is moved into a local first, so it may itself cause another answer without
        // being called twice. The request must still exist when it returns, because End uses it.
        if (const auto callback = std::exchange(m_success, {})) callback(std::move(answer)...);
        End();
    }
    void OnError(int code, const std::string& text) {
        if (const auto callback = std::exchange(m_error, {})) callback(code, text);
        End();
    }

private:
    template <typename Callback>
    Self& Set(Callback& own, Callback callback) {
        own = std::move(callback);
        // Valid only if Self derives from this very PlatformRequest.
        return static_cast<Self&>(*this);
    }
    void End() {
        // Everything is cleared before the completion callback runs. That callback can therefore
        // set new ones for another request, and no member is touched after it.
        const Complete callback = std::exchange(m_complete, {});
        m_success = {};
        m_error = {};
        if (callback) callback();
    }

    Success m_success;
    Complete m_complete;
    Error m_error;
};

}  // namespace kickvane

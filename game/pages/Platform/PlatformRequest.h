#pragma once

#include <functional>
#include <string>
#include <utility>

namespace kickvane {

using PlatformError = std::function<void(int code, const std::string& text)>;

// A request to the mini-game platform: its callbacks are set one after the other, then it is sent. It answers once.
template <typename Self, typename... Answer>
class PlatformRequest {
public:
    using Success = std::function<void(Answer...)>;
    using Complete = std::function<void()>;

    Self& BuildSuccessCallback(Success callback) { return Set(m_success, std::move(callback)); }
    Self& BuildCompleteCallback(Complete callback) { return Set(m_complete, std::move(callback)); }

    void OnSuccess(Answer... answer) {
        if (const auto callback = std::exchange(m_success, {})) callback(std::move(answer)...);
        End();
    }
    void OnError(int code, const std::string& text) {
        if (const auto callback = std::exchange(m_error, {})) callback(code, text);
        End();
    }

protected:
    template <typename Callback>
    Self& Set(Callback& own, Callback callback) {
        own = std::move(callback);
        return static_cast<Self&>(*this);
    }
    PlatformError m_error;

private:
    void End() {
        const Complete callback = std::exchange(m_complete, {});
        m_success = {};
        m_error = {};
        if (callback) callback();
    }

    Success m_success;
    Complete m_complete;
};

// The side bar calls it an error, the feed a failure.
template <typename Self, typename... Answer>
struct SideBarRequest : PlatformRequest<Self, Answer...> {
    Self& BuildErrorCallback(PlatformError callback) { return this->Set(this->m_error, std::move(callback)); }
};
template <typename Self, typename... Answer>
struct FeedRequest : PlatformRequest<Self, Answer...> {
    Self& BuildFailedCallback(PlatformError callback) { return this->Set(this->m_error, std::move(callback)); }
};

}  // namespace kickvane

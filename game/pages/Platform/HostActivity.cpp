#include "game/pages/Platform/HostActivity.h"

#include <optional>

#include "engine/host/Host.h"
#include "engine/scene/Runtime.h"
#include "engine/tasks/Waits.h"
#include "game/pages/Platform/ChannelSDKManager.h"
#include "game/pages/Platform/VideoDialog.h"
#include "game/system/Saving/BuildSettings.h"

namespace kickvane {
namespace {

struct Message {
    std::string name, text;
};

const bool g_resets = engine::Runtime::AddResetWork([] { HostActivity::Settings() = {}; });

std::optional<Message> AnswerTo(std::string_view method, const HostActivity::Behaviour& host) {
    const auto flag = [](bool value) { return value ? "true" : "false"; };
    if (method == "initSDK") return Message{"OnInitSuccess", host.channel};
    if (method == "startLogin") return Message{host.logsIn ? "OnLoginSuccess" : "OnLoginFail", ""};
    if (method == "isCanRate") return Message{"OnCanRateCallBack", flag(host.rates)};
    if (method == "rateToStore") return Message{"OnShowCommentCallBack", flag(host.rates)};
    return std::nullopt;
}

engine::Task<> Deliver(Message message, double delaySeconds) {
    co_await engine::RealSeconds(delaySeconds);
    if (ChannelSDKManager* manager = ChannelSDKManager::Instance()) manager->Receive(message.name, message.text);
}

}  // namespace

HostActivity::Behaviour& HostActivity::Settings() {
    static Behaviour behaviour;
    if (behaviour.channel.empty()) behaviour.channel = BuildSettings::Channel();
    return behaviour;
}

void HostActivity::Call(std::string_view method, int) {
    if (method == "quitGame") return engine::Host::Quit();
    const Behaviour& host = Settings();
    if (method == "showVideo" && host.answers)
        return VideoDialog::Show([](bool watched) {
            engine::Forget(Deliver({"VideoFinishCallBack", watched ? "1" : "0"}, 0), "the host activity");
        });
    if (const auto message = AnswerTo(method, host); message && host.answers)
        engine::Forget(Deliver(*message, host.delaySeconds), "the host activity");
}

}  // namespace kickvane

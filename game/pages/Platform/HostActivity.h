#pragma once

#include <string>
#include <string_view>

namespace kickvane {

// What surrounds the game in a channel's build. On the desktop nothing does, so this one answers in its place: each
// call names a method, and the answer comes a little later as a message to ChannelSDKManager. A video is a
// VideoDialog.
class HostActivity {
public:
    struct Behaviour {
        std::string channel;  // the build's; "false" can't be initialized
        bool logsIn = true;
        bool rates = false;  // there is no store that would take his rating
        bool answers = true;
        double delaySeconds = 0.05;
    };
    static Behaviour& Settings();

    // initSDK, startLogin, showVideo, rateToStore, isCanRate, quitGame, initAdSDK, initVideo
    static void Call(std::string_view method, int argument = 0);
};

}  // namespace kickvane

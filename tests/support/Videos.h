#pragma once

#include "engine/scene/SceneObject.h"
#include "game/pages/Platform/ChannelSDKManager.h"
#include "game/pages/Platform/HostActivity.h"
#include "game/system/Platform/OnlineParms.h"

// Rewarded videos that show nothing and end when the test says so.
class Videos {
public:
    Videos() {
        kickvane::HostActivity::Settings().answers = false;
        engine::SceneObject::Make("ChannelSDKManager")->Add<kickvane::ChannelSDKManager>();
    }
    void WatchToTheEnd() { kickvane::ChannelSDKManager::Required().Receive("VideoFinishCallBack", "1"); }
};

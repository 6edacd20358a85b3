#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/storage/Json.h"
#include "engine/tasks/Task.h"
#include "game/career/Player/UserProfileData.h"
#include "game/pages/Profile/TrophyCabinet.h"

namespace kickvane {

// The public profiles of ranked players.
class RankedProfile {
public:
    using Ptr = std::unique_ptr<UserProfileData>;

    // None when the service doesn't know him. The player's own id gives his own profile.
    static engine::Task<Ptr> Find(std::string id);
    static Ptr Read(const engine::Json& record);
    static std::vector<TrophyCabinet::Trophy> TrophiesOf(const UserProfileData& profile);
};

// The likes that the player gives: five a day, and one to each player, whom he follows from then on.
class ProfileLikes {
public:
    static bool CanLike(const std::string& id);
    static void Like(const UserProfileData& profile);
};

}  // namespace kickvane

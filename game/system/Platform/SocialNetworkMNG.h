#pragma once

#include <array>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"

namespace kickvane {

// The game's hooks into a social network, which isn't offered on this platform: nobody is ever logged in.
class SocialNetworkMNG : public engine::Component {
public:
    static constexpr std::array perms{"public_profile", "email", "user_friends", "user_games_activity"};
    inline static std::string AccessToken, ProfileID;
    inline static std::function<void()> settingsLoginCB;  // never called

    static bool IsLoggedIn() { return false; }
    static void LogIn() {}
    static void LogInSettings(std::function<void()> callback) { settingsLoginCB = std::move(callback); }
    static void Logout() {}
    static void InitializeSessionPaprams() {}
    static void ShareSocialWinCompetition() {}
    static void ShareSocialNewspaper() {}
    static void CacheFriends(const std::vector<std::string>& /*friends*/) {}
    static void AskForLike() {}
    static void OnHideApp(bool /*shown*/) {}
    static std::string GetURLToShare();
    static bool FalseShareSuccessIPhone(const std::string& /*postId*/) { return false; }  // only on that phone
    // The query for it; nothing is sent.
    static std::string GetProfilePicture(const std::string& userId, int width, int height);
};

struct PhotoNetworkMNG {
    static std::string IG_PAGE_ID();
    static void AskForLike() {}
};

}  // namespace kickvane

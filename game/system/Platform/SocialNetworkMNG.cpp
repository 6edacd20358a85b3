#include "game/system/Platform/SocialNetworkMNG.h"

#include "engine/core/Text.h"
#include "game/system/Saving/BuildSettings.h"

namespace kickvane {

ENGINE_LASTING(SocialNetworkMNG);

std::string SocialNetworkMNG::GetURLToShare() { return BuildSettings::SocialPage(); }

std::string PhotoNetworkMNG::IG_PAGE_ID() { return BuildSettings::PhotoPage(); }

std::string SocialNetworkMNG::GetProfilePicture(const std::string& userId, int width, int height) {
    return engine::format("{}?fields=picture.width({}).height({})", userId, width, height);
}

}  // namespace kickvane

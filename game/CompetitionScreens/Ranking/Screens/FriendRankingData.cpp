/*
 * Fills a ranking row with a friend's flag and picture. The flag is there at once, while the
 * picture is loaded on the side and appears when it arrives.
 */
#include "game/CompetitionScreens/Ranking/Screens/FriendRankingData.h"

#include "engine/ui/Sprite.h"
#include "engine/ui/TextureView.h"
#include "game/Persistence/BuildSettings.h"
#include "game/Platform/WebPicture.h"

namespace kickvane {

ENGINE_COMPONENT(FriendRankingData);

void FriendRankingData::Show(const RankedEntry& player, int place) {
    PlayerRankingData::Show(player, place);
    Find<engine::Sprite>("Container_Picture/Flag")->SetSprite(std::to_string(player.nation));
    if (!player.picture.empty()) Run(GetPictureFromSocialNetwork(player.picture));
}

// Takes the address by value, since the task can outlive the entry it came from.
engine::Task<> FriendRankingData::GetPictureFromSocialNetwork(std::string address) {
    auto photo = co_await WebPicture::Load(std::move(address), BuildSettings::RankingService());
    // Without a photo the container is not switched on here.
    if (!photo) co_return;
    Find<engine::TextureView>("Container_Picture/SocialNetwork_Picture")->SetTexture(std::move(photo));
    Child("Container_Picture")->SetActive(true);
}

}  // namespace kickvane

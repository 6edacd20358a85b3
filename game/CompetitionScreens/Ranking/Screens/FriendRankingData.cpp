#include "game/CompetitionScreens/Ranking/Screens/FriendRankingData.h"

#include "engine/graphics/Picture.h"
#include "engine/graphics/Texture.h"
#include "engine/net/Http.h"
#include "engine/ui/TextureView.h"

namespace kickvane {

ENGINE_COMPONENT(FriendRankingData);

void FriendRankingData::Show(const RankedEntry& player, int place) {
    PlayerRankingData::Show(player, place);
    // The address comes from outside: only a safe one.
    if (player.picture.starts_with("https://")) Run(GetPictureFromSocialNetwork(player.picture));
}

engine::Task<> FriendRankingData::GetPictureFromSocialNetwork(std::string address) {
    constexpr std::size_t LargestPhoto = 1 << 20;
    const engine::HttpReply reply = co_await engine::HttpGet(address);
    auto photo =
        reply.IsSuccess() && reply.body.size() <= LargestPhoto ? engine::Picture::Decode(reply.body) : std::nullopt;
    if (!photo) co_return;
    Find<engine::TextureView>("Container_Picture/SocialNetwork_Picture")
        ->SetTexture(engine::Texture::Make(std::move(*photo), address));
    Child("Container_Picture")->SetActive(true);
}

}  // namespace kickvane

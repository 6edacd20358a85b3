#include <cmath>

#include "engine/tasks/Waits.h"
#include "engine/ui/Page.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureView.h"
#include "game/pages/Ranking/PlayerRankingData.h"
#include "game/system/Platform/WebPicture.h"
#include "game/system/Saving/BuildSettings.h"

namespace kickvane {

void FriendRankingData::Show(const RankedEntry& player, int place) {
    PlayerRankingData::Show(player, place);
    Find<engine::Sprite>("Container_Picture/Flag")->SetSprite(std::to_string(player.nation));
    if (!player.picture.empty()) Run(GetPictureFromSocialNetwork(player.picture));
}

bool FriendRankingData::IsOnPage() const {
    const engine::Page* page = Object().IsActive() ? engine::Page::Of(Object()) : nullptr;
    return page && std::abs(page->ToPage(Object()).y) < page->SeenSize().y / 2;
}

engine::Task<> FriendRankingData::GetPictureFromSocialNetwork(std::string address) {
    constexpr int LongestSide = 128;
    // He may follow hundreds: the photo of a row is fetched when he gets there.
    co_await engine::Until([this] { return IsOnPage(); });
    auto photo = co_await WebPicture::Load(std::move(address), BuildSettings::RankingService(), LongestSide);
    if (!photo) co_return;
    Find<engine::TextureView>("Container_Picture/SocialNetwork_Picture")->SetTexture(std::move(photo));
    Child("Container_Picture")->SetActive(true);
}

}  // namespace kickvane

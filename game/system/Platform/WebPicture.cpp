#include "game/system/Platform/WebPicture.h"

#include <algorithm>

#include "engine/graphics/Picture.h"
#include "engine/net/Http.h"
#include "engine/tasks/Waits.h"

namespace kickvane {
namespace {

std::optional<engine::Picture> ReadPicture(const std::string& bytes, int kept) {
    constexpr int LongestSide = 2048;
    auto picture = engine::Picture::DecodeForeign(bytes, LongestSide);
    const int longest = picture ? std::max(picture->width, picture->height) : 0;
    if (longest <= kept) return picture;
    return picture->Resized(std::max(1, picture->width * kept / longest),
                            std::max(1, picture->height * kept / longest));
}

}  // namespace

engine::Task<std::shared_ptr<engine::Texture>> WebPicture::Load(std::string address, std::string service,
                                                                int longestSide) {
    constexpr std::size_t Largest = 1 << 20;
    if (address.starts_with("/") && !service.empty())
        address.insert(0, service);
    else if (!address.starts_with("https://"))
        co_return nullptr;
    engine::HttpReply reply = co_await engine::HttpGet(address, Largest);
    if (!reply.IsSuccess()) co_return nullptr;
    auto picture = co_await engine::OnWorker(
        [bytes = std::move(reply.body), longestSide] { return ReadPicture(bytes, longestSide); });
    co_return picture ? engine::Texture::Make(std::move(*picture), address) : nullptr;
}

}  // namespace kickvane

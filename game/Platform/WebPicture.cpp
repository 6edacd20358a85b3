/*
 * Loads a picture from the web as a texture: it checks the address, fetches and decodes, and gives
 * null when one of these fails.
 */
#include "game/Platform/WebPicture.h"

#include "engine/graphics/Picture.h"
#include "engine/graphics/Texture.h"
#include "engine/net/Http.h"
#include "engine/tasks/Waits.h"

namespace kickvane {

engine::Task<std::shared_ptr<engine::Texture>> WebPicture::Load(std::string address, std::string service) {
    constexpr std::size_t Largest = 1 << 20;
    constexpr int LongestSide = 2048;
    // "/a.png" gets the service put in front. Without a service it falls to the second test and is
    // refused, as it doesn't start with https.
    if (address.starts_with("/") && !service.empty())
        address.insert(0, service);
    else if (!address.starts_with("https://"))
        co_return nullptr;
    engine::HttpReply reply = co_await engine::HttpGet(address, Largest);
    if (!reply.IsSuccess()) co_return nullptr;
    // Decoding runs on a worker, and the bytes are moved into the closure so that they live as
    // long as it does.
    auto picture = co_await engine::OnWorker(
        [bytes = std::move(reply.body)] { return engine::Picture::DecodeForeign(bytes, LongestSide); });
    co_return picture ? engine::Texture::Make(std::move(*picture), address) : nullptr;
}

}  // namespace kickvane

#include "game/Platform/WebPicture.h"

#include "engine/graphics/Picture.h"
#include "engine/graphics/Texture.h"
#include "engine/net/Http.h"

namespace kickvane {

engine::Task<std::shared_ptr<engine::Texture>> WebPicture::Load(std::string address, std::string service) {
    constexpr std::size_t Largest = 1 << 20;
    if (address.starts_with("/") && !service.empty())
        address.insert(0, service);
    else if (!address.starts_with("https://"))
        co_return nullptr;
    const engine::HttpReply reply = co_await engine::HttpGet(address);
    auto picture =
        reply.IsSuccess() && reply.body.size() <= Largest ? engine::Picture::Decode(reply.body) : std::nullopt;
    co_return picture ? engine::Texture::Make(std::move(*picture), address) : nullptr;
}

}  // namespace kickvane

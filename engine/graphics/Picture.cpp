#include "engine/graphics/Picture.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <fstream>
#include <memory>

#include "engine/core/Log.h"
#include "engine/storage/Content.h"

namespace engine {
namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// The width that an SVG gives itself; 0 for other files.
float VectorWidth(std::string_view bytes) {
    const std::size_t start = bytes.substr(0, 1024).find("<svg");
    if (start == std::string_view::npos) return 0;
    const std::string_view head = bytes.substr(start, bytes.find('>', start) - start);
    const auto valueAfter = [&](std::string_view name) {
        const std::size_t at = head.find(name);
        return at == std::string_view::npos ? std::string_view() : head.substr(at + name.size());
    };
    if (const std::string_view width = valueAfter(" width=\""); !width.empty()) return std::strtof(width.data(), nullptr);
    const std::string_view box = valueAfter(" viewBox=\"");  // "0 0 640 480"
    char* end = const_cast<char*>(box.data());
    float value = 0;
    for (int i = 0; i < 3 && !box.empty(); ++i) value = std::strtof(end, &end);
    return value;
}

Picture FromSurface(SDL_Surface* surface) {
    const Surface plain(SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!plain) return {};
    Picture picture(plain->w, plain->h);
    for (int y = 0; y < plain->h; ++y)
        std::memcpy(picture.At(0, y), static_cast<char*>(plain->pixels) + std::ptrdiff_t(y) * plain->pitch,
                    std::size_t(plain->w) * 4);
    return picture;
}

}  // namespace

std::optional<Picture> Picture::Decode(std::string_view bytes, float scale) {
    SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    if (!file) return {};
    const float width = VectorWidth(bytes);
    const Surface surface(width > 0 ? IMG_LoadSizedSVG_RW(file, std::max(1, int(std::lround(width * scale))), 0)
                                    : IMG_Load_RW(file, 0),
                          SDL_FreeSurface);
    SDL_RWclose(file);
    if (!surface) return {};
    Picture picture = FromSurface(surface.get());
    return picture.width > 0 ? std::optional(std::move(picture)) : std::nullopt;
}

std::optional<Picture> Picture::Load(std::string_view address, float scale) {
    const std::optional<std::string> bytes = Content::Read(address, {".png", ".webp", ".svg", ".jpg"});
    if (!bytes) {
        LogError("there is no picture {}", address);
        return {};
    }
    std::optional<Picture> picture = Decode(*bytes, scale);
    if (!picture) LogError("the picture {} can't be read: {}", address, SDL_GetError());
    return picture;
}

std::string Picture::EncodePng() const {
    const Surface surface(
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(pixels.data()), width, height, 32, width * 4,
                                           SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    std::string bytes(pixels.size() + 65536, '\0');
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    if (!surface || !file || IMG_SavePNG_RW(surface.get(), file, 0) != 0) {
        if (file) SDL_RWclose(file);
        return {};
    }
    bytes.resize(static_cast<std::size_t>(SDL_RWtell(file)));
    SDL_RWclose(file);
    return bytes;
}

bool Picture::SavePng(const std::string& diskPath) const {
    const std::string bytes = EncodePng();
    std::ofstream file(diskPath, std::ios::binary);
    file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    return !bytes.empty() && file.good();
}

Picture Picture::Resized(int newWidth, int newHeight) const {
    Picture result(newWidth, newHeight);
    const float stepX = float(width) / float(newWidth), stepY = float(height) / float(newHeight);
    for (int y = 0; y < newHeight; ++y)
        for (int x = 0; x < newWidth; ++x) {
            // The mean of the covered pixels, weighted by alpha so that clear ones don't darken the rim.
            const int left = int(float(x) * stepX), top = int(float(y) * stepY);
            const int right = std::clamp(int(std::ceil(float(x + 1) * stepX)), left + 1, width);
            const int bottom = std::clamp(int(std::ceil(float(y + 1) * stepY)), top + 1, height);
            unsigned sum[4] = {};
            for (int row = top; row < bottom; ++row)
                for (int column = left; column < right; ++column) {
                    const std::uint8_t* pixel = At(column, row);
                    for (int i = 0; i < 3; ++i) sum[i] += unsigned(pixel[i]) * pixel[3];
                    sum[3] += pixel[3];
                }
            std::uint8_t* out = result.At(x, y);
            for (int i = 0; i < 3 && sum[3] > 0; ++i) out[i] = std::uint8_t(sum[i] / sum[3]);
            out[3] = std::uint8_t(sum[3] / unsigned((right - left) * (bottom - top)));
        }
    return result;
}

Picture Picture::Cut(int x, int y, int cutWidth, int cutHeight) const {
    Picture result(cutWidth, cutHeight);
    for (int row = 0; row < cutHeight; ++row)
        std::memcpy(result.At(0, row), At(x, y + row), std::size_t(cutWidth) * 4);
    return result;
}

}  // namespace engine

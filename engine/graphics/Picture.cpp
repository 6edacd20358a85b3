#include "engine/graphics/Picture.h"

#include <SDL_image.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <fstream>
#include <memory>

namespace engine {
namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Of any picture: a file of a few bytes may claim more pixels than there is memory.
constexpr int LongestSide = 4096;

// By hand for the usual kinds of file, since the library takes longer to convert them than to unpack them.
Picture FromSurface(SDL_Surface* surface) {
    const std::uint32_t kind = surface->format->format;
    if (SDL_HasColorKey(surface) ||
        (kind != SDL_PIXELFORMAT_RGBA32 && kind != SDL_PIXELFORMAT_RGB24 && kind != SDL_PIXELFORMAT_INDEX8)) {
        const Surface plain(SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
        if (plain) SDL_SetColorKey(plain.get(), SDL_FALSE, 0);
        return plain ? FromSurface(plain.get()) : Picture();
    }
    std::array<SDL_Color, 256> colors{};
    if (const SDL_Palette* palette = surface->format->palette)
        std::copy_n(palette->colors, std::min(palette->ncolors, 256), colors.begin());
    const auto width = static_cast<std::size_t>(surface->w);
    Picture picture;  // with room that nobody clears first
    picture.width = surface->w;
    picture.height = surface->h;
    picture.pixels.resize(width * std::size_t(surface->h) * 4);
    for (int y = 0; y < surface->h; ++y) {
        const auto* from = static_cast<const std::uint8_t*>(surface->pixels) + std::ptrdiff_t(y) * surface->pitch;
        std::uint8_t* to = picture.At(0, y);
        if (kind == SDL_PIXELFORMAT_RGBA32) {
            std::memcpy(to, from, width * 4);
        } else if (kind == SDL_PIXELFORMAT_INDEX8) {
            for (std::size_t x = 0; x < width; ++x) std::memcpy(to + x * 4, &colors[from[x]], 4);
        } else {
            for (std::size_t x = 0; x < width; ++x) {
                std::memcpy(to + x * 4, from + x * 3, 3);
                to[x * 4 + 3] = 255;
            }
        }
    }
    return picture;
}

// Clear pixels take the colour of their neighbours: black ones would darken the rim when the picture is drawn smaller.
void SpreadColors(Picture& picture) {
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            if (picture.At(x, y)[3] != 0) continue;
            int sum[3] = {}, count = 0;
            for (int row = std::max(0, y - 1); row <= std::min(picture.height - 1, y + 1); ++row)
                for (int column = std::max(0, x - 1); column <= std::min(picture.width - 1, x + 1); ++column) {
                    const std::uint8_t* pixel = picture.At(column, row);
                    if (pixel[3] == 0) continue;
                    for (int i = 0; i < 3; ++i) sum[i] += pixel[i];
                    ++count;
                }
            for (int i = 0; i < 3 && count > 0; ++i) picture.At(x, y)[i] = std::uint8_t(sum[i] / count);
        }
}

std::optional<Picture> DecodeVector(std::string_view bytes, float scale) {
    const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> drawing(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(bytes.data()), bytes.size(), nullptr),
        g_object_unref);
    double width = 0, height = 0;
    if (!drawing) return {};
    if (!rsvg_handle_get_intrinsic_size_in_pixels(drawing.get(), &width, &height)) {
        gboolean hasBox = FALSE;
        RsvgRectangle box{};
        rsvg_handle_get_intrinsic_dimensions(drawing.get(), nullptr, nullptr, nullptr, nullptr, &hasBox, &box);
        width = box.width;
        height = box.height;
    }
    if (!(std::max(width, height) * scale <= LongestSide)) return {};
    Picture picture(std::max(1, int(std::lround(width * scale))), std::max(1, int(std::lround(height * scale))));
    const int stride = picture.width * 4;
    const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
        cairo_image_surface_create_for_data(picture.pixels.data(), CAIRO_FORMAT_ARGB32, picture.width, picture.height,
                                            stride),
        cairo_surface_destroy);
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> cairo(cairo_create(surface.get()), cairo_destroy);
    const RsvgRectangle page{0, 0, double(picture.width), double(picture.height)};
    if (!rsvg_handle_render_document(drawing.get(), cairo.get(), &page, nullptr)) return {};
    cairo_surface_flush(surface.get());
    // Cairo keeps blue first and colours multiplied by their alpha.
    for (std::size_t i = 0; i < picture.pixels.size(); i += 4) {
        std::uint8_t* pixel = &picture.pixels[i];
        std::swap(pixel[0], pixel[2]);
        if (pixel[3] == 0 || pixel[3] == 255) continue;
        for (int c = 0; c < 3; ++c) pixel[c] = std::uint8_t(std::min(255, (pixel[c] * 255 + pixel[3] / 2) / pixel[3]));
    }
    SpreadColors(picture);
    return picture;
}

enum class Order { HighFirst, LowFirst };
unsigned Number(std::string_view bytes, std::size_t place, std::size_t count, Order order = Order::HighFirst) {
    unsigned value = 0;
    for (std::size_t i = 0; i < count && place + count <= bytes.size(); ++i)
        value = value << 8 | std::uint8_t(bytes[place + (order == Order::HighFirst ? i : count - 1 - i)]);
    return value;
}

struct Size {
    unsigned width = 0, height = 0;
};

// What a PNG, JPEG or WebP file says of itself; none for others and for what a small file can make dear: large WebP
// without loss, and the kind of JPEG that nobody uses, of which 100 KB can take half a minute.
Size ReadSize(std::string_view bytes) {
    if (bytes.starts_with("\x89PNG"))  // something else before its header would tell another size
        return bytes.substr(0, 16).ends_with("IHDR") ? Size{Number(bytes, 16, 4), Number(bytes, 20, 4)} : Size{};
    if (bytes.starts_with("RIFF")) {
        const std::string_view kind = bytes.substr(std::min<std::size_t>(12, bytes.size()), 4);
        const auto number = [&](std::size_t place, std::size_t count) {
            return Number(bytes, place, count, Order::LowFirst);
        };
        if (kind == "VP8 ") return {number(26, 2) & 0x3FFF, number(28, 2) & 0x3FFF};
        Size size;
        if (kind == "VP8X") size = {number(24, 3) + 1, number(27, 3) + 1};
        if (kind == "VP8L") size = {(number(21, 4) & 0x3FFF) + 1, (number(21, 4) >> 14 & 0x3FFF) + 1};
        // Without loss, as an alpha channel always is, each 4x4 pixels can ask for tables of 6 KB.
        return std::uint64_t(size.width) * size.height <= 512 * 512 ? size : Size{};
    }
    if (!bytes.starts_with("\xFF\xD8")) return {};
    // Segments, up to the one that describes the picture. Most have a length behind their mark.
    for (std::size_t place = 2; (place = bytes.find('\xFF', place)) < bytes.size();) {
        const unsigned mark = Number(bytes, place + 1, 1);
        const bool isPicture = mark >= 0xC0 && mark <= 0xCF && mark != 0xC4 && mark != 0xC8 && mark != 0xCC;
        if (isPicture && mark > 0xC8) return {};  // in arithmetic coding
        if (isPicture) return {Number(bytes, place + 7, 2), Number(bytes, place + 5, 2)};
        const bool isFilling = mark == 0xFF, isAlone = mark <= 1 || (mark >= 0xD0 && mark <= 0xD7);
        place += isFilling ? 1 : isAlone ? 2 : 2 + std::max(2U, Number(bytes, place + 2, 2));
    }
    return {};
}

// Texts and colour profiles in a PNG of 1 MB can unpack to 1 GB. What may be left out begins with a small letter.
std::string DropExtras(std::string_view png) {
    std::string kept(png.substr(0, 8));
    for (std::size_t place = 8; place + 8 <= png.size(); place += std::size_t(12) + Number(png, place, 4)) {
        const std::string_view part = png.substr(place, std::size_t(12) + Number(png, place, 4)),
                               kind = part.substr(4, 4);
        if (kind[0] < 'a' || kind == "tRNS") kept += part;
    }
    return kept;
}

std::optional<Picture> DecodePixels(std::string_view bytes) {
    SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    if (!file) return {};
    // By its first bytes, as ReadSize knows it: left to choose, the library also draws an SVG behind them.
    auto* load = bytes.starts_with("\x89PNG") ? IMG_LoadPNG_RW
                 : bytes.starts_with("RIFF")  ? IMG_LoadWEBP_RW
                                              : IMG_LoadJPG_RW;
    const Surface surface(load(file), SDL_FreeSurface);
    SDL_RWclose(file);
    if (!surface) return {};
    Picture picture = FromSurface(surface.get());
    return picture.width > 0 ? std::optional(std::move(picture)) : std::nullopt;
}

}  // namespace

Picture::Picture(int width, int height) : width(width), height(height), pixels(std::size_t(width) * height * 4) {
    if (!pixels.empty()) std::memset(pixels.data(), 0, pixels.size());
}

std::optional<Picture> Picture::Decode(std::string_view bytes, float scale) {
    return IsDrawing(bytes) ? DecodeVector(bytes, scale) : DecodeForeign(bytes, LongestSide);
}

std::optional<Picture> Picture::DecodeForeign(std::string_view bytes, int longestSide) {
    const Size size = ReadSize(bytes);
    const auto longest = static_cast<unsigned>(longestSide);
    if (size.width == 0 || size.height == 0 || size.width > longest || size.height > longest) return {};
    constexpr std::uint64_t MostPixels = 50'000'000;  // of all steps that a JPEG may come in: real ones have about ten
    if (CountPixels(bytes) > MostPixels) return {};
    return DecodePixels(bytes.starts_with("\x89PNG") ? DropExtras(bytes) : bytes);
}

std::uint64_t Picture::CountPixels(std::string_view bytes) {
    const Size size = ReadSize(bytes);
    const bool isJpeg = bytes.starts_with("\xFF\xD8");
    std::uint64_t steps = isJpeg ? 0 : 1;
    for (std::size_t place = 0; isJpeg && (place = bytes.find("\xFF\xDA", place)) < bytes.size(); ++place) ++steps;
    return steps * size.width * size.height;
}

std::string Picture::EncodePng() const {
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(pixels.data()), width, height,
                                                             32, width * 4, SDL_PIXELFORMAT_RGBA32),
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
    for (int row = 0; row < cutHeight; ++row) std::memcpy(result.At(0, row), At(x, y + row), std::size_t(cutWidth) * 4);
    return result;
}

}  // namespace engine

#include "engine/graphics/Channels.h"

#include <zstd.h>

#include <algorithm>
#include <atomic>
#include <bit>
#include <cstring>
#include <utility>

#include "engine/core/Log.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Content.h"

namespace engine {
namespace {

// Before the packed bytes, which hold each row as its difference to the one above.
struct PackedHead {
    static constexpr std::array<char, 4> Mark{'K', 'V', 'P', '1'};
    std::array<char, 4> mark = Mark;
    std::uint16_t width = 0, height = 0;
    std::uint8_t count = 0;
    std::array<std::uint8_t, 4> from{};
};

// Of the pictures that the current frame has read. A few bytes from a content server can ask for any number of large
// ones, also of broken ones, which take as long and no memory.
std::atomic<std::uint64_t> g_pixels = 0;
const bool g_counts = Runtime::AddWork(FramePoint::Input, [] { g_pixels = 0; });

bool MayRead(std::uint64_t pixels) {
    constexpr std::uint64_t Most = 50'000'000;  // more than a start and two matches: a frame may take that long
    const bool mayRead = pixels <= Most && g_pixels.fetch_add(pixels) + pixels <= Most;
    if (!mayRead) LogError("too many pictures are read at once");
    return mayRead;
}

std::optional<Channels> Unpack(std::string_view bytes) {
    PackedHead head;
    std::memcpy(&head, bytes.data(), sizeof(head));
    if (!MayRead(std::uint64_t(head.width) * head.height)) return {};
    const std::string_view packed = bytes.substr(sizeof(head));
    const std::size_t row = std::size_t(head.width) * head.count, size = row * head.height;
    const auto isKnown = [&](std::uint8_t from) {
        return from < head.count || from == Channels::Empty || from == Channels::Full;
    };
    constexpr std::size_t Largest = 16 << 20;  // 2048 pixels wide and high, in colour
    if (size > Largest || (head.count != 1 && head.count != 2 && head.count != 4) ||
        !std::ranges::all_of(head.from, isKnown) || ZSTD_getFrameContentSize(packed.data(), packed.size()) != size)
        return {};
    Channels result{.width = head.width, .height = head.height, .count = head.count};
    std::ranges::copy(head.from, result.from.begin());
    result.bytes.resize(size);
    if (ZSTD_decompress(result.bytes.data(), size, packed.data(), packed.size()) != size) return {};
    for (std::size_t start = row; start < size; start += row) {  // two rows at a time can be added many bytes at once
        std::uint8_t* const to = result.bytes.data() + start;
        const std::uint8_t* const above = to - row;
        for (std::size_t i = 0; i < row; ++i) to[i] = std::uint8_t(to[i] + above[i]);
    }
    return result;
}

}  // namespace

std::string Channels::Pack() const {
    constexpr int Level = 9;  // higher ones take ten times as long and save a twentieth
    const std::size_t row = std::size_t(width) * std::size_t(count);
    Pixels rows = bytes;
    for (std::size_t i = row; i < bytes.size(); ++i) rows[i] = std::uint8_t(bytes[i] - bytes[i - row]);
    PackedHead head{.width = std::uint16_t(width), .height = std::uint16_t(height), .count = std::uint8_t(count)};
    std::ranges::copy(from, head.from.begin());
    std::string packed(sizeof(head) + ZSTD_compressBound(rows.size()), '\0');
    std::memcpy(packed.data(), &head, sizeof(head));
    packed.resize(sizeof(head) + ZSTD_compress(packed.data() + sizeof(head), packed.size() - sizeof(head), rows.data(),
                                               rows.size(), Level));
    return packed;
}

std::optional<Channels> Channels::Decode(std::string_view bytes, float scale) {
    constexpr std::string_view Mark(PackedHead::Mark.data(), PackedHead::Mark.size());
    if (bytes.size() > sizeof(PackedHead) && bytes.starts_with(Mark)) return Unpack(bytes);
    return MayRead(Picture::CountPixels(bytes)) ? Picture::Decode(bytes, scale).transform(&Channels::Fewest)
                                                : std::nullopt;
}

const std::vector<std::string>& Channels::FileEndings() {
    static const std::vector<std::string> endings{".pixels", ".png", ".webp", ".svg", ".jpg"};
    return endings;
}

std::optional<Channels> Channels::Load(std::string_view address, float scale) {
    const std::optional<std::string> bytes = Content::Read(address, FileEndings());
    if (!bytes) {
        LogError("there is no picture {}", address);
        return {};
    }
    LogDebug("the picture {} is read", address);
    std::optional<Channels> pixels = Decode(*bytes, scale);
    if (!pixels) LogError("the picture {} can't be read", address);
    return pixels;
}

namespace {

// Sixteen bytes at once, as eight products of two bytes or four pixels.
using Products = std::uint16_t __attribute__((vector_size(16)));
using FourPixels = std::uint32_t __attribute__((vector_size(16)));

// By 255 and rounded.
Products Divided(Products products) {
    products += 128;
    return (products + (products >> 8)) >> 8;
}

template <typename Piece, typename Change>
void ChangeAll(Pixels& bytes, Change change) {
    const auto changeSome = [&](std::size_t start, std::size_t size) {
        Piece piece{};
        std::memcpy(&piece, bytes.data() + start, size);
        piece = change(piece);
        std::memcpy(bytes.data() + start, &piece, size);
    };
    std::size_t start = 0;
    for (; start + sizeof(Piece) <= bytes.size(); start += sizeof(Piece)) changeSome(start, sizeof(Piece));
    if (start < bytes.size()) changeSome(start, bytes.size() - start);
}

}  // namespace

void Channels::Premultiply() {
    const int alpha = from[3];
    if (alpha == Full) return;
    if (alpha == Empty || std::ranges::count(from, alpha) > 1) {  // a colour that is the same as alpha can't stay so
        Picture all(width, height);
        for (int y = 0; y < height; ++y) CopyRow(y, all.At(0, y));
        *this = All(std::move(all));
        return Premultiply();
    }
    if (count == 4) {
        ChangeAll<FourPixels>(bytes, [](FourPixels pixels) {
            const FourPixels opacity = pixels >> 24;
            const auto twice = Products(opacity | opacity << 16);
            const Products redAndBlue = Divided(Products(pixels & 0xFF00FF) * twice);
            const Products greenAndAlpha = Divided(Products((pixels >> 8 & 0xFF) | 0xFF0000) * twice);
            return FourPixels(redAndBlue) | FourPixels(greenAndAlpha) << 8;
        });
    } else if (count == 2) {
        const int colour = alpha == 0 ? 8 : 0, opacity = 8 - colour;
        ChangeAll<Products>(bytes, [=](Products pixels) {
            const Products opacities = pixels >> opacity & 0xFF;
            return Divided((pixels >> colour & 0xFF) * opacities) << colour | opacities << opacity;
        });
    }
    std::ranges::replace(from, int(Full), alpha);
}

void Channels::CopyRow(int y, std::uint8_t* to) const {
    const auto each = static_cast<std::size_t>(count);
    const std::uint8_t* next = bytes.data() + std::size_t(y) * std::size_t(width) * each;
    if (count == 4) {
        std::memcpy(to, next, std::size_t(width) * 4);
        return;
    }
    std::array<std::uint8_t, 6> values{};
    values[Full] = 255;
    for (int x = 0; x < width; ++x, next += each) {
        for (std::size_t i = 0; i < each; ++i) values[i] = next[i];
        for (const int channel : from) *to++ = values[std::size_t(channel)];
    }
}

Channels Channels::All(Picture picture) {
    return {.width = picture.width, .height = picture.height, .bytes = std::move(picture.pixels)};
}

Channels Channels::Fewest(Picture picture) {
    // A byte for each channel: the bits that are set somewhere, clear somewhere, and unlike those of the channel
    // that lies 1, 2 and 3 further on.
    std::uint32_t set = 0, clear = 0;
    std::array<std::uint32_t, 3> unlike{};
    const std::size_t pixels = picture.pixels.size() / 4;
    const std::uint8_t* const all = picture.pixels.data();
    for (std::size_t i = 0; i < pixels; ++i) {
        std::uint32_t pixel = 0;
        std::memcpy(&pixel, all + i * 4, 4);
        set |= pixel;
        clear |= ~pixel;
        unlike[0] |= pixel ^ (pixel >> 8);
        unlike[1] |= pixel ^ (pixel >> 16);
        unlike[2] |= pixel ^ (pixel >> 24);
    }
    static_assert(std::endian::native == std::endian::little);
    const auto isNever = [](std::uint32_t bits, std::size_t channel) { return (bits >> (channel * 8) & 255) == 0; };

    Channels result{.width = picture.width, .height = picture.height};
    std::vector<std::size_t> kept;
    for (std::size_t channel = 0; channel < 4; ++channel) {
        std::size_t twin = 0;
        while (twin < channel && !isNever(unlike[channel - twin - 1], twin)) ++twin;
        if (isNever(set, channel)) {
            result.from[channel] = Empty;
        } else if (isNever(clear, channel)) {
            result.from[channel] = Full;
        } else if (twin < channel) {
            result.from[channel] = result.from[twin];
        } else {
            result.from[channel] = static_cast<int>(kept.size());
            kept.push_back(channel);
        }
    }
    if (kept.empty() || kept.size() > 2) return All(std::move(picture));  // chips keep three channels as four

    const std::size_t count = kept.size();
    result.count = static_cast<int>(count);
    result.bytes.resize(pixels * count);
    for (std::size_t place = 0; place < count; ++place) {
        const std::uint8_t* source = all + kept[place];
        std::uint8_t* target = result.bytes.data() + place;
        for (std::size_t i = 0; i < pixels; ++i) target[i * count] = source[i * 4];
    }
    return result;
}

}  // namespace engine

#include "engine/graphics/Atlas.h"

#include <algorithm>
#include <vector>

#include "engine/scene/Runtime.h"

namespace engine {
namespace {

// All that a usual menu shows fits on one page: every change of page would end a batch.
constexpr int PageSize = 3072, Levels = 2;
constexpr int Grid = 1 << Levels;  // places lie on this grid, so that the smaller copies are exact
constexpr int MostPages = 2;
constexpr int LargestSide = 480;  // a few larger ones would fill a page

// Shelves: rows of the same height, filled from the left.
struct Page {
    struct Shelf {
        int y, height, used;
    };
    std::shared_ptr<Texture> texture;
    std::vector<Shelf> shelves;
    int used = 0;

    bool Place(int width, int height, int& x, int& y) {
        Shelf* best = nullptr;
        for (Shelf& shelf : shelves)
            if (shelf.height >= height && shelf.height <= height + height / 4 + Grid && shelf.used + width <= PageSize)
                if (!best || shelf.height < best->height) best = &shelf;
        if (!best) {
            if (used + height > PageSize) return false;
            best = &shelves.emplace_back(Shelf{used, height, 0});
            used += height;
        }
        x = best->used;
        y = best->y;
        best->used += width;
        return true;
    }
};

std::vector<Page> g_pages;
int g_generation = 0;
bool g_full = false;

const bool g_added = Runtime::AddWork(FramePoint::Input, [] {
    if (g_full) Atlas::Empty();
});

int RoundUp(int size) { return (size + Grid - 1) / Grid * Grid; }

// With alpha multiplied in and the rim repeated over the border on all sides.
Picture WithBorder(const Picture& picture, int width, int height) {
    Picture result(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const std::uint8_t* from =
                picture.At(std::clamp(x - Grid, 0, picture.width - 1), std::clamp(y - Grid, 0, picture.height - 1));
            std::uint8_t* to = result.At(x, y);
            for (int i = 0; i < 3; ++i) to[i] = std::uint8_t((from[i] * from[3] + 127) / 255);
            to[3] = from[3];
        }
    return result;
}

Picture Half(const Picture& picture) {
    Picture result(picture.width / 2, picture.height / 2);
    for (int y = 0; y < result.height; ++y)
        for (int x = 0; x < result.width; ++x)
            for (int i = 0; i < 4; ++i)
                result.At(x, y)[i] =
                    std::uint8_t((picture.At(x * 2, y * 2)[i] + picture.At(x * 2 + 1, y * 2)[i] +
                                  picture.At(x * 2, y * 2 + 1)[i] + picture.At(x * 2 + 1, y * 2 + 1)[i] + 2) /
                                 4);
    return result;
}

}  // namespace

Region Atlas::Add(const Picture& picture) {
    if (picture.width <= 0 || picture.height <= 0) return {Texture::White()};
    const int width = RoundUp(picture.width + 2 * Grid), height = RoundUp(picture.height + 2 * Grid);
    if (width > LargestSide || height > LargestSide) return {Texture::Make(picture, "a large picture")};
    int x = 0, y = 0;
    if (g_pages.empty() || !g_pages.back().Place(width, height, x, y)) {
        g_full = static_cast<int>(g_pages.size()) >= MostPages;
        g_pages.push_back({Texture::MakeAtlasPage(PageSize, Levels)});
        g_pages.back().Place(width, height, x, y);
    }
    Texture& texture = *g_pages.back().texture;
    Picture copy = WithBorder(picture, width, height);
    for (int level = 0; level <= Levels; ++level) {
        texture.UpdateLevel(level, x >> level, y >> level, copy);
        if (level < Levels) copy = Half(copy);
    }
    const auto part = [](int pixel) { return static_cast<float>(pixel) / PageSize; };
    return {g_pages.back().texture,
            {part(x + Grid), part(y + Grid)},
            {part(x + Grid + picture.width), part(y + Grid + picture.height)}};
}

int Atlas::Generation() { return g_generation; }

void Atlas::Empty() {
    if (g_pages.empty()) return;
    g_pages.clear();
    g_full = false;
    ++g_generation;
}

}  // namespace engine

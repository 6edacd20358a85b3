#include "engine/graphics/Atlas.h"

#include <algorithm>
#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "engine/graphics/Demand.h"
#include "engine/graphics/Gl.h"
#include "engine/scene/Runtime.h"

namespace engine {

struct Atlas::Entry {
    Region region;
    int width = 0, height = 0;  // of the picture
    int x = 0, y = 0;           // where its border begins
    bool isAlone = false;       // on a texture of its own
    Demand demand;
};

namespace {

constexpr int Levels = 2;
constexpr int Grid = 1 << Levels;  // places lie on this grid, so that the smaller copies are exact
constexpr int LargestSide = 320;   // larger ones are mostly masks, which take less room alone
// Every change of page ends a batch, so the first has room for a usual menu. What doesn't fit goes onto low ones until
// the atlas is tidied.
constexpr int PageWidth = 2048, FirstHeight = 1536, LowHeight = 512, MostHeight = 4096;
constexpr int MostRows = 10240;  // of all pages together

int RoundUp(int size) { return (size + Grid - 1) / Grid * Grid; }
int WithBorders(int size) { return RoundUp(size + 2 * Grid); }

// Filled from the top: each picture goes where it comes to lie highest.
class Page {
public:
    std::shared_ptr<Texture> texture;

    bool Place(Atlas::Entry& entry, int height) {
        const int width = WithBorders(entry.width);
        std::optional<Step> best;
        for (auto step = m_steps.begin(); step != m_steps.end() && step->x + width <= PageWidth; ++step) {
            int y = 0;
            for (auto next = step; next != m_steps.end() && next->x < step->x + width; ++next) y = std::max(y, next->y);
            if (!best || y < best->y) best = Step{step->x, y};
        }
        if (!best || best->y + WithBorders(entry.height) > height) return false;
        entry.x = best->x;
        entry.y = best->y;
        const auto first = std::ranges::lower_bound(m_steps, entry.x, {}, &Step::x);
        const auto last = std::ranges::upper_bound(m_steps, entry.x + width, {}, &Step::x);
        const Step after{entry.x + width, (last - 1)->y};
        m_steps.insert(m_steps.erase(first, last), {{entry.x, entry.y + WithBorders(entry.height)}, after});
        return true;
    }
    int UsedHeight() const { return std::ranges::max(m_steps, {}, &Step::y).y; }

private:
    // From x to the next step, all above y is taken.
    struct Step {
        int x, y;
    };
    std::vector<Step> m_steps{{0, 0}};
};

std::vector<Page> g_pages;
std::vector<std::shared_ptr<Atlas::Entry>> g_entries;
int g_generation = 0;

const bool g_added = Runtime::AddWork(FramePoint::Input, [] {
    int rows = 0;
    for (const Page& page : g_pages) rows += page.texture->Height();
    if (rows > MostRows) Atlas::Empty();
});

// With alpha multiplied in and the rim repeated over the border on all sides.
Picture Premultiplied(const Picture& picture, int border, int width, int height) {
    Picture result(width, height);
    for (int y = 0; y < height; ++y) {
        const std::uint8_t* row = picture.At(0, std::clamp(y - border, 0, picture.height - 1));
        std::uint8_t* to = result.At(0, y);
        for (int x = 0; x < width; ++x, to += 4) {
            const std::uint8_t* from = row + std::ptrdiff_t(std::clamp(x - border, 0, picture.width - 1)) * 4;
            for (int i = 0; i < 3; ++i) to[i] = std::uint8_t((from[i] * from[3] + 127) / 255);
            to[3] = from[3];
        }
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

// To its place on the page, with the smaller copies.
void Atlas::Put(Entry& entry, Picture bordered, const std::shared_ptr<Texture>& page) {
    for (int level = 0; level <= Levels; ++level) {
        page->Update(entry.x >> level, entry.y >> level, bordered, level);
        if (level < Levels) bordered = Half(bordered);
    }
    const auto part = [&](int x, int y) {
        return Vector2{float(entry.x + Grid + x) / PageWidth, float(entry.y + Grid + y) / float(page->Height())};
    };
    entry.region = {page, part(0, 0), part(entry.width, entry.height)};
}

const Region* Atlas::Ticket::Use() const {
    const std::shared_ptr<Entry> entry = m_entry.lock();
    if (!entry) return nullptr;
    entry->demand.Note();
    return &entry->region;
}

Atlas::Ticket Atlas::Add(const Picture& picture) {
    Entry& entry = *g_entries.emplace_back(std::make_shared<Entry>());
    entry.width = picture.width;
    entry.height = picture.height;
    entry.isAlone = std::max(entry.width, entry.height) > LargestSide || picture.pixels.empty();
    if (entry.isAlone) {
        entry.region = {Texture::MakePremultiplied(Premultiplied(picture, 0, entry.width, entry.height))};
    } else {
        auto page = std::ranges::find_if(g_pages, [&](Page& one) { return one.Place(entry, one.texture->Height()); });
        if (page == g_pages.end()) {
            const int height = g_pages.empty() ? FirstHeight : LowHeight;
            page = g_pages.emplace(page);
            page->texture = Texture::MakeAtlasPage(PageWidth, height, Levels);
            page->Place(entry, height);
        }
        Put(entry, Premultiplied(picture, Grid, WithBorders(entry.width), WithBorders(entry.height)), page->texture);
    }
    Ticket ticket;
    ticket.m_entry = g_entries.back();
    return ticket;
}

int Atlas::Generation() { return g_generation; }

// Textures are freed outright here and in Empty, since hidden widgets hold on to those that they drew last.
void Atlas::Tidy() {
    const auto drop = [](bool alone) {
        return std::erase_if(g_entries, [&](const std::shared_ptr<Entry>& entry) {
            if (entry->isAlone != alone || entry->demand.IsAnywhere()) return false;
            if (alone) entry->region.texture->Free();
            return true;
        });
    };
    if (drop(true) > 0) ++g_generation;
    if (g_pages.empty() || !gl::IsReady()) return;
    int wantedPixels = 0;
    for (const auto& entry : g_entries)
        if (!entry->isAlone && entry->demand.IsAnywhere())
            wantedPixels += WithBorders(entry->width) * WithBorders(entry->height);
    const int height = g_pages.front().texture->Height();
    if (g_pages.size() == 1 && (height == FirstHeight || height - wantedPixels / PageWidth < 2 * LowHeight)) return;

    drop(false);
    ++g_generation;
    std::ranges::stable_sort(g_entries, std::greater(), &Entry::height);
    std::map<const Entry*, Picture> pictures;
    for (const Page& page : std::exchange(g_pages, {})) {
        const Picture all = page.texture->Read();
        page.texture->Free();
        for (const auto& entry : g_entries)
            if (entry->region.texture == page.texture)
                pictures[entry.get()] =
                    all.Cut(entry->x, entry->y, WithBorders(entry->width), WithBorders(entry->height));
    }
    Page& page = g_pages.emplace_back();
    std::erase_if(g_entries, [&](const auto& entry) { return !entry->isAlone && !page.Place(*entry, MostHeight); });
    constexpr int RowsToGrow = 256;
    page.texture =
        Texture::MakeAtlasPage(PageWidth, std::clamp(page.UsedHeight() + RowsToGrow, FirstHeight, MostHeight), Levels);
    for (const auto& entry : g_entries)
        if (!entry->isAlone) Put(*entry, std::move(pictures[entry.get()]), page.texture);
}

void Atlas::Empty() {
    if (g_entries.empty()) return;
    for (const auto& entry : std::exchange(g_entries, {})) entry->region.texture->Free();
    g_pages.clear();
    ++g_generation;
}

}  // namespace engine

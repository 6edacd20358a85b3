#include "engine/graphics/Atlas.h"

#include <algorithm>
#include <cstring>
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
    bool rests = false;         // by itself
    Demand demand;
};

namespace {

constexpr int Levels = 2;
constexpr int Grid = 1 << Levels;  // places lie on this grid, so that the smaller copies are exact
constexpr int LargestSide = 320;   // larger ones are mostly masks, which take less room alone
// Every change of page ends a batch, so the first has room for a usual menu. What doesn't fit goes onto small ones
// until the atlas is tidied: fresh memory for a large one would hold up its frame.
constexpr int FirstWidth = 2048, LeastHeight = 1536, MostHeight = 4096, RowsToGrow = 320;
constexpr int SmallWidth = 1024, SmallHeight = 384;
constexpr std::size_t MostPages = 40;

int RoundUp(int size) { return (size + Grid - 1) / Grid * Grid; }
int WithBorders(int size) { return RoundUp(size + 2 * Grid); }

// Filled from the top: each picture goes where it comes to lie highest.
class Page {
public:
    std::shared_ptr<Texture> texture;

    bool Place(Atlas::Entry& entry) { return Place(entry, texture->Width(), texture->Height()); }
    bool Place(Atlas::Entry& entry, int pageWidth, int pageHeight) {
        const int width = WithBorders(entry.width);
        std::optional<Step> best;
        for (auto step = m_steps.begin(); step != m_steps.end() && step->x + width <= pageWidth; ++step) {
            int y = 0;
            for (auto next = step; next != m_steps.end() && next->x < step->x + width; ++next) y = std::max(y, next->y);
            if (!best || y < best->y) best = Step{step->x, y};
        }
        if (!best || best->y + WithBorders(entry.height) > pageHeight) return false;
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
    if (g_pages.size() > MostPages) Atlas::Empty();
});

// With its rim repeated over the border on all sides.
Picture WithBorder(const Channels& pixels, int border, int width, int height) {
    Picture result(width, height);
    const auto copyRow = [&](int from, int to) {
        std::memcpy(result.At(0, to), result.At(0, from), std::size_t(width) * 4);
    };
    const int right = border + pixels.width - 1, bottom = border + pixels.height - 1;
    for (int y = border; y <= bottom; ++y) {
        pixels.CopyRow(y - border, result.At(border, y));
        for (int x = 0; x < border; ++x) std::memcpy(result.At(x, y), result.At(border, y), 4);
        for (int x = right + 1; x < width; ++x) std::memcpy(result.At(x, y), result.At(right, y), 4);
    }
    for (int y = 0; y < border; ++y) copyRow(border, y);
    for (int y = bottom + 1; y < height; ++y) copyRow(bottom, y);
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

Region RegionOn(const std::shared_ptr<Texture>& page, const Atlas::Entry& entry) {
    const auto part = [&](int x, int y) {
        return Vector2{float(entry.x + Grid + x) / float(page->Width()),
                       float(entry.y + Grid + y) / float(page->Height())};
    };
    return {page, part(0, 0), part(entry.width, entry.height)};
}

struct Move {
    Atlas::Entry* to;
    Atlas::Entry from;
};

// Within the graphics chip, with the smaller copies.
void Copy(const std::vector<Move>& moves, Texture& fromPage, Texture& toPage) {
    const unsigned from = fromPage.Handle(), to = toPage.Handle();
    unsigned reader = 0;
    glGenFramebuffers(1, &reader);
    gl::BindFrameBuffer(reader, fromPage.Width(), fromPage.Height());
    gl::EditTexture(to);
    for (int level = 0; level <= Levels; ++level) {
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, from, level);
        for (const Move& move : moves)
            if (move.from.region.texture.get() == &fromPage)
                glCopyTexSubImage2D(GL_TEXTURE_2D, level, move.to->x >> level, move.to->y >> level,
                                    move.from.x >> level, move.from.y >> level, WithBorders(move.from.width) >> level,
                                    WithBorders(move.from.height) >> level);
    }
    gl::DeleteFrameBuffer(reader);
}

}  // namespace

const Region* Atlas::Ticket::Use() const {
    const std::shared_ptr<Entry> entry = m_entry.lock();
    if (!entry) return nullptr;
    entry->demand.Note();
    return &entry->region;
}

Atlas::Ticket Atlas::Add(Channels picture, std::function<std::optional<Channels>()> again) {
    Entry& entry = *g_entries.emplace_back(std::make_shared<Entry>());
    entry.width = picture.width;
    entry.height = picture.height;
    picture.Premultiply();
    entry.isAlone = std::max(entry.width, entry.height) > LargestSide || picture.bytes.empty();
    if (entry.isAlone) {
        entry.rests = again != nullptr;
        entry.region = {Texture::MakePremultiplied(std::move(picture), std::move(again))};
    } else {
        auto page = std::ranges::find_if(g_pages, [&](Page& one) { return one.Place(entry); });
        if (page == g_pages.end()) {
            page = g_pages.emplace(page);
            page->texture = g_pages.size() == 1 ? Texture::MakeAtlasPage(FirstWidth, LeastHeight, Levels)
                                                : Texture::MakeAtlasPage(SmallWidth, SmallHeight, Levels);
            page->Place(entry);
        }
        entry.region = RegionOn(page->texture, entry);
        Picture copy = WithBorder(picture, Grid, WithBorders(entry.width), WithBorders(entry.height));
        for (int level = 0; level <= Levels; ++level) {
            page->texture->Update(entry.x >> level, entry.y >> level, copy, level);
            if (level < Levels) copy = Half(copy);
        }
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
            if (entry->isAlone != alone || entry->rests || entry->demand.IsAnywhere()) return false;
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
    const bool isTooLarge = height > LeastHeight && height - wantedPixels / FirstWidth > 3 * RowsToGrow;
    if (g_pages.size() == 1 && !isTooLarge) return;

    drop(false);
    ++g_generation;
    std::ranges::stable_sort(g_entries, std::greater(), &Entry::height);
    const std::vector<Page> oldPages = std::exchange(g_pages, std::vector<Page>(1));
    Page& page = g_pages.front();
    std::vector<Move> moves;
    for (std::shared_ptr<Entry>& entry : g_entries) {
        if (entry->isAlone) continue;
        Entry before = *entry;
        if (page.Place(*entry, FirstWidth, MostHeight))
            moves.push_back({entry.get(), std::move(before)});
        else
            entry = nullptr;
    }
    std::erase(g_entries, nullptr);
    page.texture =
        Texture::MakeAtlasPage(FirstWidth, std::clamp(page.UsedHeight() + RowsToGrow, LeastHeight, MostHeight), Levels);
    for (const Move& move : moves) move.to->region = RegionOn(page.texture, *move.to);
    for (const Page& old : oldPages) {
        Copy(moves, *old.texture, *page.texture);
        old.texture->Free();
    }
}

void Atlas::Empty() {
    if (g_entries.empty()) return;
    for (const auto& entry : std::exchange(g_entries, {})) entry->region.texture->Free();
    g_pages.clear();
    ++g_generation;
}

}  // namespace engine

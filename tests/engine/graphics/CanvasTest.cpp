#include "engine/graphics/Canvas.h"

#include <gtest/gtest.h>

#include "engine/graphics/ChipCounts.h"
#include "engine/graphics/Font.h"
#include "engine/graphics/Recent.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Content.h"
#include "engine/tasks/Scheduler.h"
#include "tests/support/TestFolder.h"

using namespace engine;

namespace {

constexpr Rect Page{-50, -100, 100, 200};

std::vector<CanvasVertex> Quad(const Rect& r, const Color& color, const Region& region = {}) {
    const Vector2 a = region.from, b = region.to;
    return {{{r.x, r.y}, {a.x, b.y}, color},
            {{r.x + r.width, r.y}, b, color},
            {{r.x + r.width, r.y + r.height}, {b.x, a.y}, color},
            {{r.x, r.y + r.height}, a, color}};
}

Color At(const Picture& picture, int x, int y) {
    const std::uint8_t* p = picture.At(x, y);
    return {float(p[0]) / 255, float(p[1]) / 255, float(p[2]) / 255, float(p[3]) / 255};
}

void ExpectNear(const Color& seen, const Color& wanted) {
    EXPECT_NEAR(seen.r, wanted.r, 0.02);
    EXPECT_NEAR(seen.g, wanted.g, 0.02);
    EXPECT_NEAR(seen.b, wanted.b, 0.02);
}

using Pixel = std::array<std::uint8_t, 4>;

Picture Halves(Pixel left, Pixel right, int side) {
    Picture picture(side, side);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) std::ranges::copy(x < side / 2 ? left : right, picture.At(x, y));
    return picture;
}

// Over black, so with alpha multiplied in.
void ExpectHalves(Host& host, const Region& region, Pixel left, Pixel right) {
    CanvasMesh mesh;
    const CanvasBatch batch{region.texture, nullptr, 1};
    mesh.Set(Quad(Page, White, region), {&batch, 1});
    Screen::Renew();
    Screen::Draw();
    Canvas(Page).Draw(mesh);
    const Picture picture = host.TakePicture();
    for (const auto& [x, pixel] : {std::pair(10, left), std::pair(90, right)}) {
        const float scale = float(pixel[3]) / 255 / 255;
        ExpectNear(At(picture, x, 100), {pixel[0] * scale, pixel[1] * scale, pixel[2] * scale});
    }
}

void ChangeScene(const char* scene) {
    Forget(Recent::Approach(scene), "a change of scene");
    for (int frame = 0; frame < 3; ++frame) Runtime::Step(0.1);
    Recent::Arrive();
}

}  // namespace

TEST(Canvas, DrawsClipsAndBlends) {
    Host host({.width = 100, .height = 200, .window = false});
    const Color red{1, 0, 0, 1}, halfBlue{0, 0, 1, 0.5F};
    std::vector<CanvasVertex> vertices = Quad({-50, 0, 100, 100}, red);  // the upper half
    for (const CanvasVertex& vertex : Quad({-50, -100, 100, 200}, halfBlue)) vertices.push_back(vertex);
    const CanvasBatch both{nullptr, nullptr, 2};
    CanvasMesh mesh;
    mesh.Set(vertices, {&both, 1});

    Screen::Draw();
    Canvas(Page).Draw(mesh, Rect{-50, -50, 50, 150});
    const Picture picture = host.TakePicture();
    ExpectNear(At(picture, 25, 50), {0.5F, 0, 0.5F});
    ExpectNear(At(picture, 25, 125), {0, 0, 0.5F});
    ExpectNear(At(picture, 75, 50), Black);  // cut
    ExpectNear(At(picture, 25, 175), Black);
}

TEST(Canvas, TargetsHoldTheirPictureUprightAndBlendAsIfDrawnAtOnce) {
    Host host({.width = 100, .height = 200, .window = false});
    const auto target = Texture::MakeTarget(10, 20);
    CanvasMesh mesh;
    const CanvasBatch plain{nullptr, nullptr, 1};
    mesh.Set(Quad({-50, 0, 100, 100}, {1, 1, 1, 0.5F}), {&plain, 1});
    Canvas(Page, target.get()).Draw(mesh);
    EXPECT_EQ(target->Read().At(5, 2)[3], 128);
    EXPECT_EQ(target->Read().At(5, 17)[3], 0);

    Screen::Draw();
    const CanvasBatch textured{target, nullptr, 1};
    mesh.Set(Quad(Page, White), {&textured, 1});
    Canvas(Page).Draw(mesh);
    ExpectNear(At(host.TakePicture(), 50, 20), {0.5F, 0.5F, 0.5F});
    ExpectNear(At(host.TakePicture(), 50, 180), Black);
}

TEST(Font, MeasuresInPageUnitsAndFallsBackToTheNextFace) {
    Font& head = Font::Named("head");
    EXPECT_GT(head.Advance('W', 100), head.Advance('i', 100) * 1.8F);
    EXPECT_FLOAT_EQ(head.Advance('W', 50) * 2, head.Advance('W', 100));
    EXPECT_LT(head.Kerning('T', 'o', 100), 0);
    EXPECT_FLOAT_EQ(head.Kerning('n', 'n', 100), 0);
    EXPECT_GT(head.Advance(U'球', 100), 70);  // only the Chinese face has it

    Host host({.width = 100, .height = 200, .window = false});
    const Rect plain = head.GetGlyph('H', 72, 0.5F).box, outlined = head.GetGlyph('H', 72, 0.5F, 6).box;
    EXPECT_NEAR(plain.height, 72 * 0.711F, 5);
    EXPECT_NEAR(outlined.height - plain.height, 12, 4);
    EXPECT_EQ(head.GetGlyph(' ', 72, 0.5F).box, Rect{});
}

// A content server's font could ask for any time and memory.
TEST(Font, ComesFromTheSystemAlone) {
    const TestFolder folder;
    Files::WriteAtomic(folder / "fonts/RobotoSlab-Bold.otf", "no font");
    Content::MountFolder(folder.Path());
    EXPECT_GT(Font::Named("paper").Advance('W', 100), 0) << "and no warning comes";
    Content::UnmountAll();
}

TEST(Picture, KeepsPixelsThroughPngAndShrinksWithoutDarkRims) {
    Picture picture(4, 2);
    for (int x = 0; x < 2; ++x)
        for (int y = 0; y < 2; ++y) std::fill_n(picture.At(x, y), 4, std::uint8_t(x == 0 ? 255 : 0));
    EXPECT_EQ(Picture::Decode(picture.EncodePng()).value_or(Picture()).pixels, picture.pixels);
    const Picture small = picture.Resized(2, 1);
    EXPECT_EQ(small.At(0, 0)[0], 255);
    EXPECT_EQ(small.At(0, 0)[3], 127);
    const auto vector = Picture::Decode(R"(<svg xmlns="http://www.w3.org/2000/svg" width="10" height="6">
        <rect width="10" height="6" fill="#f00"/></svg>)",
                                        2);
    EXPECT_EQ(vector.value_or(Picture()).width, 20);
    EXPECT_EQ(vector.value_or(Picture()).height, 12);
    EXPECT_FALSE(Picture::Decode("no picture"));
}

TEST(Texture, TakesOnlyTheChannelsThatTellSomethingAndLooksTheSame) {
    Host host({.width = 100, .height = 200, .window = false});
    const struct {
        Pixel left, right;
        int bytesEach;
    } cases[] = {
        {{40, 40, 40, 255}, {200, 200, 200, 255}, 1}, {{255, 255, 255, 60}, {255, 255, 255, 200}, 1},
        {{40, 40, 40, 100}, {200, 200, 200, 250}, 2}, {{255, 30, 0, 255}, {90, 220, 0, 255}, 2},
        {{0, 80, 200, 80}, {0, 160, 100, 160}, 2},    {{10, 120, 240, 255}, {240, 10, 120, 255}, 4},
    };
    Texture::White()->Handle();
    constexpr int Side = 9;  // rows of an odd length
    for (const auto& [left, right, bytesEach] : cases) {
        const auto before = g_chipCounts.textureBytes;
        ExpectHalves(host, {Texture::Make(Halves(left, right, Side))}, left, right);
        EXPECT_EQ(g_chipCounts.textureBytes - before, Side * Side * bytesEach);
        for (const int side : {8, 400}) {  // on the atlas' page, and too large for it
            const auto stored = Channels::Decode(Channels::Fewest(Halves(left, right, side)).Pack());
            ASSERT_TRUE(stored);
            ExpectHalves(host, *Atlas::Add(*stored).Use(), left, right);
        }
    }
}

TEST(Channels, EveryColourIsMultipliedByEveryAlphaAndRounded) {
    for (const bool isGrey : {true, false}) {
        Picture picture(255, 257);  // not a multiple of what is multiplied at once
        for (int y = 0; y < picture.height; ++y)
            for (int x = 0; x < picture.width; ++x) {
                const auto colour = std::uint8_t(x), other = isGrey ? colour : std::uint8_t(255 - x);
                std::ranges::copy(Pixel{colour, other, colour, std::uint8_t(y)}, picture.At(x, y));
            }
        Channels channels = Channels::Fewest(picture);
        channels.Premultiply();
        Picture seen(picture.width, picture.height);
        for (int y = 0; y < picture.height; ++y) channels.CopyRow(y, seen.At(0, y));
        for (std::size_t i = 0; i < picture.pixels.size(); ++i) {
            const int alpha = picture.pixels[i | 3], wanted = i % 4 == 3 ? alpha : picture.pixels[i] * alpha;
            ASSERT_EQ(seen.pixels[i], i % 4 == 3 ? wanted : (2 * wanted + 255) / 510) << i;
        }
    }
}

TEST(Channels, ADamagedFileIsNoPicture) {
    const std::string whole = Channels::Fewest(Halves({1, 2, 3, 4}, {5, 6, 7, 8}, 20)).Pack();
    ASSERT_TRUE(Channels::Decode(whole));
    for (std::size_t length = 0; length < whole.size(); length += 3)
        EXPECT_FALSE(Channels::Decode(whole.substr(0, length)));
    for (const std::size_t place : {4, 6, 8, 9}) {  // width, height, channels
        std::string changed = whole;
        changed[place] = 7;
        EXPECT_FALSE(Channels::Decode(changed)) << place;
    }
}

TEST(Recent, TexturesRestInOtherScenesAndAreBackBeforeTheirOwnIsSeen) {
    Host host({.width = 100, .height = 200, .window = false});
    const Pixel left{10, 120, 240, 255}, right{240, 10, 120, 128};
    const auto large = [&] { return Channels::Fewest(Halves(left, right, 400)); };
    const Region regions[] = {{Texture::FromFile(Halves(left, right, 16).EncodePng(), "halves")},
                              *Atlas::Add(large(), large).Use()};
    const auto uploadedBy = [](const auto& work) {
        const auto before = g_chipCounts.textureBytes;
        work();
        return g_chipCounts.textureBytes - before;
    };
    const auto draw = [&] {
        for (const Region& region : regions) ExpectHalves(host, region, left, right);
    };
    constexpr long Both = 4 * (16 * 16 + 400 * 400);
    ChangeScene("match");
    EXPECT_EQ(uploadedBy(draw), Both);
    ChangeScene("menu");
    EXPECT_EQ(uploadedBy([] { ChangeScene("match"); }), Both);
    EXPECT_EQ(uploadedBy(draw), 0);

    for (int visit = 0; visit < 5; ++visit) ChangeScene("match");  // without drawing them
    EXPECT_EQ(uploadedBy(draw), Both);
    ChangeScene("match");  // a page that was seen once is not expected again
    EXPECT_EQ(uploadedBy(draw), Both);
    ChangeScene("match");
    EXPECT_EQ(uploadedBy(draw), 0);
}

TEST(Recent, TheAtlasKeepsWhatIsAskedForOnOnePage) {
    Host host({.width = 100, .height = 200, .window = false});
    const auto pixel = [](std::size_t i) { return Pixel{std::uint8_t(i * 3), std::uint8_t(255 - i), 90, 255}; };
    ChangeScene("shelf");  // one of its own: visits are counted for the whole run
    std::vector<Atlas::Ticket> tickets;
    for (std::size_t i = 0; i < 80; ++i)  // too many for one page, and the last are too large for any
        tickets.push_back(Atlas::Add(Channels::Fewest(Halves(pixel(i), pixel(i + 40), 180 + int(i) * 2))));
    for (std::size_t i = 0; i < tickets.size(); i += 3) ASSERT_TRUE(tickets[i].Use());
    ChangeScene("table");
    for (std::size_t i = 0; i < tickets.size(); ++i) {
        ASSERT_EQ(tickets[i].IsVoid(), i % 3 != 0) << i;
        if (i % 3 == 0) ExpectHalves(host, *tickets[i].Use(), pixel(i), pixel(i + 40));
    }
    EXPECT_EQ(tickets[0].Use()->texture, tickets[69].Use()->texture);
}

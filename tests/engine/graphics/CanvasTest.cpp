#include <gtest/gtest.h>

#include "engine/graphics/Canvas.h"
#include "engine/graphics/Font.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"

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

}  // namespace

TEST(Canvas, DrawsClipsBlendsAndMoves) {
    Host host({.width = 100, .height = 200, .window = false});
    const Color red{1, 0, 0, 1}, halfBlue{0, 0, 1, 0.5F};
    std::vector<CanvasVertex> vertices = Quad({-50, 0, 100, 100}, red);  // the upper half, cut to its left part
    for (const CanvasVertex& vertex : Quad({-50, -100, 100, 200}, halfBlue)) vertices.push_back(vertex);
    const CanvasBatch batches[] = {{nullptr, nullptr, Rect{-50, -100, 50, 200}, 1}, {nullptr, nullptr, {}, 1}};
    CanvasMesh mesh;
    mesh.Set(vertices, batches);

    Screen::Draw();
    Canvas(Page).Draw(mesh);
    Picture picture = host.TakePicture();
    ExpectNear(At(picture, 25, 50), {0.5F, 0, 0.5F});
    ExpectNear(At(picture, 75, 50), {0, 0, 0.5F});
    ExpectNear(At(picture, 25, 150), {0, 0, 0.5F});

    Screen::Draw();
    Canvas(Page).Draw(mesh, {50, -100}, 0.5F, Rect{0, -100, 50, 50});
    picture = host.TakePicture();
    ExpectNear(At(picture, 75, 175), {0.375F, 0, 0.25F});
    ExpectNear(At(picture, 75, 125), Black);  // cut by the outer clip
}

TEST(Canvas, TargetsHoldTheirPictureUprightAndBlendAsIfDrawnAtOnce) {
    Host host({.width = 100, .height = 200, .window = false});
    const auto target = Texture::MakeTarget(10, 20);
    CanvasMesh mesh;
    const CanvasBatch plain{nullptr, nullptr, {}, 1};
    mesh.Set(Quad({-50, 0, 100, 100}, {1, 1, 1, 0.5F}), {&plain, 1});
    Canvas(Page, target.get()).Draw(mesh);
    EXPECT_EQ(target->Read().At(5, 2)[3], 128);
    EXPECT_EQ(target->Read().At(5, 17)[3], 0);

    Screen::Draw();
    const CanvasBatch textured{target, nullptr, {}, 1};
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

#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/ChipCounts.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/graphics/Screen.h"
#include "engine/graphics/ScreenTargets.h"
#include "engine/graphics/Text3D.h"
#include "engine/host/Host.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextureView.h"

using namespace engine;

namespace {

class WorldTest : public testing::Test {
protected:
    void SetUp() override {
        Runtime::Reset();
        Content::MountFolder("content");
    }
    void TearDown() override {
        Runtime::Reset();
        Content::UnmountAll();
    }

    Camera& MakeCamera(const std::string& fields = "") {
        const auto file =
            Template::FromText("<template name=\"Camera\"><Camera fieldOfView=\"60\" near=\"0.1\" far=\"100\" " +
                               fields + "/></template>");
        return *file->Instantiate()->Get<Camera>();
    }
    SpriteRenderer& MakeMark(Vector3 position, const Color& color) {
        auto* mark = SceneObject::Make("Mark")->Add<SpriteRenderer>();
        mark->SetSize({1, 1});
        mark->SetColor(color);
        mark->Object().SetPosition(position);
        return *mark;
    }
    // Counted from the lower left corner, as the camera does.
    Color PixelAt(Vector3 point) {
        const Picture picture = m_host.TakePicture();
        const std::uint8_t* p = picture.At(int(point.x), picture.height - 1 - int(point.y));
        return {float(p[0]) / 255, float(p[1]) / 255, float(p[2]) / 255, 1};
    }

    Host m_host{{.width = 90, .height = 160, .window = false}};
};

const Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1};

}  // namespace

TEST_F(WorldTest, DrawsThingsWhereTheCameraSaysTheyAre) {
    Camera& camera = MakeCamera();
    camera.Object().SetPosition({1, 2, -3});
    camera.Object().SetLocalEuler({10, 30, 0});
    const Vector3 place = camera.Object().ToWorld({1.5F, 2, 10});
    MakeMark(place, Red);
    Runtime::Step(0.02);
    const Vector3 pixel = camera.ToScreen(place);
    EXPECT_GT(pixel.x, 45);  // right of the middle
    EXPECT_GT(pixel.y, 80);
    EXPECT_NEAR(pixel.z, 10, 0.001);
    EXPECT_EQ(PixelAt(pixel), Red);
    EXPECT_EQ(PixelAt({90 - pixel.x, pixel.y, 0}), Black);
    const Ray ray = camera.RayThrough(pixel.XY());
    EXPECT_LT(AngleBetween(ray.direction, place - ray.origin), 0.1F);
}

TEST_F(WorldTest, AMeshIsCopiedWholeAlsoWhenTheChipHasIt) {
    std::vector<MeshVertex> corners(3);
    corners[1].position = {0, 5, 0};
    corners[2].position = {7, 0, 0};
    const std::shared_ptr<Mesh> mesh = Mesh::Make(corners, {0, 1, 2});
    mesh->Bind();
    const std::shared_ptr<Mesh> copy = mesh->Copy();
    ASSERT_EQ(copy->Vertices().size(), 3u);
    EXPECT_EQ(copy->Vertices()[2].position, corners[2].position);
    EXPECT_EQ(copy->Indices(), (std::vector<std::uint32_t>{0, 1, 2}));
}

TEST_F(WorldTest, CamerasDrawIntoTargetsToo) {
    Camera& camera = MakeCamera("background=\"#0000FF\"");
    MakeMark({0, 0, 5}, Green);
    MakeMark({0, 0, 8}, Red);  // behind it
    Runtime::Step(0.02);
    EXPECT_EQ(PixelAt({45, 80, 0}), Green);
    EXPECT_EQ(PixelAt({5, 5, 0}), (Color{0, 0, 1, 1}));

    camera.SetEnabled(false);
    camera.SetTarget(Texture::MakeTarget(20, 10));
    camera.SetBackground(Clear);
    camera.DrawNow();
    const Picture picture = camera.Target()->Read();
    EXPECT_EQ(picture.At(10, 5)[1], 255);
    EXPECT_EQ(picture.At(0, 0)[3], 0);
}

TEST_F(WorldTest, AFinePatternInASmoothTargetBlendsWhenItIsShownSmall) {
    Camera& painter = MakeCamera("flatSize=\"1\" enabled=\"false\"");
    for (int stripe = 0; stripe < 8; ++stripe) {
        SpriteRenderer& mark = MakeMark({float(stripe) / 4 - 1, 0, 5}, Red);
        mark.SetSize({0.125F, 2});
    }
    const auto target = Texture::MakeTarget(64, 64);
    target->SetFilter(Texture::Filter::Smooth);
    painter.SetTarget(target);
    painter.DrawNow();

    MakeCamera("flatSize=\"80\"").Object().SetPosition({500, 0, 0});
    SpriteRenderer& shown = MakeMark({500, 0, 5}, White);
    shown.SetTexture(target);
    shown.SetSize({2, 2});  // pixels, each of which lies on a stripe
    Runtime::Step(0.02);
    EXPECT_NEAR(PixelAt({44, 80, 0}).r, 0.5F, 0.2F);
}

TEST_F(WorldTest, FogHidesWhatIsFar) {
    MakeCamera();
    MakeMark({0, 0, 20}, Red);
    SceneObject* fog = Template::FromText(R"(<template><Fog color="#0000FF" end="40"/></template>)")->Instantiate();
    Runtime::Step(0.02);
    const Color seen = PixelAt({45, 80, 0});
    EXPECT_NEAR(seen.r, 0.5, 0.02);
    EXPECT_NEAR(seen.b, 0.5, 0.02);
    fog->Destroy();
    Runtime::Step(0.02);
    EXPECT_NEAR(PixelAt({45, 80, 0}).b, 0, 0.02) << "it goes with its scene";
}

TEST_F(WorldTest, FlagsWaveAsSmoothlyAfterDays) {
    MakeCamera();
    SpriteRenderer& flag = MakeMark({0, 0, 5}, {0.5F, 0.5F, 0.5F, 1});
    flag.SetSize({4, 4});
    flag.SetMaterial(Material::Make("Cloth"));
    flag.OwnMaterial().SetNumber("_Wave", 2);
    Runtime::Step(4 * 86400);
    for (int frame = 0; frame < 100; ++frame) {
        const Picture before = m_host.TakePicture();
        Runtime::Step(1.0 / 60);
        EXPECT_FALSE(std::ranges::equal(m_host.TakePicture().pixels, before.pixels))
            << "it stood still in frame " << frame;
    }
}

TEST_F(WorldTest, ParticlesBurstFallAndEnd) {
    const auto file = Template::FromText(R"(<template name="Burst" scale="2"><ParticleSystem burst="10" duration="0.1"
        life="1 1" speed="3 3" spread="0" gravity="0 -10 0"/></template>)");
    auto* burst = file->Instantiate()->Get<ParticleSystem>();
    Runtime::Step(0.02);
    ASSERT_EQ(burst->Particles().size(), 10U);
    EXPECT_NEAR(burst->Particles()[0].velocity.y, 6, 0.001);  // lengths are those of the object
    for (int i = 0; i < 25; ++i) Runtime::Step(0.02);
    EXPECT_LT(burst->Particles()[0].velocity.y, -3);
    EXPECT_FALSE(burst->IsPlaying());
    for (int i = 0; i < 30; ++i) Runtime::Step(0.02);
    EXPECT_FALSE(burst->IsSeen());
    burst->Play();
    Runtime::Step(0.02);
    EXPECT_EQ(burst->Particles().size(), 10U);
    burst->Object().SetActive(false);
    burst->Object().SetActive(true);
    EXPECT_TRUE(burst->Particles().empty());
}

TEST_F(WorldTest, ParticlesOfAFullCircleFlyAllRound) {
    const auto file = Template::FromText(
        R"(<template name="Burst"><ParticleSystem burst="200" life="1 1" speed="3 3" spread="360"/></template>)");
    auto* burst = file->Instantiate()->Get<ParticleSystem>();
    Runtime::Step(0.02);
    const auto down = [](const Particle& particle) { return particle.velocity.y < 0; };
    EXPECT_NEAR(std::ranges::count_if(burst->Particles(), down), 100, 40);
}

TEST_F(WorldTest, NoFileAsksForMoreParticlesThanCanBeDrawn) {
    const auto file = Template::FromText(R"(<template name="Flood"><ParticleSystem burst="90000" rate="90000"
        most="90000" life="9 9"/></template>)");
    auto* flood = file->Instantiate()->Get<ParticleSystem>();
    for (int i = 0; i < 3; ++i) Runtime::Step(0.02);
    EXPECT_EQ(flood->Particles().size(), 2000U);
}

TEST_F(WorldTest, ACameraOnAPageDrawsItsWidgetsIntoATexture) {
    const auto file = Template::FromText(R"(<template name="Page"><Page fit="texture"/>
        <sprite name="Mark" sprite="white" color="#FF0000" size="1024 1024"/>
        <object name="Cam"><Camera enabled="false" background="#00000000"/></object></template>)");
    SceneObject* page = file->Instantiate();
    auto* camera = page->Find<Camera>("Cam");
    camera->SetTarget(Texture::MakeTarget(64, 32));
    camera->DrawNow();
    const Picture picture = camera->Target()->Read();
    EXPECT_EQ(picture.At(32, 16)[0], 255);
    EXPECT_EQ(picture.At(32, 16)[3], 255);
    EXPECT_EQ(picture.At(20, 16)[3], 0);  // half as high as the texture, and as wide as it is high
    EXPECT_EQ(picture.At(32, 4)[3], 0);
}

// Where the processor draws, a page is drawn again only where it changed.
TEST_F(WorldTest, APageDrawnInPartsLooksAsDrawnAtOnce) {
    const auto painted = Texture::MakeTarget(8, 8);
    Camera& painter = MakeCamera("flatSize=\"1\" enabled=\"false\" background=\"#00FF00\"");
    painter.SetTarget(painted);
    const auto file = Template::FromText(R"(<template name="Page"><Page/>
        <sprite name="Ground" sprite="white" color="#0000FF" size="1000 1800"/>
        <sprite name="Low" sprite="white" color="#FF0000" size="300 300" at="-150 0"/>
        <sprite name="High" sprite="white" color="#FFFF00" size="300 300"/>
        <label name="Label" style="row" text="90" size="400 100" at="0 -500"/>
        <texture name="Photo" size="200 200" at="200 -300"/>
        <panel name="List" clips="true" size="300 300" at="0 502"><sprite name="Row" sprite="star" size="400 100"/>
            <sprite name="Next" sprite="white" size="300 100" at="0 -200"/></panel>
        </template>)");
    SceneObject& page = *file->Instantiate();
    page.Find<TextureView>("Photo")->SetTexture(painted);
    auto& below = *page.Find<Widget>("List/Next");
    Ref<SceneObject> other;
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"comes", [] {}},
        {"moves", [&] { page.Child("High")->SetLocalPosition({33.3F, 7.7F, 0}); }},
        {"is hidden", [&] { page.Child("List")->SetActive(false); }},
        {"is shown", [&] { page.Child("List")->SetActive(true); }},
        {"rises", [&] { page.Find<Widget>("Low")->SetDepth(5); }},
        {"fades", [&] { page.Find<Widget>("Low")->SetAlpha(0.5F); }},
        {"says more", [&] { page.Find<Label>("Label")->SetText("90 + 3"); }},
        {"turns green below the list's end, but within its last pixel", [&] { below.SetColor(Green); }},
        {"turns red there", [&] { below.SetColor(Red); }},
        {"scrolls", [&] { page.Child("List/Row")->SetLocalPosition({0, 120, 0}); }},
        {"is cut elsewhere", [&] { page.Find<Widget>("List")->SetSize({300, 200}); }},
        {"is painted anew", [&] { painter.SetBackground(Red), painter.DrawNow(); }},
        {"has other pixels", [&] { painted->Update(0, 0, Picture(8, 8)); }},
        {"has a world below", [&] { MakeCamera("background=\"#FFFFFF\""); }},
        {"has none any more", [&] { Scenes::FindComponents<Camera>().back()->Object().Destroy(); }},
        {"has a page above", [&] { other = file->Instantiate(); }},
        {"is alone again", [&] { other->Destroy(); }},
        {"goes", [&] { page.Destroy(); }},
    };
    Picture before = m_host.TakePicture();
    for (const auto& [name, change] : changes) {
        change();
        Runtime::Step(0.02);
        const Picture inParts = m_host.TakePicture();
        Screen::Renew();
        Screen::Draw();
        EXPECT_TRUE(std::ranges::equal(inParts.pixels, m_host.TakePicture().pixels)) << "when it " << name;
        EXPECT_FALSE(std::ranges::equal(inParts.pixels, before.pixels)) << "when it " << name;
        before = inParts;
        const long drawn = g_chipCounts.drawCalls;
        Runtime::Step(0.02);
        if (Screen::IsSlow())
            EXPECT_EQ(g_chipCounts.drawCalls > drawn, name == std::string_view("has a world below")) << name;
    }
}

TEST_F(WorldTest, AListThatScrollsLeavesTheRestOfThePageAlone) {
    const auto file = Template::FromText(R"(<template name="Page"><Page/>
        <scroll name="List" size="300 300" at="0 502.7"><sprite name="Row" sprite="white" size="300 3000"/></scroll>
        </template>)");
    auto& list = file->Instantiate()->Child("List")->Require<ScrollView>();
    Runtime::Step(0.02);
    for (int frame = 0; frame < 30; ++frame) {
        list.MoveBy({0, 7.7F});
        Runtime::Step(0.02);
        if (Screen::IsSlow()) EXPECT_LT(ScreenTargets::Part().height, 30) << frame;
    }
}

TEST_F(WorldTest, AViewportThatMovesLeavesNoTrail) {
    const auto file = Template::FromText(R"(<template name="Page"><Page/>
        <viewport name="Stage" size="400 400"><object name="Eye"><Camera background="#FF0000"/></object></viewport>
        </template>)");
    SceneObject& stage = *file->Instantiate()->Child("Stage");
    Runtime::Step(0.02);
    EXPECT_EQ(PixelAt({32, 80, 0}), Red);
    stage.SetLocalPosition({100, 0, 0});
    Runtime::Step(0.02);
    EXPECT_EQ(PixelAt({32, 80, 0}), Black);
    stage.Require<Widget>().SetSize({200, 400});
    Runtime::Step(0.02);
    EXPECT_EQ(PixelAt({40, 80, 0}), Black);
    EXPECT_EQ(PixelAt({52, 80, 0}), Red);
}

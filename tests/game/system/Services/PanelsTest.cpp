#include <gtest/gtest.h>

#include "engine/packages/Package.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Content.h"
#include "game/pages/Scenes/GameRoot.h"
#include "game/system/Content/AssetLoaders.h"
#include "game/system/Services/ObjectPoolEntity.h"
#include "game/system/Services/UISystem.h"
#include "tests/support/Await.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/TestFolder.h"

namespace kickvane {

std::string g_story;

struct TestPanel : UIPanelEntity {
    void OnInit(IPanelArgs* args) override { UIPanelEntity::OnInit(args), g_story += "init "; }
    void OnOpen(IPanelArgs* args) override { UIPanelEntity::OnOpen(args), g_story += "open "; }
    void OnClose(bool stack, IPanelArgs* args) override { g_story += "close ", UIPanelEntity::OnClose(stack, args); }
    void OnRecycle(IPanelArgs*) override { g_story += "gone "; }
};
struct OtherPanel : TestPanel {};
struct LostPanel : TestPanel {};  // has no template
struct TestBall : PoolEntity {
    void OnInit(const std::any&) override { g_story += "made "; }
    void OnOpen(const std::any&) override { g_story += "out "; }
    void OnClose(const std::any& data) override { PoolEntity::OnClose(data), g_story += "back "; }
};
ENGINE_COMPONENT(TestPanel);
ENGINE_COMPONENT(OtherPanel);
ENGINE_COMPONENT(TestBall);

namespace {

class PanelsTest : public testing::Test {
protected:
    void SetUp() override {
        engine::Runtime::Reset();
        engine::Content::UnmountAll();
        for (const char* name : {"TestPanel", "OtherPanel"})
            engine::Files::WriteAtomic(
                m_folder / ("content/Assets/ArtRes/Prefabs/UIPrefabs/" + std::string(name) + ".xml"),
                engine::format("<template><{}/></template>", name));
        engine::Files::WriteAtomic(m_folder / "content/Ball.xml", "<template/>");
        engine::Packages::GetOrCreate("GameResPackage").SetSource({.contentFolder = m_folder / "content"});
        GameRoot::Resource = ComponentFactory::GetOrAddSingletonComponent<AssetLoaders>();
        GameRoot::Resource->SetDefaultPackage("GameResPackage");
        GameRoot::UI = panels = engine::SceneObject::Make("UISystem")->Add<UISystem>();
        engine::Runtime::Step(0.01);
        g_story.clear();
    }
    void TearDown() override {
        engine::Runtime::Reset();
        engine::Content::UnmountAll();
    }
    TestFolder m_folder;
    UISystem* panels = nullptr;
};

TEST_F(PanelsTest, OneInstanceOpensAgainAndAgain) {
    TestPanel* first = Await(panels->OpenAndGetPanel<TestPanel>(UILayer::Main));
    ASSERT_TRUE(first);
    EXPECT_EQ(Await(panels->OpenAndGetPanel<TestPanel>(UILayer::Main)), first);  // open already: nothing happens
    panels->ClosePanel(first);
    EXPECT_FALSE(first->Object().IsActive());
    EXPECT_FALSE(panels->IsUIOpen<TestPanel>(UILayer::Main));
    EXPECT_EQ(Await(panels->OpenAndGetPanel<TestPanel>(UILayer::Main)), first);
    EXPECT_NE(Await(panels->OpenAndGetPanel<TestPanel>(UILayer::Popup)), first);  // each layer has its own
    EXPECT_EQ(g_story, "init open close open init open ");

    g_story.clear();
    panels->DestroyPanel<TestPanel>(UILayer::Main);
    EXPECT_EQ(g_story, "close gone ");
    const ExpectedLog unknown("TestPanel不存在");
    panels->ClosePanel<TestPanel>(UILayer::Main);
}

TEST_F(PanelsTest, TheBackKeyClosesWhatLiesOnTop) {
    EXPECT_FALSE(panels->TakeBack());
    for (const UILayer layer : {UILayer::Popup, UILayer::Main}) Await(panels->OpenAndGetPanel<TestPanel>(layer));
    Await(panels->OpenAndGetPanel<OtherPanel>(UILayer::Main));
    EXPECT_TRUE(panels->TakeBack());
    EXPECT_FALSE(panels->IsUIOpen<TestPanel>(UILayer::Popup));
    EXPECT_TRUE(panels->TakeBack());
    EXPECT_FALSE(panels->IsUIOpen<OtherPanel>(UILayer::Main));
    EXPECT_TRUE(panels->IsUIOpen<TestPanel>(UILayer::Main));
}

TEST_F(PanelsTest, APanelThatCannotBeLoadedMayBeTriedAgain) {
    for (int i = 0; i < 2; ++i) {
        const ExpectedLog missing("LostPanel");
        EXPECT_THROW(Await(panels->OpenAndGetPanel<LostPanel>(UILayer::Main)), std::runtime_error);
        EXPECT_FALSE(panels->IsUIOpen<LostPanel>(UILayer::Main));
    }
}

TEST_F(PanelsTest, TheSequenceOpensTheNextWhenOneCloses) {
    panels->AddToPopUpSequence<TestPanel>(UILayer::Popup);
    panels->AddToPopUpSequence<OtherPanel>(UILayer::Popup);
    panels->StartPopUpSequence();
    for (int i = 0; i < 5; ++i) engine::Runtime::Step(0.01);
    EXPECT_FALSE(panels->IsUIOpen<OtherPanel>(UILayer::Popup));
    panels->GetPanel<TestPanel>(UILayer::Popup)->Close();
    for (int i = 0; i < 5; ++i) engine::Runtime::Step(0.01);
    EXPECT_TRUE(panels->IsUIOpen<OtherPanel>(UILayer::Popup));
}

TEST_F(PanelsTest, PoolsParkObjectsInsteadOfDestroyingThem) {
    auto* pools = ComponentFactory::GetOrAddSingletonComponent<ObjectPoolEntity>();
    pools->CreatePool<TestBall>("Ball", 1);
    TestBall* first = Await(pools->Acquire<TestBall>("Ball"));
    TestBall* second = Await(pools->Acquire<TestBall>("Ball"));
    EXPECT_TRUE(first->Object().IsActive());
    pools->Release(first);
    EXPECT_FALSE(first->Object().IsActive());
    EXPECT_EQ(Await(pools->Acquire<TestBall>("Ball")), first);
    EXPECT_EQ(g_story, "made out made out back out ");
    pools->Release(second);
    const engine::Ref<TestBall> parked = second;
    pools->DestroyPool<TestBall>("Ball");
    EXPECT_FALSE(parked);
    const ExpectedLog unknown("Pool doesn't exists: Ball");
    EXPECT_THROW(Await(pools->Acquire<TestBall>("Ball")), std::out_of_range);
}

}  // namespace
}  // namespace kickvane

#include "game/system/Content/AssetLoaders.h"

#include <gtest/gtest.h>

#include "engine/storage/Content.h"
#include "tests/support/Await.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/TestFolder.h"

namespace kickvane {
namespace {

using engine::TextAsset;

// Counts how often it was read.
struct Counted {
    inline static int loads = 0;
    static std::shared_ptr<const Counted> Load(std::string_view address) {
        ++loads;
        if (address.ends_with("throws")) throw std::domain_error("it can't be read");
        return address.ends_with("broken") ? nullptr : std::make_shared<Counted>();
    }
};

class AssetLoadersTest : public testing::Test {
protected:
    void SetUp() override {
        engine::Runtime::Reset();
        ComponentFactory::Reset();
        engine::Content::UnmountAll();
        for (const char* file :
             {"Data/a.txt", "Data/b.txt", "Data/broken.txt", "Data/throws.txt", "Resources/built.txt"})
            engine::Files::WriteAtomic(m_folder / (std::string("content/") + file), file);
        engine::Files::WriteAtomic(m_folder / "content/Scenes/Menu.xml",
                                   "<template><object name=\"Menu_ROOT\"/></template>");
        engine::Files::WriteAtomic(m_folder / "content/Row.xml", "<template at=\"5 0\"/>");
        engine::Packages::GetOrCreate("GameResPackage").SetSource({.contentFolder = m_folder / "content"});
        m_loaders = ComponentFactory::RegisterSingletonComponent<AssetLoaders>();
        m_loaders->SetDefaultPackage("GameResPackage");
        Counted::loads = 0;
    }
    void TearDown() override {
        engine::Runtime::Reset();
        ComponentFactory::Reset();
        engine::Content::UnmountAll();
    }
    int References(const std::string& name) const {
        const auto pack = m_loaders->GetFromCache(name);
        return pack ? pack->refCount : -1;
    }

    TestFolder m_folder;
    AssetLoaders* m_loaders = nullptr;
};

TEST_F(AssetLoadersTest, NoLoadDependsOnWhatOtherHoldersDo) {
    m_loaders->LoadAsset<Counted>("Data/a");
    auto twin = m_loaders->LoadAssetAsync<Counted>("Data/a");
    m_loaders->UnloadAsset("Data/a");
    EXPECT_TRUE(Await(std::move(twin)));
    EXPECT_EQ(References("Data/a"), 1);

    std::optional first = m_loaders->LoadAssetAsync<Counted>("Data/b");
    auto second = m_loaders->LoadAssetAsync<Counted>("Data/b");
    first.reset();
    EXPECT_TRUE(Await(std::move(second)));

    static_cast<void>(m_loaders->LoadSingleSceneAsync("Scenes/Menu"));
    EXPECT_TRUE(Await(m_loaders->LoadSingleSceneAsync("Scenes/Menu")));
}

TEST_F(AssetLoadersTest, RequestsForOneAddressShareALoadAndCountEach) {
    auto first = m_loaders->LoadAssetAsync<Counted>("Data/a"), second = m_loaders->LoadAssetAsync<Counted>("Data/a");
    EXPECT_FALSE(first.IsDone());
    EXPECT_TRUE(Await(std::move(first)) && Await(std::move(second)));
    EXPECT_EQ(Counted::loads, 1);
    EXPECT_EQ(References("Data/a"), 2);
    EXPECT_FALSE(m_loaders->LoadAsset<TextAsset>("Data/a"));  // cached as something else
    m_loaders->UnloadAsset("Data/a");
    EXPECT_EQ(References("Data/a"), 1);
    m_loaders->UnloadAsset("Data/a");
    EXPECT_FALSE(m_loaders->HasInCache("Data/a"));
    EXPECT_EQ(m_loaders->LoadAsset<TextAsset>("Data/a")->Text(), "Data/a.txt");
}

TEST_F(AssetLoadersTest, AnUnloadDuringTheLoadIsDoneAfterIt) {
    auto load = m_loaders->LoadAssetAsync<TextAsset>("Data/a.txt");
    m_loaders->UnloadAsset("Data/a.txt");
    EXPECT_EQ(Await(std::move(load))->Text(), "Data/a.txt");  // the caller gets what was loaded all the same
    EXPECT_FALSE(m_loaders->HasInCache("Data/a.txt"));
    {
        auto ended = m_loaders->LoadAssetAsync<TextAsset>("Data/b");
        auto waiting = m_loaders->LoadAssetAsync<TextAsset>("Data/b");
        ended = {};  // whoever loads it goes: who waits must not wait for ever
        Await(std::move(waiting));
    }
    EXPECT_TRUE(Await(m_loaders->LoadAssetAsync<TextAsset>("Data/b")));
}

TEST_F(AssetLoadersTest, AFailedLoadIsTriedAgainAndNeverCached) {
    ExpectedLog givenUp("cannot retry anymore"), invalid("location invalid");
    EXPECT_FALSE(Await(m_loaders->LoadAssetAsync<Counted>("Data/broken")));
    EXPECT_EQ(Counted::loads, 4);
    EXPECT_FALSE(m_loaders->LoadAsset<Counted>("Data/broken", {.maxRetryCount = 0}));
    EXPECT_EQ(Counted::loads, 5);
    EXPECT_FALSE(m_loaders->HasInCache("Data/broken"));
    EXPECT_FALSE(m_loaders->LoadAsset<Counted>("Data/missing"));
    EXPECT_EQ(invalid.Count(), 4);
    EXPECT_EQ(givenUp.Count(), 3);
}

TEST_F(AssetLoadersTest, WhatALoadThrowsReachesAllWhoWaitAndEndsNoPreload) {
    auto first = m_loaders->LoadAssetAsync<Counted>("Data/throws");
    auto second = m_loaders->LoadAssetAsync<Counted>("Data/throws");
    EXPECT_THROW(Await(std::move(first)), std::domain_error);
    EXPECT_THROW(Await(std::move(second)), std::domain_error);
    EXPECT_THROW(m_loaders->LoadAsset<Counted>("Data/throws"), std::domain_error);
    ExpectedLog failed("Data/throws failed: it can't be read");
    Await(m_loaders->PreloadAssetAsync<Counted>({"Data/throws", "Data/a"}));
    m_loaders->PreloadAsset<Counted>({"Data/throws", "Data/b"});
    EXPECT_TRUE(m_loaders->HasInCache("Data/a") && m_loaders->HasInCache("Data/b"));
}

TEST_F(AssetLoadersTest, GroupsGiveBackWhatTheyTook) {
    m_loaders->LoadAsset<TextAsset>("Data/a", {.groupId = 1});
    m_loaders->LoadAsset<TextAsset>("Data/a", {.groupId = 1});
    m_loaders->LoadAsset<TextAsset>("Data/a", {.groupId = 2});
    std::vector<float> progress;
    m_loaders->PreloadAsset<TextAsset>(
        {"Data/b", "res#built"},
        {.groupId = 1, .progression = [&](float part, float, float) { progress.push_back(part); }});
    EXPECT_EQ(References("Data/b"), 0);
    EXPECT_TRUE(m_loaders->HasInCache(1, "res#built"));
    m_loaders->UnloadAssets(1);
    EXPECT_EQ(References("Data/a"), 1);
    EXPECT_TRUE(m_loaders->HasInCache("Data/b"));  // only preloaded
    m_loaders->UnloadAsset(2, "Data/a");
    m_loaders->UnloadAsset(2, "Data/b");  // not this group's
    EXPECT_FALSE(m_loaders->HasInCache("Data/a"));
    EXPECT_EQ(m_loaders->LoadAsset<TextAsset>("res#built")->Text(), "Resources/built.txt");
}

TEST_F(AssetLoadersTest, RawFilesComeAsBytesAndAsPaths) {
    EXPECT_EQ(m_loaders->LoadRawFile("Data/a.txt"), "Data/a.txt");
    EXPECT_EQ(Await(m_loaders->LoadRawFileAsync("Data/a.txt")), "Data/a.txt");
    EXPECT_EQ(References("Data/a.txt"), 2);
    EXPECT_EQ(engine::Files::Read(m_loaders->GetRawFilePath("Data/b.txt")), "Data/b.txt");
    EXPECT_FALSE(m_loaders->HasInCache("Data/b.txt"));
    EXPECT_FALSE(m_loaders->LoadRawFile("res#built"));
    m_loaders->ReleaseRawFiles();
    EXPECT_FALSE(m_loaders->HasInCache("Data/a.txt"));
}

TEST_F(AssetLoadersTest, CopiesOfTemplatesTakeTheirPlace) {
    engine::SceneObject* parent = engine::SceneObject::Make("Parent");
    parent->SetPosition({100, 0, 0});
    EXPECT_EQ(m_loaders->InstantiateAsset("Row", {.parent = parent})->Position().x, 105);
    EXPECT_EQ(m_loaders->InstantiateAsset("Row", {.parent = parent, .worldPositionStays = true})->Position().x, 5);
    EXPECT_EQ(Await(m_loaders->InstantiateAssetAsync("Row", {.parent = parent, .position = engine::Vector3{1, 2, 3}}))
                  ->Position()
                  .y,
              2);
    EXPECT_EQ(References("Row"), 3);
}

TEST_F(AssetLoadersTest, AdditiveScenesAreUnloadedNewestFirst) {
    const auto first = Await(m_loaders->LoadAdditiveSceneAsync("Scenes/Menu"));
    const auto second = Await(m_loaders->LoadAdditiveSceneAsync("Scenes/Menu"));
    ASSERT_TRUE(first->GetScene() && second->GetScene());
    m_loaders->UnloadScene("Scenes/Menu");
    EXPECT_TRUE(first->GetScene());
    EXPECT_FALSE(second->GetScene());
    m_loaders->ReleaseScenes();
    EXPECT_FALSE(first->GetScene());

    const auto waiting = Await(m_loaders->LoadSceneAsync("Scenes/Menu", {.activateOnLoad = false}));
    EXPECT_FALSE(waiting->GetScene());
    EXPECT_TRUE(waiting->UnsuspendScene());
    for (int frame = 0; frame < 3; ++frame) engine::Runtime::Step(0.01);
    EXPECT_TRUE(waiting->GetScene());
    ExpectedLog invalid("location invalid");
    EXPECT_FALSE(Await(m_loaders->LoadSingleSceneAsync("Scenes/None")));
    EXPECT_EQ(invalid.Count(), 2);
}

}  // namespace
}  // namespace kickvane

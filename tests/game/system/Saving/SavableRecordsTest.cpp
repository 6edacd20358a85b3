#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>

#include "engine/core/Clock.h"
#include "engine/scene/Scenes.h"
#include "game/system/Saving/DataPersistence.h"
#include "game/system/Saving/DataSystem.h"
#include "game/system/Saving/SavableContainer.h"
#include "game/system/Saving/SaveCoordinator.h"
#include "tests/support/Await.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/FullDisk.h"
#include "tests/support/TestFolder.h"

namespace kickvane {
namespace {

class TestRecord : public SavableData, public IInit {
public:
    int coins = 0;
    bool wasInitialized = false;
    void SetCoins(int amount, SavePriority priority) {
        coins = amount;
        RequestSave(priority);
    }
    void DescribeMembers(engine::RecordMembers& members) override { members.Add("coins", coins); }
    void Init() override { wasInitialized = true; }
};
KICKVANE_SAVABLE(TestRecord);

class SavableRecordsTest : public testing::Test {
protected:
    void SetUp() override { Start(); }
    void TearDown() override { Stop(); }
    void Start() {
        engine::Runtime::Reset();
        m_system = engine::SceneObject::Make("Data")->Add<DataSystem>();
        m_system->RegisterAllSavableModules();
        Await(m_system->LoadAllModulesAsync());
    }
    void Stop() {
        engine::Runtime::Reset();
        ComponentFactory::Reset();
    }
    TestRecord& Record() { return SavableContainer::Instance()->Get<TestRecord>(); }
    int OnDisk() {
        TestRecord record;
        const DataPersistence* persistence = m_system->Persistence();
        persistence->TryLoad(persistence->CombinePersistentPath("Saves/TestRecord.mpack"), record);
        return record.coins;
    }
    // Game time passes; the writes that fall due in it are done.
    void Pass(double seconds) {
        for (const double end = engine::Clock::Time() + seconds; engine::Clock::Time() < end;)
            engine::Runtime::Step(0.1);
        FinishWrites();
    }
    // However slow the disk is, no game time passes.
    static void FinishWrites() {
        for (int round = 0; round < 3; ++round)  // a write that ends may start another
            for (const engine::Task<> last = engine::OnWorker([] {}); !last.IsDone();) {
                engine::Runtime::Step(0);
                std::this_thread::sleep_for(std::chrono::microseconds(100));
            }
    }

    TestFolder m_folder;
    DataSystem* m_system = nullptr;
};

TEST_F(SavableRecordsTest, ABurstOfChangesIsWrittenOnceAfterThePause) {
    int writes = 0;
    m_system->Coordinator()->OnModuleSaved.Add([&](const std::string& module) { writes += module == "TestRecord"; });
    EXPECT_TRUE(Record().wasInitialized);
    for (int coins = 1; coins <= 3; ++coins) {
        Record().SetCoins(coins, SavePriority::Normal);
        Pass(2);
    }
    EXPECT_EQ(writes, 0);
    Pass(1.3);
    EXPECT_EQ(writes, 1);
    EXPECT_EQ(OnDisk(), 3);

    Record().SetCoins(4, SavePriority::Low);
    Pass(5);
    Record().SetCoins(5, SavePriority::High);  // does not wait for the ten seconds
    Pass(1.3);
    EXPECT_EQ(OnDisk(), 5);
}

TEST_F(SavableRecordsTest, WhatIsCriticalIsStoredWithinItsFrame) {
    Record().SetCoins(2, SavePriority::Critical);
    EXPECT_EQ(OnDisk(), 2);
}

TEST_F(SavableRecordsTest, AChangeDuringAWriteReachesTheFile) {
    Record().SetCoins(1, SavePriority::High);
    Pass(1);
    engine::Runtime::Step(0.01);  // the write has its bytes now
    Record().SetCoins(2, SavePriority::Critical);
    Pass(0.5);
    EXPECT_EQ(OnDisk(), 2);
    EXPECT_FALSE(m_system->Coordinator()->TryGetModule("TestRecord")->IsDirty());
}

TEST_F(SavableRecordsTest, NothingIsLostWhenTheGameEnds) {
    Record().SetCoins(1, SavePriority::Critical);
    engine::Runtime::Step(0.01);
    Record().SetCoins(7, SavePriority::Low);
    engine::Runtime::Quit();
    EXPECT_EQ(OnDisk(), 7);
    FinishWrites();  // the older write must not come out on top
    EXPECT_EQ(OnDisk(), 7);
    Stop();
    Start();
    EXPECT_EQ(Record().coins, 7);
}

TEST_F(SavableRecordsTest, ASecondLoginInOneRunKeepsEverything) {
    Record().SetCoins(6, SavePriority::Low);
    engine::Scenes::UnloadNow(engine::Scenes::Active());
    engine::Runtime::Step(0);
    m_system = engine::SceneObject::Make("Data")->Add<DataSystem>();
    m_system->RegisterAllSavableModules();
    Await(m_system->LoadAllModulesAsync());
    EXPECT_EQ(Record().coins, 6);
}

TEST_F(SavableRecordsTest, AFailedWriteIsReportedAndTriedAgainWithTheNext) {
    {
        const FullDisk full;
        ExpectedLog failed("模块 TestRecord 保存失败"), file("can't be written");
        Record().SetCoins(3, SavePriority::Critical);
        EXPECT_EQ(failed.Count(), 1);
    }
    Await(m_system->Coordinator()->FlushNow());
    EXPECT_EQ(OnDisk(), 3);
}

TEST_F(SavableRecordsTest, NoModuleIsRefused) {
    const ExpectedLog refused("module is null");
    m_system->Coordinator()->Register(nullptr);
}

TEST_F(SavableRecordsTest, ADamagedFileIsKeptAsideAndTheRecordStaysFresh) {
    engine::Files::WriteAtomic(m_folder / "Saves/TestRecord.mpack", "\x01\x02");
    Stop();
    {
        ExpectedLog unreadable("反序列化失败"), aside("is damaged");
        Start();
    }
    EXPECT_EQ(Record().coins, 0);
    EXPECT_TRUE(engine::Files::Exists(m_folder / "Saves/TestRecord.mpack.damaged-1"));
}

TEST_F(SavableRecordsTest, ConfiguredEntriesKeepTheirSettings) {
    const std::vector<SavableModuleConfig> configured{{.enabled = false, .type = "TestRecord", .moduleId = " coins "},
                                                      {.type = "NoLongerThere"}};
    const auto merged = SavableModuleListMerger::Merge(configured, SavableDiscovery::Discover());
    ASSERT_EQ(merged.size(), SavableDiscovery::Discover().size());
    const auto& entry = *std::ranges::find(merged, "TestRecord", &SavableModuleConfig::type);
    EXPECT_FALSE(entry.enabled);
    EXPECT_EQ(entry.ResolvedModuleId(), "coins");
    EXPECT_EQ(entry.ResolvedRelativePath(), "Saves/TestRecord.mpack");
    EXPECT_THROW(SavableContainer::Instance()->GetByModuleId("unknown"), std::out_of_range);
}

TEST(SavedFiles, AreWrittenWhileTheProgramEnds) {
    GTEST_FLAG_SET(death_test_style,
                   "threadsafe");  // a program of its own: a fork lacks threads that the end waits for
    const TestFolder folder;
    constexpr const char* Place = "KICKVANE_ENDED";
    setenv(Place, (folder / "ended").c_str(), false);  // that program has it from this one
    const std::string ended = std::getenv(Place);
    const auto end = [&ended] {
        engine::Files::SetDataFolder(ended);
        {
            const engine::Files::Gathering frame;
            const engine::Files::Together together;
            engine::Files::WriteLater(ended + "/boots", [] { return usleep(100'000), "gold"; });
        }
        std::exit(0);
    };
    EXPECT_EXIT(end(), testing::ExitedWithCode(0), "");
    unsetenv(Place);
    EXPECT_EQ(engine::Files::Read(ended + "/boots"), "gold");
}

}  // namespace
}  // namespace kickvane

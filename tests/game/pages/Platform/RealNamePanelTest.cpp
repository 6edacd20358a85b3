#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/ui/TextInput.h"
#include "game/pages/Platform/DialogRealNamePanel.h"
#include "game/pages/Scenes/GameRoot.h"
#include "game/system/Saving/BuildSettings.h"
#include "services/LocalServices.h"
#include "tests/support/TestFolder.h"

namespace kickvane {
namespace {

using services::LocalServices;

class RealNamePanelTest : public testing::Test {
protected:
    void SetUp() override {
        engine::Runtime::Reset();
        engine::Content::UnmountAll();
        engine::Content::MountFolder("build/content");
        engine::Content::MountFolder("content");
        BuildSettings::UseLocalServices(engine::InsideAddress);
        GameRoot::Reference = ComponentFactory::GetOrAddSingletonComponent<ReferenceComponent>();
        panel = engine::Instantiate("Assets/ArtRes/Prefabs/UIPrefabs/DialogRealNamePanel")->Get<DialogRealNamePanel>();
        panel->OnInit(nullptr);
        panel->OnOpen(DialogRealNameArgs::Create([this] { ++passed; }));
    }
    void TearDown() override {
        engine::Runtime::Reset();
        engine::Content::UnmountAll();
        BuildSettings::UseLocalServices("");
    }
    bool ShowsMessage() const { return panel->Child("Message")->IsActive(); }
    void Confirm(const char* name, const char* number) {
        panel->Find<engine::TextInput>("Card/Input_Name")->SetText(name);
        panel->Find<engine::TextInput>("Card/Input_Number")->SetText(number);
        panel->OnClickSure();
        const int before = passed;
        panel->ToAuthentication();
        for (int frame = 0; frame < 100 && !ShowsMessage() && passed == before; ++frame) engine::Runtime::Step(0.1);
    }
    int FirstAsked() const { return m_services.CountRequests("/api/rn"); }
    int SecondAsked() const { return m_services.CountRequests("/dc1"); }

    TestFolder m_folder;
    LocalServices m_services{{.dataFolder = m_folder / "services", .packagesFolder = m_folder / "packages"}};
    DialogRealNamePanel* panel = nullptr;
    int passed = 0;
};

constexpr const char *Name = "李小龙", *Adult = "110101199003071233";

TEST_F(RealNamePanelTest, TriesTheFirstServiceTwiceAndThenTheSecond) {
    m_services.SetMood("/api/rn", LocalServices::Mood::Failing);
    Confirm(Name, Adult);
    Confirm(Name, Adult);
    EXPECT_EQ(passed, 0);
    EXPECT_EQ(FirstAsked(), 2);
    EXPECT_EQ(SecondAsked(), 0);
    Confirm(Name, Adult);
    EXPECT_EQ(passed, 1);
    EXPECT_EQ(SecondAsked(), 1);
    EXPECT_EQ(engine::Settings::GetInt("REAL_NAME_COMPLIANCE_OK"), 1);
}

TEST_F(RealNamePanelTest, KeepsNothingThatNamesThePlayer) {
    m_services.SetMood("/api/rn", LocalServices::Mood::Failing);
    m_services.SetMood("/dc1", LocalServices::Mood::Refusing);
    for (int i = 0; i < 3; ++i) Confirm(Name, Adult);
    EXPECT_EQ(SecondAsked(), 1);
    Confirm(Name, Adult);  // refused: nobody is asked again
    EXPECT_EQ(SecondAsked(), 1);
    EXPECT_TRUE(ShowsMessage());
    m_services.SetMood("/dc1", LocalServices::Mood::Normal);
    engine::Clock::SetNow(engine::Clock::Now() + engine::TimeSpan::Hours(1));
    Confirm(Name, Adult);
    EXPECT_EQ(passed, 1) << "the service was out of order";

    engine::Settings::Save();
    const std::string stored = engine::Files::Read(m_folder / "settings.json").value();
    EXPECT_EQ(stored.find(Name), std::string::npos);
    EXPECT_EQ(stored.find("19900307"), std::string::npos);
}

}  // namespace
}  // namespace kickvane

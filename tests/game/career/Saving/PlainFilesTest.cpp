#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/scene/Runtime.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/pages/Scenes/OvGameManager.h"
#include "game/system/Saving/Encryption.h"
#include "tests/support/TestFolder.h"

using namespace kickvane;

namespace {

struct PlainFiles : testing::Test {
    TestFolder folder;
    DataManager* data;
    ProfileManager* profiles;

    PlainFiles() {
        engine::SceneObject* managers = engine::SceneObject::Make("Managers");
        managers->Add<OvGameManager>()->selectedProfile = 1;
        profiles = managers->Add<ProfileManager>();
        profiles->profiles[0].ID = 0;
        profiles->profiles[1].ID = 1;
        data = managers->Add<DataManager>();
    }
    ~PlainFiles() override { engine::Runtime::Reset(); }
};

}  // namespace

TEST_F(PlainFiles, RemindersOfOtherCareersAreKeptWhileTheyAreToCome) {
    const engine::DateTime now = engine::Clock::Now();
    data->SaveProfileNotifications({{.Text = "Past", .When = now - engine::TimeSpan::Minutes(1)},
                                    {.Text = "Energy \"full\"", .When = now + engine::TimeSpan::Days(1), .Id = "7"}});
    data->LoadSavedNotifications(0);
    ASSERT_EQ(data->SavedProfilesNotifications().size(), 1U);
    EXPECT_EQ(data->SavedProfilesNotifications()[0].Text, "Energy \"full\"");
    data->LoadSavedNotifications(1);  // its own are made anew
    EXPECT_TRUE(data->SavedProfilesNotifications().empty());

    data->SaveSentNotifications({{.Id = "12"}, {.Text = "never posted"}, {.Id = "5"}});
    data->LoadSentNotifications();
    EXPECT_EQ(data->GetSentNotifications(), (std::vector{12, 5}));
}

TEST_F(PlainFiles, SettingsTravelAsFiles) {
    using engine::Settings;
    Settings::SetInt("SETTINGS_SOUNDS", 3);
    Settings::SetFloat("SETTINGS_QUALITY_SLIDER", 0.25F);
    Settings::SetText("HAIR_STYLE_0", "Short, \"neat\"");
    Settings::SetInt("WIN_STREAK_1", 4);
    Settings::SetText("HAIR_COLOR_1", "");
    data->SavePlayerPrefs();
    const auto holds = [&](const char* file, const char* key) {
        return Encryption::Decrypt(engine::Files::Read(folder / file).value()).find(key) != std::string::npos;
    };
    EXPECT_TRUE(holds("0/PlayerPrefs.txt", "HAIR_STYLE_0") && !holds("0/PlayerPrefs.txt", "WIN_STREAK_1"));
    EXPECT_TRUE(holds("1/PlayerPrefs.txt", "WIN_STREAK_1") && !holds("1/PlayerPrefs.txt", "HAIR_COLOR_1"));
    Settings::DeleteAll();
    data->LoadPlayerPrefs();
    EXPECT_EQ(Settings::GetInt("SETTINGS_SOUNDS"), 3);
    EXPECT_EQ(Settings::GetFloat("SETTINGS_QUALITY_SLIDER"), 0.25F);
    EXPECT_EQ(Settings::GetText("HAIR_STYLE_0"), "Short, \"neat\"");
    EXPECT_EQ(Settings::GetInt("WIN_STREAK_1"), 4);
}

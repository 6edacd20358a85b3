#include "engine/core/Clock.h"
#include "engine/host/Reminders.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Settings.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Player/EnergyOverTimeMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/pages/Messages/OvNotifications.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Saving/Switches.h"
#include "tests/game/CareerTest.h"

using namespace kickvane;
using engine::DateTime;

namespace {

class PostedNotes : public NotificationProvider {
public:
    explicit PostedNotes(std::map<std::string, TamskNotificationData>& posted) : m_posted(posted) {}
    std::string ScheduleLocalNotification(const std::string& text, const std::string& title, const std::string& icon,
                                          DateTime when) override {
        const std::string id = std::to_string(++m_last);
        m_posted[id] = {text, title, icon, when, id};
        return id;
    }
    void CancelLocalNotification(const std::string& id) override { m_posted.erase(id); }
    void CancelAllLocalNotifications() override { m_posted.clear(); }
    void ClearAllLocalNotifications() override {}

private:
    std::map<std::string, TamskNotificationData>& m_posted;
    int m_last = 0;
};

class NotificationsTest : public CareerTest {
protected:
    NotificationsTest() {
        Reminders().SetProvider(std::make_unique<PostedNotes>(posted));
        engine::Settings::SetText(PlayerPrefKeys::SETTINGS_NOTIFICATIONS(), "True");
    }
    // No career is loaded yet.
    void StartTheGameAgain() {
        m_game.reset();
        m_folder.Enter();
        m_game = std::make_unique<CareerGame>(".", 1);
        Reminders().SetProvider(std::make_unique<PostedNotes>(posted));
    }
    static OvNotifications& Reminders() { return OvNotifications::Required(); }
    int CountWith(std::string_view words) const {
        return static_cast<int>(std::ranges::count_if(
            posted, [&](const auto& entry) { return entry.second.Text.find(words) != std::string::npos; }));
    }

    std::map<std::string, TamskNotificationData> posted;
};

}  // namespace

TEST_F(NotificationsTest, ThePlayerIsRemindedWhileHeIsAway) {
    Player().AddEnergyPieces(-Player().EnergyPieces());
    engine::Runtime::Pause(true);
    EXPECT_EQ(CountWith("full energy"), 1);
    EXPECT_EQ(CountWith("The stands"), 1);
    for (const auto& [id, note] : posted) {
        if (!note.Text.contains("full energy")) continue;
        const auto full = engine::TimeSpan::Seconds(EnergyOverTimeMNG::Required().GetSecondsUntilEnergyFull());
        EXPECT_GT(full, engine::TimeSpan::Minutes(10));
        EXPECT_EQ(note.When, engine::Clock::Now() + full);
    }
    engine::Runtime::Pause(false);
    EXPECT_TRUE(posted.empty());
}

// While he is guided it doesn't.
TEST_F(NotificationsTest, HeIsToldOfFullEnergyOnceItComesBack) {
    auto& guide = The<GuideProgress>();
    guide.SetTutorialProgress(GuideProgress::TutorialSteps::Boots, 0, true);
    Player().AddEnergyPieces(PlayerMNG::MaxEnergyPieces);
    Player().AddEnergyPieces(-PlayerMNG::PiecesOfAMatch);
    for (const bool comesBack : {false, true}) {
        engine::Runtime::Pause(true);
        EXPECT_EQ(CountWith("full energy"), comesBack);
        engine::Runtime::Pause(false);
        guide.FinishTutorial();
    }
}

TEST_F(NotificationsTest, HeIsToldOfEachNewEventOnce) {
    auto& events = The<ChallengeMNG>();
    Player().SetLevel(events.State().ListChallengesData.MinLevelLimit);
    DateTime newest;
    int begun = 0, told = 0;
    for (int day = 0; day < 40; ++day) {
        const DateTime now = events.State().ListChallengesData.GetBeginDateOfChallengeMostFar();
        if (now > newest) ++begun;
        newest = std::max(newest, now);
        engine::Runtime::Pause(true);
        Reminders().OnQuit();
        told += CountWith("new event");
        CareerGame::PassTime(engine::TimeSpan::Days(1));
        engine::Runtime::Pause(false);
    }
    EXPECT_GT(begun, 1);
    EXPECT_EQ(told, begun);
}

TEST_F(NotificationsTest, AnEventStaysNewUntilHeWasShownSo) {
    const auto tellWhileAway = [this](double seconds) {
        engine::Runtime::Pause(true);
        const int told = CountWith("new event");
        CareerGame::PassTime(engine::TimeSpan::Seconds(seconds));
        engine::Runtime::Pause(false);
        return told;
    };
    Player().SetLevel(The<ChallengeMNG>().State().ListChallengesData.MinLevelLimit);
    engine::Runtime::Pause(true);
    StartTheGameAgain();
    CareerGame::PassTime(engine::TimeSpan::Seconds(60));
    m_game->LoadCareer();
    Reminders().SaveProfileNotifications();  // on his way to the list of careers
    tellWhileAway(10);
    SwitchOn(PlayerPrefKeys::SETTINGS_NOTIFICATIONS(), false);
    tellWhileAway(60);
    SwitchOn(PlayerPrefKeys::SETTINGS_NOTIFICATIONS(), true);
    EXPECT_EQ(tellWhileAway(60), 1);
    EXPECT_EQ(tellWhileAway(60), 0);
}

// Closing the game pauses it first.
TEST_F(NotificationsTest, NothingIsPostedTwice) {
    engine::Runtime::Pause(true);
    const std::size_t once = posted.size();
    Reminders().OnQuit();
    EXPECT_EQ(posted.size(), once);
}

TEST_F(NotificationsTest, WhoClosesTheListOfCareersIsRemindedOfHisOwn) {
    Reminders().SaveProfileNotifications();
    const std::size_t kept = Reminders().ProfileNotifications().size();
    StartTheGameAgain();
    engine::Runtime::Pause(true);
    EXPECT_EQ(posted.size(), kept);
    EXPECT_EQ(CountWith("without you, Alex"), 1);
}

TEST_F(NotificationsTest, WhoWantsNoRemindersGetsNone) {
    for (const char* wish : {"False", ""}) {
        engine::Settings::SetText(PlayerPrefKeys::SETTINGS_NOTIFICATIONS(), wish);
        engine::Runtime::Pause(true);
        EXPECT_TRUE(posted.empty()) << wish;
        engine::Runtime::Pause(false);
    }
}

TEST(DesktopReminders, TextsReachTheDesktopAsTheyAre) {
    engine::Clock::SetNow(DateTime::Of(2026, 1, 1), engine::TimeSpan::Hours(1));
    const auto command = engine::Reminders::TimerCommand(7, "Kickvane", R"(--help $HOME <b>Tom & Jerry\074i>)",
                                                         DateTime::Of(2026, 1, 2, 3, 4, 5));
    EXPECT_EQ(command.back(), R"(--help $$HOME &lt;b>Tom &amp; Jerry\\074i>)");
    EXPECT_EQ(*(command.end() - 3), "--");
    EXPECT_NE(std::ranges::find(command, "--on-calendar=2026-01-02 02:04:05 UTC"), command.end());
    engine::Clock::SetNow({});
}

#include "game/pages/Messages/OvNotifications.h"

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Player/EnergyOverTimeMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/system/Basics/Director.h"
#include "game/system/Saving/MessageKeys.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Saving/Switches.h"

namespace kickvane {

using namespace engine;

ENGINE_LASTING(OvNotifications);

namespace {
constexpr const char* Title = "Kickvane 2017";
constexpr double FansDays = 2, FirstEventSeconds = 20, EventSeconds = 10;

DateTime Local(DateTime utc) { return utc + (Clock::Now() - Clock::UtcNow()); }

DateTime ToldOfEvents() {
    return DateTime::Parse(Settings::GetText(PlayerPrefKeys::EVENT_REMINDER())).value_or(DateTime{});
}
}  // namespace

void OvNotifications::Init() {
    NotificationMNG::Init();
    DataManager* world = &DataManager::Required();
    world->LoadSentNotifications();
    CancelSent(world->GetSentNotifications());
    ClearNotifications();
}

void OvNotifications::ScheduleNotifications() {
    // Leaving pauses the game, and quitting asks once more.
    ClearNotifications();
    // In the list of careers none is loaded, and what was kept on the way there still holds.
    const bool isLoaded = PlayerMNG::Required().PlayerStatsLoaded();
    if (isLoaded) {
        Rebuild();
        RemindOfEvents();
    }
    DataManager* world = &DataManager::Required();
    world->LoadSavedNotifications(isLoaded ? Director::Required().SelectedProfile() : -1);
    const auto schedule = [this](const std::vector<TamskNotificationData>& reminders) {
        for (const auto& [text, title, icon, when, id] : reminders) ScheduleNotification(text, title, icon, when);
    };
    schedule(m_profileNotifications);
    schedule(world->SavedProfilesNotifications());
    NotificationMNG::ScheduleNotifications();
    world->SaveSentNotifications(Notifications());
}

// Whoever is back before the reminder of an event came up still has to hear of it.
void OvNotifications::ClearNotifications() {
    NotificationMNG::ClearNotifications();
    if (ToldOfEvents() > Clock::Now()) Settings::Delete(PlayerPrefKeys::EVENT_REMINDER());
}

void OvNotifications::SaveProfileNotifications() {
    if (Director::Required().SelectedProfile() < 0) return;
    Rebuild();
    DataManager::Required().SaveProfileNotifications(m_profileNotifications);
}

void OvNotifications::Rebuild() {
    m_profileNotifications.clear();
    AddBoxes();
    AddEnergy();
    AddOffer();
    AddFans();
}

void OvNotifications::AddBoxes() {
    const RewardsMNG& boxes = RewardsMNG::Required();
    if (boxes.DateQuick() > Clock::UtcNow()) Add("K_Notification_FreeBox", Local(boxes.DateQuick()));
    if (boxes.DateSlow() > Clock::UtcNow()) Add("K_Notification_ScorerBox", Local(boxes.DateSlow()));
}

void OvNotifications::AddEnergy() {
    const EnergyOverTimeMNG& energy = EnergyOverTimeMNG::Required();
    if (energy.Recovering())
        Add("K_Notification_FullEnergy", Clock::Now() + TimeSpan::Seconds(energy.GetSecondsUntilEnergyFull()));
}

void OvNotifications::AddOffer() {
    const OffersMNG& offers = OffersMNG::Required();
    if (!offers.PackAvailable()) return;
    const DateTime lastHour = offers.ActivePack()->ExpirationDate - TimeSpan::Hours(1);
    if (lastHour <= Clock::UtcNow()) return;
    Add("K_Notification_Offer", Local(lastHour));
    std::string& text = m_profileNotifications.back().Text;
    text = ReplaceAll(text, "$oferta", offers.ActivePack()->LocalizedName());
}

void OvNotifications::AddFans() { Add("K_Notification_FansWaiting", Clock::Now() + TimeSpan::Days(FansDays)); }

// Soon after he left, but once for each new event: only what began after the last reminder is worth another.
void OvNotifications::RemindOfEvents() {
    const ChallengeMNG& events = ChallengeMNG::Required();
    const bool isTold = ToldOfEvents() >= events.State().ListChallengesData.GetBeginDateOfChallengeMostFar();
    if (isTold || !IsSwitchedOn(PlayerPrefKeys::SETTINGS_NOTIFICATIONS(), false)) return;
    DateTime when = Clock::Now() + TimeSpan::Seconds(FirstEventSeconds);
    for (std::string& text : events.CreateUserNotifications()) {
        ScheduleNotification(std::move(text), Title, "", when);
        Settings::SetText(PlayerPrefKeys::EVENT_REMINDER(), when.Text());
        when = when + TimeSpan::Seconds(EventSeconds);
    }
}

void OvNotifications::Add(std::string_view key, DateTime when) {
    m_profileNotifications.push_back(
        {ReplaceAll(Localized(key), "$playername", PlayerMNG::Required().getName()), Title, "", when, ""});
}

}  // namespace kickvane

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/system/Basics/Director.h"

// Reminders: which ones the device holds, and those of each career, so that one career's reminders outlive playing
// another.
namespace kickvane {

using namespace engine;

// Each costs a process of the desktop.
static constexpr std::size_t MostReminders = 100;

static std::string SentPath() { return Files::DataFolder() + "/SentNotificationsIds.txt"; }
static std::string ProfilePath(int profile) {
    return format("{}/{}/ProfileNotifications.txt", Files::DataFolder(), profile);
}

// Plain JSON. None for a missing, empty or damaged file: lost reminders are made anew.
static std::optional<Json> ReadPlain(const std::string& path) {
    const auto text = Files::Read(path);
    return text ? Json::Parse(*text) : std::nullopt;
}

void DataManager::SaveSentNotifications(const std::vector<TamskNotificationData>& notifications) {
    Json ids = Json::List();
    for (const TamskNotificationData& notification : notifications)
        if (!notification.Id.empty()) ids.Add(notification.Id);
    Files::WriteAtomic(SentPath(), ids.WriteTexts() + "\n");
}

void DataManager::LoadSentNotifications() {
    m_sentNotifications.clear();
    const auto ids = ReadPlain(SentPath());
    if (!ids || !ids->IsList()) return;
    for (const Json& id : ids->Items())
        if (m_sentNotifications.size() < MostReminders) m_sentNotifications.push_back(id.Int());
}

void DataManager::SaveProfileNotifications(const std::vector<TamskNotificationData>& notifications) {
    Json list = Json::List();
    for (const TamskNotificationData& notification : notifications) {
        if (notification.When <= Clock::Now()) continue;
        Json node = Json::Object();
        list.Add(node.Set("Text", notification.Text)
                     .Set("Title", notification.Title)
                     .Set("Icon", notification.Icon)
                     .Set("Date", notification.When.Text(true)));
    }

    Files::WriteAtomic(ProfilePath(Director::Required().SelectedProfile()), list.WriteTexts() + "\n");
}

void DataManager::LoadSavedNotifications(int currentProfileID) {
    m_savedProfilesNotifications.clear();
    const ProfileManager& profiles = ProfileManager::Required();
    for (const auto& [id, profile] : profiles.profiles) {
        const auto list = id == currentProfileID ? std::nullopt : ReadPlain(ProfilePath(id));
        if (!list || !list->IsList()) continue;
        for (const Json& node : list->Items())
            if (const auto date = DateTime::Parse(node["Date"].Text());
                date && *date > Clock::Now() && m_savedProfilesNotifications.size() < MostReminders)
                m_savedProfilesNotifications.push_back({.Text = node["Text"].Text(),
                                                        .Title = node["Title"].Text(),
                                                        .Icon = node["Icon"].Text(),
                                                        .When = *date});
    }
}

}  // namespace kickvane

#include "game/system/Saving/PlayerPrefKeys.h"

#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "game/system/Basics/Director.h"

namespace kickvane {

std::string PlayerPrefKeys::Career() { return std::to_string(Director::Required().selectedProfile); }

std::string PlayerPrefKeys::GetKeyGameRound(int competition, const std::string& tla) {
    return engine::format("DELTA_MISSION_GAME_ROUND_{}_{}_{}", competition, tla, Career());
}
std::string PlayerPrefKeys::GetKeyGameRoundEvent() { return "DELTA_MISSION_GAME_ROUND_EVENT_" + Career(); }
std::string PlayerPrefKeys::GetChallengeNotificationDaysLeft(const std::string& eventName, int days) {
    return engine::format("CHALLENGE_NOTIFICACION_{}DAYS_LEFT_{}_{}", days, eventName, Career());
}
std::string PlayerPrefKeys::GetChallengeNotificationHoursLeft(const std::string& eventName, int hours) {
    return engine::format("CHALLENGE_NOTIFICACION_{}HOURS_LEFT_{}_{}", hours, eventName, Career());
}

std::vector<PlayerPrefKeys::Entry> PlayerPrefKeys::All() {
    std::vector<Entry> all{{"SETTINGS_LANGUAGE", SETTINGS_LANGUAGE()}, {"FIRST_TRAINING", FIRST_TRAINING()}};
#define KEY(name, ...) all.push_back({#name, name()});
    KICKVANE_GLOBAL_KEYS(KEY)
    KICKVANE_CAREER_KEYS_JOINED(KEY)
    KICKVANE_CAREER_KEYS(KEY)
    KICKVANE_CAREER_KEYS_NAMED(KEY)
#undef KEY
    return all;
}

void PlayerPrefKeys::DeleteProfilePlayerPrefs(int profile) {
    const std::string career = std::to_string(profile);
#define KEY(name) engine::Settings::Delete(#name "_" + career);
    KICKVANE_CAREER_KEYS(KEY)
#undef KEY
#define KEY(name, text) engine::Settings::Delete(text + career);
    KICKVANE_CAREER_KEYS_NAMED(KEY)
#undef KEY
    engine::Settings::Delete("CHALLENGE_GOALS" + career);
}

}  // namespace kickvane

#include "game/system/Saving/PlayerPrefKeys.h"

#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "game/system/Basics/Director.h"

namespace kickvane {

static int Career() { return Director::Required().selectedProfile; }

std::string PlayerPrefKeys::GetKeyGameRound(int competition, const std::string& tla) {
    return engine::format("DELTA_MISSION_GAME_ROUND_{}_{}_{}", competition, tla, Career());
}
std::string PlayerPrefKeys::GetKeyGameRoundEvent() {
    return engine::format("DELTA_MISSION_GAME_ROUND_EVENT_{}", Career());
}
std::string PlayerPrefKeys::GetChallengeNotificationDaysLeft(const std::string& eventName, int days) {
    return engine::format("CHALLENGE_NOTIFICACION_{}DAYS_LEFT_{}_{}", days, eventName, Career());
}
std::string PlayerPrefKeys::GetChallengeNotificationHoursLeft(const std::string& eventName, int hours) {
    return engine::format("CHALLENGE_NOTIFICACION_{}HOURS_LEFT_{}_{}", hours, eventName, Career());
}

void PlayerPrefKeys::DeleteProfilePlayerPrefs(int profile) {
    for (const PrefKey* key : PrefKey::All())
        if (key->Text.ends_with("_#") || key == &CHALLENGE_GOALS) engine::Settings::Delete(key->Of(profile));
}

}  // namespace kickvane

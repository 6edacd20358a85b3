#pragma once

#include <string>
#include <vector>

// clang-format off
// Keys that are their own name.
#define KICKVANE_GLOBAL_KEYS(KEY) \
    KEY(SOCIAL_PROFILE_CREATED) \
    KEY(SOCIAL_PROFILE_INDEX) \
    KEY(FREE_CAREER_SLOTS) \
    KEY(PLAY_SERVICES) \
    KEY(PROFILE_INDEX) \
    KEY(FIRST_PROFILE) \
    KEY(NEW_PLAYER) \
    KEY(NOTIFICATIONS_ALLOWED) \
    KEY(FIRST_SESSION) \
    KEY(USER_LIKES_SOCIAL) \
    KEY(USER_FOLLOW_PHOTONETWORK) \
    KEY(USER_RATED_APP) \
    KEY(USER_SUBSCRIBED_VIDEOCHANNEL) \
    KEY(LOCAL_SAVE_VERSION) \
    KEY(CLOUD_SAVE_VERSION) \
    KEY(LOCAL_SAVE_TIME) \
    KEY(CLOUD_SAVE_TIME) \
    KEY(LEVEL_USER) \
    KEY(EXPERIENCE_USER) \
    KEY(COUNT_TOTAL_CAREERS) \
    KEY(QA_PLAYER_IS_IN_TESTING_GROUP) \
    KEY(SETTINGS_NOTIFICATIONS) \
    KEY(SETTINGS_SOUNDS) \
    KEY(SETTINGS_EFFECTS) \
    KEY(SETTINGS_MEASUREMENT_UNIT) \
    KEY(SETTINGS_QUALITY) \
    KEY(SETTINGS_QUALITY_SLIDER) \
    KEY(SETTINGS_LAST_DATE_EMAIL_SENT) \
    KEY(SETTINGS_EMAILS_SENT) \
    KEY(VIDEO_COUNT) \
    KEY(POLICY_ACCEPTED) \
    KEY(MATCH_SPEED) \
    KEY(TUTORIAL_SHOOT_SLIDER) \
    KEY(TUTORIAL_ANALYTICS_STEP) \
    KEY(GAME_RATED) \
    KEY(NEXT_RATE_DATE) \
    KEY(RATE_DISABLED) \
    KEY(RATE_REWARD) \
    KEY(RATE_FIRST_PROMPT_SHOWN)

// Keys of a career: their name, directly followed by its number. Deleting the career leaves all but the goals behind,
// for whoever begins anew in its place.
#define KICKVANE_CAREER_KEYS_JOINED(KEY) \
    KEY(FTUE_STEP_NUMBER_BACKUP) \
    KEY(MISSION_GAME_COMPETITION) \
    KEY(PIGGY_BANK_ENABLED) \
    KEY(PLAYER_IS_IN_TESTING_GROUP) \
    KEY(DAILY_REWARD_ENABLED) \
    KEY(DAILY_REWARD_ID) \
    KEY(DAILY_REWARD_LAST_REWARD_DATE) \
    KEY(DAILY_REWARD_NUMBER_REWARD) \
    KEY(CHALLENGE_GOALS) \
    KEY(CHALLENGE_PENDING_RESULT) \
    KEY(CHALLENGE_GIFT_GIVEN) \
    KEY(CHALLENGE_BUTTON_ENABLE)

// Keys of a career: their name, "_" and its number.
#define KICKVANE_CAREER_KEYS(KEY) \
    KEY(NUMBER_USES_PIGGY_BANK) \
    KEY(LEVEL_BOXES_OWED) \
    KEY(DRINK_POINTS_OWED) \
    KEY(COMPETITION_BOXES_OWED) \
    KEY(LIKES_PROFILE) \
    KEY(VIEWS_PROFILE) \
    KEY(LAST_TIME_BEGIN_CHALLENGE_LIST) \
    KEY(EVENT_REMINDER) \
    KEY(PENDING_RANKING_LEAGUE_REWARD) \
    KEY(RANKING_SEASON_CHANGED) \
    KEY(FIRST_PURCHASE) \
    KEY(COINS_SPENT) \
    KEY(HIGH_SPENDER) \
    KEY(BIG_SPENDER) \
    KEY(MEDIUM_SPENDER) \
    KEY(NATIONAL_TEAM_SUMMONED) \
    KEY(NEW_APPEARANCE_UNLOCK) \
    KEY(NEW_BOOTS_UNLOCK) \
    KEY(VIDEO_ENERGY_COUNT) \
    KEY(TOTAL_REFILL_BOUGHT) \
    KEY(TUTORIAL_RANKING) \
    KEY(NEGOTIATION_TUTORIAL) \
    KEY(CUSTOMIZATION_TUTORIAL) \
    KEY(GAIN_CUSTOMERS_RENAME_TUTORIAL) \
    KEY(GAIN_CUSTOMERS_RENAME_TUTORIAL_PENDING) \
    KEY(FIRST_TIME_BENCH_TUTORIAL) \
    KEY(FIRST_BOOTS_BROKEN_ID) \
    KEY(PENDING_NEGOTIATION_TUTORIAL) \
    KEY(BOOSTER_TUTORIAL_DONE) \
    KEY(FIRST_SELECTION_SUMMON) \
    KEY(LAST_PREMATCH_MESSAGE) \
    KEY(LAST_POSTMATCH_MESSAGE) \
    KEY(LAST_MESSAGES) \
    KEY(SPONSOR_NEWS) \
    KEY(MANIPULATION) \
    KEY(MANIPULATION_COUNT) \
    KEY(FORCED_SHOPPING) \
    KEY(FORCED_SHOPPING_RELATIONSHIP) \
    KEY(FORCED_CASINO) \
    KEY(FORCED_CASINO_RELATIONSHIP) \
    KEY(LAST_NEWSPAPER) \
    KEY(LAST_STORIES) \
    KEY(LAST_HIGHLIGHT) \
    KEY(POSTMATCH_BUY_MESSAGE_LAST_MATCH) \
    KEY(NEW_SEASON_START) \
    KEY(WIN_STREAK) \
    KEY(FIRST_SKILL_LOST_ADVICE) \
    KEY(SKILLS_LOST_WEEK) \
    KEY(FIRST_BOOTS_BROKEN) \
    KEY(WAS_MSG_AGAINST_SINKING_SHOWED) \
    KEY(LAST_MATCH_RATE) \
    KEY(MSG_RENEW_READY) \
    KEY(MSG_RENEW_COACH_RELATION_INSUFFICIENT) \
    KEY(MSG_RENEW_FANS_RELATION_INSUFFICIENT) \
    KEY(MSG_RENEW_TEAM_RELATION_INSUFFICIENT) \
    KEY(NEW_TEAM) \
    KEY(BACKEND_NEWTEAM) \
    KEY(BACKEND_OLDTEAM) \
    KEY(MID_SEASON_OFFER) \
    KEY(NEW_IN_NATIONAL_TEAM) \
    KEY(TRANSFER_TALKS) \
    KEY(IS_END_SEASON_FLOW) \
    KEY(END_SEASON_LAST_COMPETITION) \
    KEY(END_SEASON_WIN) \
    KEY(END_PAGE) \
    KEY(LAST_DATE_ENERGY_RECOVER) \
    KEY(LAST_DATE_VIDEO) \
    KEY(LAST_DATE_VIDEO_AMOUNT) \
    KEY(HAIR_STYLE) \
    KEY(HAIR_COLOR) \
    KEY(FACIAL_HAIR_STYLE) \
    KEY(FACIAL_HAIR_COLOR) \
    KEY(TATTOO) \
    KEY(SKIN_COLOR) \
    KEY(GIVEN_LIKES) \
    KEY(DATE_LAST_LIKE) \
    KEY(LIKED_PROFILES) \
    KEY(LAST_DATE_OFFER_POPUP) \
    KEY(CHALLENGE_MATCHES) \
    KEY(RANKING_WEEK)

// Keys with another text, which is followed by the career's number. NUM_TOTAL_MATCHS stops at 20, the runs at 4.
#define KICKVANE_CAREER_KEYS_NAMED(KEY) \
    KEY(NOTIFICATION_BEGINS_ONLINE_OFFER, "BEGINS_ONLINE_OFFER_") \
    KEY(NOTIFICATION_LESS_THAN_24H_ONLINE_OFFER, "LESS_THAN_24H_ONLINE_OFFER_") \
    KEY(PRE_MATCH_REMINDER_DISMISSED, "PreMatchOpportunityDismissed_") \
    KEY(PODIUM_TIME_LAST_CONNECTION, "PodiumGUI.TimeLastConnection_") \
    KEY(PLAYER_LEVEL_FOR_ENERGY_ONE_PRICE, "ShopMNG.PlayerLevelForEnergyOnePrice_") \
    KEY(NUM_TOTAL_MATCHS, "DifficultyMNG.NumTotalMatchs_") \
    KEY(NUM_CONSECUTIVE_VICTORIES, "DifficultyMNG.NumConsecutiveVictories_") \
    KEY(NUM_CONSECUTIVE_LOSSES, "DifficultyMNG.NumConsecutiveLosses_")
// clang-format on

namespace kickvane {

// The place that spells the keys of the settings store, but for those that one class keeps to itself. Keys of a career
// end with the number of the selected one, so they are asked for anew each time:
// Settings::GetInt(PlayerPrefKeys::WIN_STREAK())
class PlayerPrefKeys {
public:
#define KEY(name) \
    static std::string name() { return #name; }
    KICKVANE_GLOBAL_KEYS(KEY)
#undef KEY
#define KEY(name) \
    static std::string name() { return #name + Career(); }
    KICKVANE_CAREER_KEYS_JOINED(KEY)
#undef KEY
#define KEY(name) \
    static std::string name() { return #name "_" + Career(); }
    KICKVANE_CAREER_KEYS(KEY)
#undef KEY
#define KEY(name, text) \
    static std::string name() { return text + Career(); }
    KICKVANE_CAREER_KEYS_NAMED(KEY)
#undef KEY
    static std::string SETTINGS_LANGUAGE() { return "Language"; }
    // A prefix: the name of the mini-game follows.
    static std::string FIRST_TRAINING() { return "FIRST_TRAINING_" + Career() + "_"; }

    static constexpr const char* USER_ID = "user_id";  // of his account
    static constexpr const char* REAL_NAME_COMPLIANCE_OK = "REAL_NAME_COMPLIANCE_OK";
    static constexpr const char* QUALITY_WIDTH_SCREEN = "QualityMNG.WidthScreen";
    static constexpr const char* QUALITY_HEIGHT_SCREEN = "QualityMNG.HeightScreen";

    static std::string GetKeyGameRound(int competition, const std::string& tla);
    static std::string GetKeyGameRoundEvent();
    static std::string GetChallengeNotificationDaysLeft(const std::string& eventName, int days);
    static std::string GetChallengeNotificationHoursLeft(const std::string& eventName, int hours);

    // All entries but those with arguments.
    struct Entry {
        const char* name;
        std::string key;
    };
    static std::vector<Entry> All();
    // Forgets what belongs to a deleted career. Keys without "_" before the number stay, as they hold back daily
    // rewards; only the goals in events are his own.
    static void DeleteProfilePlayerPrefs(int profile);

private:
    static std::string Career();
};

}  // namespace kickvane

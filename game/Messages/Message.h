#pragma once

#include <string>

// Kinds of messages in the order of their numbers. Two classes that share a kind count as one where kinds are counted.
// clang-format off
#define KICKVANE_MESSAGE_TYPES(TYPE) \
    TYPE(FIRST_TIME_SELECTION) \
    TYPE(BOSS_NOTIFICATION) \
    TYPE(SKILLS) \
    TYPE(TRAINER) \
    TYPE(DILEMMA) \
    TYPE(TRAP) \
    TYPE(REPAIR_LUXURY) \
    TYPE(MANIPULATION) \
    TYPE(QUESTION) \
    TYPE(QUESTION_VEHICLE) \
    TYPE(QUESTION_VIDEO) \
    TYPE(QUESTION_SHOPPING) \
    TYPE(VEHICLE_RESULT) \
    TYPE(ADVICE) \
    TYPE(DECISION) \
    TYPE(FREE_ENERGY) \
    TYPE(FREE_GIFT) \
    TYPE(SPONSOR) \
    TYPE(RELATIONSHIP_DECREASE) \
    TYPE(RELATIONSHIP_INCREASE) \
    TYPE(GIVE) \
    TYPE(REWARDPATRON) \
    TYPE(RATESTORE) \
    TYPE(LIKESOCIALNETWORK) \
    TYPE(SUBSCRIBEVIDEOCHANNEL) \
    TYPE(TRAINER_POWER) \
    TYPE(TRAINER_TECHNIC) \
    TYPE(TRAINER_FK) \
    TYPE(TRAINER_VISION) \
    TYPE(RUNOUT_BOOTS) \
    TYPE(RUNOUT_TRAINER) \
    TYPE(NO_AGENT) \
    TYPE(BUY_BOOTS) \
    TYPE(BUY_TRAINER) \
    TYPE(REL_TRAINER) \
    TYPE(REL_TEAM) \
    TYPE(REL_FANS) \
    TYPE(BUY_DRINK_REL_SKILL) \
    TYPE(BUY_DRINK_SKILL) \
    TYPE(BUY_DRINK) \
    TYPE(BUY_DRINKMAX) \
    TYPE(BUY_AGENT) \
    TYPE(BUY_AGENT_PRO) \
    TYPE(BUY_AGENT_GAL) \
    TYPE(BUY_TRAINER_PRO) \
    TYPE(BUY_TRAINER_GAL) \
    TYPE(STARTERPACK) \
    TYPE(AGENT_RENEW_CONTRACT_REMINDER) \
    TYPE(SPONSOR_LOST) \
    TYPE(SPONSOR_UNLOCK) \
    TYPE(FIRST_TIME_NOT_SUMMONED) \
    TYPE(NEW_SEASON) \
    TYPE(NATIONAL_TEAM_STATUS_CHANGED)
// clang-format on

namespace kickvane {

#define TYPE(name) name,
enum class MSG_Types { KICKVANE_MESSAGE_TYPES(TYPE) };
#undef TYPE
const char* NameOf(MSG_Types type);

// With which a kind's priority starts.
struct MessagesPriorities {
    static constexpr int NEW_SEASON_START = 1000, FIRST_SELECTION_SUMMON = 999, SKILLS = 900, SPONSOR_UNLOCK = 850,
                         SPONSOR_LOST = 850, TRAINER = 500, SPONSOR = 450, MANIPULATION_RESULT = 250,
                         Message_VEHICLE_RESULT = 200, RUNOUT_BOOTS = 200, REPAIR_LUXURY = 100,
                         AGENT_RENEWCONTRACT_READY = 100, SOCIALNETWORK_LIKE = 90, SUBSCRIBE_VIDEOCHANNEL = 90,
                         RUNOUT_TRAINER = 75, RUNOUT_AGENT = 75, AGENT_RENEWCONTRACT_ADVICE = 75, REWARD = 50,
                         DILEMMA = 50, QUESTION = 50, MANIPULATION = 50, FREE_ENERGY = 50, ADVICE = 50, FREE_GIFT = 50,
                         Message_QUESTION_VEHICLE = 40;
    static constexpr int NOT_NOW = -100;
    static constexpr int RANDOM_FACTOR = 10;
};

enum class MSG_Locations { PREMATCH, AFTERMATCH, NEWSPAPER, MAGAZINE, CASINO, ENDSEASON, SHOPPING };
enum class MSG_SOURCE { AUTO, FIXTURES, DATE };

// Something that the player is told or asked. MessagesMNG tells when he is through with it.
class IMessage {
public:
    virtual ~IMessage() = default;
    virtual void Show() = 0;
    virtual void Close() = 0;
    virtual void OnAccept() = 0;
    virtual void OnCancel() = 0;
    virtual void OnFinish() = 0;
    // The highest of several candidates is shown. Call it once for each: some kinds use up what they find.
    virtual int CalculatePriority() = 0;
};

}  // namespace kickvane

#pragma once

namespace kickvane {

// Kinds of messages; a new one goes to the end. Two classes that share a kind count as one where kinds are counted.
enum class MSG_Types {
    FIRST_TIME_SELECTION,
    BOSS_NOTIFICATION,
    SKILLS,
    TRAINER,
    DILEMMA,
    TRAP,
    REPAIR_LUXURY,
    MANIPULATION,
    QUESTION,
    QUESTION_VEHICLE,
    QUESTION_VIDEO,
    QUESTION_SHOPPING,
    VEHICLE_RESULT,
    ADVICE,
    DECISION,
    FREE_ENERGY,
    FREE_GIFT,
    SPONSOR,
    RELATIONSHIP_DECREASE,
    RELATIONSHIP_INCREASE,
    GIVE,
    REWARDPATRON,
    RATESTORE,
    LIKESOCIALNETWORK,
    SUBSCRIBEVIDEOCHANNEL,
    TRAINER_POWER,
    TRAINER_TECHNIC,
    TRAINER_FK,
    TRAINER_VISION,
    RUNOUT_BOOTS,
    RUNOUT_TRAINER,
    NO_AGENT,
    BUY_BOOTS,
    BUY_TRAINER,
    REL_TRAINER,
    REL_TEAM,
    REL_FANS,
    BUY_DRINK_REL_SKILL,
    BUY_DRINK_SKILL,
    BUY_DRINK,
    BUY_DRINKMAX,
    BUY_AGENT,
    BUY_AGENT_PRO,
    BUY_AGENT_GAL,
    BUY_TRAINER_PRO,
    BUY_TRAINER_GAL,
    STARTERPACK,
    AGENT_RENEW_CONTRACT_REMINDER,
    SPONSOR_LOST,
    SPONSOR_UNLOCK,
    FIRST_TIME_NOT_SUMMONED,
    NEW_SEASON,
    NATIONAL_TEAM_STATUS_CHANGED
};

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
    // The highest of several candidates is shown. To ask changes nothing in the career.
    virtual int CalculatePriority() = 0;
};

}  // namespace kickvane

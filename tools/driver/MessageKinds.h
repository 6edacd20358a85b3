#pragma once

#include <memory>

#include "engine/ui/Localization.h"
#include "game/Career/RelacionesMNG.h"
#include "game/Messages/Kinds/AdviceMessages.h"
#include "game/Messages/Kinds/GiftMessages.h"
#include "game/Messages/Kinds/LikeMessages.h"
#include "game/Messages/Kinds/ManipulationMessages.h"
#include "game/Messages/Kinds/Message_DILEMMA.h"
#include "game/Messages/Kinds/QuestionMessages.h"
#include "game/Messages/Kinds/RelationMessages.h"
#include "game/Messages/Kinds/SeasonMessages.h"
#include "game/Messages/Kinds/ShopMessages.h"
#include "game/Messages/Kinds/SkillMessages.h"
#include "game/Messages/Kinds/SponsorMessages.h"
#include "game/Messages/Kinds/VehicleMessages.h"
#include "game/Messages/Kinds/WearMessages.h"

// Every message that can be shown by itself, with the name of its class, so that each can be looked at.
struct MessageKind {
    const char* name;
    std::shared_ptr<kickvane::Message_Base> (*make)();
};

namespace message_kinds {

using namespace kickvane;
constexpr auto Before = MSG_Locations::PREMATCH, After = MSG_Locations::AFTERMATCH;

template <typename Kind, MSG_Locations where, auto... more>
std::shared_ptr<Message_Base> Make() {
    return std::make_shared<Kind>(where, more...);
}
template <typename Kind, MSG_Locations where>
std::shared_ptr<Message_Base> Tell(const char* key) {
    return std::make_shared<Kind>(where, engine::Localized(key));
}
template <typename Kind>
std::shared_ptr<Message_Base> TellOfTeam(const char* key) {
    return std::make_shared<Kind>(MSG_Locations::ENDSEASON, engine::Localized(key), RelacionesMNG::TEAM);
}

}  // namespace message_kinds

inline constexpr MessageKind MessageKinds[] = {
#define BEFORE(kind) {#kind, message_kinds::Make<kickvane::kind, message_kinds::Before>}
#define AFTER(kind) {#kind, message_kinds::Make<kickvane::kind, message_kinds::After>}
    BEFORE(Message_REPAIRLUXURY),
    BEFORE(Message_FIRST_SELECTION_SUMMON),
    BEFORE(Message_SKILLS),
    BEFORE(Message_SKILLS_FIRST_TIME_WARNING),
    BEFORE(Message_TRAINER),
    BEFORE(Message_SPONSOR),
    BEFORE(Message_ADVICE),
    BEFORE(Message_REWARD),
    BEFORE(Message_DILEMMA),
    BEFORE(Message_QUESTION),
    BEFORE(Message_QUESTION_SHOPPING),
    {"Message_QUESTION_CASINO", message_kinds::Make<kickvane::Message_QUESTION_SHOPPING, message_kinds::Before, true>},
    BEFORE(Message_MANIPULATION),
    BEFORE(Message_FREE_ENERGY),
    BEFORE(Message_QUESTION_VEHICLE),
    BEFORE(Message_GIVE),
    AFTER(Message_NEW_SEASON_START),
    AFTER(Messages_SPONSOR_UNLOCK),
    AFTER(Message_MANIPULATION_SUCCESS),
    AFTER(Message_MANIPULATION_FAILED),
    AFTER(Messages_RENEWCONTRACT),
    AFTER(Message_AGENT_RELATIONS_ADVICE),
    AFTER(Message_RUNOUT_BOOTS),
    AFTER(Message_RUNOUT_TRAINER),
    AFTER(Message_RUNOUT_AGENT),
    AFTER(Message_FREE_GIFT),
    AFTER(Message_SOCIALNETWORK_LIKE),
    AFTER(Message_PHOTONETWORK_LIKE),
    AFTER(Message_SUBSCRIBE_VIDEOCHANNEL),
#undef BEFORE
#undef AFTER
    {"Message_BOSS_NOTIFICATION",
     [] {
         return message_kinds::Tell<kickvane::Message_BOSS_NOTIFICATION, message_kinds::Before>("K_Msg_noconvocado");
     }},
    {"Messages_FIRST_TIME_NOT_SUMMONED",
     [] {
         return message_kinds::Tell<kickvane::Messages_FIRST_TIME_NOT_SUMMONED, message_kinds::Before>(
             "K_Msg_noconvocado");
     }},
    {"Message_DECREASE_RELATIONSHIP",
     [] {
         return message_kinds::TellOfTeam<kickvane::Message_DECREASE_RELATIONSHIP>("K_RelationshipWithTeamDecreased");
     }},
    {"Message_INCREASE_RELATIONSHIP",
     [] {
         return message_kinds::TellOfTeam<kickvane::Message_INCREASE_RELATIONSHIP>("K_RelationshipWithTeamImproved");
     }},
    {"Messages_NATIONAL_TEAM_STATUS_CHANGED",
     [] {
         return message_kinds::Tell<kickvane::Messages_NATIONAL_TEAM_STATUS_CHANGED, message_kinds::After>(
             "K_SummonedNationalTeam");
     }},
    {"Message_BUY",
     [] {
         return message_kinds::Make<kickvane::Message_BUY, message_kinds::After, kickvane::MSG_Types::BUY_AGENT_PRO>();
     }},
    {"Message_PERSONAL_TRAINER",
     [] {
         return message_kinds::Make<kickvane::Message_PERSONAL_TRAINER, message_kinds::After,
                                    kickvane::MSG_Types::TRAINER_FK>();
     }},
};

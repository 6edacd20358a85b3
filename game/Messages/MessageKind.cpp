/*
 * Describes the kinds of messages in one table: the name of the class, where it belongs, how to
 * make one, and optionally its manner and a condition. The conditions are only stored here, so
 * whoever reads the table has to ask them before making a message. The functions at the top are
 * those conditions, and they look at the state of the game at the moment they are called.
 */
#include "game/Messages/MessageKind.h"

#include "game/Career/AgentePersonalMNG.h"
#include "game/Messages/Kinds/AdviceMessages.h"
#include "game/Messages/Kinds/GiftMessages.h"
#include "game/Messages/Kinds/LikeMessages.h"
#include "game/Messages/Kinds/ManipulationMessages.h"
#include "game/Messages/Kinds/Message_DILEMMA.h"
#include "game/Messages/Kinds/QuestionMessages.h"
#include "game/Messages/Kinds/Rules.h"
#include "game/Messages/Kinds/SeasonMessages.h"
#include "game/Messages/Kinds/SkillMessages.h"
#include "game/Messages/Kinds/SponsorMessages.h"
#include "game/Messages/Kinds/WearMessages.h"
#include "game/MiniGames/LujoMNG.h"

namespace kickvane {
namespace {

bool MayBuyLuxury() {
    const auto& luxury = LujoMNG::Required();
    return !luxury.AllLuxuryOwned() && luxury.CanAffordLuxury();
}
// A new offer would wipe out what the last one still owes him.
bool IsNoMatchSold() { return !messages::Messages().Manipulation; }
// The agent is asked for first, so without one the contract isn't looked at.
bool AgentMayRenew() { return AgentePersonalMNG::Required().hasAgente() && MessagesMNG::CanPlayerRenewContract(); }
bool IsAgentsTurn() { return messages::Messages().IsAgentsTurn(); }

// With the location as a template argument, each kind gets a plain function without parameters,
// whose pointer fits into the table. Each call makes a new message.
template <typename Kind, MSG_Locations location>
std::shared_ptr<Message_Base> MakeMessage() {
    return std::make_shared<Kind>(location);
}

}  // namespace

std::span<const MessageKind> MessageKind::All() {
    using enum MSG_Locations;
    using enum Manner;
// Turns the class into both its name and its maker. What follows the location goes in by position,
// so a row with a condition has to name a manner too, if only Plain. What a row leaves out keeps
// the default of MessageKind.
#define KIND(Class, location, ...) \
    MessageKind { #Class, location, MakeMessage<Class, location>, __VA_ARGS__ }
    // Static, because the returned span only points at the rows; they are built on the first call
    // and stay until the program ends.
    static const MessageKind Kinds[] = {
        KIND(Message_REPAIRLUXURY, PREMATCH, RarelyTwice),
        KIND(Message_FIRST_SELECTION_SUMMON, PREMATCH),
        KIND(Message_SKILLS, PREMATCH),
        KIND(Message_SKILLS_FIRST_TIME_WARNING, PREMATCH),
        KIND(Message_TRAINER, PREMATCH),
        KIND(Message_SPONSOR, PREMATCH),
        KIND(Message_ADVICE, PREMATCH, RarelyTwice),
        KIND(Message_REWARD, PREMATCH, RarelyTwice),
        KIND(Message_DILEMMA, PREMATCH, RarelyTwice),
        KIND(Message_QUESTION, PREMATCH, RarelyTwice),
        KIND(Message_QUESTION_SHOPPING, PREMATCH, RarelyTwice, MayBuyLuxury),
        KIND(Message_MANIPULATION, PREMATCH, RarelyTwice, IsNoMatchSold),
        KIND(Message_FREE_ENERGY, PREMATCH, RarelyTwice),

        KIND(Message_NEW_SEASON_START, AFTERMATCH),
        KIND(Messages_SPONSOR_UNLOCK, AFTERMATCH, CannotWait),
        KIND(Message_MANIPULATION_SUCCESS, AFTERMATCH, CannotWait),
        KIND(Message_MANIPULATION_FAILED, AFTERMATCH, CannotWait),
        KIND(Messages_RENEWCONTRACT, AFTERMATCH, Plain, AgentMayRenew),
        KIND(Message_AGENT_RELATIONS_ADVICE, AFTERMATCH, Plain, IsAgentsTurn),
        KIND(Message_RUNOUT_BOOTS, AFTERMATCH, CannotWait),
        KIND(Message_RUNOUT_TRAINER, AFTERMATCH, CannotWait),
        KIND(Message_RUNOUT_AGENT, AFTERMATCH, CannotWait),
        KIND(Message_FREE_GIFT, AFTERMATCH),
        KIND(Message_SOCIALNETWORK_LIKE, AFTERMATCH),
        KIND(Message_PHOTONETWORK_LIKE, AFTERMATCH),
        KIND(Message_SUBSCRIBE_VIDEOCHANNEL, AFTERMATCH),
    };
#undef KIND
    return Kinds;
}

}  // namespace kickvane

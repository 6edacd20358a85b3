#include "game/pages/MessageKinds/AllKinds.h"

#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/pages/MessageKinds/AdviceMessages.h"
#include "game/pages/MessageKinds/GiftMessages.h"
#include "game/pages/MessageKinds/LikeMessages.h"
#include "game/pages/MessageKinds/ManipulationMessages.h"
#include "game/pages/MessageKinds/Message_DILEMMA.h"
#include "game/pages/MessageKinds/QuestionMessages.h"
#include "game/pages/MessageKinds/SkillMessages.h"
#include "game/pages/MessageKinds/SponsorMessages.h"
#include "game/pages/MessageKinds/WearMessages.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/pages/Messages/SeasonMessages.h"

namespace kickvane {
namespace {

bool MayBuyLuxury() {
    const auto& luxury = LujoMNG::Required();
    return !luxury.AllLuxuryOwned() && luxury.CanAffordLuxury();
}
bool CanPleaseOne() { return !messages::WhoCouldLikeHimBetter().empty(); }
bool CanPleaseTwo() { return messages::WhoCouldLikeHimBetter().size() > 1; }
// Only one who may play can lose; and a new offer would wipe out what the last one still owes him.
bool MaySellMatch() { return messages::Player().CheckStatusConvocado() != 0 && !messages::Messages().Manipulation(); }
// What came of it he hasn't heard yet: he went on to his next match at once.
bool IsOwedNews() { return messages::Messages().IsManipulationSettled(); }
bool HasAgent() { return AgentePersonalMNG::Required().hasAgente(); }
bool IsAgentsTurn() { return messages::Messages().IsAgentsTurn(); }

template <typename Kind, MSG_Locations location>
std::shared_ptr<Message_Base> MakeMessage() {
    return std::make_shared<Kind>(location);
}

}  // namespace

std::span<const MessageKind> AllMessageKinds() {
    using enum MSG_Locations;
    constexpr bool Varied = true;
#define KIND(Class, location, ...) \
    MessageKind { #Class, location, MakeMessage<Class, location>, __VA_ARGS__ }
    static const MessageKind Kinds[] = {
        KIND(Message_REPAIRLUXURY, PREMATCH, Varied),
        KIND(Message_FIRST_SELECTION_SUMMON, PREMATCH),
        KIND(Message_SKILLS, PREMATCH),
        KIND(Message_SKILLS_FIRST_TIME_WARNING, PREMATCH),
        KIND(Message_TRAINER, PREMATCH),
        KIND(Message_SPONSOR, PREMATCH),
        KIND(Message_ADVICE, PREMATCH, Varied),
        KIND(Message_REWARD, PREMATCH, Varied),
        KIND(Message_DILEMMA, PREMATCH, Varied, CanPleaseTwo),
        KIND(Message_QUESTION, PREMATCH, Varied, CanPleaseOne),
        KIND(Message_QUESTION_SHOPPING, PREMATCH, Varied, MayBuyLuxury),
        KIND(Message_MANIPULATION, PREMATCH, Varied, MaySellMatch),
        KIND(Message_FREE_ENERGY, PREMATCH, Varied),
        KIND(Message_MANIPULATION_SUCCESS, PREMATCH, false, IsOwedNews),
        KIND(Message_MANIPULATION_FAILED, PREMATCH, false, IsOwedNews),

        KIND(Message_NEW_SEASON_START, AFTERMATCH),
        KIND(Messages_SPONSOR_UNLOCK, AFTERMATCH),
        KIND(Message_MANIPULATION_SUCCESS, AFTERMATCH),
        KIND(Message_MANIPULATION_FAILED, AFTERMATCH),
        KIND(Messages_RENEWCONTRACT, AFTERMATCH, false, HasAgent),
        KIND(Message_AGENT_RELATIONS_ADVICE, AFTERMATCH, false, IsAgentsTurn),
        KIND(Message_RUNOUT_BOOTS, AFTERMATCH),
        KIND(Message_RUNOUT_TRAINER, AFTERMATCH),
        KIND(Message_RUNOUT_AGENT, AFTERMATCH),
        KIND(Message_FREE_GIFT, AFTERMATCH),
        KIND(Message_SOCIALNETWORK_LIKE, AFTERMATCH),
        KIND(Message_PHOTONETWORK_LIKE, AFTERMATCH),
        KIND(Message_SUBSCRIBE_VIDEOCHANNEL, AFTERMATCH),
    };
#undef KIND
    return Kinds;
}

}  // namespace kickvane

#include "game/pages/MessageKinds/AdviceMessages.h"

#include <array>
#include <vector>

#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/RenewalRules.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/pages/Navigation/Tips.h"
#include "game/system/Saving/SeasonKeys.h"

namespace kickvane {

using namespace messages;

// --- a tip

int Message_ADVICE::CalculatePriority() {
    const int level = Player().Level(), matches = Season().PartidosAcumulados();
    const float skills = std::clamp(HabilidadesMNG::Required().PlayerSkillsSum(), 0.0F, 50.0F);
    int priority =
        MessagesPriorities::ADVICE + Points(std::clamp(level, 1, 8), {1, 8}, 40, -25) + Points(skills, {0, 50}, 25, 0);
    if (matches >= 4 && matches <= 9) priority += 10;
    if (WasLast(m_type)) priority -= level >= 5 ? 100 : level >= 3 ? 25 : level == 2 ? 0 : 5;
    return priority;
}

void Message_ADVICE::Generate() { Say(TipForHim()); }

// --- the agent's

Message_AGENT_RELATIONS_ADVICE::Message_AGENT_RELATIONS_ADVICE(MSG_Locations location, MSG_Types type,
                                                               MSG_SOURCE source)
    : Message_Extended(type, location, "", "", "", source) {
    const auto about = [this](const char* relation, const char* key) {
        m_relation = relation;
        Say(key);
    };
    if (type == MSG_Types::REL_TRAINER) about(RelacionesMNG::COACH, "K_RelCoachPostMatchMessage");
    if (type == MSG_Types::REL_TEAM) about(RelacionesMNG::TEAM, "K_RelTeamPostMatchMessage");
    if (type == MSG_Types::REL_FANS) about(RelacionesMNG::FANS, "K_RelFansPostMatchMessage");
}

int Message_AGENT_RELATIONS_ADVICE::CalculatePriority() {
    constexpr float LowCoach = 40, Low = 20;
    if (AgentePersonalMNG::Required().hasAgente() && Season().PartidosAcumulados() > 1) {
        if (Relations().getEntrenadorValue() <= LowCoach) m_type = MSG_Types::REL_TRAINER;
        if (Relations().getEquipoValue() <= Low) m_type = MSG_Types::REL_TEAM;
        if (Relations().getFansValue() <= Low) m_type = MSG_Types::REL_FANS;
    }
    return MessagesPriorities::ADVICE + Jitter();
}

void Message_AGENT_RELATIONS_ADVICE::Generate() { Say(TipForHim()); }

void Message_AGENT_RELATIONS_ADVICE::Show() {
    PopUps().ShowPopUpImageOkAgentType(
        m_text, Localized("K_Advice"), Localized("K_Ok"),
        MakeItemPicture("MsgAgentOrTrainer", AgentePersonalMNG::Required().GetCurrentEquipedAgent()), Listener());
}

// --- a new contract

namespace {

struct RenewalCase {
    RenewContractMessageType type;
    std::string_view refusal;  // what the club would say; empty when it talks
    const PrefKey& doneKey;
    int priority;
    const char* text;
};
using Renewal = RenewContractMessageType;
constexpr RenewalCase RenewalCases[] = {
    {Renewal::NEGOTIATION_READY, "", Keys::MSG_RENEW_READY, MessagesPriorities::AGENT_RENEWCONTRACT_READY,
     "K_RenewContractReady"},
    {Renewal::COACH_RELATION_INSUFFICIENT, "K_NotEnoughRelationshipWithCoach",
     Keys::MSG_RENEW_COACH_RELATION_INSUFFICIENT, MessagesPriorities::AGENT_RENEWCONTRACT_ADVICE,
     "K_RenewContractLowCoach"},
    {Renewal::FANS_RELATION_INSUFFICIENT, "K_NotEnoughRelationshipWithFans", Keys::MSG_RENEW_FANS_RELATION_INSUFFICIENT,
     MessagesPriorities::AGENT_RENEWCONTRACT_ADVICE, "K_RenewContractLowFans"},
    {Renewal::TEAM_RELATION_INSUFFICIENT, "K_NotEnoughRelationshipWithTeam", Keys::MSG_RENEW_TEAM_RELATION_INSUFFICIENT,
     MessagesPriorities::AGENT_RENEWCONTRACT_ADVICE, "K_RenewContractLowTeam"},
};

const RenewalCase* FindCase(Renewal type) {
    const auto* found = std::ranges::find(RenewalCases, type, &RenewalCase::type);
    return found == std::end(RenewalCases) ? nullptr : found;
}

}  // namespace

int Messages_RENEWCONTRACT::CalculatePriority() {
    const auto refusal = RenewalRules::FindRefusal();
    const auto* now = std::ranges::find(RenewalCases, refusal ? refusal->answer : "", &RenewalCase::refusal);
    if (now == std::end(RenewalCases) || Settings::GetInt(now->doneKey()) == 1) return Jitter();
    m_case = now->type;
    return now->priority + Jitter();
}

void Messages_RENEWCONTRACT::Generate() {
    if (const RenewalCase* now = FindCase(m_case)) Say(now->text);
}

void Messages_RENEWCONTRACT::Show() {
    const RenewalCase* now = FindCase(m_case);
    if (!now) return;
    Settings::SetInt(now->doneKey(), 1);
    PopUps().ShowPopUpImageOkAgentType(
        m_text, Localized("K_Advice"), Localized("K_Ok"),
        MakeItemPicture("MsgAgentOrTrainer", AgentePersonalMNG::Required().GetCurrentEquipedAgent()), Listener());
}

}  // namespace kickvane

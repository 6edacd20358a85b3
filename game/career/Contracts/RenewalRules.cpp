#include "game/career/Contracts/RenewalRules.h"

#include <string>

#include "engine/core/Random.h"
#include "engine/storage/Settings.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/system/Saving/SeasonKeys.h"

namespace kickvane {

std::optional<RenewalRules::Refusal> RenewalRules::FindRefusal() {
    const PlayerMNG& player = PlayerMNG::Required();
    const RelacionesMNG& relations = RelacionesMNG::Required();
    constexpr float LeastCoach = 19, LeastOthers = 25;
    const bool isTopLevel = player.HasMaxLevel();  // no other brings new talks
    const struct {
        bool applies;
        Refusal refusal;
    } rules[] = {
        {player.Level() < 2, {"K_NotEnoughLevelToNegotiate", "K_Renew_FromLevel", true}},
        {ProgressionMNG::Required().GetContract()->IsCurrentSalaryMaxSalary(),
         {"K_YouHaveMaxSalary", "K_Renew_TopSalary", true}},
        {player.FixturesNegotiationRemaining() >= 1,
         {"K_TooSoonToRenegotiate", isTopLevel ? "K_Renew_WaitAtTop" : "K_Renew_Wait", true}},
        {player.NegotiationRetriesRemaining() <= 0 && !isTopLevel,
         {"K_ThereAreNoRetriesRemaining", "K_Renew_NextLevel", true}},
        {relations.getEntrenadorClubWithoutBonus() < LeastCoach,
         {"K_NotEnoughRelationshipWithCoach", "K_NotEnoughRelationship", false}},
        {relations.getRelacionByName(RelacionesMNG::FANS) < LeastOthers,
         {"K_NotEnoughRelationshipWithFans", "K_NotEnoughRelationship", false}},
        {relations.getRelacionByName(RelacionesMNG::TEAM) < LeastOthers,
         {"K_NotEnoughRelationshipWithTeam", "K_NotEnoughRelationship", false}},
    };
    for (const auto& rule : rules)
        if (rule.applies) return rule.refusal;
    return {};
}

void RenewalRules::BeginWait() {
    PlayerMNG::Required().SetFixturesRemainingToRenegotiate(5 + engine::Random::Int(1, 5));
}

void RenewalRules::ForgetMessages() {
    for (const std::string& key :
         {PlayerPrefKeys::MSG_RENEW_READY(), PlayerPrefKeys::MSG_RENEW_COACH_RELATION_INSUFFICIENT(),
          PlayerPrefKeys::MSG_RENEW_FANS_RELATION_INSUFFICIENT(),
          PlayerPrefKeys::MSG_RENEW_TEAM_RELATION_INSUFFICIENT()})
        engine::Settings::SetInt(key, 0);
}

}  // namespace kickvane

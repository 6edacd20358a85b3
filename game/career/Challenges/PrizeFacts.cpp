#include "game/career/Challenges/PrizeFacts.h"

#include <algorithm>

#include "engine/ui/LocalizedNumber.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Training/HabilidadesMNG.h"

namespace kickvane {

namespace {

std::string More(int amount) { return "+" + engine::LocalizedNumber(amount); }

PrizeFacts Describe(const ComprableItemPersonalAgent& agent) {
    return {.facts = {{"coin", "K_Agent_PerMatch", More(agent.BonusSalary()), -1},
                      {"26bd", "K_Agent_PerGoal", More(agent.BonusGoals()), -1},
                      {"1fa84", "K_Agent_PerAssist", More(agent.BonusAssists()), -1},
                      {"1f454", "K_Agent_PerSponsor", More(agent.BonusSponsors()), -1}},
            .matches = agent.DurMax()};
}

PrizeFacts Describe(const ComprableItemPersonalTrainer& trainer) {
    PrizeFacts shown{.facts = {{"1f3af", "K_Trainer_Drills", More(trainer.ExtraTrainings()), -1}},
                     .matches = trainer.DurMax()};
    if (const int pieces = trainer.EnergyRecovery(); pieces > 0)
        shown.facts.push_back({"26a1", "K_Trainer_Energy", More(pieces), -1});
    return shown;
}

// As a part of what boots can add to the player's own skill.
PrizeFacts Describe(const ComprableItemWearable& boots) {
    constexpr int MostMatches = 15;
    PrizeFacts shown{.matches = std::min(boots.DurMax(), MostMatches)};
    for (const auto& [skill, name] : FourSkills) {
        const float points = ComprableItemWearable::SkillPoints(boots.Bonus(skill));
        shown.facts.push_back({engine::format("Icon_Skill_{}", name), engine::format("K_Skill_{}", name),
                               More(static_cast<int>(points)), points / 100});
    }
    return shown;
}

}  // namespace

PrizeFacts PrizeFacts::Of(const ChallengeData& event) {
    const Comprable* prize =
        !event.AreALotOfRewards() ? ShopMNG::Required().FindComprable(ChallengeMNG::GetNameRewards(event)) : nullptr;
    if (const auto* agent = dynamic_cast<const ComprableItemPersonalAgent*>(prize)) return Describe(*agent);
    if (const auto* trainer = dynamic_cast<const ComprableItemPersonalTrainer*>(prize)) return Describe(*trainer);
    if (const auto* boots = dynamic_cast<const ComprableItemWearable*>(prize)) return Describe(*boots);
    return {};
}

}  // namespace kickvane

#include "game/pages/Navigation/Tips.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/pages/Navigation/PreMatchOpportunityReminder.h"
#include "game/system/Basics/Wordings.h"
#include "game/widgets/Parts/TeamComparison.h"

namespace kickvane {

namespace {

constexpr const char* Tip = "K_Msg_consejo";

// He may have said already that he would rather play.
bool CouldTrain() { return TeamComparison::CanTrain() && !PreMatchOpportunityReminder::IsDismissedForCurrentFixture(); }

// Nobody needs to be told to get what he has, to look after what he lacks, or to do what he can't do now.
bool IsForHim(int tip) {
    constexpr float Lukewarm = 50;
    const auto& relations = RelacionesMNG::Required();
    const auto& match = DifficultyMNG::Required();
    const bool hasBoots = ItemsMNG::Required().GetCurrentEquipedBoots() != nullptr;
    switch (tip) {
        case 2:
            return !DrinksManager::Required().EnergyBuffActive();
        case 4:
            return !AgentePersonalMNG::Required().hasAgente();
        case 5:
            return !hasBoots;
        case 6:
            return hasBoots;
        case 7:
            return relations.getEntrenadorValue() < Lukewarm;
        case 8:
            return relations.getEquipoValue() < Lukewarm;
        case 10:
            return !LujoMNG::Required().GetOwnedLuxury().empty();
        case 13:
            return std::ranges::any_of(BoostersMNG::Required().OwnedBoosters,
                                       [](const auto& owned) { return owned.second.Amount > 0; });
        case 19:
            return CouldTrain();
        case 20:
            return CouldTrain() && match.IsRivalClearlyStronger() && match.rival_team > match.player_team;
        default:
            return true;
    }
}

}  // namespace

std::string TipForHim() {
    std::vector<int> tips{2, 4, 5, 6, 7, 8, 10, 13, 19, 20};
    std::erase_if(tips, [](int tip) { return !IsForHim(tip); });
    return Tip + std::to_string(Wordings::Draw(Tip, std::move(tips)));
}

std::string TipForAll() {
    std::vector<std::string> wordings;
    for (const int tip : {1, 3, 9, 11, 12, 14, 15, 16, 17, 18})
        for (const std::string& wording : Wordings::AllOf(Tip + std::to_string(tip))) wordings.push_back(wording);
    return wordings[static_cast<std::size_t>(Wordings::Draw("LoadingTips", static_cast<int>(wordings.size())) - 1)];
}

}  // namespace kickvane

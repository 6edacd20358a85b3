#include "game/pages/Navigation/Tips.h"

#include <algorithm>
#include <array>
#include <numeric>
#include <vector>

#include "engine/core/Random.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Basics/Wordings.h"

namespace kickvane {

namespace {

constexpr const char* Tip = "K_Msg_consejo";
constexpr int BeginnerBelowLevel = 3;
constexpr std::array TipsForBeginners{1, 2, 5, 7, 12, 17, 18, 19, 20};

// Nobody needs to be told to get what he has, to look after what he lacks, or to do what he can't do now.
bool IsForHim(int tip) {
    if (PlayerMNG::Required().Level() < BeginnerBelowLevel && !Contains(TipsForBeginners, tip)) return false;
    const bool hasBoots = ItemsMNG::Required().GetCurrentEquipedBoots() != nullptr;
    const bool canLearn = !EntrenamientoMNG::Required().HasAllOpenStars();  // else drills only keep rust away
    switch (tip) {
        case 1:
            return canLearn && HabilidadesMNG::Required().getEntrenamientosMax() > 0;
        case 2:
            return !DrinksManager::Required().EnergyBuffActive();
        case 4:
            return !AgentePersonalMNG::Required().hasAgente();
        case 5:
            return !hasBoots;
        case 6:
            return hasBoots;
        case 10:
            return !LujoMNG::Required().GetOwnedLuxury().empty();
        case 13:
            return std::ranges::any_of(BoostersMNG::Required().OwnedBoosters,
                                       [](const auto& owned) { return owned.second.Amount > 0; });
        case 20:
            return canLearn && DifficultyMNG::Required().IsRivalClearlyStronger();
        default:
            return true;
    }
}

std::string OneForHim(std::vector<int> tips) {
    std::erase_if(tips, [](int tip) { return !IsForHim(tip); });
    return Tip + std::to_string(Wordings::Draw(Tip, std::move(tips)));
}

// Some stand in the list twice and come as often.
std::vector<int> TipsForBeginner() {
    const auto& skills = HabilidadesMNG::Required();
    const int matches = CareerMatches();
    const bool isWeak = skills.GetSkillsWithoutItems() < 10 || skills.PlayerSkillsSum() < 25;
    std::vector<int> tips(TipsForBeginners.begin(), TipsForBeginners.end());
    if (isWeak && matches >= 4 && engine::Random::Int(0, 10) >= 5) tips = {19, 20};
    if (!ItemsMNG::Required().GetCurrentEquipedBoots() && matches >= 9) tips.insert(tips.end(), {5, 20, 5});
    return tips;
}

}  // namespace

std::string TipForHim(int count) {
    std::vector<int> tips(static_cast<std::size_t>(count));
    std::iota(tips.begin(), tips.end(), 1);
    return OneForHim(std::move(tips));
}

std::string TipOfTheDay() {
    return PlayerMNG::Required().Level() >= BeginnerBelowLevel ? TipForHim(Wordings::CountOf(Tip))
                                                               : OneForHim(TipsForBeginner());
}

}  // namespace kickvane

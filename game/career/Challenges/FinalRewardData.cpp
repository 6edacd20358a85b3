#include "game/career/Challenges/FinalRewardData.h"

#include <algorithm>
#include <array>

#include "engine/core/EnumNames.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

namespace {

struct Kit {
    int nation;
    const char* item;
};
constexpr std::array Kits{
    Kit{9, "EquipacionArgentina"}, Kit{12, "EquipacionAustralia"},    Kit{20, "EquipacionBelgium"},
    Kit{28, "EquipacionBrazil"},   Kit{44, "EquipacionColombia"},     Kit{60, "EquipacionEgypt"},
    Kit{62, "EquipacionEngland"},  Kit{71, "EquipacionFrance"},       Kit{75, "EquipacionGermany"},
    Kit{123, "EquipacionMexico"},  Kit{128, "EquipacionMorocco"},     Kit{151, "EquipacionPortugal"},
    Kit{156, "EquipacionRussia"},  Kit{163, "EquipacionSaudiArabia"}, Kit{175, "EquipacionSpain"},
    Kit{180, "EquipacionSweden"},  Kit{181, "EquipacionSwitzerland"},
};

}  // namespace

FinalRewardData::FinalRewardData(const engine::Json& object) {
    for (const std::string& type : object.Names())
        if (!engine::EnumNamed<ChallengeRewardType>(type)) engine::LogError("An event has no kind of prize '{}'", type);
    for (const std::string_view type : engine::EnumNames<ChallengeRewardType>) {
        if (!object.Has(type)) continue;
        auto& names = Data[*engine::EnumNamed<ChallengeRewardType>(type)];
        for (const engine::Json& name : object[type].Items()) AddOnce(names, name.Text());
    }
}

bool FinalRewardData::Equals(const FinalRewardData& other) const {
    return Data.Size() == other.Data.Size() && std::ranges::all_of(other.Data, [this](const auto& entry) {
               const auto* names = Data.Find(entry.first);
               return names && std::ranges::is_permutation(*names, entry.second);
           });
}

int FinalRewardData::CountRewards() const {
    int count = 0;
    for (const auto& [type, names] : Data) count += static_cast<int>(names.size());
    return count;
}

void FinalRewardData::AddReward(ChallengeRewardType type, const std::string& item) { Data[type].push_back(item); }

std::string FinalRewardData::GetCurrentRewardCode() const {
    const ChallengePlayerData* run = ChallengeMNG::Required().State().CurrentChallengePlayerData();
    std::string code;
    for (const auto& [type, names] : Data)
        for (std::string name : names) {
            if (type == ChallengeRewardType::BOOTS) name = GetNameBootsReward(name);
            if (type == ChallengeRewardType::TATTOO) name = engine::ReplaceAll(name, "Cuerpo256_", "");
            if (type == ChallengeRewardType::WORLDCUPTSHIRT && name == "custom")
                name = NationalKit(run ? run->IdTeamPlayer : 0);
            if (name.empty()) continue;
            code += engine::format("{}{},{}", code.empty() ? "" : ";", ChallengeData::GetTypeInString(type), name);
        }
    return code;
}

// A family of boots becomes the pair of the player's level, as far as the family goes.
std::string FinalRewardData::GetNameBootsReward(const std::string& boots) {
    if (boots.contains("_L")) return boots;
    int highest = 20;
    if (boots.contains("Common")) highest = 11;
    if (boots.contains("Epic") && boots.contains("1")) highest = 15;
    return engine::format("{}_L{}", boots, std::min(PlayerMNG::Required().Level(), highest));
}

std::string FinalRewardData::NationalKit(int nation) {
    const auto kit = std::ranges::find(Kits, nation, &Kit::nation);
    return kit == Kits.end() ? "" : kit->item;
}

}  // namespace kickvane

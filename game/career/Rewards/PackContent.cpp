#include "game/career/Rewards/PackContent.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Rewards/Rewards.h"

namespace kickvane {

Gift PackContent::AsGift() const {
    constexpr int HelperMatches = 15;
    const char* kind = ItemType == "ENERGYBUFF" ? "ENERGY24" : ItemType == "DRINK" ? "BOOSTERXP" : ItemType.c_str();
    Gift gift = Gift::Of(Rewards::ParseToRewardCode(kind, ItemValue));
    if (gift.kind == Gift::Kind::None) gift.name = ItemType;
    if (gift.kind == Gift::Kind::Trainer || gift.kind == Gift::Kind::Agent) gift.amount = HelperMatches;
    if (gift.name == "EpicLevelBoots")
        gift.name = engine::format("Boots_Epic_02_L{}", std::max(2, PlayerMNG::Required().Level()));
    return gift;
}

std::vector<Gift> PackContent::Give(const std::vector<PackContent>& contents) {
    std::vector<Gift> gifts;
    for (const PackContent& content : contents) gifts.push_back(content.AsGift());
    return CrateLocalRewardFlow::GiveAll(gifts);
}

}  // namespace kickvane

#include "game/career/Rewards/CrateLocalRewardFlow.h"

#include <utility>

#include "engine/core/EnumNames.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/storage/Files.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Shop/BebidasMNG.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Shop/XPBooster.h"
#include "game/career/Tactics/BoostersMNG.h"

namespace kickvane {

namespace {

bool IsThere(const Gift& gift) {
    if (gift.kind == Gift::Kind::Tacticbooster) return Boosters::FromName(gift.name).has_value();
    return gift.IsAmount() || (gift.kind != Gift::Kind::None && gift.Thing());
}

void Hand(const Gift& gift) {
    PlayerMNG& player = PlayerMNG::Required();
    switch (gift.kind) {
        using enum Gift::Kind;
        case Coins:
            return player.AddCoins(gift.amount);
        case Gems:
            return player.AddGems(gift.amount);
        case Energypieces:
            return player.AddEnergyPieces(gift.amount);
        case Energy24:
            return DrinksManager::Required().RewardInfiniteEnergy(gift.amount);
        case Item:
            return gift.amount > 0 ? ItemsMNG::Required().RegaloItem(gift.name, gift.amount)
                                   : ItemsMNG::Required().RegaloItemPack(gift.name);
        case Appearance:
            return CrateLocalRewardFlow::GiveAppearanceToPlayer(gift.name);
        case Boosterxp:
            return player.AddNewXPBooster(gift.name);
        case Luxury:
            return LujoMNG::Required().RegalarItem(gift.name);
        case Trainer:
            return EntrenadorPersonalMNG::Required().RegalarEntrenador(gift.name, gift.amount);
        case Agent:
            return AgentePersonalMNG::Required().RegalarAgente(gift.name, gift.amount);
        case Tacticbooster:
            return BoostersMNG::Required().AddBooster(*Boosters::FromName(gift.name), 1);
        case Drink:
            return BebidasMNG::Required().RegaloLata(gift.name);
        case None:
            return;
    }
}

}  // namespace

void CrateLocalRewardFlow::ApplyCrateRewardsAndShowGacha(const std::string& code, Crate::Type type) {
    const auto gifts = GiveAll(Gift::OfCode(code));
    if (!gifts.empty()) LaunchCrateGachaPanel(gifts, type);
}

std::vector<Gift> CrateLocalRewardFlow::GiveAll(const std::vector<Gift>& gifts) {
    std::vector<Gift> given;
    const engine::Files::Together together;
    for (Gift gift : gifts) {
        if (gift.IsNothing()) continue;
        if (const int most = std::exchange(gift.most, 0)) gift.amount = engine::Random::Int(gift.amount, most + 1);
        for (const Gift& got : Exchanged(gift))
            if (ApplyOneGift(got)) given.push_back(got);
    }
    return given;
}

std::vector<Gift> CrateLocalRewardFlow::Exchanged(Gift gift) {
    using enum Gift::Kind;
    const PlayerMNG& player = PlayerMNG::Required();
    const auto coins = [](int amount) { return Gift{.kind = Coins, .amount = amount}; };
    if (gift.kind == Energypieces) {
        const int room = PlayerMNG::MaxEnergyPieces - player.EnergyPieces(), tooMuch = gift.amount - room;
        if (tooMuch <= 0) return {gift};
        const Gift rest = coins(tooMuch * ShopMNG::Required().CoinsScale());
        gift.amount = room;
        return room > 0 ? std::vector{gift, rest} : std::vector{rest};
    }
    const Comprable* thing = gift.Thing();
    const auto* good = dynamic_cast<const ComprableItemLuxury*>(thing);
    const bool isUseless = good ? good->ReparationCost() < good->DuplicatedRewardSC()
                                : XPBooster::IsKind(gift.name) && player.HasMaxLevel();
    if (thing && isUseless && thing->DuplicatedRewardSC() > 0) return {coins(thing->DuplicatedRewardSC())};
    gift.wasHis = good ? LujoMNG::Required().IsOwned(good) : gift.kind == Appearance && HasAppearance(gift.name);
    return {gift};
}

bool CrateLocalRewardFlow::ApplyOneGift(const Gift& gift) {
    const bool isThere = IsThere(gift);
    if (isThere)
        Hand(gift);
    else
        engine::LogError("There is no gift '{}' to give ({})", gift.name, engine::EnumName(gift.kind));
    return isThere;
}

void CrateLocalRewardFlow::GiveAppearanceToPlayer(const std::string& id) {
    if (HasAppearance(id)) return GiveDuplicatedItemReward(id);
    const Comprable* look = ShopMNG::Required().FindComprable(id);
    if (!look) return;
    UserProfileData& profile = PlayerMNG::Required().GetUserProfileData();
    profile.BoughtItems.push_back(look->SpriteName());
    profile.UpdateBoughtItems();
}

void CrateLocalRewardFlow::GiveDuplicatedItemReward(const std::string& id) {
    const Comprable* look = ShopMNG::Required().FindComprable(id);
    if (!look) return;
    PlayerMNG::Required().AddGems(look->DuplicatedRewardHC());
    PlayerMNG::Required().AddCoins(look->DuplicatedRewardSC());
}

bool CrateLocalRewardFlow::HasAppearance(const std::string& id) {
    const Comprable* look = ShopMNG::Required().FindComprable(id);
    return look && PlayerMNG::Required().GetUserProfileData().HasBought(look->SpriteName());
}

CrateLocalRewardFlow::GiftsEvent& CrateLocalRewardFlow::GiftsGiven() {
    static GiftsEvent event;
    return event;
}

void CrateLocalRewardFlow::LaunchCrateGachaPanel(const std::vector<Gift>& gifts, Crate::Type type) {
    GiftsGiven()(gifts, type);
}

}  // namespace kickvane

#include "game/pages/MessageKinds/GiftMessages.h"

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Shop/Comprable.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/system/Basics/Wordings.h"
#include "game/system/Saving/MessageKeys.h"
#include "game/system/Saving/SeasonKeys.h"
#include "game/widgets/Parts/GiftLook.h"
#include "game/widgets/PopUps/GenericBarPopupConfigurer.h"

namespace kickvane {

using namespace messages;

namespace {

constexpr int EnergyGift = 4;

bool IsOneOf(const std::string& relation, const char* ofClub, const char* ofNation) {
    return relation == ofClub || relation == ofNation;
}
bool IsTeam(const std::string& relation) { return IsOneOf(relation, RelacionesMNG::TEAM, RelacionesMNG::NAT_TEAM); }
bool IsFans(const std::string& relation) { return IsOneOf(relation, RelacionesMNG::FANS, RelacionesMNG::NAT_FANS); }

Gift Coins(int amount) { return {.kind = Gift::Kind::Coins, .amount = amount}; }

}  // namespace

// --- from whoever likes him best

int Message_REWARD::CalculatePriority() {
    constexpr float Loved = 65;
    constexpr int Rested = 15;
    if (WasLast(m_type)) return MessagesPriorities::NOT_NOW;
    m_relation = Relations().GetMaxRelationship();
    if (Relations().getRelacionByName(m_relation) < Loved + static_cast<float>(Random::Int(-5, 10)))
        return MessagesPriorities::NOT_NOW;
    if ((IsFans(m_relation) || IsTeam(m_relation)) && Player().EnergyPieces() > Rested) return 0;
    return MessagesPriorities::REWARD + Points(Player().Level(), {1, 12}, 30, -50) +
           Points(Relations().GetPromedioRelaciones(), {0, 100}, -25, 25) + Jitter();
}

void Message_REWARD::Generate() {
    const Gift energy{.kind = Gift::Kind::Energypieces, .amount = EnergyGift};
    if (IsTeam(m_relation)) return Give("K_Msg_reward", "K_Team", energy);
    if (IsFans(m_relation)) return Give("K_Msg_reward_plural", "K_Fans", energy);
    if (m_relation == RelacionesMNG::SPONSORS) return FromSponsors();
    const Comprable* drink = ShopMNG::Required().FindComprable("EngMax");
    Give("K_Msg_reward", "K_Coach", Coins(drink ? engine::RoundToEven(drink->Price() / 2.0) : 0));
}

void Message_REWARD::Give(const char* text, const char* giver, const Gift& gift) {
    m_gifts = CrateLocalRewardFlow::Exchanged(gift);
    std::string names;
    for (const Gift& part : m_gifts)
        names += (names.empty() ? "" : " + ") +
                 (part.kind == Gift::Kind::Energypieces ? Localized("K_Energy") : GiftLook::Of(part).name);
    m_text = engine::ReplaceAll(Localized(Wordings::Next(text)), "$replazable", Localized(giver));
    m_text = engine::ReplaceAll(m_text, "$type", names);
}

// A gadget, coins by luck and level, or nothing.
void Message_REWARD::FromSponsors() {
    constexpr int Gadget = 2, Money = 1;
    const int gift = Random::Int(0, 5);
    if (gift == Gadget)
        return Give("K_Msg_reward_plural", "K_Sponsors",
                    {.kind = Gift::Kind::Luxury, .name = LujoMNG::Required().GetNextLuxuryGift().value_or("Phone")});
    if (gift != Money) return;
    const int luck = Random::Int(0, 11), generosity = luck >= 9 ? 3 : luck >= 5 ? 2 : 1;
    const int level = Player().Level();
    Give("K_Msg_reward_plural", "K_Sponsors",
         Coins((level == 1 ? 2 : level) * generosity * ShopMNG::Required().CoinsScale()));
}

// His as soon as he reads of it: when the game ends on this page, he wouldn't be told again.
void Message_REWARD::Show() {
    if (m_gifts.empty()) return;
    const engine::Files::Together together;
    Message_Base::OnAccept();
    for (const Gift& gift : m_gifts) CrateLocalRewardFlow::ApplyOneGift(gift);
    const Gift &first = m_gifts.front(), &last = m_gifts.back();
    const int coins = last.kind == Gift::Kind::Coins ? last.amount : 0;
    engine::SceneObject* picture =
        first.kind == Gift::Kind::Luxury
            ? MakeItemPicture("Luxury", GiftLook::Of(first).sprite)
            : MakeItemPicture(first.kind == Gift::Kind::Coins ? "Coin" : "Energy", "", coins);
    PopUps().ShowPopUpImageOk(m_text, "", Localized("K_Ok"), picture, Listener());
}

// --- energy

int Message_FREE_ENERGY::CalculatePriority() {
    constexpr int Rested = 15;
    if (WasLast(m_type)) return MessagesPriorities::NOT_NOW;
    const int energy = Player().EnergyPieces();
    return MessagesPriorities::FREE_ENERGY + Points(energy, {0, 20}, 25, -25) +
           Points(Player().Level(), {1, 10}, 15, -25) - (energy > Rested ? 100 : 0) + Jitter();
}

void Message_FREE_ENERGY::Generate() {
    Say(Wordings::OneOf("K_Msg_regalar_energia"));
    m_text = engine::ReplaceAll(m_text + "\n " + Localized("K_Msg_subirnrg"), "$value ", "");
}

void Message_FREE_ENERGY::Show() {
    Illustrate(PopUps().ShowBarPopupOk(m_text, Localized("K_FreeEnergyTitle"), Localized("K_Ok"),
                                       PopUpBarConfig::ENERGY, Listener()));
}

void Message_FREE_ENERGY::OnAccept() {
    const engine::Files::Together together;
    Message_Base::OnAccept();
    Player().AddEnergyPieces(EnergyGift);
    DismissLaterAndFinish();
}

// --- boots for one who is going under

int Message_FREE_GIFT::CalculatePriority() {
    const bool needsHelp = !GuideProgress::Required().PlayingTutorial() && Player().Level() < 4 &&
                           Settings::GetInt(Keys::WAS_MSG_AGAINST_SINKING_SHOWED()) != 1 &&
                           Settings::GetInt(Keys::NUM_TOTAL_MATCHS()) > 12 &&
                           !ItemsMNG::Required().GetCurrentEquipedBoots() && Player().Gems() <= 10;
    if (!needsHelp) return MessagesPriorities::NOT_NOW;
    return MessagesPriorities::FREE_GIFT + 10 * Settings::GetInt(Keys::NUM_CONSECUTIVE_LOSSES()) +
           Points(Player().Coins(), {0, 2000}, 40, 0);
}

void Message_FREE_GIFT::Generate() {
    m_boots = "Boots_Special_02_L" + std::to_string(Player().Level());
    Say("K_Msg_Looser");
}

void Message_FREE_GIFT::Show() {
    constexpr int Matches = 15;
    ItemsMNG::Required().RegaloItem(m_boots, Matches);
    Settings::SetInt(Keys::WAS_MSG_AGAINST_SINKING_SHOWED(), 1);
    PopUps().ShowPopUpImageOk(m_text, "", Localized("K_Ok"), MakeItemPicture("Boots", "Item_Boots_Special_02"),
                              Listener());
}

// --- simple boots

void Message_GIVE::Show() {
    ItemsMNG::Required().RegaloItem("BootsL1", 3);
    PopUps().ShowPopUpImageOk(Localized("K_GetBootsPostMatchMessage"), Localized("K_Gift"), Localized("K_Ok"),
                              MakeItemPicture("Boots", ShopMNG::Required().FindComprable("BootsL1")), Listener());
}

}  // namespace kickvane

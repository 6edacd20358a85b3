#include "game/pages/Rewards/OfferSlots.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "game/widgets/Parts/GiftLook.h"

namespace kickvane {

ENGINE_COMPONENT(OfferSlots);

namespace {

template <std::size_t Count>
const char* Heap(int amount, const std::array<std::pair<int, const char*>, Count>& heaps) {
    for (const auto& [most, sprite] : heaps)
        if (amount <= most) return sprite;
    return heaps.back().second;
}

}  // namespace

const char* OfferSlots::GetCoinsSpriteBasedOnAmount(int amount) {
    return Heap<3>(amount, {{{1000, "Item_Coin_04"}, {10000, "Item_Coin_06"}, {0, "Item_Coin_08"}}});
}

const char* OfferSlots::GetGemsSpriteBasedOnAmount(int amount) {
    return Heap<6>(amount, {{{80, "Item_Gem_01"},
                             {500, "Item_Gem_02"},
                             {1200, "Item_Gem_03"},
                             {2500, "Item_Gem_04"},
                             {6500, "Item_Gem_05"},
                             {0, "Item_Gem_06"}}});
}

void OfferSlots::Show(const std::vector<PackContent>& contents) {
    Object().DestroyChildren();
    std::vector<std::string> worn;
    std::vector<Gift> pictures;
    for (const PackContent& content : contents)
        if (const Gift gift = content.AsGift(); gift.kind == Gift::Kind::Appearance && Avatar3DMNG::HasModel(gift.name))
            worn.push_back(gift.name);
        else
            pictures.push_back(gift);
    const std::size_t first = worn.empty() ? 0 : 1, count = first + pictures.size();
    if (engine::SceneObject* slot = worn.empty() ? nullptr : AddSlot("OfferSlotLook", 0, count)) {
        Avatar3DMNG::Required().PlaceAvatarAppearancePreview(*slot->Child("Model_3D/Place_Holder_3D"), worn);
        if (std::ranges::all_of(worn, &CrateLocalRewardFlow::HasAppearance))
            slot->Find<engine::Label>("Label_Item")->SetKey("K_Offer_Owned");
    }
    for (std::size_t i = 0; i < pictures.size(); ++i)
        if (const engine::SceneObject* slot = AddSlot("OfferSlot", first + i, count)) Fill(*slot, pictures[i]);
}

engine::SceneObject* OfferSlots::AddSlot(const char* name, std::size_t place, std::size_t count) const {
    constexpr float Gap = 16;
    engine::SceneObject* slot = engine::Instantiate(engine::format("Assets/ArtRes/Prefabs/Offers/{}", name), &Object());
    if (!slot) return nullptr;
    const float room = Require<engine::Widget>().Width() + Gap, width = room / static_cast<float>(count);
    slot->Require<engine::Widget>().SetWidth(width - Gap);
    slot->SetLocalPosition({(static_cast<float>(place) + 0.5F) * width - room / 2, 0, 0});
    return slot;
}

void OfferSlots::Fill(const engine::SceneObject& slot, const Gift& gift) {
    GiftLook look = GiftLook::Offered(gift);
    if (gift.kind == Gift::Kind::Coins) look.sprite = GetCoinsSpriteBasedOnAmount(gift.amount);
    if (gift.kind == Gift::Kind::Gems) look.sprite = GetGemsSpriteBasedOnAmount(gift.amount);
    engine::Paint paint;
    ReadField(look.paint, paint);
    slot.Find<engine::Sprite>("Plate")->SetPaint(paint);
    slot.Find<engine::Sprite>("Item")->SetSprite(look.sprite);
    slot.Find<engine::Label>("Label_Item")->SetText(look.name);
}

}  // namespace kickvane

#include "game/pitch/Avatar/AppearanceItems.h"

#include <algorithm>

#include "engine/core/EnumTable.h"
#include "engine/core/Log.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

namespace {

using enum AppearanceElement;

constexpr std::array Elements{HairStyle, FacialFeatures, Tattoo, Number, Shirt, Trousers, Shoes, Accesories};
constexpr engine::EnumTable<AppearanceElement, const char*> DefaultAppearance{
    {"Pelo01", " ", " ", "", "CamisetaTirantes02", "PantalonCorto01", " ", " "}};
constexpr const char* HiddenItem = UserProfileData::HiddenFacialHair;
constexpr std::array SpecialItems{"Payaso",
                                  "Tattoo_05",
                                  "Tattoo_06",
                                  "Vostrel",
                                  "Fiesta",
                                  "Gorra01",
                                  "ChaquetaTraje06",
                                  "PantalonPegado05",
                                  "Zapatillas05",
                                  "GorraAtrasGafas",
                                  "CamisaFuera03",
                                  "PantalonCorto03",
                                  "Zapatillas04",
                                  "Porvesk",
                                  "Bufon",
                                  "Boina",
                                  "Trevolan",
                                  "Leprechaun",
                                  "Dulvek",
                                  "Hurlomb",
                                  "Equipacion",
                                  "Toy",
                                  "Alone"};
constexpr int NumbersOnSale = 11, NumberPrice = 500;

UserProfileData& Wardrobe() { return PlayerMNG::Required().GetUserProfileData(); }

std::string WornName(AppearanceElement element) {
    const std::string* name = Wardrobe().WornItem(element);
    return !name ? "" : name->empty() ? AppearanceShopItem::None : *name;
}

void TakeHiddenItem() {
    UserProfileData& profile = Wardrobe();
    if (profile.FacialHairStyle != HiddenItem) return;
    profile.FacialHairStyle = UserProfileData::DefaultFacialHairStyle;
    if (std::erase(profile.BoughtItems, HiddenItem) > 0) profile.UpdateBoughtItems();
}

int RarityRank(const AppearanceShopItem& item) { return item.Rarity == "Epic" ? 2 : item.Rarity == "Rare" ? 1 : 0; }

}  // namespace

void AppearanceItems::LoadAppearanceItems() {
    Wardrobe().LoadAppearanceFromDisk();
    for (List& list : m_lists) list.clear();
    for (const AppearanceElement element : Elements)
        if (SupportsEmptyUnequipOption(element))
            GetShopItemsFromType(element).push_back({.ItemName = AppearanceShopItem::None,
                                                     .SpriteName = "Icon_Close",
                                                     .Rarity = "Common",
                                                     .State = ItemState::Bought,
                                                     .Type = element,
                                                     .Localization = AppearanceShopItem::None});
    AddCatalogue();
    TakeHiddenItem();
    for (const AppearanceElement element : Elements) {
        const std::string worn = WornName(element);
        for (AppearanceShopItem& item : GetShopItemsFromType(element)) item.State = StateOf(item, worn);
        // Something unknown is worn: as good as nothing.
        if (AppearanceShopItem* none = GetShopItem(AppearanceShopItem::None, element); none && !Worn(element))
            none->State = ItemState::Equipped;
    }
    AddNumbers();
}

void AppearanceItems::AddCatalogue() {
    for (const auto& [name, entry] : ShopMNG::Required().GetAppearance()) {
        const ComprableApperance& record = *entry;
        if (name == HiddenItem) continue;
        if (!Contains(Elements, record.Category())) {
            engine::LogError("[AppearanceItems] {} is of a kind that nobody can wear", name);
            continue;
        }
        GetShopItemsFromType(record.Category())
            .push_back({.ItemName = record.SpriteName(),
                        .SpriteName = record.SpriteName(),
                        .Rarity = record.Rarity(),
                        .LockReason = record.LockReason(),
                        .Price = record.Price(),
                        .NeedGems = record.NeedGems(),
                        .UnlockLevel = record.UnlockLevel(),
                        .Type = record.Category(),
                        .Localization = record.LocalizationKey(),
                        .ComprableAp = &record,
                        .UnlockLikes = record.UnlockLikes()});
    }
}

// The last rule that fits decides.
ItemState AppearanceItems::StateOf(const AppearanceShopItem& item, const std::string& worn) {
    const UserProfileData& profile = Wardrobe();
    const bool isLiked = item.UnlockLikes <= profile.Likes;
    ItemState state = item.State;
    if (PlayerMNG::Required().Level() >= item.UnlockLevel && item.ItemName != AppearanceShopItem::None)
        state = ItemState::Unlocked;
    if (!isLiked) state = ItemState::LockedLikes;
    if (item.LockReason != "Shop") state = ItemState::Locked;
    const bool isFree = !IsSpecialItem(item.ItemName) && item.UnlockLevel == 0 && isLiked;
    if (profile.HasBought(item.ItemName) || isFree) state = ItemState::Bought;
    if (item.ItemName == worn) state = ItemState::Equipped;
    return state;
}

void AppearanceItems::AddNumbers() {
    for (int number = 1; number <= NumbersOnSale; ++number) {
        const std::string text = std::to_string(number);
        GetShopItemsFromType(Number).push_back({.ItemName = text,
                                                .SpriteName = text,
                                                .Rarity = "Common",
                                                .Price = NumberPrice,
                                                .UnlockLevel = 1,
                                                .State = number == PlayerMNG::Required().TShirtNumber()
                                                             ? ItemState::Equipped
                                                         : Wardrobe().HasBought(text) ? ItemState::Bought
                                                                                      : ItemState::Unlocked,
                                                .Type = Number,
                                                .Localization = text});
    }
}

AppearanceShopItem* AppearanceItems::GetShopItem(const std::string& itemName, AppearanceElement element) {
    List& list = GetShopItemsFromType(element);
    const auto found = std::ranges::find(list, itemName, &AppearanceShopItem::ItemName);
    return found == list.end() ? nullptr : &*found;
}

AppearanceShopItem* AppearanceItems::Worn(AppearanceElement element) {
    List& list = GetShopItemsFromType(element);
    const auto found = std::ranges::find(list, ItemState::Equipped, &AppearanceShopItem::State);
    return found == list.end() ? nullptr : &*found;
}

std::vector<AppearanceShopItem*> AppearanceItems::Shelf(AppearanceElement element) {
    enum Place { Nothing, Usual, Owned, OnSale, NotYet, Hidden };
    const std::string usual = DefaultAppearance[element];
    const auto placeOf = [&](const AppearanceShopItem& item) {
        if (item.ItemName == AppearanceShopItem::None) return Nothing;
        if (item.ItemName == usual) return Usual;
        if (item.State == ItemState::Bought) return Owned;
        if (item.State != ItemState::Locked) return OnSale;
        return item.LockReason == "Shop" && !IsEquipacion(item.ItemName) ? NotYet : Hidden;
    };
    std::vector<AppearanceShopItem*> shelf;
    for (AppearanceShopItem& item : GetShopItemsFromType(element))
        if (placeOf(item) != Hidden) shelf.push_back(&item);
    std::ranges::stable_sort(shelf, {}, [&](const AppearanceShopItem* item) {
        const Place place = placeOf(*item);
        return std::pair(place, place == NotYet ? item->UnlockLevel : place >= Owned ? RarityRank(*item) : 0);
    });
    return shelf;
}

void AppearanceItems::Equip(AppearanceShopItem& item) {
    if (AppearanceShopItem* before = Worn(item.Type)) before->State = ItemState::Bought;
    item.State = ItemState::Equipped;
}

bool AppearanceItems::IsSpecialItem(const std::string& name) {
    return std::ranges::any_of(SpecialItems, [&](const char* part) { return name.contains(part); });
}

bool AppearanceItems::SupportsEmptyUnequipOption(AppearanceElement element) {
    return element == HairStyle || element == FacialFeatures || element == Tattoo || element == Accesories;
}

}  // namespace kickvane

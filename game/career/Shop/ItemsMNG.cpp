#include "game/career/Shop/ItemsMNG.h"

#include "engine/core/Log.h"
#include "engine/storage/Settings.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/Purse.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Saving/GuideKeys.h"

namespace kickvane {

namespace {
const CareerFile BootsFile("Botas");

// Nothing, or no, without boots.
template <typename Value>
auto Of(const ComprableItemWearable* boots, Value value) {
    return boots ? (boots->*value)() : decltype((boots->*value)())();
}
}  // namespace

void ItemsMNG::OnStart() { ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &ItemsMNG::LoadData); }

// --- questions

const ComprableTable<ComprableItemWearable>& ItemsMNG::getItems() const { return ShopMNG::Required().GetItems(); }

ComprableItemWearable* ItemsMNG::Find(const std::string& name) const { return getItems().Get(name); }

ComprableItemWearable* ItemsMNG::GetCurrentEquipedBoots() const { return Find(m_botasUsingSlot); }

std::string ItemsMNG::PairToPutOn() const {
    if (!GetCurrentEquipedBoots())
        for (const auto& [name, boots] : getItems())
            if (boots->DurRest() > 0) return name;
    return "";
}

int ItemsMNG::GetItemsPower() const { return Of(GetCurrentEquipedBoots(), &ComprableItemWearable::Power); }
int ItemsMNG::GetItemsTechnique() const { return Of(GetCurrentEquipedBoots(), &ComprableItemWearable::Technique); }
int ItemsMNG::GetItemsFreekicks() const { return Of(GetCurrentEquipedBoots(), &ComprableItemWearable::Freekicks); }
int ItemsMNG::GetItemsVision() const { return Of(GetCurrentEquipedBoots(), &ComprableItemWearable::Vision); }
bool ItemsMNG::IsCurrentEquipedBootsEpic() const {
    return Of(GetCurrentEquipedBoots(), &ComprableItemWearable::IsEpic);
}
bool ItemsMNG::IsCurrentEquipedBootsSpecial() const {
    return Of(GetCurrentEquipedBoots(), &ComprableItemWearable::IsSpecial);
}
int ItemsMNG::GetItemValue(const std::string& name) const { return Of(Find(name), &ComprableItemWearable::Level); }
bool ItemsMNG::LacksFirstPair() const {
    return m_botasUsingSlot.empty() && engine::Settings::Has(PlayerPrefKeys::FIRST_BOOTS_BROKEN_ID());
}

// --- changes

// The profile shows his boots, and they add to his skills.
void ItemsMNG::TellOthers() {
    PlayerMNG::Required().GetUserProfileData().Boots = m_botasUsingSlot;
    HabilidadesMNG& skills = HabilidadesMNG::Required();
    skills.PromedioForma();
    skills.OnFreekicksUpdatedCallback();
    skills.OnPowerUpdatedCallback();
    skills.OnVisionUpdatedCallback();
    skills.OnTechniqueUpdatedCallback();
}

void ItemsMNG::EquiparObjeto(const std::string& name) {
    if (!Find(name)) {
        engine::LogError("There are no boots '{}' to wear", name);
        return;
    }
    m_botasUsingSlot = name;
    SaveData();
    TellOthers();
    OnEquipmentUpdatedCallback();
}

bool ItemsMNG::ComprarItems(const std::string& name) {
    ComprableItemWearable* boots = Find(name);
    if (!boots || !ShopMNG::Required().CanAfford(name)) return false;
    boots->SetDurRest(boots->DurRest() + boots->DurMax());
    EquiparObjeto(name);
    Purse::Required().Pay(*boots);
    ShopMNG::Required().TakeFromLimitedStock(name);
    SaveData();
    return true;
}

void ItemsMNG::RegaloItem(const std::string& name, int uses) {
    ComprableItemWearable* boots = Find(name);
    if (!boots) {
        engine::LogError("There are no boots '{}' to give", name);
        return;
    }
    boots->SetDurRest(boots->DurRest() + uses);
    if (boots->Level() > GetItemValue(m_botasUsingSlot)) EquiparObjeto(name);
    SaveData();
    OnEquipmentUpdatedCallback();
}

void ItemsMNG::RegaloItemPack(const std::string& name) {
    const ComprableItemWearable* boots = Find(name);
    RegaloItem(name, boots ? boots->DurMax() : 0);
}

void ItemsMNG::RestarJornadaItems() {
    ComprableItemWearable* boots = GetCurrentEquipedBoots();
    if (boots && boots->DurRest() > 0) {
        boots->SetDurRest(boots->DurRest() - 1);
        if (boots->DurRest() > 0)
            engine::Settings::Delete(PlayerPrefKeys::FIRST_BOOTS_BROKEN_ID());  // he has found others by himself
        else if (engine::Settings::GetInt(PlayerPrefKeys::FIRST_BOOTS_BROKEN(), -1) == -1)
            engine::Settings::SetText(PlayerPrefKeys::FIRST_BOOTS_BROKEN_ID(), m_botasUsingSlot);
    }
    if (boots && boots->DurRest() == 0) m_botasUsingSlot.clear();
    TellOthers();
    OnEquipmentUpdatedCallback();
    SaveData();
}

// --- file

// The first boots that ever wore out came back for one match, to show how to buy new ones. When the game was closed
// within that lesson, it ends here.
void ItemsMNG::setBootsDictionaryAndCurrentBoots(const std::string& worn) {
    m_botasUsingSlot = worn;
    ComprableItemWearable* boots = GetCurrentEquipedBoots();
    if (!boots || boots->DurRest() != 1 || worn != engine::Settings::GetText(PlayerPrefKeys::FIRST_BOOTS_BROKEN_ID()))
        return;
    boots->SetDurRest(0);
    m_botasUsingSlot.clear();
    engine::Settings::SetInt(PlayerPrefKeys::FIRST_BOOTS_BROKEN(), 1);
    engine::Settings::Delete(PlayerPrefKeys::FIRST_BOOTS_BROKEN_ID());
}

void ItemsMNG::ForgetBoots() {
    for (const auto& [name, boots] : getItems()) boots->ResetDurRest();
    m_botasUsingSlot.clear();
}

void ItemsMNG::LoadData(int profile) {
    if (!BootsFile.Load(profile, [this] { ForgetBoots(); }, &JsonSerializer::DeserializeBoots)) SaveData();
    TellOthers();
    m_itemsLoaded = true;
    OnEquipmentUpdatedCallback();
}

void ItemsMNG::SaveData() { BootsFile.SaveOwned(JsonSerializer::SerializeBotas(*this), "ItemsMNG.SaveData"); }

void ItemsMNG::ResetData() { BootsFile.Remove(); }

ENGINE_LASTING(ItemsMNG);

}  // namespace kickvane

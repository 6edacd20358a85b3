#include "game/career/Contracts/PersonalHelper.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/storage/Json.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

template <typename Item>
Item* PersonalHelper<Item>::Find(const std::string& name) const {
    return All().Get(name);
}

template <typename Item>
int PersonalHelper<Item>::Tier(const std::string& name) const {
    return IndexOf(m_namesByTier, name) + 1;
}

template <typename Item>
bool PersonalHelper<Item>::HasAnother() const {
    return std::ranges::any_of(
        All(), [this](const auto& entry) { return entry.second != Hired() && entry.second->DurRest() > 0; });
}

template <typename Item>
int PersonalHelper<Item>::MatchesLeft() const {
    return Hired() ? Hired()->DurRest() : 0;
}

// --- changes

template <typename Item>
void PersonalHelper<Item>::Equip(const std::string& name) {
    const Item* next = Find(name);
    if (!next) return;
    if (next->DurRest() <= 0) return m_hired.clear();
    OnHiring(*next);
    m_hired = name;
    SaveData();
    OnChanged();
}

template <typename Item>
void PersonalHelper<Item>::Give(const std::string& name, int matches) {
    Item* given = Find(name);
    if (!given) return engine::LogError("There is no agent or trainer '{}' to give", name);
    given->SetDurRest(given->DurRest() + (matches > 0 ? matches : given->DurMax()));
    if (Tier(name) > Tier(m_hired)) return Equip(name);
    SaveData();
    OnChanged();
}

template <typename Item>
bool PersonalHelper<Item>::Buy(const std::string& name) {
    Item* bought = Find(name);
    if (!bought || !ShopMNG::Required().CanAfford(name)) return false;
    bought->SetDurRest(bought->DurRest() + bought->DurMax());
    PlayerMNG::Required().Pay(*bought);
    Equip(name);
    return true;
}

template <typename Item>
void PersonalHelper<Item>::RestarJornada() {
    if (!IsHired()) return;
    Hired()->SetDurRest(MatchesLeft() - 1);
    if (MatchesLeft() == 0) m_hired.clear();
    SaveData();
}

// --- file

template <typename Item>
void PersonalHelper<Item>::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &PersonalHelper::LoadData);
}

template <typename Item>
void PersonalHelper<Item>::Forget() {
    for (const auto& [name, item] : All()) item->ResetDurRest();
    m_hired.clear();
}

template <typename Item>
void PersonalHelper<Item>::LoadData(int profile) {
    if (!m_file.Load(profile, [this] { Forget(); }, [this](const engine::Json& record) { Read(record); })) SaveData();
    if (Hired() && !IsHired()) m_hired.clear();
    OnChanged();
}

template <typename Item>
void PersonalHelper<Item>::SaveData() {
    m_file.SaveOwned(Write(), "PersonalHelper.SaveData");
}

template class PersonalHelper<ComprableItemPersonalAgent>;
template class PersonalHelper<ComprableItemPersonalTrainer>;

}  // namespace kickvane

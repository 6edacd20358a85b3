#include "game/career/Rewards/OffersMNG.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Waits.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Rewards/LiveOpsMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Content/TableLoading.h"

namespace kickvane {

ENGINE_LASTING(OffersMNG);

namespace {

constexpr const char* PacksTable = "Assets/ArtRes/GameRes/data/Data_Packs";

}  // namespace

void OffersMNG::OnCreated() { LoadPackData(); }

void OffersMNG::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &OffersMNG::OnProfileLoaded);
    PlayerMNG& player = PlayerMNG::Required();
    player.OnLevelUpdatedCallback.AddOnce(this, &OffersMNG::OnPlayerLevelUpdated);
    player.OnUserProfileDataLoadedCallback.AddOnce(this, &OffersMNG::OnPlayerLevelUpdated);
    GuideProgress::Required().OnTutorialEndCallback.AddOnce(this, &OffersMNG::OnTutorialEnd);
    MergePlayerPacksFromSave();
}

void OffersMNG::OnDestroyed() { SavePlayerPacks(SavePriority::Critical); }

// An unreadable row ends the table.
bool OffersMNG::LoadPackData() {
    const auto rows = engine::Json::Parse(LoadTableText(PacksTable).value_or(""));
    if (!rows || !rows->IsList()) {
        engine::LogError("The table of packs {} can't be read", PacksTable);
        return false;
    }
    for (const engine::Json& row : rows->Items()) {
        const auto pack = Pack::Read(row);
        if (!pack) return false;
        if (m_packList.Has(pack->Id)) {
            engine::LogError("There are two packs '{}'", pack->Id);
            return false;
        }
        m_packList[pack->Id] = std::make_shared<Pack>(*pack);
    }
    return true;
}

// --- which pack is on offer

bool OffersMNG::IsAvailable(std::string_view idPart) const {
    return std::ranges::any_of(m_availablePacks, [&](const PackRef& pack) { return pack->Id.contains(idPart); });
}

bool OffersMNG::MayBeOffered(const Pack& pack) const {
    if (!PlayerMNG::Required().PlayerStatsLoaded()) return false;
    if (pack.Expired || pack.Owned || (pack.Premium && !m_premiumUser && !pack.Initialized)) return false;
    if (pack.IsStarter()) {
        const GuideProgress& tutorial = GuideProgress::Required();
        return tutorial.CurrentStep == GuideProgress::TutorialSteps::End && !tutorial.PlayingTutorial();
    }
    return PlayerMNG::Required().Level() >= pack.Level;
}

void OffersMNG::CheckPackStart() {
    m_availablePacks.clear();
    bool mayAny = false;
    for (const auto& [id, pack] : m_packList) {
        if (!MayBeOffered(*pack)) continue;
        mayAny = true;
        if (!DeprecatedPack(*pack)) m_availablePacks.push_back(pack);
    }
    if (!mayAny) return;
    OnPacksUpdatedCallback();
    SavePlayerPacks(SavePriority::Normal);
}

void OffersMNG::Sort(PackList& packs) const {
    std::ranges::stable_sort(
        packs, [this](const PackRef& a, const PackRef& b) { return a->CompareTo(*b, m_premiumUser) < 0; });
}

engine::Task<> OffersMNG::PacksUpdater() {
    do {
        UpdateActivePack();
        co_await engine::Seconds(1);
    } while (m_activePack);
}

void OffersMNG::UpdateActivePack() {
    CheckPackExpiration();
    std::erase_if(m_availablePacks, [](const PackRef& pack) { return pack->HasOwnedGoods(); });
    Sort(m_availablePacks);
    if (m_availablePacks.empty()) {
        RestoreExpiredPack();
        if (m_availablePacks.empty() && m_activePack) {
            m_activePack.reset();
            OnPacksUpdatedCallback();
        }
    }
    if (m_availablePacks.empty()) return;
    const PackRef best = m_availablePacks.front();
    // One that ran out may come back at once, for another time.
    if (best != m_activePack || !best->Initialized) Activate(best);
}

void OffersMNG::Activate(const PackRef& pack) {
    if (m_activePack != pack) ForceExpiration(m_activePack);
    m_activePack = pack;
    if (!pack->Initialized) {
        pack->Initialize();
        SavePlayerPacks(SavePriority::Normal);
    }
    OnPacksUpdatedCallback();
}

void OffersMNG::CheckPackExpiration() {
    if (!m_activePack || !m_activePack->CheckExpiration()) return;
    m_premiumUser = false;
    PutAway(m_activePack);
}

void OffersMNG::ForceExpiration(const PackRef& pack) {
    if (!pack) return;
    pack->ExpirationDate = engine::Clock::UtcNow();
    pack->Expired = true;
    PutAway(pack);
}

void OffersMNG::PutAway(const PackRef& pack) {
    std::erase(m_availablePacks, pack);
    AddOnce(m_expiredPacks, pack);
    SavePlayerPacks(SavePriority::Normal);
}

void OffersMNG::RestoreExpiredPack() {
    const PlayerMNG& player = PlayerMNG::Required();
    if (!player.PlayerStatsLoaded()) return;
    Sort(m_expiredPacks);
    // An earlier career may have had those of higher levels.
    const auto best = std::ranges::find_if(m_expiredPacks, [&player](const PackRef& pack) {
        return pack->Level <= player.Level() && !pack->HasOwnedGoods();
    });
    if (best == m_expiredPacks.end() || (*best)->Level <= 1) return;
    const PackRef pack = *best;
    pack->Expired = pack->Initialized = false;
    AddOnce(m_availablePacks, pack);
    std::erase(m_expiredPacks, pack);
    SavePlayerPacks(SavePriority::Normal);
}

void OffersMNG::OnPlayerLevelUpdated() {
    CheckPackStart();
    if (std::exchange(m_firstLoad, false) && std::ranges::all_of(m_availablePacks, &Pack::Premium))
        m_premiumUser = false;
    StartUpdater();
}

void OffersMNG::OnTutorialEnd() {
    CheckPackStart();
    if (!m_availablePacks.empty()) StartUpdater();
}

void OffersMNG::StartUpdater() {
    m_updater.Stop();
    m_updater = Run(PacksUpdater());
}

// --- purchases

bool OffersMNG::IsSoldOut(const Pack& onlinePack) const {
    return std::ranges::count(m_onlinePacksOwneds, onlinePack.OnlineId) >= LiveOpsMNG::MaxPurchases;
}

const OfferPack* OffersMNG::FindOnSale(const std::string& id) const {
    if (m_activePack && m_activePack->Id == id) return m_activePack.get();
    if (!OnlinePackObject) return nullptr;
    const auto online = std::ranges::find(OnlinePackObject->Packs, id, &Pack::Id);
    return online == OnlinePackObject->Packs.end() || IsSoldOut(*online) ? nullptr : &*online;
}

// A pack whose time ran out while the store was asked is his all the same. After a kill at any moment he has all of it,
// or nothing.
void OffersMNG::OnPackBought(const std::string& id) {
    const PackRef* own = m_packList.Find(id);
    const Pack* pack = own ? own->get() : FindOnSale(id);
    if (!pack || pack->Owned) return;
    std::vector<Gift> gifts;
    {
        const engine::Files::Together together;
        gifts = PackContent::Give(pack->Content);
        own ? MarkPackAsOwned(**own) : m_onlinePacksOwneds.push_back(pack->OnlineId);
    }
    CrateLocalRewardFlow::LaunchCrateGachaPanel(gifts, Crate::Type::ELITE);
}

void OffersMNG::MarkPackAsOwned(Pack& pack) {
    pack.Owned = true;
    for (PackList* packs : {&m_availablePacks, &m_expiredPacks})
        std::erase_if(*packs, [&](const PackRef& other) { return other.get() == &pack; });
    m_premiumUser = true;
    SavePlayerPacks(SavePriority::Critical);
    m_activePack.reset();
    m_updater.Stop();
    OnPacksUpdatedCallback();
}

// --- for tests

void OffersMNG::DebugForceActivePack(const PackRef& pack) {
    if (!pack) return;
    if (pack->Duration < 1) pack->Duration = 24;
    pack->Initialize();
    pack->Expired = pack->Owned = false;
    if (pack->LocalizedPrice.empty()) pack->LocalizedPrice = "DEBUG";
    m_activePack = pack;
}

std::vector<OffersMNG::PackRef> OffersMNG::DebugGetAllConfiguredPacks() const {
    PackList all;
    for (const auto& [id, pack] : m_packList) all.push_back(pack);
    return all;
}

}  // namespace kickvane

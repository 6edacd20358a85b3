// What the player's file of packs holds, and how it meets the table.

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/storage/Settings.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/career/Rewards/PlayerOffersPackSaveData.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Saving/SavableContainer.h"
#include "game/system/Saving/SaveCoordinator.h"
#include "game/system/Saving/ShopKeys.h"

namespace kickvane {

namespace {

SaveCoordinator* Coordinator() {
    return ComponentFactory::HasSingletonComponent<SaveCoordinator>()
               ? ComponentFactory::GetSingletonComponent<SaveCoordinator>()
               : nullptr;
}

PlayerOffersPackSaveData* TryGetPackSaveData() {
    return ComponentFactory::HasSingletonComponent<SavableContainer>()
               ? SavableContainer::Instance()->TryGet<PlayerOffersPackSaveData>()
               : nullptr;
}

const std::string ModuleName = ShortClassName<PlayerOffersPackSaveData>();

}  // namespace

void OffersMNG::OnProfileLoaded(int) {
    CheckLastTimePopup();
    MergePlayerPacksFromSave();
}

void OffersMNG::CheckLastTimePopup() {
    const auto last = engine::DateTime::Parse(engine::Settings::GetText(PlayerPrefKeys::LAST_DATE_OFFER_POPUP()))
                          .value_or(engine::DateTime());
    // A date that lies further ahead comes from a wrong clock.
    const engine::DateTime now = engine::Clock::UtcNow();
    if (now < last + engine::TimeSpan::Days(1) && last < now + engine::TimeSpan::Days(1)) PopupShowed = true;
}

// Once the table is there, and again for each career; the last one counts.
void OffersMNG::MergePlayerPacksFromSave() {
    m_merge.Stop();
    m_merge = Run(EnsurePlayerPacksSaveThenSync());
}

engine::Task<> OffersMNG::EnsurePlayerPacksSaveThenSync() {
    SaveCoordinator* coordinator = Coordinator();
    if (auto* module = coordinator ? coordinator->TryGetModule(ModuleName) : nullptr) {
        co_await coordinator->FlushNow(ModuleName);  // else a change that waits for its write would be lost
        co_await module->LoadAsync();
    }
    if (!m_packList.IsEmpty()) {
        for (const auto& [id, pack] : m_packList) pack->Owned = pack->Initialized = pack->Expired = false;
        if (const auto* record = TryGetPackSaveData()) ApplySaveDataToRuntime(*record);
    }
    SyncPacksAfterSaveLoad();
}

void OffersMNG::ApplySaveDataToRuntime(const PlayerOffersPackSaveData& record) {
    m_expiredPacks.clear();
    bool ranOut = false;
    m_premiumUser = record.PremiumUser;
    for (const std::string& id : record.OwnedPackIds)
        if (const PackRef pack = m_packList.Get(id)) pack->Owned = true;
    for (const InitializedPackRecord& running : record.InitializedPacks) {
        const PackRef pack = m_packList.Get(running.Id);
        if (!pack) continue;
        pack->Start = running.StartUtc();
        pack->ExpirationDate = running.EndUtc();
        pack->Initialized = true;
        if (!pack->CheckExpiration()) continue;
        pack->Initialized = false;
        AddOnce(m_expiredPacks, pack);
        ranOut = true;
        m_premiumUser = false;
    }
    for (const std::string& id : record.ExpiredPackIds)
        if (const PackRef pack = m_packList.Get(id)) {
            pack->Expired = true;
            AddOnce(m_expiredPacks, pack);
        }
    m_isMerged = true;
    if (ranOut) SavePlayerPacks(SavePriority::Normal);
}

void OffersMNG::SyncPacksAfterSaveLoad() {
    CheckPackStart();
    StartUpdater();
    if (!m_activePack) OnPacksUpdatedCallback();
}

// Packs that this table lacks stay in the record: a later one may know them again.
void OffersMNG::CaptureRuntimeToSaveData(PlayerOffersPackSaveData& record) const {
    const auto isKnown = [this](const std::string& id) { return m_packList.Has(id); };
    record.Version = PlayerOffersPackSaveData::CurrentVersion;
    record.PremiumUser = m_premiumUser;
    std::erase_if(record.OwnedPackIds, isKnown);
    std::erase_if(record.ExpiredPackIds, isKnown);
    std::erase_if(record.InitializedPacks, [&](const auto& running) { return isKnown(running.Id); });
    for (const auto& [id, pack] : m_packList)
        if (pack->Owned)
            record.OwnedPackIds.push_back(id);
        else if (pack->Expired)
            record.ExpiredPackIds.push_back(id);
        else if (pack->Initialized)
            record.InitializedPacks.emplace_back(id, pack->Start, pack->ExpirationDate);
}

void OffersMNG::SavePlayerPacks(SavePriority priority) const {
    SaveCoordinator* coordinator = Coordinator();
    if (!coordinator) return;  // no records are kept here at all
    PlayerOffersPackSaveData* record = TryGetPackSaveData();
    if (!record) {
        engine::LogWarning(
            "[OffersMNG] PlayerOffersPackSaveData 未注册，请确认场景中存在 DataSystem 且已刷新 Savable 模块列表。");
        return;
    }
    if (!m_isMerged) return;
    CaptureRuntimeToSaveData(*record);
    coordinator->RequestSave(ModuleName, priority);
}

void OffersMNG::ResetPlayerPacks(bool resetLocalPacks, bool resetOnlinePacks) {
    if (resetLocalPacks) m_packList.Clear();  // until the next start
    if (resetLocalPacks && resetOnlinePacks) {
        m_expiredPacks.clear();
        m_premiumUser = false;
        if (auto* record = TryGetPackSaveData()) record->ClearAll();
    }
    if (resetOnlinePacks) {
        m_onlinePacksOwneds.clear();
        OnlinePackObject.reset();
    }
    SavePlayerPacks(SavePriority::Critical);
}

}  // namespace kickvane

#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/OrderedMap.h"
#include "engine/scene/Scenes.h"
#include "game/career/Rewards/OfferPack.h"
#include "game/career/Rewards/OnlinePack.h"
#include "game/system/Saving/SavableData.h"

namespace kickvane {

class PlayerOffersPackSaveData;

// Offers one pack at a time: the best one for the player's level, until its time runs out. Who bought one counts as a
// premium user and gets other packs.
class OffersMNG : public engine::Component, public engine::Single<OffersMNG> {
public:
    using Pack = OfferPack;
    using PackRef = std::shared_ptr<Pack>;

    engine::Event<> OnPacksUpdatedCallback;  // there is another pack on offer, or another choice

    // --- what is on offer
    const PackRef& ActivePack() const { return m_activePack; }  // or none
    bool PackAvailable() const { return m_activePack != nullptr; }
    bool IsPremiumUser() const { return m_premiumUser; }
    bool IsStarterActive() const { return m_activePack && m_activePack->IsStarter(); }
    bool CheckStarterAvailable() const { return IsAvailable("STARTER_PACK"); }
    bool CheckChristmasAvailable() const { return IsAvailable("CHRISTMAS_PACK"); }
    bool CheckHalloweenAvailable() const { return IsAvailable("HALLOWEEN_PACK"); }
    bool CheckOnlineAvailable() const { return IsAvailable("ONLINE"); }
    const engine::OrderedMap<std::string, PackRef>& Packs() const { return m_packList; }
    bool PopupShowed = false;  // an offer came up by itself today: one is enough

    // --- packs of a server
    std::unique_ptr<OnlinePack> OnlinePackObject;
    engine::OrderedMap<std::string, std::string> OnlinePacksPrice;
    static bool IsOnlineBundle(const Pack&) { return false; }
    static bool MaxPurchases(const std::string& /*packId*/, int /*maxPurchases*/) { return false; }
    bool IsSoldOut(const Pack& onlinePack) const;

    // The active pack, or one of a server's that isn't sold out; none for any other id.
    const Pack* FindOnSale(const std::string& id) const;
    // It was paid and given.
    void MarkPackAsOwned(Pack& pack);

    void OnPlayerLevelUpdated();
    void OnTutorialEnd();
    void ResetPlayerPacks(bool resetLocalPacks, bool resetOnlinePacks);

    // --- for tests
    void DebugForceActivePack(const PackRef& pack);
    void DebugSetPremiumUser(bool value) { m_premiumUser = value; }
    std::vector<PackRef> DebugGetAllConfiguredPacks() const;

    void OnCreated() override;
    void OnStart() override;
    void OnPackBought(const std::string& id);
    void OnDestroyed() override;

private:
    using PackList = std::vector<PackRef>;

    bool LoadPackData();
    bool IsAvailable(std::string_view idPart) const;

    // --- which pack is on offer
    static bool DeprecatedPack(const Pack& pack) {
        return pack.Id.contains("HALLOWEEN") || pack.Id.contains("CHRISTMAS");
    }
    bool MayBeOffered(const Pack& pack) const;
    void CheckPackStart();
    void Sort(PackList& packs) const;
    void StartUpdater();
    engine::Task<> PacksUpdater();
    void UpdateActivePack();
    void CheckPackExpiration();
    void ForceExpiration(const PackRef& pack);
    void PutAway(const PackRef& pack);  // among those that ran out
    void RestoreExpiredPack();
    void Activate(const PackRef& pack);

    // --- file
    void OnProfileLoaded(int profile);
    void CheckLastTimePopup();
    void MergePlayerPacksFromSave();
    engine::Task<> EnsurePlayerPacksSaveThenSync();
    void ApplySaveDataToRuntime(const PlayerOffersPackSaveData& record);
    void SyncPacksAfterSaveLoad();
    void CaptureRuntimeToSaveData(PlayerOffersPackSaveData& record) const;
    void SavePlayerPacks(SavePriority priority) const;

    engine::OrderedMap<std::string, PackRef> m_packList;  // the table
    PackList m_availablePacks, m_expiredPacks;
    PackRef m_activePack;
    std::vector<std::string> m_onlinePacksOwneds;
    bool m_firstLoad = true, m_premiumUser = false;
    bool m_isMerged = false;  // what the file holds is known here, so it may be written
    engine::TaskHandle m_updater, m_merge;
};

}  // namespace kickvane

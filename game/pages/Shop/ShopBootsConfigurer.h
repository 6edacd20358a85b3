#pragma once

#include "engine/core/DateTime.h"
#include "game/pages/Shop/ShopItemConfigurer.h"

namespace kickvane {

class ComprableItemWearable;
struct UnlockedItem;

// The card of a pair of boots: on sale, worn, or locked with what is still missing for it.
class ShopBootsConfigurer : public ShopItemConfigurer {
public:
    // With the offer when they are sold for a while or in a few pairs only.
    void SetConfig(const ComprableItemWearable& boots, const UnlockedItem* offer, ShopBaseGUI* shop);
    void SetPackConfig(const std::string& itemId);

    void OnEnabled() override;

private:
    void FillBaseInfo(const ComprableItemWearable& boots) const;
    bool FillLockedInfo(const ComprableItemWearable& boots);
    void FillOffer(const UnlockedItem* offer);
    // Returns the one to buy or wear them.
    engine::SceneObject& FillButtonsInfo(const ComprableItemWearable& boots, ShopBaseGUI* shop);
    void FillSkillBars(const ComprableItemWearable& boots) const;

    engine::DateTime m_offerExpireTime;  // not begun without one
    engine::TaskHandle m_offerTimer;
};

}  // namespace kickvane

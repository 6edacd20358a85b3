/*
 * Builds an appearance item from one table row. The category number is cast to its enum without a
 * range check, and the name is translated once, at construction, while its key is kept beside it.
 */
#include "game/Shop/ComprableApperance.h"

#include "engine/ui/Localization.h"

namespace kickvane {

ComprableApperance::ComprableApperance(const Row& row)
    : Comprable(row.name, row.price, row.needGems),
      m_category(static_cast<AppearanceElement>(row.category)),
      m_unlockLevel(row.unlockLevel),
      m_unlockLikes(row.unlockLikes) {
    m_localizationKey = row.localizationKey;
    m_localization = engine::Localization::Get(row.localizationKey);
    m_spriteName = row.spriteAndModelId;
    m_rarity = row.rarity;
    m_lockReason = row.lockReason;
    m_duplicatedRewardHC = row.duplicatedRewardHC;
    m_duplicatedRewardSC = row.duplicatedRewardSC;
}

}  // namespace kickvane

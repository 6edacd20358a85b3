#include "game/career/Shop/ComprableApperance.h"

#include "engine/ui/Localization.h"

namespace kickvane {

ComprableApperance::ComprableApperance(const engine::Json& row)
    : Comprable(row),
      m_category(static_cast<AppearanceElement>(row["Category"].Int())),
      m_unlockLevel(row["UnlockLevel"].Int()),
      m_unlockLikes(row["UnlockLikes"].Int()) {
    m_localizationKey = row["Localization"].Text();
    m_localization = engine::Localization::Get(m_localizationKey);
    m_spriteName = row["SpriteAndModelId"].Text();
    m_rarity = row["Rarity"].Text();
    m_lockReason = row["LockReason"].Text();
}

}  // namespace kickvane

#include "game/widgets/Parts/CollectTile.h"

#include "engine/ui/Sprite.h"

namespace kickvane {

ENGINE_COMPONENT(CollectTile);

void CollectTile::SetReady(bool ready) {
    auto& tile = Require<engine::Sprite>();
    if (!m_color) m_color = tile.GetPaint();
    tile.SetPaint(ready ? *m_color : engine::Theme::GetPaint("quiet"));
}

}  // namespace kickvane

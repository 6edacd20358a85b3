#include "game/widgets/Parts/CollectTile.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace kickvane {

ENGINE_COMPONENT(CollectTile);

void CollectTile::SetReady(bool ready) {
    auto& tile = Require<engine::Sprite>();
    if (!m_color) m_color = tile.GetPaint();
    tile.SetPaint(ready ? *m_color : engine::Theme::GetPaint("quiet"));
    if (auto* title = FindOptional<engine::Label>("Label_Title")) title->SetOn(tile.GetPaint());
}

}  // namespace kickvane

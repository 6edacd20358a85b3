#include <algorithm>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/scene/Component.h"
#include "engine/ui/Tween.h"

namespace kickvane {

// Places those of its tiles that are shown side by side: <TileRow tiles="Bank;Offers/Starter"/>. When one goes the next
// ones slide up; one that comes springs up when its place is free. So the last ones should be those that come late: the
// others then stay below his finger.
class TileRow : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override {
        fields("tiles", m_tiles);
        fields("width", m_width);
        fields("gap", m_gap);
        fields("tile", m_tile);
    }

    // A page opens with its tiles in place; only what comes and goes before the player's eyes moves.
    void OnEnabled() override { m_shown.clear(); }

    void OnLateFrame() override {
        constexpr float SlideSeconds = 0.3F, SpringSeconds = 0.25F;
        constexpr engine::Vector3 Folded{0.001F, 0.001F, 1};
        std::vector<bool> shown;
        for (const auto& tile : m_tiles) shown.push_back(tile && tile->IsActiveSelf());
        if (shown != m_shown)
            m_left = m_shown.empty() ? 0 : SlideSeconds;
        else if (m_left <= 0)
            return;
        for (std::size_t i = 0; i < m_shown.size(); ++i)
            if (shown[i] && !m_shown[i]) m_tiles[i]->SetLocalScale(Folded);
        m_shown = shown;

        const float part = m_left <= 0 ? 1 : std::min(1.0F, engine::Clock::RealFrameSeconds() / m_left);
        m_left -= engine::Clock::RealFrameSeconds();
        const auto count = static_cast<float>(std::ranges::count(shown, true));
        const float width = std::min(m_tile, (m_width - m_gap * (count - 1)) / count), scale = width / m_tile;
        float x = (width - m_width) / 2;
        for (std::size_t i = 0; i < m_tiles.size(); ++i) {
            if (!shown[i]) continue;
            engine::Vector3 place = m_tiles[i]->LocalPosition();
            place.x = engine::Lerp(place.x, x, part);
            m_tiles[i]->SetLocalPosition(place);
            if (m_left <= 0 && m_tiles[i]->LocalScale().x != scale)
                engine::BeginTween<engine::TweenScale>(*m_tiles[i], SpringSeconds, {scale, scale, 1})
                    ->SetCurve(*engine::Curve::Parse("0:0 0.7:1.08 1:1"));
            x += width + m_gap;
        }
    }

private:
    std::vector<engine::Ref<engine::SceneObject>> m_tiles;
    std::vector<bool> m_shown;
    float m_width = 1064, m_gap = 16, m_tile = 336;  // of one tile; with less room all are shown smaller
    float m_left = 0;                                // seconds until all are in place
};

ENGINE_COMPONENT(TileRow);

}  // namespace kickvane

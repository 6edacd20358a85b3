#include "game/widgets/Parts/PriceText.h"

#include <algorithm>
#include <optional>

#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"
#include "game/widgets/Parts/CareerView.h"

namespace kickvane {

namespace {

class PriceColor : public CareerView {
public:
    void Follow(int price) {
        if (!m_own) {
            const auto& label = Require<engine::Label>();
            m_own = label.Style();
            m_own->paint = label.GetPaint();
        }
        m_price = price;
        FillNow();
    }

private:
    void Fill() override {
        const Purse& purse = Purse::Required();
        const bool inGems = Find<engine::Sprite>("Icon")->SpriteName() == "1f48e";
        engine::TextStyle style = *m_own;
        if (m_price > (inGems ? purse.Gems() : purse.Coins())) {
            style.paint = engine::Theme::GetPaint("alert");
            style.outline = engine::White;  // to be read on any button
            style.outlineWidth = style.size / 10;
        }
        Require<engine::Label>().SetStyle(style);
    }

    int m_price = 0;
    std::optional<engine::TextStyle> m_own;
};

}  // namespace

constexpr float IconGap = 12;

static void MoveAcross(engine::SceneObject& object, float x) {
    object.SetLocalPosition({x, object.LocalPosition().y, 0});
}

void PutIconBefore(engine::Label& label) {
    const float text = std::min(label.TextSize().x, label.Width());
    MoveAcross(*label.Child("Icon"), -(text + label.Find<engine::Widget>("Icon")->Width()) / 2 - IconGap);
}

void CentreWithIcon(engine::Label& label) {
    PutIconBefore(label);
    MoveAcross(label.Object(), (label.Find<engine::Widget>("Icon")->Width() + IconGap) / 2);
}

void ShowPrice(engine::Label& label, int price) {
    label.SetNumber(price);
    CentreWithIcon(label);
    WarnOfPrice(label, price);
}

void WarnOfPrice(engine::Label& label, int price) { label.Object().GetOrAdd<PriceColor>()->Follow(price); }

}  // namespace kickvane

#include "game/widgets/Parts/PriceText.h"

#include <algorithm>

#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"
#include "game/widgets/Parts/CareerView.h"

namespace kickvane {

namespace {

class PriceColor : public CareerView {
public:
    void OnCreated() override {
        const auto& label = Require<engine::Label>();
        m_own = label.Style();
        m_own.paint = label.GetPaint();
    }
    void Follow(int price) {
        m_price = price;
        FillNow();
    }

private:
    void Fill() override {
        const Purse& purse = Purse::Required();
        const bool inGems = Find<engine::Sprite>("Icon")->SpriteName() == "1f48e";
        engine::TextStyle style = m_own;
        if (m_price > (inGems ? purse.Gems() : purse.Coins())) {
            style.paint = engine::Theme::GetPaint("alert");
            style.outline = engine::White;  // to be read on any button
            style.outlineWidth = style.size / 10;
        }
        Require<engine::Label>().SetStyle(style);
    }

    int m_price = 0;
    engine::TextStyle m_own;
};

}  // namespace

void CentreWithIcon(engine::Label& label) {
    constexpr float Gap = 12;
    engine::SceneObject& icon = *label.Child("Icon");
    const float width = icon.Require<engine::Widget>().Width(), text = std::min(label.TextSize().x, label.Width());
    const auto place = [](engine::SceneObject& object, float x) {
        object.SetLocalPosition({x, object.LocalPosition().y, 0});
    };
    place(label.Object(), (width + Gap) / 2);
    place(icon, -(text + width) / 2 - Gap);
}

void ShowPrice(engine::Label& label, int price) {
    label.SetNumber(price);
    CentreWithIcon(label);
    WarnOfPrice(label, price);
}

void WarnOfPrice(engine::Label& label, int price) { label.Object().GetOrAdd<PriceColor>()->Follow(price); }

}  // namespace kickvane

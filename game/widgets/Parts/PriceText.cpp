#include "game/widgets/Parts/PriceText.h"

#include <algorithm>

namespace kickvane {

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
}

}  // namespace kickvane

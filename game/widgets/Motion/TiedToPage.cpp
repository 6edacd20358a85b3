#include "game/widgets/Motion/TiedToPage.h"

#include <algorithm>
#include <utility>

#include "engine/ui/Page.h"
#include "engine/ui/Widget.h"

namespace kickvane {

ENGINE_COMPONENT(TiedToPage);

float TiedToPage::Spare(const engine::SceneObject& object) {
    for (const engine::SceneObject* outer = &object; outer; outer = outer->Parent())
        if (const auto* page = outer->Get<engine::Page>())
            return std::max(0.0F, (page->SeenSize().y - engine::Page::Height) / 2);
    return 0;
}

void TiedToPage::Follow() {
    const float spare = Spare(Object()), step = spare - std::exchange(m_spare, spare);
    if (step == 0) return;
    if (m_tie != PageTie::Both)
        return Object().SetLocalPosition(Object().LocalPosition() +
                                         engine::Up * (m_tie == PageTie::Top ? step : -step));
    auto& widget = Require<engine::Widget>();
    widget.SetHeight(widget.Height() + 2 * step);
}

}  // namespace kickvane

#include "game/widgets/PopUps/PopUpCard.h"

#include <algorithm>
#include <map>

#include "engine/ui/Label.h"
#include "engine/ui/Page.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(PopUpCard);

constexpr float MostHeight = engine::Page::Height - 340;  // what the title and a margin leave
constexpr float LeastTextHeight = 150;
constexpr float PictureMargin = 24;

engine::Label* TextOf(const engine::SceneObject& object) {
    auto* label = object.Get<engine::Label>();
    return label && object.Name() == "Label_Txt" ? label : nullptr;
}

// A text that got a height before needs it no more.
float HeightOf(const engine::SceneObject& object) {
    if (engine::Label* text = TextOf(object)) {
        text->SetHeight(10 * engine::Page::Height);
        return text->Text().empty() ? 0 : std::max(text->TextSize().y, LeastTextHeight);
    }
    const auto* widget = object.Get<engine::Widget>();
    return widget ? widget->Height() : 0;
}

}  // namespace

void PopUpCard::DescribeFields(engine::FieldList& fields) {
    fields("top", m_top);
    fields("bottom", m_bottom);
    fields("gap", m_gap);
}

void PopUpCard::FindRows() {
    std::map<float, Row, std::greater<>> rows;
    for (engine::SceneObject* child : Object().Children()) {
        const auto* widget = child->Get<engine::Widget>();
        if (widget && widget->AnchoredTo() == engine::AnchorTo::Free)
            rows[child->LocalPosition().y].emplace_back(child);
    }
    for (auto& [place, row] : rows) m_rows.push_back(std::move(row));
}

void PopUpCard::Arrange() {
    if (m_rows.empty()) FindRows();
    std::vector<std::pair<const Row*, float>> shown;
    float height = m_bottom - m_gap;
    engine::Label* text = nullptr;
    for (const Row& row : m_rows) {
        float rowHeight = 0;
        for (const auto& item : row) {
            if (!item || !item->IsActiveSelf()) continue;
            rowHeight = std::max(rowHeight, HeightOf(*item));
            if (auto* found = TextOf(*item)) text = found;
        }
        if (rowHeight == 0) continue;
        shown.emplace_back(&row, rowHeight);
        height += rowHeight + m_gap;
    }
    // A picture goes up to the edge where no title lies over it.
    const engine::SceneObject* title = ChildOptional("Title");
    const bool startsWithText = shown.empty() || TextOf(*shown.front().first->front());
    const float margin = title && !title->IsActiveSelf() && !startsWithText ? PictureMargin : m_top;
    height += margin;
    // Only the text gives way on a full page: it gets smaller.
    const float excess = std::max(0.0F, height - MostHeight);
    height -= excess;

    Require<engine::Widget>().SetHeight(height);
    float top = height / 2 - margin;
    for (auto& [row, rowHeight] : shown) {
        const bool hasText =
            text && std::ranges::any_of(*row, [&](const auto& item) { return item == &text->Object(); });
        if (hasText) text->SetHeight(rowHeight -= excess);
        for (const auto& item : *row)
            if (item) item->SetLocalPosition({item->LocalPosition().x, top - rowHeight / 2, 0});
        top -= rowHeight + m_gap;
    }
}

}  // namespace kickvane

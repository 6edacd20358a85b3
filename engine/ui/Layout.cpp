#include "engine/ui/Layout.h"

#include <algorithm>

#include "engine/ui/Widget.h"

namespace engine {

ENGINE_WIDGET(Grid, "grid");
ENGINE_WIDGET(Table, "table");

void Layout::OnStart() {
    if (m_atStart) Reposition();
}

void Layout::OnLateFrame() {
    if (std::exchange(m_later, false)) Reposition();
}

std::vector<SceneObject*> Layout::Items() const {
    std::vector<SceneObject*> items = Object().Children();
    std::erase_if(items, [](const SceneObject* child) { return !child->IsActiveSelf(); });
    return items;
}

void Grid::DescribeFields(FieldList& fields) {
    Layout::DescribeFields(fields);
    fields("cell", m_cell);
    fields("direction", m_direction);
    fields("perLine", m_perLine);
}

void Grid::Reposition() {
    const std::vector<SceneObject*> items = Items();
    const int count = static_cast<int>(items.size()), perLine = m_perLine > 0 ? m_perLine : std::max(count, 1);
    const bool across = m_direction == LayoutDirection::Across;
    for (int i = 0; i < count; ++i) {
        const int column = across ? i % perLine : i / perLine, row = across ? i / perLine : i % perLine;
        SceneObject& item = *items[static_cast<std::size_t>(i)];
        item.SetLocalPosition(
            {static_cast<float>(column) * m_cell.x, -static_cast<float>(row) * m_cell.y, item.LocalPosition().z});
    }
}

void Table::DescribeFields(FieldList& fields) {
    Layout::DescribeFields(fields);
    fields("columns", m_columns);
    fields("gap", m_gap);
    fields("centred", m_centred);
}

void Table::Reposition() {
    struct Cell {
        SceneObject* item;
        Rect around;  // from the item's own place
    };
    std::vector<Cell> cells;
    for (SceneObject* item : Items()) {
        Rect around = BoundsOf(*item, Object());
        around.x -= item->LocalPosition().x;
        around.y -= item->LocalPosition().y;
        if (around.width > 0 || around.height > 0) cells.push_back({item, around});
    }
    std::size_t columns = std::max<std::size_t>(cells.size(), 1);
    if (m_columns > 0) columns = std::min(columns, static_cast<std::size_t>(m_columns));
    std::vector<float> widths(columns), heights((cells.size() + columns - 1) / columns);
    for (std::size_t i = 0; i < cells.size(); ++i) {
        widths[i % columns] = std::max(widths[i % columns], cells[i].around.width);
        heights[i / columns] = std::max(heights[i / columns], cells[i].around.height);
    }
    Vector2 whole{-m_gap.x, -m_gap.y};
    for (const float width : widths) whole.x += width + m_gap.x;
    for (const float height : heights) whole.y += height + m_gap.y;

    const Vector2 start = m_centred ? Vector2{-whole.x / 2, whole.y / 2} : Vector2{};
    Vector2 corner = start;  // upper left of the next cell
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const auto& [item, around] = cells[i];
        Vector3 place = item->LocalPosition();
        // A single column or row leaves the other direction to its children.
        if (m_columns != 1)
            place.x = corner.x - around.x + (m_columns > 0 ? (widths[i % columns] - around.width) / 2 : 0);
        if (m_columns > 0) place.y = corner.y - around.y - around.height;
        item->SetLocalPosition(place);
        corner.x += widths[i % columns] + m_gap.x;
        if (i % columns + 1 < columns) continue;
        corner = {start.x, corner.y - heights[i / columns] - m_gap.y};
    }
}

}  // namespace engine

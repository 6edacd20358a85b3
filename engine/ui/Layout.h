#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {

// Places the children of its object. Reposition works at once: it counts children made in this frame and none that were
// destroyed. Layouts also place their children when they start, unless told to wait.
class Layout : public Component {
public:
    virtual void Reposition() = 0;
    // Places them at the end of this frame.
    void RepositionLater() { m_later = true; }

    void DescribeFields(FieldList& fields) override { fields("atStart", m_atStart); }
    void OnStart() override;
    void OnLateFrame() override;

protected:
    // Children to place, in the order in which they are placed: that of the tree, unless a class has its own.
    virtual std::vector<SceneObject*> Items() const;
    bool m_atStart = true;

private:
    bool m_later = false;
};

enum class LayoutDirection { Across, Down };

// Cells of one size: <grid name="Grid" cell="242 96" direction="across" perLine="3"/>. The first cell lies on the
// object's own place.
class Grid : public Layout {
public:
    void Reposition() override;
    Vector2 Cell() const { return m_cell; }
    void SetCell(Vector2 cell) { m_cell = cell; }

    void DescribeFields(FieldList& fields) override;

private:
    Vector2 m_cell{200, 200};
    LayoutDirection m_direction = LayoutDirection::Across;
    int m_perLine = 0;  // 0: one endless line
};

// Children one after the other by their own sizes: <table name="Table" columns="1" gap="0 16"/>. Grows down from the
// object's place (columns="1"), right (columns="0"), or fills rows of so many columns.
class Table : public Layout {
public:
    void Reposition() override;

    void DescribeFields(FieldList& fields) override;

private:
    int m_columns = 1;
    Vector2 m_gap;
    bool m_centred = false;
};

}  // namespace engine

#pragma once

#include <array>
#include <memory>

#include "engine/scene/Component.h"
#include "engine/ui/Theme.h"

namespace engine {

class Brush;
class Page;

// To which edges of the widget around it (or of the seen page) a widget is tied. The object's place then counts from that
// edge; "fill…" also takes the size from there, less its inset.
enum class AnchorTo {
    Free, Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight,
    Fill, FillTop, FillMiddle, FillBottom, FillLeft, FillCentre, FillRight
};
constexpr auto FieldNames(AnchorTo) {
    return std::array{"free", "left", "right", "top", "bottom", "topLeft", "topRight", "bottomLeft", "bottomRight",
                      "fill", "fillTop", "fillMiddle", "fillBottom", "fillLeft", "fillCentre", "fillRight"};
}

// A rectangle on the page, around the place of its object. On its own it draws nothing; labels, sprites and panels are
// widgets. Drawn, and tapped, by the depth of panels, then the depth of widgets, then the order of the tree.
// Switched off as a component, it is invisible while its children are seen.
class Widget : public Component {
public:
    float Width() const { return m_size.x; }
    float Height() const { return m_size.y; }
    Vector2 Size() const { return m_size; }
    void SetSize(Vector2 size);
    void SetWidth(float width) { SetSize({width, m_size.y}); }
    void SetHeight(float height) { SetSize({m_size.x, height}); }

    int Depth() const { return m_depth; }
    void SetDepth(int depth);

    // Multiplies what the widget draws.
    const Color& GetColor() const { return m_color; }
    void SetColor(const Color& color);
    // Also for everything below it.
    float Alpha() const { return m_color.a; }
    void SetAlpha(float alpha) { SetColor(m_color.WithAlpha(alpha)); }

    AnchorTo GetAnchor() const { return m_anchor; }
    // Keeps the object where it is now.
    void SetAnchor(AnchorTo anchor, float inset = 0);

    // In the object's own space.
    virtual Rect LocalRect() const { return {-m_size.x / 2, -m_size.y / 2, m_size.x, m_size.y}; }
    // Lower left, upper left, upper right, lower right, in world space.
    std::array<Vector3, 4> WorldCorners() const;
    // The smallest rectangle around it on the page.
    Rect PageRect() const;
    Page* GetPage() const;

    // What a widget draws, in the object's own space. Called again only after MarkChanged.
    virtual void Draw(Brush&) {}
    void MarkChanged() { m_changed = true; }

    Widget();
    ~Widget() override;
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    virtual void OnResized() {}

private:
    friend class Page;
    friend class PageWork;
    struct Look;
    void PlaceByAnchor();
    static void PlaceAnchoredBelow(SceneObject& object);

    std::unique_ptr<Look> m_look;  // what it drew last
    Vector2 m_size{100, 100};
    Color m_color;
    int m_depth = 0;
    AnchorTo m_anchor = AnchorTo::Free;
    float m_inset = 0;
    Vector2 m_anchorPoint;  // where the anchor was when the object was placed
    bool m_changed = true;
};

// The smallest rectangle around all widgets on and below the object that are shown, in the space of `space`.
Rect BoundsOf(const SceneObject& object, const SceneObject& space, bool inactiveToo = false);

}  // namespace engine

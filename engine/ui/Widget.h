#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/ui/Theme.h"

namespace engine {

class Brush;
class Page;

// To which edges of the widget around it (or of the seen page) a widget is tied. Its own edge then keeps the distance
// that the file gives as its place: <label anchor="topLeft" at="44 -24"/>. "fill…" also takes the size from there, less
// its inset on every side.
enum class AnchorTo {
    Free,
    Left,
    Right,
    Top,
    Bottom,
    TopLeft,
    TopRight,
    BottomLeft,
    BottomRight,
    Fill,
    FillTop,
    FillMiddle,
    FillBottom,
    FillLeft,
    FillCentre,
    FillRight
};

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

    // A paint that changes from top to bottom is multiplied by the colour, which is white then; any other is the
    // colour. The paint's own alpha is the widget's alone, that of the colour also fades everything below it.
    const Color& GetColor() const { return m_color; }
    void SetColor(const Color& color);
    const Paint& GetPaint() const { return m_paint; }
    void SetPaint(const Paint& paint);
    // Also for everything below it.
    float Alpha() const { return m_color.a; }
    void SetAlpha(float alpha) { SetColor(m_color.WithAlpha(alpha)); }

    AnchorTo AnchoredTo() const { return m_anchor; }
    // Keeps the object where it is now.
    void SetAnchor(AnchorTo anchor, float inset = 0);

    // In the object's own space.
    virtual Rect LocalRect() const { return {-m_size.x / 2, -m_size.y / 2, m_size.x, m_size.y}; }
    // What anchors go by: the same, wherever a list is scrolled to.
    virtual Rect RestingRect() const { return LocalRect(); }
    // The smallest rectangle around it on the page.
    Rect PageRect() const;
    Page* GetPage() const;

    // What a widget draws, in the object's own space. Called again only after MarkChanged.
    virtual void Draw(Brush&) {}
    void MarkChanged() { m_changed = m_refaded = true; }

    explicit Widget(Vector2 size = {100, 100});
    ~Widget() override;
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // With the widget's colour; its alpha, and that of everything around it, comes later.
    Paint Tinted(const Paint& paint) const;
    Paint ShownPaint() const;
    virtual void OnResized() {}
    // Again, after LocalRect() changed.
    void PlaceByAnchor();

private:
    friend class Page;
    friend class PageTree;
    static void PlaceAnchoredBelow(const SceneObject& object);

    std::unique_ptr<Brush> m_look;  // what it drew last
    Vector2 m_size;
    Color m_color;
    Paint m_paint;
    int m_depth = 0;
    AnchorTo m_anchor = AnchorTo::Free;
    float m_inset = 0;
    Vector2 m_anchorPoint;                    // what the anchor added to the object's place
    bool m_changed = true, m_refaded = true;  // its drawing; only its alpha
};

// The smallest rectangle around all widgets on and below the object that are shown, in the space of `space`.
Rect BoundsOf(const SceneObject& object, const SceneObject& space, bool inactiveToo = false);

}  // namespace engine

#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

class PageTree;
struct TouchPlace;

// The root of a tree of widgets. Its object's space is the page: 2048 units high, origin in the middle, y up, 2 world
// units high. The window's shape decides how much of the width is seen, but never less than 1152: a narrower window
// shows more above and below instead.
//
// For a canvas page that least width is 1125. It lies over all menu pages, the higher order above the lower one, and of
// equal ones the one that was shown last.
class Page : public Component {
public:
    // Texture: not on the screen; a camera on the page with a target texture draws it there, as high as the texture.
    enum class Fit { Menu, Canvas, Texture };
    static constexpr float Height = 2048, DesignWidth = 1536, LeastWidth = 1152, CanvasWidth = 1125;

    // The page that this object lies on; none when there is none.
    static Found<Page> Of(const SceneObject& object);
    static const std::vector<Page*>& All();

    Fit GetFit() const { return m_fit; }
    void SetFit(Fit fit);
    int Order() const { return m_order; }
    void SetOrder(int order);

    // What of the page the window shows, in page units.
    Vector2 SeenSize() const { return m_seen; }
    Rect SeenRect() const { return {-m_seen.x / 2, -m_seen.y / 2, m_seen.x, m_seen.y}; }
    float UnitsPerPixel() const;
    // Pixels have their origin in the lower left corner of the window.
    Vector2 FromPixels(Vector2 pixels) const;
    Vector2 ToPixels(Vector2 pagePoint) const;
    // Between an object's space and the page.
    Vector2 ToPage(const SceneObject& object, Vector2 localPoint = {}) const;
    Vector2 FromPage(const SceneObject& object, Vector2 pagePoint) const;

    // The topmost object there that takes touches; none when there is none.
    SceneObject* ObjectAt(Vector2 pagePoint, const SceneObject* except = nullptr) const;
    std::vector<TouchPlace> TouchPlaces() const;  // the topmost first
    void ReadTouchPlaces(std::vector<TouchPlace>& places) const;

    // Makes what changed ready for drawing, as every frame does; for those who measure it.
    void Prepare(float pixelsPerUnit);

    Page();
    ~Page() override;
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class PageWork;
    void TakeWindowSize();
    void TakeSize(Vector2 pixels);
    std::unique_ptr<PageTree> m_tree;
    Fit m_fit = Fit::Menu;
    int m_order = 0;
    Vector2 m_seen{LeastWidth, Height};
};

}  // namespace engine

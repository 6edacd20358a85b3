#pragma once

#include <limits>

#include "engine/scene/Component.h"

namespace engine {

enum class Key;

// For components that want what fingers do on their object. The object needs a TapArea (a Button brings its own).
// Deltas are in page units. A drag that nobody here takes moves the scroll view around the object.
class TouchTarget {
public:
    virtual ~TouchTarget() = default;
    virtual void OnPress(bool /*down*/) {}
    // Pressed and lifted on it without moving away.
    virtual void OnTap() {}
    // True takes the drag: no scroll view moves, and OnDrag follows.
    virtual bool OnDragStart() { return false; }
    virtual void OnDrag(Vector2 /*delta*/) {}
    virtual void OnDragEnd() {}
};

// Where an object can be touched: the rectangle of its widget, or of all widgets below it when it has none. Switching
// it off gives up a tap that is under way. Every widget gets one with touch="true": <widget name="Base_Collider"
// anchor="fill" touch="true"/> swallows all touches.
class TapArea : public Component {
public:
    Rect LocalRect() const;
    // Swallows taps for so many seconds of game time; switched off it would let them through to what lies below.
    void Rest(float seconds);
    // Swallows all taps but hides nothing: what he sees through it isn't new once it has gone.
    void SetSeeThrough() { Rest(std::numeric_limits<float>::infinity()); }
    bool IsResting() const;
    void SetGrow(float units) { m_grow = units; }  // larger than the widget on every side
    // The one way on from a page, never what spends something: <button main="true"/>. Enter and Space tap it, whenever
    // a finger could and nobody is typing.
    void SetLeadsOn();
    bool LeadsOn() const { return m_leadsOn; }
    // Changes his career: <button decides="true"/>. No tap counts that only goes on from before it came.
    void SetDecides() { m_decides = true; }
    bool Decides() const { return m_decides; }
    // As a key does, once. False where a finger couldn't.
    bool TapByKey();
    // What the back key taps, when it is the topmost that a finger could reach: <button back="true"/>.
    void SetLeadsBack() { m_leadsBack = true; }
    bool LeadsBack() const { return m_leadsBack; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnKey(engine::Key key);
    float m_grow = 0;
    bool m_leadsOn = false, m_leadsBack = false, m_decides = false;
    double m_restsUntil = 0;
};

// The finger that the running handler is about.
class Touch {
public:
    static int Finger();
    static Vector2 PagePoint();
    static Vector2 Pixels();
    // The topmost object under the finger now, without the one given and all below it.
    static SceneObject* ObjectBelow(const SceneObject* except = nullptr);
    // Taps what leads back, the topmost that a finger could reach. False when there is none.
    static bool GoBack();
    // What a press there would reach, in pixels from the lower left corner, without the object given and all below it.
    static SceneObject* ObjectAt(Vector2 pixels, const SceneObject* except = nullptr);
};

}  // namespace engine

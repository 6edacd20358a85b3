#pragma once

#include "engine/ui/Widget.h"

namespace engine {

// Lifts everything below it by its depth, fades it by its alpha, and cuts it at its edges when it clips. As large as the
// seen page unless it has a size.
class Panel : public Widget {
public:
    // Centre and size, in the panel's own space.
    Vector4 ClipRegion() const;
    void SetClipRegion(Vector4 region);
    bool Clips() const { return m_clips; }
    void SetClips(bool clips);
    // Scrolling moves the panel one way and its clip the other.
    Vector2 ClipOffset() const { return m_clipOffset; }
    void SetClipOffset(Vector2 offset);

    Rect LocalRect() const override;
    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;

private:
    friend class PageWork;
    bool m_clips = false;
    Vector2 m_clipCentre, m_clipOffset;
    bool m_hasSize = false;
};

}  // namespace engine

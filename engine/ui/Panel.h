#pragma once

#include "engine/ui/Widget.h"

namespace engine {

// Lifts everything below it by its depth, fades it by its alpha, and cuts it at its edges when it clips. As large as
// the seen page unless it has a size.
class Panel : public Widget {
public:
    Panel();

    // Centre and size, in the panel's own space, before the offset.
    Vector4 ClipRegion() const;
    void SetClipRegion(Vector4 region);
    bool Clips() const { return m_clips; }
    void SetClips(bool clips) { m_clips = clips; }
    // Scrolling moves the panel one way and its clip the other.
    Vector2 ClipOffset() const { return m_clipOffset; }
    void SetClipOffset(Vector2 offset) { m_clipOffset = offset; }
    bool HasOwnSize() const { return Size() != Vector2{}; }

    Rect LocalRect() const override;
    Rect RestingRect() const override;
    void DescribeFields(FieldList& fields) override;

private:
    bool m_clips = false;
    Vector2 m_clipCentre, m_clipOffset;
};

}  // namespace engine

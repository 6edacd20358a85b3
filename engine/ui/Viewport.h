#pragma once

#include <optional>

#include "engine/ui/Widget.h"

namespace engine {

class Camera;
class Canvas;

// A window into the 3D world, drawn in the widget's place among the others. It has the first camera below its object,
// which draws nowhere else.
class Viewport : public Widget {
public:
    // For the page, when the widget's turn has come.
    void DrawWorld(Canvas& canvas, const Rect& place, const std::optional<Rect>& clip);

    void OnStart() override;

private:
    Ref<Camera> m_camera;
};

}  // namespace engine

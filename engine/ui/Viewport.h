#pragma once

#include <optional>

#include "engine/ui/Widget.h"

namespace engine {

class Camera;
class Canvas;

// A window into the 3D world, drawn in the widget's place among the others: <viewport camera="Camera"/>. The camera
// draws nowhere else. Without one given, it is the first below the viewport's object.
class Viewport : public Widget {
public:
    void SetCamera(Camera* camera);

    // For the page, when the widget's turn has come.
    void DrawWorld(Canvas& canvas, const Rect& place, const std::optional<Rect>& clip);

    void DescribeFields(FieldList& fields) override;
    void OnStart() override;

private:
    Ref<Camera> m_camera;
};

}  // namespace engine

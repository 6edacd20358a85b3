#pragma once

#include "engine/ui/Widget.h"

namespace engine {

class Camera;

// A window into the 3D world, drawn in the widget's place among the others: <viewport camera="Camera"/>. The camera draws
// nowhere else. Without one given, it is the first below the viewport's object.
class Viewport : public Widget {
public:
    Camera* GetCamera() const { return m_camera; }
    void SetCamera(Camera* camera);

    void DescribeFields(FieldList& fields) override;
    void OnStart() override;

private:
    Ref<Camera> m_camera;
};

}  // namespace engine

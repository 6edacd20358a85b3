#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/FieldList.h"

namespace engine {
class Button;
class Label;
class ScrollView;
}  // namespace engine

namespace kickvane {

// The parts of the popup that shows the careers of the store beside those of the device.
class CloudConflictPopUpConfigurer : public engine::Component {
public:
    engine::TemplateName m_cloudProfileSlot, m_localProfileSlot;  // rows
    engine::Ref<engine::ScrollView> m_profilesScrollView;
    engine::Ref<engine::Label> m_cloudSaveTime, m_localSaveTime;
    engine::Ref<engine::SceneObject> m_cloudProfilesTable, m_localProfilesTable;
    engine::Ref<engine::Button> m_buttonLoadCloud, m_buttonLoadLocal;
    float m_buttonLockTime = 0.5F;
    void DescribeFields(engine::FieldList& fields) override;
};

}  // namespace kickvane

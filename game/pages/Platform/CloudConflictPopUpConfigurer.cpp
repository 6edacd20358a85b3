#include "engine/scene/Component.h"
#include "engine/scene/FieldList.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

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
    void DescribeFields(engine::FieldList& fields) override {
        fields("cloudProfileSlot", m_cloudProfileSlot);
        fields("localProfileSlot", m_localProfileSlot);
        fields("profilesScrollView", m_profilesScrollView);
        fields("cloudSaveTime", m_cloudSaveTime);
        fields("localSaveTime", m_localSaveTime);
        fields("cloudProfilesTable", m_cloudProfilesTable);
        fields("localProfilesTable", m_localProfilesTable);
        fields("buttonLoadCloud", m_buttonLoadCloud);
        fields("buttonLoadLocal", m_buttonLoadLocal);
        fields("buttonLockTime", m_buttonLockTime);
    }
};
ENGINE_COMPONENT(CloudConflictPopUpConfigurer);

}  // namespace kickvane

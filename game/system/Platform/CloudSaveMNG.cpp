#include "engine/scene/Component.h"
#include "engine/scene/FieldList.h"

namespace kickvane {

// Names the popup that lets the player choose between the career on the device and the one in the store.
class CloudSaveMNG : public engine::Component {
public:
    engine::TemplateName CloudConflictPopUp;
    bool EnableCloudSave = true;
    void DescribeFields(engine::FieldList& fields) override {
        fields("cloudConflictPopUp", CloudConflictPopUp);
        fields("enableCloudSave", EnableCloudSave);
    }
};
ENGINE_LASTING(CloudSaveMNG);

}  // namespace kickvane

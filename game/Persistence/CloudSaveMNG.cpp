/*
 * Ties two members to the field names under which DescribeFields lists them.
 */
#include "game/Persistence/CloudSaveMNG.h"

namespace kickvane {

ENGINE_COMPONENT(CloudSaveMNG);

void CloudSaveMNG::DescribeFields(engine::FieldList& fields) {
    fields("cloudConflictPopUp", CloudConflictPopUp);
    fields("enableCloudSave", EnableCloudSave);
}

}  // namespace kickvane

/*
 * Registers the popup's component and gives its members, references as well as the lock time, the
 * names by which a field list knows them.
 */
#include "game/Persistence/Screens/CloudConflictPopUpConfigurer.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

namespace kickvane {

ENGINE_COMPONENT(CloudConflictPopUpConfigurer);

void CloudConflictPopUpConfigurer::DescribeFields(engine::FieldList& fields) {
    // The name is a string of its own: renaming the member doesn't change it, while changing the
    // string cuts the tie to data that uses the old one.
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

}  // namespace kickvane

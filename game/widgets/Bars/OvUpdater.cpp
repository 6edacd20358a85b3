#include "game/widgets/Bars/OvUpdater.h"

#include "game/widgets/Bars/GUIUpdatersMNG.h"

namespace kickvane {

void OvUpdater::DescribeFields(engine::FieldList& fields) {
    fields("home", m_homeUpdater);
    fields("manualSubscription", m_manualSubscription);
}

void OvUpdater::OnStart() {
    SetReferences();
    if (m_manualSubscription) return;
    GUIUpdatersMNG::Required().Suscribe(this);
}

void OvUpdater::OnDestroyed() {
    if (GUIUpdatersMNG* registry = GUIUpdatersMNG::Instance()) registry->Unsuscribe(this);
}

void OvUpdater::SetValue() {
    StopUpdaterAnimations();
    m_value = GetValue();
    ShowValue();
    SaveIfLasting();
}

void OvUpdater::SetSavedValue() {
    SetReferences();
    RestoreValue();
    StopUpdaterAnimations();
    ShowValue();
}

void OvUpdater::UpdateValue() {
    const int value = GetValue();
    if (MustSet() || value == m_value) return SetValue();
    MoveTo(value);
    m_value = value;
    SaveIfLasting();
}

void OvUpdater::SaveValue() { GUIUpdatersMNG::Required().SaveValue(m_updaterKey, m_value); }
void OvUpdater::RestoreValue() { m_value = GUIUpdatersMNG::Required().GetSavedValue(m_updaterKey); }

bool OvUpdater::MustSet() const { return m_value == NothingShown || !Object().IsActive(); }
void OvUpdater::SaveIfLasting() {
    if (m_persistantChanges || m_homeUpdater) SaveValue();
}
float OvUpdater::BaseDuration() { return GUIUpdatersMNG::BaseDuration; }

}  // namespace kickvane

#include "game/system/Services/ServiceComponent.h"

namespace kickvane {

void ServiceComponent::OnAcquire(const std::any&) {}
void ServiceComponent::Dispose() { m_flows.Stop(); }

}  // namespace kickvane

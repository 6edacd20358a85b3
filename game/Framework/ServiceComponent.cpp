/*
 * Needs no setup when acquired and stops its flows on disposal.
 */
#include "game/Framework/ServiceComponent.h"

namespace kickvane {

void ServiceComponent::OnAcquire(const std::any&) {}
void ServiceComponent::Dispose() { m_flows.Stop(); }

}  // namespace kickvane

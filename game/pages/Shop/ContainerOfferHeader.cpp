#include "game/pages/Shop/ContainerOfferHeader.h"

#include "engine/ui/Label.h"
#include "game/career/Rewards/LiveOpsMNG.h"
#include "game/widgets/Parts/OfferTime.h"

namespace kickvane {

ENGINE_COMPONENT(ContainerOfferHeader);
ENGINE_COMPONENT(DoubleGemsHeaderConfigurer);

void ContainerOfferHeader::SetHeaderTitle(const std::string& title) {
    Find<engine::Label>("Ribbon/Label_K_Title")->SetText(title);
}

void ContainerOfferHeader::SetEndTime(engine::DateTime end) {
    m_countdown.Stop();
    m_countdown = Run(OfferTime::CountDown(*Find<engine::Label>("Container_LimitedOffer/Label_Time"), end,
                                           [this] { Object().SetActive(false); }));
}

void DoubleGemsHeaderConfigurer::Init() {
    Run(OfferTime::CountDown(*Find<engine::Label>("Container_LimitedOffer/Label_Time"),
                             LiveOpsMNG::Required().DoubleHCEndDate, [this] { Object().Destroy(); }));
}

}  // namespace kickvane

#include "game/widgets/Bars/CounterUpdater.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Label.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/widgets/Bars/BaseLerper.h"

namespace kickvane {

ENGINE_COMPONENT(CoinsLabelUpdater);
ENGINE_COMPONENT(GemsLabelUpdater);

void CounterUpdater::DescribeFields(engine::FieldList& fields) {
    OvUpdater::DescribeFields(fields);
    fields("setOnDisable", m_setOnDisable);
}

void CounterUpdater::SetReferences() {
    if (m_labelLerper) return;
    m_labelLerper = Object().GetInChildren<LabelLerper>(true);
    if (m_labelLerper) m_labelLerper->SetFormat("0");
}

void CounterUpdater::ShowValue() {
    if (m_labelLerper) m_labelLerper->Require<engine::Label>().SetNumber(m_value);
}

void CounterUpdater::MoveTo(int value) {
    if (!m_labelLerper) return;
    m_countedFrom = m_labelLerper->IsPlaying() ? std::min(m_countedFrom, m_value) : m_value;
    // A hundred or more take the whole time.
    const float change = std::abs(static_cast<float>(value) - static_cast<float>(m_value));
    const float seconds = std::min(BaseDuration(), BaseDuration() * change / 100);
    m_labelLerper->Play(static_cast<float>(m_value), static_cast<float>(value), seconds,
                        [this] { ShowValue(); });  // a float can't hold a large sum exactly
}

void CounterUpdater::StopUpdaterAnimations() {
    if (m_labelLerper && m_labelLerper->IsPlaying()) m_labelLerper->Stop();
}

void CounterUpdater::OnDisabled() {
    if (!m_labelLerper) return;
    if (m_setOnDisable) SetValue();
    // A gift is his before its box hides the menu: the money is counted when it flies there. What he spent is gone.
    if (m_homeUpdater && m_labelLerper->IsPlaying()) m_value = std::min(m_value, m_countedFrom);
}

int CoinsLabelUpdater::GetValue() const { return PlayerMNG::Required().Coins(); }
int GemsLabelUpdater::GetValue() const { return PlayerMNG::Required().Gems(); }

}  // namespace kickvane

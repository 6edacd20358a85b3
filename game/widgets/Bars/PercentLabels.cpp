#include "game/widgets/Bars/PercentLabels.h"

#include "engine/core/Text.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Player/PlayerMNG.h"

namespace kickvane {

ENGINE_WIDGET(UILabelPercent, "percentLabel");
ENGINE_WIDGET(UILabelFormat, "decimalLabel");
ENGINE_WIDGET(UILabelLevel, "levelLabel");

void BarLabel::OnCreated() {
    Label::OnCreated();
    m_bar = Object().GetInParents<engine::ProgressBar>();
    if (!m_bar) return;
    m_bar->Changed.Add(this, &BarLabel::Follow);
    Follow();
}

void BarLabel::Follow() { SetText(TextOf(m_bar->Value())); }

std::string UILabelPercent::TextOf(float barValue) const {
    return engine::LocalizedPercent(engine::RoundToEven(barValue * 100));
}
std::string UILabelFormat::TextOf(float barValue) const {
    return engine::LocalizedDecimal(engine::FixedText(barValue * 100, 1));
}

std::string UILabelLevel::TextOf(float barValue) const {
    const PlayerMNG& player = PlayerMNG::Required();
    if (player.HasMaxLevel()) return engine::Localized("K_HighestLevel");
    const int maximum = player.getMaxExperience();
    const int reached = engine::RoundToEven(barValue * static_cast<float>(maximum));
    return engine::LocalizedNumber(reached) + "/" + engine::LocalizedNumber(maximum);
}

}  // namespace kickvane

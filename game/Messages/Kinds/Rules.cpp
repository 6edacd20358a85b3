/*
 * Ends sentences with the full stop of the current language and turns values into whole priority
 * points.
 */
#include "game/Messages/Kinds/Rules.h"

#include "game/Presentation/RMath.h"

namespace kickvane::messages {

std::string Sentence(const std::string& words) {
    return words + (engine::Localization::Language() == "Chinese" ? "。" : ".") + "\n";
}

int Points(float value, Range range, float atLow, float atHigh) {
    // The cast drops the fraction, so 7.9 becomes 7.
    return static_cast<int>(RMath::Remap(value, range.low, range.high, atLow, atHigh));
}

}  // namespace kickvane::messages

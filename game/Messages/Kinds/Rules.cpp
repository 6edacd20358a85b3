#include "game/Messages/Kinds/Rules.h"

#include "game/Presentation/RMath.h"

namespace kickvane::messages {

int Points(float value, Range range, float atLow, float atHigh) {
    return static_cast<int>(RMath::Remap(value, range.low, range.high, atLow, atHigh));
}

}  // namespace kickvane::messages

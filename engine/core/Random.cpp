#include "engine/core/Random.h"

namespace engine {

int RandomStream::Int(int lower, int upper) {
    if (upper <= lower) return lower;
    // Not a standard distribution: their results differ between libraries.
    const std::uint64_t range = static_cast<std::uint64_t>(static_cast<std::int64_t>(upper) - lower);
    return static_cast<int>(lower + static_cast<std::int64_t>(static_cast<std::uint64_t>(m_generator()) * range >> 32));
}

float RandomStream::Real(float lower, float upper) {
    const float part = static_cast<float>(m_generator() >> 8) / static_cast<float>((1 << 24) - 1);
    return lower + (upper - lower) * part;
}

RandomStream& Random::Stream() {
    static RandomStream stream;
    return stream;
}

RandomStream& LooksRandom() {
    static RandomStream stream;
    return stream;
}

}  // namespace engine

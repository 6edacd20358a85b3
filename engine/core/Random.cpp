#include "engine/core/Random.h"

#include <array>

namespace engine {

void RandomStream::SeedFromSystem() {
    std::random_device system;
    std::array<std::uint32_t, 8> words{};
    for (std::uint32_t& word : words) word = system();
    std::seed_seq seed(words.begin(), words.end());
    m_generator.seed(seed);
}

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

RandomStream& SecretRandom() {
    static RandomStream stream = [] {
        RandomStream made;
        made.SeedFromSystem();
        return made;
    }();
    return stream;
}

}  // namespace engine

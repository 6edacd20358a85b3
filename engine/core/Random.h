#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <random>
#include <typeindex>
#include <vector>

namespace engine {

// One stream of random numbers. The results depend on nothing but the seed, on every machine.
class RandomStream {
public:
    explicit RandomStream(std::uint32_t seed = 1) : m_generator(seed) {}
    void Seed(std::uint32_t seed) { *this = RandomStream(seed); }
    void SeedFromSystem();
    // Includes the lower and excludes the upper bound; gives the lower one when the upper is not above it.
    int Int(int lower, int upper);
    // Includes both bounds.
    float Real(float lower, float upper);
    template <typename T>
    const T& Pick(const std::vector<T>& items) {
        return items[static_cast<std::size_t>(Int(0, static_cast<int>(items.size())))];
    }
    // One of them, and never the same twice running.
    template <typename T, std::size_t Count>
    const T& Another(const std::array<T, Count>& all) {
        std::size_t& last = m_last[typeid(all)];
        last = (last + static_cast<std::size_t>(Int(1, Count))) % Count;
        return all[last];
    }
    template <typename T>
    void Shuffle(std::vector<T>& items) {
        for (int i = static_cast<int>(items.size()) - 1; i > 0; --i) std::swap(items[i], items[Int(0, i + 1)]);
    }

private:
    std::mt19937 m_generator;
    std::map<std::type_index, std::size_t> m_last;
};

// The game's own stream; what only looks different each time takes LooksRandom(), so that pictures never change rules.
class Random {
public:
    static void Seed(std::uint32_t seed) { Stream().Seed(seed); }
    static int Int(int lower, int upper) { return Stream().Int(lower, upper); }
    static float Real(float lower, float upper) { return Stream().Real(lower, upper); }
    template <typename T>
    static const T& Pick(const std::vector<T>& items) {
        return Stream().Pick(items);
    }
    static RandomStream& Stream();
};

RandomStream& LooksRandom();
// For what nobody may foretell; the system gives its seed.
RandomStream& SecretRandom();

}  // namespace engine

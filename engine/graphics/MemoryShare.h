#pragma once

#include <algorithm>
#include <atomic>
#include <cstddef>
#include <stdexcept>

namespace engine {

// The memory that a model or a mesh takes until it goes. A few bytes from a content server can ask for any amount: so
// one has a limit, and all together have another, each several times what the game needs.
class MemoryShare {
public:
    MemoryShare() = default;
    MemoryShare(const MemoryShare&) = delete;
    MemoryShare& operator=(const MemoryShare&) = delete;
    ~MemoryShare() { s_taken -= m_taken; }

    void Take(std::size_t count, std::size_t bytesOfEach) {
        const std::size_t bytes = std::min(count, MostOfOne) * bytesOfEach;
        m_taken += bytes;
        s_taken += bytes;
        if (m_taken > MostOfOne || s_taken > MostOfAll) throw std::length_error("it takes too much memory");
    }

private:
    static constexpr std::size_t MostOfOne = 64 << 20, MostOfAll = 256 << 20;
    static inline std::atomic<std::size_t> s_taken = 0;
    std::size_t m_taken = 0;
};

}  // namespace engine

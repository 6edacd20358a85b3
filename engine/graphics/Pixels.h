#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

// Pixels are mostly on their way from a file to the graphics chip, one picture after the other. Memory that wasn't in
// use before costs more than reading them, so the largest rooms that were given back wait for the next, and nobody
// clears it.
template <typename T>
class PixelRoom {
public:
    using value_type = T;
    PixelRoom() = default;
    template <typename U>
    PixelRoom(const PixelRoom<U>&) {}
    T* allocate(std::size_t count);
    void deallocate(T* room, std::size_t count);
    template <typename U>
    void construct(U* place) {
        ::new (static_cast<void*>(place)) U;
    }
    bool operator==(const PixelRoom&) const = default;
};
extern template class PixelRoom<std::uint8_t>;

using Pixels = std::vector<std::uint8_t, PixelRoom<std::uint8_t>>;

}  // namespace engine

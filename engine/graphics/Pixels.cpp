#include "engine/graphics/Pixels.h"

#include <malloc.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <mutex>
#include <new>
#include <utility>

namespace engine {
namespace {

constexpr std::size_t MostKept = 4 << 20;

std::mutex g_mutex;              // pictures are also read on other threads
std::array<void*, 3> g_spare{};  // a picture, its copy with a border, and that in half the size

std::size_t SizeOf(void* room) { return malloc_usable_size(room); }

// The smallest that is large enough.
void* TakeSpare(std::size_t bytes) {
    const std::lock_guard lock(g_mutex);
    void** found = nullptr;
    for (void*& room : g_spare)
        if (SizeOf(room) >= bytes && (!found || SizeOf(room) < SizeOf(*found))) found = &room;
    return found ? std::exchange(*found, nullptr) : nullptr;
}

}  // namespace

template <typename T>
T* PixelRoom<T>::allocate(std::size_t count) {
    void* room = TakeSpare(count * sizeof(T));
    if (!room) room = std::malloc(count * sizeof(T));
    if (!room) throw std::bad_alloc();
    return static_cast<T*>(room);
}

template <typename T>
void PixelRoom<T>::deallocate(T* room, std::size_t) {
    void* unwanted = room;
    if (SizeOf(unwanted) <= MostKept) {
        const std::lock_guard lock(g_mutex);
        void*& least = *std::ranges::min_element(g_spare, {}, SizeOf);
        if (SizeOf(unwanted) > SizeOf(least)) std::swap(unwanted, least);
    }
    std::free(unwanted);
}

template class PixelRoom<std::uint8_t>;

}  // namespace engine

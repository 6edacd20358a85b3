#include "engine/core/BesideWork.h"

#include <atomic>
#include <chrono>
#include <thread>

namespace engine {
namespace {

std::atomic<int> g_open = 0;

}  // namespace

void BesideWork::Begin() { ++g_open; }
void BesideWork::End() { --g_open; }

void BesideWork::WaitUpTo(double seconds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    while (g_open > 0 && std::chrono::steady_clock::now() < end)
        std::this_thread::sleep_for(std::chrono::microseconds(200));
}

}  // namespace engine

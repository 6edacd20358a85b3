#include "game/Presentation/Device.h"

#include <fstream>
#include <string>
#include <thread>

#include "engine/core/Text.h"

namespace kickvane {
namespace {

// The number behind a word at the start of a line; 0 when there is none.
double NumberAfter(const char* file, std::string_view word) {
    std::ifstream stream(file);
    for (std::string line; std::getline(stream, line);)
        if (line.starts_with(word)) {
            const std::size_t digit = line.find_first_of("0123456789", word.size());
            const std::size_t end = line.find_first_not_of("0123456789.", digit);
            if (digit != std::string::npos) return engine::ToDouble(line.substr(digit, end - digit));
        }
    return 0;
}

}  // namespace

QualityMNG::Values ReadDevice() {
    QualityMNG::Values device;
    device.deviceName = "Linux desktop";
    device.systemMemory = static_cast<int>(NumberAfter("/proc/meminfo", "MemTotal") / 1024);
    device.processorCount = static_cast<int>(std::thread::hardware_concurrency());
    device.processorFreqPerProcessorCount =
        device.processorCount * static_cast<int>(NumberAfter("/proc/cpuinfo", "cpu MHz"));
    device.vRam = 1024;  // drivers don't say; every desktop that runs the game has as much
    return device;
}

}  // namespace kickvane

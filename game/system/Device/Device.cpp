#include "game/system/Device/Device.h"

#include <cstdlib>
#include <string>
#include <thread>

#include "engine/core/Text.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Files.h"
#include "engine/storage/Secrets.h"
#include "engine/ui/Localization.h"

namespace kickvane {
namespace {

// The number behind a word at the start of a line; 0 when there is none.
double NumberAfter(const char* file, std::string_view word) {
    for (const std::string& line : engine::Split(engine::Files::Read(file).value_or(""), '\n'))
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

std::string DeviceCode() { return engine::Md5Hex(engine::Secrets::Own("device")); }

std::string DeviceModel() {
    const auto model = engine::Files::Read("/sys/devices/virtual/dmi/id/product_name");
    return model && !engine::Trim(*model).empty() ? std::string(engine::Trim(*model)) : "Linux desktop";
}

std::string SystemLanguage() {
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(variable); value && *value) return engine::Localization::LanguageOf(value);
    return "English";
}

}  // namespace kickvane

#include "game/system/Platform/SystemInfoMail.h"

#include <sys/utsname.h>

#include "engine/core/Text.h"
#include "game/system/Device/Device.h"

namespace kickvane {

SystemInfoMail::SystemInfoMail() : DeviceModel(kickvane::DeviceModel()) {
    utsname system{};
    uname(&system);
    OperatingSystem = engine::format("{} {}", system.sysname, system.release);
    const QualityMNG::Values device = ReadDevice();
    Ram = std::to_string(device.systemMemory);
    Vram = std::to_string(device.vRam);
    ProcessorsCount = std::to_string(device.processorCount);
}

}  // namespace kickvane

#pragma once

#include <string>

namespace kickvane {

// What the support team is told of this device. Memory is in megabytes.
struct SystemInfoMail {
    SystemInfoMail();
    std::string DeviceModel, OperatingSystem, Ram, Vram, ProcessorsCount;
};

}  // namespace kickvane

#pragma once

#include <string>
#include <vector>

// For what is measured in a process of its own.
namespace programs {

// What a program of this build prints; nothing when it fails. `environment` is like "NAME=value".
std::vector<std::string> Lines(const std::string& program, const std::string& argument,
                               const std::string& environment = "");
// The data folder of a career that has just begun, played when there is none yet; empty when that fails.
std::string KeptCareer();

}  // namespace programs

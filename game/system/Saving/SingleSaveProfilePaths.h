#pragma once

#include <string>
#include <string_view>

namespace kickvane {

// Files of the career lie in a folder with its number.
class SingleSaveProfilePaths {
public:
    // The selected career, else 0.
    static int ResolveProfileId();
    static std::string GetProfileFilePath(std::string_view fileName);
};

}  // namespace kickvane

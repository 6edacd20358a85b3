#pragma once

#include <string>
#include <string_view>

namespace kickvane {

// Files of the career lie in a folder with its number.
class SingleSaveProfilePaths {
public:
    // The footballer's career, else the selected one, else 0.
    static int ResolveProfileId();
    static std::string GetProfileFilePath(std::string_view fileName);
};

}  // namespace kickvane

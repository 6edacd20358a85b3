#pragma once

#include "engine/storage/Files.h"

namespace kickvane {

class PersistentDataPathSystem {
public:
    // Where all data of the player lies, without "/" at the end.
    static const std::string& GetPersistentDataPath() { return engine::Files::DataFolder(); }
};

}  // namespace kickvane

#pragma once

#include <string>

#include "engine/scene/Scenes.h"

namespace kickvane {

// Lets the player try boots before he buys them.
class BootsTestingMNG : public engine::Component, public engine::Single<BootsTestingMNG> {
public:
    bool Testing = false;
    std::string m_testingBootsID;
    void StartBootsTesting(const std::string& bootsId) { m_testingBootsID = bootsId; }
};

}  // namespace kickvane

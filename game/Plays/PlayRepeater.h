#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kickvane {

// For whoever works on plays: starts one by its name, and again as soon as it has ended.
class PlayRepeater : public engine::Component {
public:
    // In the running scene, which must have a loader of plays.
    static void Begin(const std::string& play);

    void OnStart() override;

private:
    void OnResult(int kind);
    void Again();
    std::string m_play;
};

}  // namespace kickvane

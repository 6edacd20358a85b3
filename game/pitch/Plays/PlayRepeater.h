#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kickvane {

// For the gallery's pitch, which has no match manager to test plays with: starts one by its name, and again as soon as
// it has ended.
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

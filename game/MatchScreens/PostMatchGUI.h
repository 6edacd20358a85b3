#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// What a match has brought: tables, level and earnings.
class PostMatchGUI : public engine::Component, public engine::Single<PostMatchGUI> {
public:
    void ShowClasification(bool /*played*/) {}
    void ShowEarnings() {}
};

}  // namespace kickvane

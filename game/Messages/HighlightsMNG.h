#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// Chooses the story of the newspaper.
class HighlightsMNG : public engine::Component, public engine::Single<HighlightsMNG> {
public:
    void OnBackToMainNavigation() {}
};

}  // namespace kickvane

/*
 * The main menu as other code sees it: one call enables it, and its events let others follow.
 */
#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// The main menu.
class MainNavigationGUI : public engine::Component, public engine::Single<MainNavigationGUI> {
public:
    engine::Event<> OnEnabledCallback, OnDisabledCallback;
    void EnableMainNavigation();

private:
    void ShowPlayer();
};

}  // namespace kickvane

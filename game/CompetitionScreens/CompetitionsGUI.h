#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// Tables, fixtures and statistics of all competitions.
class CompetitionsGUI : public engine::Component, public engine::Single<CompetitionsGUI> {
public:
    void EnableGUI() {}
    void OnButtonCalendar() {}
};

}  // namespace kickvane

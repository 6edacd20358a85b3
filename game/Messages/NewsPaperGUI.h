#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// The newspaper with the story of the day.
class NewsPaperGUI : public engine::Component, public engine::Single<NewsPaperGUI> {
public:
    void ShowNewspaper() {}
    void ShowNewspaperDirect() {}
};

}  // namespace kickvane

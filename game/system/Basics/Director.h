#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// What the lower floors know of SceneDirector: which career is played, on which every file and setting of a career
// depends, and which scene is shown.
class Director : public engine::Component, public engine::Single<Director> {
public:
    int selectedProfile = -1;  // index of the career; -1 while none is selected
    int SelectedProfile() const { return selectedProfile; }
    bool Enable_Encryption = true;  // off: save files are written as plain text

    engine::Event<> OnMenuLoadCallback, OnMenuUnloadCallback, OnMatchLoadCallback;
    engine::Event<> OnMenuShownCallback, OnMenuHiddenCallback;  // the main menu comes back before him, or goes
    virtual bool IsMenu() const { return false; }
    virtual bool IsMatch() const { return false; }
    virtual bool IsTraining() const { return false; }
};

}  // namespace kickvane

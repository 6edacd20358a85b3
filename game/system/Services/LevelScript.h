#pragma once

#include <string>

#include "engine/scene/Scenes.h"

namespace kickvane {

// The script of a scene. Whether a scene is there is asked by the instance of its script.
class LevelScript : public engine::Component {
public:
    std::string SceneName;  // the class's name up to its first "_"
    bool IsLoaded = false;

    virtual void OnLoad() = 0;
    void Unload() const;  // the scene. Nothing calls it yet.
    // Runs OnLoad; scripts whose OnLoad is called later override it.
    void OnCreated() override;
};

// Of the start scene, which stays for the whole run.
class Global_Persistant_LS : public LevelScript, public engine::Single<Global_Persistant_LS> {
public:
    void OnLoad() override { IsLoaded = true; }
};

}  // namespace kickvane

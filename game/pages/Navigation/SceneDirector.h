#pragma once

#include <string>

#include "game/system/Basics/Director.h"

namespace kickvane {

enum class MiniGameType;

// The scene director as the pages know it: they send him to matches, drills and careers, and back. OvGameManager goes
// all of these ways.
class SceneDirector : public Director, public engine::Single<SceneDirector> {
public:
    using engine::Single<SceneDirector>::Instance, engine::Single<SceneDirector>::Required;

    int LOCAL_BUNDLE = 1;

    virtual void StartMatch() = 0;
    virtual void StartMatchTuto() = 0;
    virtual void FinishMatch() = 0;
    virtual void StartTraining(MiniGameType kind, int level) = 0;  // levels count from 1
    virtual void StartBootsTesting(const std::string& bootsId) = 0;
    virtual void FinishTraining() = 0;
    virtual void StartNewCareer() = 0;
    virtual void StartIntroTutorial(const std::string& playerName, int nationId, int shirtNumber) = 0;
    virtual void BackToProfileSelection() = 0;
    virtual void LoadCareer() = 0;
};

}  // namespace kickvane

#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

enum class MiniGameType;

// The levels of one kind of drill.
class TrainingLevelsGUI : public engine::Component, public engine::Single<TrainingLevelsGUI> {
public:
    void SetTrainingType(MiniGameType /*kind*/) {}
};

}  // namespace kickvane

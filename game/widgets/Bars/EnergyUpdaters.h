#pragma once

#include "game/widgets/Bars/PiecesBar.h"
#include "game/widgets/Bars/ProgressBarUpdater.h"

namespace kickvane {

// The player's energy, piece by piece.
class EnergyPiecesUpdater : public PiecesBarUpdater {
public:
    EnergyPiecesUpdater() : PiecesBarUpdater(UpdaterKind::Energy, "EnergyPiecesBar") {}
    int GetValue() const override;
};

// The same in percent.
class EnergyBarUpdater : public ProgressBarUpdater {
public:
    EnergyBarUpdater() : ProgressBarUpdater(UpdaterKind::Energy, "EnergyBar") {}
    int GetValue() const override;
};

}  // namespace kickvane

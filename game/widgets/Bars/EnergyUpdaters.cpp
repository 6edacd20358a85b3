#include "game/widgets/Bars/EnergyUpdaters.h"

#include "game/career/Player/PlayerMNG.h"

namespace kickvane {

ENGINE_COMPONENT(EnergyPiecesUpdater);
ENGINE_COMPONENT(EnergyBarUpdater);

int EnergyPiecesUpdater::GetValue() const { return PlayerMNG::Required().EnergyPieces(); }
int EnergyBarUpdater::GetValue() const {
    const PlayerMNG& player = PlayerMNG::Required();
    return 100 * player.EnergyPieces() / player.getMaxEnergyPieces();
}

}  // namespace kickvane

/*
 * Feeds the energy displays from the player's energy pieces, one as a count and one as a
 * percentage, and shows 0 while there is no player.
 */
#include "game/Shop/Screens/EnergyUpdaters.h"

#include "game/Career/PlayerMNG.h"

namespace kickvane {

ENGINE_COMPONENT(EnergyPiecesUpdater);
ENGINE_COMPONENT(EnergyBarUpdater);

int EnergyPiecesUpdater::GetValue() const {
    const auto* player = PlayerMNG::Instance();
    return player ? player->EnergyPieces() : 0;
}
int EnergyBarUpdater::GetValue() const {
    const auto* player = PlayerMNG::Instance();
    // Multiplied before dividing, as these are whole numbers: 3 of 12 pieces give 300 / 12 = 25,
    // while 3 / 12 first would give 0.
    return player ? 100 * player->EnergyPieces() / player->getMaxEnergyPieces() : 0;
}

}  // namespace kickvane

/*
 * Lets a promotion rule be built from one number, which is either a place in the table or a code
 * for a whole kind of team.
 */
#include "game/CompetitionSystem/Promocion.h"

namespace kickvane {

static TipoPromocion TipoDePosicion(int posicion) {
    switch (posicion) {
        case 100:
            return TipoPromocion::Todos;
        case 101:
            return TipoPromocion::TodosMenosEuropeos;
        case 103:
            return TipoPromocion::TodosGanadores;
        case 104:
            return TipoPromocion::TodosPerdedores;
        case 106:
            return TipoPromocion::GanadorSinoMejorLiga;
        case 107:
            return TipoPromocion::Europeos;
        default:
            // Numbers without a case, 102 and 105 included, count as plain places: 3 gives
            // Posicion.
            return TipoPromocion::Posicion;
    }
}

Promocion::Promocion(int origenID, int posicion, int destinoID)
    : Promocion(origenID, posicion, destinoID, TipoDePosicion(posicion), false) {}

}  // namespace kickvane

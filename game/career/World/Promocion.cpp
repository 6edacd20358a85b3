#include "game/career/World/Promocion.h"

namespace kickvane {

static TipoPromocion TipoDePosicion(int posicion) {
    using enum TipoPromocion;
    if (posicion == 100) return Todos;
    if (posicion == 101) return TodosMenosEuropeos;
    if (posicion == 103) return TodosGanadores;
    if (posicion == 104) return TodosPerdedores;
    if (posicion == 106) return GanadorSinoMejorLiga;
    return posicion == 107 ? Europeos : Posicion;
}

Promocion::Promocion(int origenID, int posicion, int destinoID)
    : Promocion(origenID, posicion, destinoID, TipoDePosicion(posicion), false) {}

}  // namespace kickvane

#include "game/pitch/Basics/JugadaParams.h"

namespace kickvane {

ENGINE_COMPONENT(JugadaParams);

void JugadaParams::DescribeFields(engine::FieldList& fields) {
    fields("description", Descripcion);
    fields("kind", tipoJugada);
    fields("difficulty", dificultad);
    fields("attackers", Atacantes);
    fields("defenders", Defensores);
    fields("moves", Movimiento);
    fields("keeperMisses", FactorFalloPortero);
}

}  // namespace kickvane

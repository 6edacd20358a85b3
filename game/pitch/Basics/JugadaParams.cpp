#include "game/pitch/Basics/JugadaParams.h"

namespace kickvane {

ENGINE_COMPONENT(JugadaParams);

bool JugadaParams::Is(const engine::SceneObject& play, TipoJugada kind) {
    const auto* params = play.Get<JugadaParams>();
    return params && params->tipoJugada == kind;
}
bool JugadaParams::Is(const engine::SceneObject& play, Dificultad difficulty) {
    const auto* params = play.Get<JugadaParams>();
    return params && params->dificultad == difficulty;
}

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

#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kickvane {

// What a play is. On the root of its template.
class JugadaParams : public engine::Component {
public:
    enum class TipoJugada { Area, Pase, TiroLibre, Penalti };
    enum class Dificultad { Facil, Dificil, Imposible };
    using enum TipoJugada;
    using enum Dificultad;

    std::string Descripcion;
    TipoJugada tipoJugada = TipoJugada::Area;
    Dificultad dificultad = Dificultad::Facil;
    int Atacantes = 0, Defensores = 0;
    bool Movimiento = false;          // somebody runs before the kick
    float FactorFalloPortero = 0.5F;  // for plays that are started by name

    static bool Is(const engine::SceneObject& play, TipoJugada kind);
    static bool Is(const engine::SceneObject& play, Dificultad difficulty);

    void DescribeFields(engine::FieldList& fields) override;
};

}  // namespace kickvane

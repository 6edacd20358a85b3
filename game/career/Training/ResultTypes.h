#pragma once

namespace kickvane {

// How a play or drill ended. The values from Enemigo to Retry are failures.
enum class ResultTypes {
    Pendiente,
    Gol,
    Asistencia,
    Pase,
    PaseLargo,
    Diana,
    Enemigo,
    PaseEnemigo,
    Fuera,
    PaseFuera,
    Portero,
    PasePortero,
    FueraJuego,
    Retry,
    TrainingSucces,
    None,
};

}  // namespace kickvane

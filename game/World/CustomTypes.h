#pragma once

#include "engine/core/EnumNames.h"

// The kinds that the world tables and the save files store by number: a new one goes to the end.
namespace kickvane {

enum class TipoEquipacion {  // shirt pattern
    Lisa,
    RayasVerticales,
    LineaDiagonal,
    LineaCentralVertical,
    LineasHorizontales,
    LineaCentralHorizontal,
    LisaMangasDistintas,
    Cuadros,
    Entrenamiento
};

enum class TipoCompeticion {
    Liga,
    FaseEliminatoriaNacional,
    FaseGruposNacional,
    FaseEliminatoriaInternacionalClubs,
    FaseEliminatoriaInternacionalSelecciones,
    FaseGruposInternacionalClubs,
    FaseGruposInternacionalSelecciones,
    FaseEliminatoriaMundial,
    FaseGruposMundial
};

enum class FormatoPartidos { NoSeJuega, PartidoUnico, IdaVuelta, TresRondas, CuatroRondas };

enum class TipoCalendarioEliminatorio { Aleatorio, Consecutivo };

enum class TipoPromocion {  // which teams a promotion rule moves
    Posicion,
    Todos,
    TodosGanadores,
    TodosPerdedores,
    TodosMenosEuropeos,
    Europeos,
    GanadorSinoMejorLiga
};

enum class PromotionColor { FirstGroup, SecondGroup, ThirdGroup, None };

enum class RondaFaseEliminatoria { Final, Semifinal, Cuartos, Octavos, Dieciseisavos, Treintaydosavos, Clasificatoria };

enum class PlayerAward { POTY_Club, POTY_National, POTY_Young, POTY_League, POTY_World };
// Files and answers may name others.
inline bool IsPlayerAward(int number) {
    return number >= 0 && number < static_cast<int>(engine::EnumNames<PlayerAward>.size());
}

}  // namespace kickvane

#pragma once

#include "engine/core/EnumTable.h"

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
struct AwardFacts {
    const char* name;   // in the keys of its texts
    char picture;       // its number
    float leastRating;  // also told by the text of what it needs
};
inline constexpr engine::EnumTable<PlayerAward, AwardFacts> FactsOfAwards{
    {{"Club", '5', 7}, {"NationalTeam", '1', 8.5F}, {"Young", '2', 8}, {"League", '4', 8}, {"World", '3', 8}}};
// Files and answers may name others.
inline bool IsPlayerAward(int number) { return !engine::EnumName(static_cast<PlayerAward>(number)).empty(); }

}  // namespace kickvane

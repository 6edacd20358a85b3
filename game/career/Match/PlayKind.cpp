#include "game/career/Match/PlayKind.h"

#include <stdexcept>

#include "engine/core/EnumTable.h"
#include "engine/core/Text.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

const PlayKind& PlayKind::Of(MiniGameType type) {
    using enum SkillTypes;
    // In the order of MiniGameType.
    static const engine::EnumTable<MiniGameType, PlayKind> Kinds{{
        {.scene = "Entrenamiento", .families = {"potencia"}},
        {.scene = "Entrenamiento", .families = {"tecnica"}},
        {.scene = "Entrenamiento", .families = {"tiroslibres"}},
        {.scene = "Entrenamiento", .families = {"vision"}, .hasGoal = false},
        {.families = {"rondapenalti", "jugadapenalti"},  // level 0 is the shoot-out
         .cost = 2,
         .varies = false,
         .announced = "K_PARTIDO_PENALTY",
         .scored = {"K_PARTIDO_PLAYERPENALTY"},
         .failed = "K_PARTIDO_PENALTYBAD",
         .whistle = MatchSound::Penalty},
        {.families = {"jugadatl_1", "jugadatl_1", "jugadatl_2", "jugadatl_3"},
         .skills = {TirosLibres},
         .cost = 1,
         .announced = "K_PARTIDO_FREEKICK",
         .scored = {"K_PARTIDO_FREEKICKGOOD1", "K_PARTIDO_FREEKICKGOOD4"},
         .failed = "K_PARTIDO_FREEKICKBAD",
         .whistle = MatchSound::Whistle},
        {.families = {"jugadapase_0", "jugadapase_1", "jugadapase_2", "jugadapase_3"},
         .skills = {Vision, Tecnica},
         .cost = 0.5F,
         .announced = "K_PARTIDO_PLAYERWONBALL2",
         .passed = "K_PARTIDO_PASSGOOD",
         .failed = "K_PARTIDO_PASSBAD"},
        {.families = {"jugadaarea_0", "jugadaarea_1", "jugadaarea_2", "jugadaarea_3"},
         .skills = {Potencia, Tecnica},
         .cost = 0.75F},
        {},  // volleys
        {.families = {"jugadacorner_1", "jugadacorner_1", "jugadacorner_2"},
         .skills = {Vision, Tecnica},
         .high = true,
         .announced = "K_PARTIDO_CORNER",
         .failed = "K_PARTIDO_PASSBAD",
         .whistle = MatchSound::Whistle},
        {.scene = "Tutorial", .families = {"Tutorial"}},
        {.scene = "Tutorial", .families = {"Tutorial"}},
        {.scene = "Tutorial", .families = {"Tutorial"}},
        {.families = {"jugadatutorial", "jugadatut"}},
        {},  // standby
    }};
    return Kinds[type];
}

MiniGameType PlayKind::TypeOf(const std::string& play) {
    const std::string family = engine::ToLowerAscii(play.substr(0, play.find('/')));
    for (std::size_t type = 0; type < engine::EnumNames<MiniGameType>.size(); ++type)
        if (Contains(Of(static_cast<MiniGameType>(type)).families, family)) return static_cast<MiniGameType>(type);
    throw std::invalid_argument("no kind of play has the family " + family);
}

}  // namespace kickvane

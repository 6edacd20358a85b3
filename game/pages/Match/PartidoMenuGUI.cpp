#include "game/pages/Match/PartidoMenuGUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Sprite.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/World/FootballWorld.h"

namespace kickvane {

ENGINE_COMPONENT(PartidoMenuGUI);

void PartidoMenuGUI::LoadData() {
    const auto show = [this](const char* label, const char* flag, int team) {
        Find<engine::Label>(label)->SetText(FootballWorld::Current().GetEquipo(team).TLA());
        Find<engine::Sprite>(flag)->SetSprite(std::to_string(team));
    };
    const auto fixture = CurrentSeason()->GetSiguienteEncuentroJugador();
    show("LabelEquipoLocal", "SpriteBanderaLocal", fixture->EquipoLocalID());
    show("LabelEquipoVis", "SpriteBanderaVisitante", fixture->EquipoVisitanteID());
    const PartidoMNG& match = PartidoMNG::Required();
    Find<engine::Label>("LabelMarcadorLocal")
        ->SetText(engine::LocalizedScore(match.getHomeScore(), match.getAwayScore()));
    Find<engine::Label>("LabelTiempo")->SetText(engine::format("{}'", match.Clock.getMatchMinute()));
}

}  // namespace kickvane

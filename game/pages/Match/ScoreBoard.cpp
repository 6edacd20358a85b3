#include "game/pages/Match/ScoreBoard.h"

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/World/Encuentro.h"
#include "game/career/World/FootballWorld.h"
#include "game/pitch/Kits/TeamShirt.h"
#include "game/widgets/Parts/Colors.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(ScoreBoard);

void ScoreBoard::DescribeFields(FieldList& fields) { fields("showVS", m_showVS); }

void ScoreBoard::FillData(bool withGoal) {
    const PartidoMNG& match = PartidoMNG::Required();
    const auto& fixture = match.getCurrentEncuentro();
    if (!fixture) return;
    const bool home = fixture->PlayerIsLocal();
    Show(*fixture, home, match.getHomeScore() + (withGoal && home), match.getAwayScore() + (withGoal && !home),
         match.Clock.getMatchMinute());
}

void ScoreBoard::FillData(const Encuentro& fixture, int minute) {
    Show(fixture, true, fixture.GolesLocal(), fixture.GolesVisitante(), minute);
}

void ScoreBoard::Show(const Encuentro& fixture, bool playerIsLocal, int home, int away, int minute) {
    ShowTeam("Left", fixture.EquipoLocalID(), playerIsLocal);
    ShowTeam("Right", fixture.EquipoVisitanteID(), !playerIsLocal);
    Find<Label>("Label_Result")->SetText(m_showVS ? " VS " : LocalizedScore(home, away));
    if (auto* time = FindOptional<Label>("Base_Time/Label_Time")) time->SetText(format("{}'", minute));
}

void ScoreBoard::ShowTeam(const char* side, int teamID, bool isPlayers) {
    const EquipoBase* team = FootballWorld::Current().FindEquipo(teamID);
    if (!team) return;
    auto* name = Find<Label>(std::string("Label_Team_") + side);
    name->SetText(team->IsNation() ? Localization::InCapitals(Localized(ToUpperAscii(team->TLA()))) : team->TLA());
    name->SetColor(Colors::GetColor(isPlayers ? Colors::ColorBlue03 : Colors::ColorOrange01Team));
    Find<TeamShirt>(std::string("TShirt_") + side)->ShowWorn(*team);
}

}  // namespace kickvane

#include "game/CompetitionScreens/CompetitionRows.h"

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/Career/PlayerMNG.h"
#include "game/CompetitionSystem/EquipoBase.h"
#include "game/CompetitionSystem/FaseEliminatoria.h"
#include "game/Menus/Colors.h"
#include "game/World/FootballWorld.h"

namespace kickvane {

using engine::Label;
using engine::SceneObject;
using engine::Sprite;

const std::string& CompetitionRows::TeamName(int teamID) {
    static const std::string Unknown;
    const EquipoBase* team = FootballWorld::Current().FindEquipo(teamID);
    if (!team) return Unknown;
    return team->ShownName();
}

int CompetitionRows::PlayerSide(const CompeticionBase& competicion) {
    const auto* player = PlayerMNG::Instance();
    if (!player) return -1;
    return competicion.IsCompeticionSelecciones() ? player->NacionID() : player->EquipoID();
}

void CompetitionRows::Clear(SceneObject& list) {
    for (SceneObject* child : list.Children())
        if (!child->Name().contains("Header") && !child->Name().contains("Label")) child->Destroy();
}

void CompetitionRows::Reposition(engine::Layout& list) {
    if (list.Object().IsActive())
        list.Reposition();
    else
        list.RepositionLater();
}

void CompetitionRows::FillFixture(SceneObject& row, const std::string& path, const Encuentro& match,
                                  int highlightedTeam) {
    row.Find<Label>(path + "Label_Team_01")->SetText(TeamName(match.EquipoLocalID()));
    row.Find<Label>(path + "Label_Team_02")->SetText(TeamName(match.EquipoVisitanteID()));
    auto* result = row.Find<Label>(path + "Label_Result");
    if (match.EncuentroJugado()) {
        result->SetText(engine::format("{} - {}", match.GolesLocal(), match.GolesVisitante()));
        row.Find<Sprite>(path + "Base_Square_Fill_01")->SetColor(Colors::GetColor(Colors::ColorLabel01));
    } else {
        result->SetText(" - ");
    }
    if (match.Plays(highlightedTeam))
        row.Find<Sprite>(path + "Base_Square_Fill_02")->SetColor(Colors::GetColor(Colors::ColorBlue05));
}

void CompetitionRows::AddFixtures(SceneObject& list, const std::string& row, const Jornada& matchday,
                                  int highlightedTeam) {
    for (const auto& match : matchday)
        if (SceneObject* copy = engine::Instantiate(row, &list)) FillFixture(*copy, "", *match, highlightedTeam);
}

const char* CompetitionRows::TiesFormat(const CompeticionBase& stage) {
    return stage.FormatoPartidos() == FormatoPartidos::PartidoUnico ? "Data_Format_Qualifying"
                                                                    : "Data_Format_FirstSecond";
}

void CompetitionRows::FillTies(SceneObject& view, const FaseEliminatoria& stage, const std::string& matchRow,
                               const std::string& tieRow) {
    auto* list = view.Find<engine::Layout>(std::string("ScrollView/") + TiesFormat(stage) + "/Grid");
    Clear(list->Object());
    if (stage.CompeticionComenzada() && stage.Calendario()) {
        const int side = PlayerSide(stage);
        const Jornada& first = stage.Calendario()->EncuentrosDe(1);
        if (stage.FormatoPartidos() == FormatoPartidos::PartidoUnico) {
            AddFixtures(list->Object(), matchRow, first, side);
        } else {
            // The draw made each second leg right after its first one.
            const Jornada& second = stage.Calendario()->EncuentrosDe(2);
            for (std::size_t tie = 0; tie < first.size(); ++tie) {
                SceneObject* row = engine::Instantiate(tieRow, &list->Object());
                if (!row) return;
                FillFixture(*row, "Competition_Row_Match_01/", *first[tie], side);
                row->Child("Competition_Row_Match_02")->SetActive(tie < second.size());
                if (tie < second.size()) FillFixture(*row, "Competition_Row_Match_02/", *second[tie], side);
            }
        }
    }
    Reposition(*list);
    view.Find<engine::ScrollView>("ScrollView")->ResetPosition();
}

}  // namespace kickvane

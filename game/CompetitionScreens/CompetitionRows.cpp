/*
 * Fills the lists of the competition screens with teams, fixtures and knockout ties. FillTies
 * picks the grid and row template by the number of legs, clears the grid, and adds rows through
 * AddFixtures or AddTwoLegs; both end in FillFixture, which writes one match. After the rows are
 * in, the layout is refreshed and the card gets its content height, so that order has to be kept.
 * The helpers hold no state of their own and read teams from the current world.
 */
#include "game/CompetitionScreens/CompetitionRows.h"

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/Career/PlayerMNG.h"
#include "game/CompetitionScreens/ListCard.h"
#include "game/CompetitionSystem/CompetitionWords.h"
#include "game/CompetitionSystem/EquipoBase.h"
#include "game/CompetitionSystem/FaseEliminatoria.h"
#include "game/CompetitionSystem/UtilsGUI.h"
#include "game/Menus/Colors.h"
#include "game/Menus/TeamShirt.h"
#include "game/World/FootballWorld.h"

namespace kickvane {

using engine::Label;
using engine::SceneObject;
using engine::Sprite;

const std::string& CompetitionRows::TeamName(int teamID) {
    // Static, because a reference is returned: an unknown id gets this empty name instead of a
    // dangling one.
    static const std::string Unknown;
    const EquipoBase* team = FootballWorld::Current().FindEquipo(teamID);
    if (!team) return Unknown;
    return team->ShownName();
}

int CompetitionRows::PlayerSide(const CompeticionBase& competicion) {
    const PlayerMNG& player = PlayerMNG::Required();
    // National competitions identify him by his nation's id, others by his club's; comparing the
    // wrong one would highlight no row or a wrong one.
    return competicion.IsCompeticionSelecciones() ? player.NacionID() : player.EquipoID();
}

void CompetitionRows::Clear(SceneObject& list) {
    // Rows are told from fixed parts by name alone, so a row template with Header or Label in its
    // name would survive the clearing.
    for (SceneObject* child : list.Children())
        if (!child->Name().contains("Header") && !child->Name().contains("Label")) child->Destroy();
}

void CompetitionRows::Reposition(engine::Layout& list) {
    // An inactive list has its layout put off with RepositionLater instead of being arranged now.
    if (list.Object().IsActive())
        list.Reposition();
    else
        list.RepositionLater();
}

void CompetitionRows::ShowTeam(const SceneObject& row, const std::string& label, const std::string& shirt, int teamID) {
    row.Find<Label>(label)->SetText(TeamName(teamID));
    // An unknown team gets an empty name, and its shirt stays as the template has it.
    if (const EquipoBase* team = FootballWorld::Current().FindEquipo(teamID)) row.Find<TeamShirt>(shirt)->Show(*team);
}

void CompetitionRows::ShowLine(const SceneObject& line,
                               std::initializer_list<std::pair<const char*, std::string>> texts) {
    for (const auto& [label, text] : texts) {
        // A label without text is switched off before the line is laid out again.
        line.Child(label)->SetActive(!text.empty());
        line.Find<Label>(label)->SetText(text);
    }
    Reposition(line.Require<engine::Layout>());
}

float CompetitionRows::HeightOf(const SceneObject& grid) {
    // Holds for a grid of one column: 6 children with cells 40 high give 240.
    return grid.Require<engine::Grid>().Cell().y * static_cast<float>(grid.Children().size());
}

// The path is put before each child name, so one method serves both a single row, with an empty
// path, and the halves of a two-leg row, with a path that ends in a slash.
void CompetitionRows::FillFixture(SceneObject& row, const std::string& path, const Encuentro& match,
                                  int highlightedTeam) {
    ShowTeam(row, path + "Label_Team_01", path + "Shirt_01", match.EquipoLocalID());
    ShowTeam(row, path + "Label_Team_02", path + "Shirt_02", match.EquipoVisitanteID());
    auto* result = row.Find<Label>(path + "Label_Result");
    if (match.EncuentroJugado()) {
        result->SetText(engine::format("{} - {}", match.GolesLocal(), match.GolesVisitante()));
        row.Find<Sprite>(path + "Base_Square_Fill_01")->SetColor(Colors::GetColor(Colors::ColorLabel01));
    } else {
        result->SetText(" - ");
    }
    // Coloured whether the match was played or not, if the highlighted team is on either side.
    if (match.Plays(highlightedTeam))
        row.Find<Sprite>(path + "Base_Square_Fill_02")->SetColor(Colors::GetColor(Colors::ColorBlue05));
}

void CompetitionRows::AddFixtures(SceneObject& list, const std::string& row, const Jornada& matchday,
                                  int highlightedTeam) {
    for (const auto& match : matchday) FillFixture(*engine::Instantiate(row, &list), "", *match, highlightedTeam);
}

const char* CompetitionRows::TiesFormat(const CompeticionBase& stage) {
    return stage.FormatoPartidos() == FormatoPartidos::PartidoUnico ? "Data_Format_Qualifying"
                                                                    : "Data_Format_FirstSecond";
}

void CompetitionRows::FillTies(SceneObject& view, const FaseEliminatoria& stage, const TieTemplates& rows) {
    const CompetitionWords words(stage);
    view.Find<Label>("Label_Top_01")->SetText(words.IsFinal() ? words.Title() : words.Stage());
    // The same format name selects the branch of the view and, through hasOneLeg below, the kind
    // of rows put there.
    SceneObject& list = *view.Child(std::string("ScrollView/") + TiesFormat(stage) + "/Grid");
    Clear(list);
    // Before the competition starts there is no draw, so the grid stays cleared and the card gets
    // its height from what is left.
    const Calendario* draw = stage.CompeticionComenzada() ? stage.Calendario() : nullptr;
    const int side = PlayerSide(stage);
    const bool hasOneLeg = stage.FormatoPartidos() == FormatoPartidos::PartidoUnico;
    // The special row needs a single match: a final over two legs is filled as an ordinary tie.
    const bool isFinal = draw && hasOneLeg && words.IsFinal() && draw->EncuentrosDe(1).size() == 1;
    if (draw && hasOneLeg)
        AddFixtures(list, isFinal ? rows.final : rows.match, draw->EncuentrosDe(1), side);
    else if (draw)
        AddTwoLegs(list, rows.tie, *draw, side);
    Reposition(list.Require<engine::Layout>());
    if (isFinal) {
        const SceneObject& final = *list.Children().front();
        // In the kits of the day, like the header above them.
        const Encuentro& match = *draw->EncuentrosDe(1).front();
        // FillFixture has already shown shirts for both teams; these calls come after it to
        // replace them.
        final.Find<TeamShirt>("Shirt_01")->ShowWorn(FootballWorld::Current().GetEquipo(match.EquipoLocalID()));
        final.Find<TeamShirt>("Shirt_02")->ShowWorn(FootballWorld::Current().GetEquipo(match.EquipoVisitanteID()));
        final.Find<Sprite>("Light/Item_Cup")->SetSprite(UtilsGUI::CalculateCompetitionSprite(stage));
        // The cup is already part of the final's row, so the card gets an empty sprite name and
        // takes its height from the stage picture.
        view.Require<ListCard>().SetContent(final.Find<Sprite>("Stage")->Height() + 12, "");
    } else {
        view.Require<ListCard>().SetContent(HeightOf(list), UtilsGUI::CalculateCompetitionSprite(stage));
    }
    view.Find<engine::ScrollView>("ScrollView")->ResetPosition();
}

// The draw made each second leg right after its first one.
void CompetitionRows::AddTwoLegs(SceneObject& list, const std::string& row, const Calendario& draw, int side) {
    const Jornada &first = draw.EncuentrosDe(1), &second = draw.EncuentrosDe(2);
    // Legs are paired by index, so first[2] and second[2] share a row. If the second matchday is
    // shorter, the lower half is hidden and its missing match isn't read.
    for (std::size_t tie = 0; tie < first.size(); ++tie) {
        SceneObject& both = *engine::Instantiate(row, &list);
        FillFixture(both, "Competition_Row_Match_01/", *first[tie], side);
        both.Child("Competition_Row_Match_02")->SetActive(tie < second.size());
        if (tie < second.size()) FillFixture(both, "Competition_Row_Match_02/", *second[tie], side);
    }
}

}  // namespace kickvane

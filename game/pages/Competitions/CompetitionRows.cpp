#include "game/pages/Competitions/CompetitionRows.h"

#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/World/EquipoBase.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FootballWorld.h"
#include "game/pages/Competitions/ListCard.h"
#include "game/pitch/Kits/TeamShirt.h"
#include "game/system/Basics/Contains.h"
#include "game/widgets/Parts/Colors.h"

namespace kickvane {

using namespace engine;

const std::string& CompetitionRows::TeamName(int teamID) {
    static const std::string Unknown;
    const EquipoBase* team = FootballWorld::Current().FindEquipo(teamID);
    return team ? team->ShownName() : Unknown;
}

void CompetitionRows::Clear(SceneObject& list) {
    for (SceneObject* child : list.Children())
        if (!child->Name().contains("Header") && !child->Name().contains("Label")) child->Destroy();
}

void CompetitionRows::ShowTeam(const SceneObject& row, const std::string& label, const std::string& shirt, int teamID) {
    row.Descendant(label)->Require<Label>().SetText(TeamName(teamID));
    if (const EquipoBase* team = FootballWorld::Current().FindEquipo(teamID))
        row.Descendant(shirt)->Require<TeamShirt>().Show(*team);  // by which he finds the club, whatever it wears next
}

void CompetitionRows::ShowLine(const SceneObject& line,
                               std::initializer_list<std::pair<const char*, std::string>> texts) {
    for (const auto& [label, text] : texts) {
        line.Child(label)->SetActive(!text.empty());
        line.Find<Label>(label)->SetText(text);
    }
    line.Require<Layout>().Reposition();
}

float CompetitionRows::HeightOf(const SceneObject& grid) {
    return grid.Require<Grid>().Cell().y * static_cast<float>(grid.Children().size());
}

void CompetitionRows::ScrollTo(ScrollView& view, const SceneObject* own) {
    view.ResetPosition();
    if (own) view.SpringTo(view.Inside(view.Object().LocalPosition().XY() - view.WayFromMiddle(*own)), 5);
}

void CompetitionRows::FillFixture(const SceneObject& row, const Encuentro& match, int highlightedTeam) {
    for (const auto& [end, team] : {std::pair{"_01", match.EquipoLocalID()}, {"_02", match.EquipoVisitanteID()}}) {
        row.Descendant(std::string("Label_Team") + end)->Require<Label>().SetText(TeamName(team));
        row.Descendant(std::string("Shirt") + end)->Require<TeamShirt>().ShowOf(match, team);
    }
    const auto paint = [&row](const char* sprite, std::string_view color) {
        row.Descendant(sprite)->Require<Sprite>().SetColor(Colors::GetColor(color));
    };
    const bool isPlayed = match.EncuentroJugado();
    row.Descendant("Label_Result")
        ->Require<Label>()
        .SetText(isPlayed ? LocalizedScore(match.GolesLocal(), match.GolesVisitante()) : " - ");
    row.Descendant("Penalties")->SetActive(match.HasShootOut());
    if (isPlayed) paint("Base_Square_Fill_01", Colors::ColorLabel01);
    if (match.Plays(highlightedTeam)) paint("Base_Square_Fill_02", Colors::ColorBlue05);
}

void CompetitionRows::AddFixtures(SceneObject& list, const std::string& row, const Jornada& matchday,
                                  int highlightedTeam) {
    for (const auto& match : matchday) FillFixture(*Instantiate(row, &list), *match, highlightedTeam);
}

const char* CompetitionRows::TiesFormat(const CompeticionBase& stage) {
    return stage.FormatoPartidos() == FormatoPartidos::PartidoUnico ? "Data_Format_Qualifying"
                                                                    : "Data_Format_FirstSecond";
}

void CompetitionRows::FillTies(SceneObject& view, const FaseEliminatoria& stage, const TieTemplates& rows) {
    const CompetitionWords words(stage);
    view.Find<Label>("Label_Top_01")->SetText(words.IsFinal() ? words.Title() : words.Stage());
    SceneObject& list = *view.Child(std::string("ScrollView/") + TiesFormat(stage) + "/Grid");
    Clear(list);
    const Calendario* draw = stage.CompeticionComenzada() ? stage.Calendario() : nullptr;
    const bool hasOneLeg = stage.FormatoPartidos() == FormatoPartidos::PartidoUnico;
    const bool isFinal = draw && hasOneLeg && words.IsFinal() && draw->EncuentrosDe(1).size() == 1;
    if (draw && hasOneLeg)
        for (const auto& match : draw->EncuentrosDe(1))
            FillLastLeg(*Instantiate(isFinal ? rows.final : rows.match, &list), *match, stage);
    else if (draw)
        AddTwoLegs(list, rows.tie, stage);
    list.Require<Layout>().Reposition();
    if (isFinal) {
        SceneObject& final = *list.Children().front();
        const Encuentro& match = *draw->EncuentrosDe(1).front();
        const SceneObject& light = *final.Child("Hall/Light");
        light.Find<TeamShirt>("Shirt_01")->ShowOf(match, match.EquipoLocalID());
        light.Find<TeamShirt>("Shirt_02")->ShowOf(match, match.EquipoVisitanteID());
        light.Find<Sprite>("Item_Cup")->SetSprite(UtilsGUI::CalculateCompetitionSprite(stage));
        view.Require<ListCard>().SetFinal(final);
    } else {
        view.Require<ListCard>().SetContent(HeightOf(list), UtilsGUI::CalculateCompetitionSprite(stage));
    }
    const SceneObject* own = nullptr;
    for (std::size_t tie = 0; draw && tie < draw->EncuentrosDe(1).size(); ++tie)
        if (draw->EncuentrosDe(1)[tie]->Plays(stage.GetPlayerTeam())) own = list.Children()[tie];
    ScrollTo(*view.Find<ScrollView>("ScrollView"), own);
}

// A draw or two legs don't tell who went on: he gets a tick, and the other's name fades.
void CompetitionRows::FillLastLeg(const SceneObject& row, const Encuentro& match, const FaseEliminatoria& stage) {
    FillFixture(row, match, stage.GetPlayerTeam());
    // Older careers hold no kicks of matches that he didn't play.
    if (!stage.EquiposClasificados().empty() &&
        !stage.CheckResultadoEliminatoria(match.EquipoLocalID(), match.EquipoVisitanteID()))
        row.Descendant("Penalties")->SetActive(true);
    for (const auto& [end, team] : {std::pair{"_01", match.EquipoLocalID()}, {"_02", match.EquipoVisitanteID()}}) {
        row.Descendant(std::string("Shirt") + end)
            ->Child("Through")
            ->SetActive(Contains(stage.EquiposClasificados(), team));
        if (Contains(stage.EquiposEliminados(), team))
            row.Descendant(std::string("Label_Team") + end)->Require<Label>().SetAlpha(0.5F);
    }
}

// Level over both legs, and yet the scores decide.
static bool IsDecidedAway(const Encuentro& first, const Encuentro& second, const FaseEliminatoria& stage) {
    return second.EncuentroJugado() && !second.HasShootOut() && first.Lead() == second.Lead() &&
           stage.CheckResultadoEliminatoria(first.EquipoLocalID(), first.EquipoVisitanteID());
}

// The draw made each second leg right after its first one.
void CompetitionRows::AddTwoLegs(SceneObject& list, const std::string& row, const FaseEliminatoria& stage) {
    const Jornada &first = stage.Calendario()->EncuentrosDe(1), &second = stage.Calendario()->EncuentrosDe(2);
    for (std::size_t tie = 0; tie < first.size(); ++tie) {
        SceneObject& both = *Instantiate(row, &list);
        FillFixture(*both.Child("Competition_Row_Match_01"), *first[tie], stage.GetPlayerTeam());
        SceneObject& last = *both.Child("Competition_Row_Match_02");
        last.SetActive(tie < second.size());
        if (tie >= second.size()) continue;
        FillLastLeg(last, *second[tie], stage);
        if (!IsDecidedAway(*first[tie], *second[tie], stage)) continue;
        last.Child("Penalties")->SetActive(true);
        last.Find<Label>("Penalties/Label")->SetKey("K_OnAwayGoals");
    }
}

}  // namespace kickvane

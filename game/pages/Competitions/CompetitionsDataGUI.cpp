#include "game/pages/Competitions/CompetitionsDataGUI.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/World/EquipoBase.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FaseGrupos.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Liga.h"
#include "game/pages/Competitions/CompetitionRows.h"
#include "game/pages/Competitions/ListCard.h"
#include "game/widgets/Parts/Colors.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CompetitionsDataGUI);

void CompetitionsDataGUI::DescribeFields(FieldList& fields) {
    fields("teamRow", m_teamRow);
    fields("groupRow", m_groupRow);
    fields("matchRow", m_ties.match);
    fields("firstSecondRow", m_ties.tie);
    fields("finalRow", m_ties.final);
}

void CompetitionsDataGUI::FillRow(SceneObject& row, const DatosClasificacion& entry, int index, bool highlighted,
                                  PromotionColor mark) {
    CompetitionRows::ShowTeam(row, "Label_Team", "Shirt", entry.EquipoID);
    const std::pair<const char*, int> numbers[] = {
        {"Label_Order", index + 1},
        {"Label_Pts", entry.Puntos},
        {"Label_PJ", entry.PartidosJugados},
        {"Label_PG", entry.PartidosGanados},
        {"Label_PE", entry.PartidosEmpatados},
        {"Label_PP", entry.PartidosPerdidos},
        {"Label_GF", entry.GolesFavor},
        {"Label_GC", entry.GolesContra},
        {"Label_DG", entry.DiferenciaGoles()},
    };
    for (const auto& [label, number] : numbers) row.Find<Label>(label)->SetNumber(number);

    const int rise = entry.PartidosJugados > 1 ? entry.DiferenciaPosicion : 0;  // there was no table before
    auto* arrow = row.Find<Sprite>("Spr_Arrow_Green");
    auto* places = row.Find<Label>("Label_Team_Upgrade");
    arrow->Object().SetActive(rise != 0);
    places->Object().SetActive(rise != 0);
    arrow->Object().SetLocalEuler({0, 0, rise < 0 ? 180.0F : 0.0F});
    arrow->SetColor(Colors::GetColor(rise < 0 ? Colors::ColorRed01 : Colors::ColorGreen01));
    places->SetNumber(rise);

    auto* base = row.Find<Sprite>("Base_Square_Fill_02");
    if (highlighted) {
        row.Find<Sprite>("Base_Square_Fill_01")->SetColor(Colors::GetColor(Colors::ColorBlue02));
        base->SetColor(Colors::GetColor(Colors::ColorBlue05));
    } else if (index % 2 == 1) {
        base->SetColor(Colors::GetColor(Colors::ColorWhite));
    }

    constexpr std::string_view MarkColors[] = {Colors::ColorBlue01, Colors::ColorYellow01, Colors::ColorRed01};
    auto* markSprite = row.Find<Sprite>("Base_Square_Fill_03");
    markSprite->Object().SetActive(mark != PromotionColor::None);
    if (mark != PromotionColor::None) markSprite->SetColor(Colors::GetColor(MarkColors[static_cast<int>(mark)]));
}

void CompetitionsDataGUI::FillTable(const CompeticionBase& competition, const Clasificacion* table,
                                    bool needsPreviousFixture) {
    // The current matchday stays on the last one once that is played.
    const int back = needsPreviousFixture && !competition.CompeticionFinalizada() ? 1 : 0;
    Find<Label>("Label_Top_01")->SetText(CompetitionWords::Matchday(std::max(competition.JornadaActual() - back, 1)));
    const bool isLeague = competition.IsLiga();
    auto* list = Find<Layout>(isLeague ? "ScrollView/Data_Format_League/Grid" : "ScrollView/Data_Format_Group/Grid");
    CompetitionRows::Clear(list->Object());
    const PlayerMNG& player = PlayerMNG::Required();
    int index = 0;
    const SceneObject* own = nullptr;
    if (table)
        for (const DatosClasificacion& entry : table->DatosClasificacion()) {
            SceneObject* row = Instantiate(isLeague ? m_teamRow : m_groupRow, &list->Object());
            const EquipoBase* team = FootballWorld::Current().FindEquipo(entry.EquipoID);
            row->SetName(isLeague || !team ? std::to_string(entry.EquipoID) : team->TLA());
            const bool isPlayers = entry.EquipoID == player.EquipoID() || entry.EquipoID == player.NacionID();
            if (isPlayers) own = row;
            FillRow(*row, entry, index, isPlayers, competition.GetPromotionColor(index + 1));
            ++index;
        }
    list->Reposition();
    Require<ListCard>().SetContent(CompetitionRows::HeightOf(list->Object()),
                                   UtilsGUI::CalculateCompetitionSprite(competition));
    CompetitionRows::ScrollTo(*Find<ScrollView>("ScrollView"), own);
}

void CompetitionsDataGUI::FillLeagueData(const Liga& competition, bool needsPreviousFixture) {
    FillTable(competition, competition.Clasificacion(), needsPreviousFixture);
}

void CompetitionsDataGUI::FillGroupPhaseData(const FaseGrupos& competition, int groupID, bool needsPreviousFixture) {
    Find<Label>("Container_Group_Header/Label_Top_02")->SetText(CompetitionWords::Group(groupID + 1));
    FillTable(competition, competition.Grupos().at(static_cast<std::size_t>(groupID)).Clasificacion(),
              needsPreviousFixture);
}

void CompetitionsDataGUI::FillQualifying(const FaseEliminatoria& competition) {
    CompetitionRows::FillTies(Object(), competition, m_ties);
}

void CompetitionsDataGUI::ShowFormat(const CompeticionBase& competition, const Room& room) {
    const bool isGroups = competition.IsFaseGrupos();
    const Vector4& place = isGroups ? room.groupRows : room.rows;
    Child("Container_Group_Header")->SetActive(isGroups);
    for (const char* ofTables : {"Container_Columns", "Note"})
        Child(ofTables)->SetActive(isGroups || competition.IsLiga());
    Find<Widget>("Container_Scroll")->SetHeight(place.w);
    Require<ListCard>().SetRoom(place);
    const std::string_view shown = competition.IsLiga() ? "Data_Format_League"
                                   : isGroups           ? "Data_Format_Group"
                                                        : CompetitionRows::TiesFormat(competition);
    for (SceneObject* format : Child("ScrollView")->Children()) format->SetActive(format->Name() == shown);
}

void CompetitionsDataGUI::Show(const CompeticionBase& competition, const Room& room, bool needsPreviousFixture) {
    ShowFormat(competition, room);
    if (auto* league = dynamic_cast<const Liga*>(&competition)) return FillLeagueData(*league, needsPreviousFixture);
    if (auto* groups = dynamic_cast<const FaseGrupos*>(&competition))
        return FillGroupPhaseData(*groups, std::max(groups->BuscarGrupoDeEquipo(competition.GetPlayerTeam()), 0),
                                  needsPreviousFixture);
    if (auto* knockout = dynamic_cast<const FaseEliminatoria*>(&competition)) FillQualifying(*knockout);
}

}  // namespace kickvane

#pragma once

#include "engine/scene/Component.h"
#include "game/pages/Competitions/CompetitionRows.h"

namespace kickvane {

class Clasificacion;
class CompeticionBase;
class FaseEliminatoria;
class FaseGrupos;
class Liga;
struct DatosClasificacion;
enum class PromotionColor;

// One stage of a competition: the table of a league or of a group, or the ties of a knockout stage.
class CompetitionsDataGUI : public engine::Component {
public:
    // With the matchday before the current one as its title, for screens that show what is played.
    void FillLeagueData(const Liga& competition, bool needsPreviousFixture);
    void FillGroupPhaseData(const FaseGrupos& competition, int groupID, bool needsPreviousFixture);  // from 0
    void FillQualifying(const FaseEliminatoria& competition);

    // Where the rows may lie, from the middle of the page: centre and size. Groups need room for a second title.
    struct Room {
        engine::Vector4 rows, groupRows;
    };
    static constexpr Room WholePage{{0, -66, 1008, 1316}, {0, -126, 1008, 1196}};
    static constexpr Room AboveStatus{{0, 163, 1034, 858}, {0, 102, 1034, 736}};
    // Shows the list that fits the kind of competition, and fills it; of groups, that of the user's side.
    void Show(const CompeticionBase& competition, const Room& room, bool needsPreviousFixture);
    void ShowFormat(const CompeticionBase& competition, const Room& room);

    void DescribeFields(engine::FieldList& fields) override;

private:
    void FillTable(const CompeticionBase& competition, const Clasificacion* table, bool needsPreviousFixture);
    void FillRow(engine::SceneObject& row, const DatosClasificacion& entry, int index, bool highlighted,
                 PromotionColor mark);
    engine::TemplateName m_teamRow, m_groupRow;
    CompetitionRows::TieTemplates m_ties;
};

}  // namespace kickvane

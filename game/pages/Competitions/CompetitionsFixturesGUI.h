#pragma once

#include "engine/scene/Component.h"
#include "game/pages/Competitions/CompetitionRows.h"

namespace kickvane {

class FaseEliminatoria;
class FaseGrupos;
class Liga;

// The fixtures of one stage of a competition. Matchdays count from 1.
class CompetitionsFixturesGUI : public engine::Component {
public:
    // Keeps what it shows when there is no such matchday.
    void FillLeagueFixtures(const Liga& competition, int fixture);
    void FillGroupFixtures(const FaseGrupos& competition, int fixture);
    void FillQualifying(const FaseEliminatoria& competition);

    void DescribeFields(engine::FieldList& fields) override;

private:
    engine::TemplateName m_groupFixture;
    CompetitionRows::TieTemplates m_rows;
};

}  // namespace kickvane

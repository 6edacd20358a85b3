#include "game/pages/NewCareer/HeaderLeague.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Liga.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(HeaderLeague);
}

void HeaderLeague::DescribeFields(engine::FieldList& fields) { fields("authorization", m_authorization); }

void HeaderLeague::Init(int leagueId) {
    const CompeticionBase& league = FootballWorld::Current().GetCompeticion(leagueId);
    Find<engine::Label>("Label")->SetText(CompetitionWords(league).Title());
    if (auto* icon = FindOptional<engine::Sprite>("Icon"))
        icon->SetSprite(league.IsLiga() && static_cast<const Liga&>(league).Division() > 1 ? "1f948" : "1f3c6");
    m_authorization->SetActive(leagueId == NortheastSuperID);
}

}  // namespace kickvane

#include "game/pages/Match/PartidoJugadas3D_LS.h"

#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/career/Player/GuideProgress.h"
#include "game/pages/Match/HeaderMatchGUI.h"
#include "game/pages/Match/MatchGUI.h"

namespace kickvane {

ENGINE_COMPONENT(PartidoJugadas3D_LS);

void PartidoJugadas3D_LS::DescribeFields(engine::FieldList& fields) { fields("scoreIntro", m_scoreIntro); }

void PartidoJugadas3D_LS::ShowScoreIntro() {
    if (!m_scoreIntro) return;
    m_scoreIntro->SetActive(true);
    m_scoreIntro->Require<HeaderMatchGUI>().GetDataHeader();
    if (GuideProgress::Required().OnTutorialMatch())
        m_scoreIntro->Descendant("Label_Competition")
            ->Require<engine::Label>()
            .SetText(engine::Localized("K_1") + " · " + engine::Localized("K_110"));
}

MatchGUI* PartidoJugadas3D_LS::MatchGui() const { return Find<MatchGUI>("UI Root/MatchGUI"); }

}  // namespace kickvane

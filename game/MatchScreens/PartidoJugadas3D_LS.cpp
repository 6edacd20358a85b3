/*
 * Turns on the match scene's score intro, if the scene was given one, and has the header on it
 * fetch its data.
 */
#include "game/MatchScreens/PartidoJugadas3D_LS.h"

#include "game/MatchScreens/HeaderMatchGUI.h"

namespace kickvane {

ENGINE_COMPONENT(PartidoJugadas3D_LS);

void PartidoJugadas3D_LS::DescribeFields(engine::FieldList& fields) { fields("scoreIntro", m_scoreIntro); }

void PartidoJugadas3D_LS::ShowScoreIntro() {
    if (!m_scoreIntro) return;
    m_scoreIntro->SetActive(true);
    if (auto* header = m_scoreIntro->Get<HeaderMatchGUI>()) header->GetDataHeader();
}

}  // namespace kickvane

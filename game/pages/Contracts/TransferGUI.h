#pragma once

#include "engine/scene/Scenes.h"
#include "game/career/Contracts/TransferOffers.h"

namespace kickvane {

class ButtonLeague;

// The screen on which he picks his next club, in the middle of a season or at its end, or stays where he is.
class TransferGUI : public engine::Component, public engine::Single<TransferGUI> {
public:
    void Show(bool midSeason);
    void ButtonClubClick(int clubId, engine::SceneObject* row);
    void OnButtonAccept();
    void OnButtonCancel();

    void DescribeFields(engine::FieldList& fields) override;

private:
    engine::SceneObject* View() const;
    void ShowNations();
    void FillTeams();
    void Close();

    engine::TemplateName m_clubTemplate, m_noTeamsTemplate, m_leagueTemplate;
    TransferOffers m_offers;
    engine::Ref<ButtonLeague> m_selectedClub;
    int m_club = -1, m_league = -1;
    bool m_midSeason = false;
    bool m_isLeaving = false;  // one answer is enough
};

}  // namespace kickvane

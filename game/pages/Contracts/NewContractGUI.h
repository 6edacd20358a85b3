#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "game/career/Contracts/HandShakeTalks.h"
#include "game/widgets/Parts/TapLock.h"

namespace kickvane {

class CoachRelationProgressBarUpdater;
class HandShakeMinigame;

// The last step to another club: its contract beside the one he has. He may talk about it, for a price in the trust of
// his coach to be, go back to the other offers, or sign.
class NewContractGUI : public engine::Component {
public:
    // The wage is the club's offer.
    void Init(int teamId, int leagueId, int wage, bool midSeason);
    void OnButtonNegotiate();
    void OnButtonBack();
    void OnButtonContinue();

private:
    engine::SceneObject* View() const;
    CoachRelationProgressBarUpdater& CoachBar() const;
    void SetCoach(int value, bool animated);
    void UpdateButtons();
    bool AreTalksFree() const { return m_firstNegotiation && m_previousNegotiationRetries == 0; }
    void StartNegotiation();
    void KeepTerms(ContractTerms terms);
    void OnNegotitationFinished(ContractTerms terms);
    void FlowOnAcceptNewContract();

    engine::Ref<HandShakeMinigame> m_negotiation;
    ContractTerms m_offer, m_agreed, m_highest;  // talks lead from the first to the last
    int m_newTeamId = 0, m_coach = 50, m_previousNegotiationRetries = 0;
    bool m_midSeason = false, m_firstNegotiation = true;
    TapLock m_buttonLock;  // one answer at a time
};

}  // namespace kickvane

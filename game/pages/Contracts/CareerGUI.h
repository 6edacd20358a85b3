#pragma once

#include "engine/scene/Scenes.h"
#include "game/career/Contracts/HandShakeTalks.h"
#include "game/widgets/Parts/CareerView.h"

namespace kickvane {

class HandShakeMinigame;

// The career screen: his contract, where he asks for a better one; what he has done in his career; his sponsors.
class CareerGUI : public CareerView, public engine::Single<CareerGUI> {
public:
    enum class CareerTab { NONE, CONTRACT, PROFILE, SPONSORS };

    void ShowPanelCareer();
    void HidePanelCareer();
    // Closes the pages of a finished career, "Data_Retired". Nothing opens them yet.
    void HideEndCareerGUIPanel();
    void SetSelectedTab(CareerTab tab);
    void UpdateContract();

    // The renew button, and that of the lesson.
    void OnRenewContract();
    void OnRenewContractTutorial();
    // A new game of hands over all screens; whoever starts it destroys it.
    HandShakeMinigame* CreateHandShakeMiniGame() const;

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

protected:
    void Fill() override;

private:
    static void EnableNotifications(bool shown);  // the badges that call him to the renew button
    engine::SceneObject* Panel() const { return Child("Panel_Career"); }
    void ShowIdentity();
    void ShowRefusal();
    void SetAgentButton();
    void UpdateSponsors();
    void OnClickAgentButton();
    void OnClickExit();
    void BeginRenewal(bool lesson);
    void OnNegotitationFinished(ContractTerms terms);

    engine::TemplateName m_handShakeMiniGame, m_sponsor;
    engine::Ref<HandShakeMinigame> m_negotiation;
    CareerTab m_currentSelectedTab = CareerTab::NONE;
};

}  // namespace kickvane

#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "game/pages/Challenges/ContainerEventGUIList.h"

namespace kickvane {

class ChallengeData;

// The events panel, which slides in over the home page.
class ChallengeGUIPopup : public engine::Component {
public:
    void Open(bool afterHome);
    void ClosePopUp();
    void ClosePopUpWithoutCheckFlags();
    // Builds the list anew, after anything has changed.
    void Reflesh();
    // Lets the last match change what the list still shows from before it.
    void ShowProgressAfterMatch();

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    static constexpr float PageWidth = 1536;

    void OpenInfoEventPopUp(ChallengeData& challengeToShow);
    void OpenInfoEventPopUpButtonInfoCase(ChallengeData& challengeToShow);
    static bool IsShowPopupOnlyOneOpportunityEvent();
    void CheckNotPlayAgainMatchPopup();
    void StartChallengeMatch();
    void GiveFinalPrize();
    void FollowClock();
    bool IgnoresTaps() const;
    void Slide(bool in, bool afterHome);

    engine::TemplateName m_containerEvent, m_popupInfoEvent;
    std::unique_ptr<ContainerEventGUIList> m_containerEventGUIList;
};

}  // namespace kickvane

#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Component.h"
#include "game/career/Challenges/ChallengeEntry.h"

namespace kickvane {

class ChallengeGUIPopup;

// All about one event: what it is, what it brings, and what it costs to join.
class ChallengePopupInfo : public engine::Component {
public:
    // The details of an event over its panel: to read them, or to join it.
    static void ShowInfoChallengeToInfo(ChallengeGUIPopup& panel, std::shared_ptr<ChallengeData> event,
                                        const std::string& popupTemplate);
    static void ShowInfoChallengeToBuy(ChallengeGUIPopup& panel, std::shared_ptr<ChallengeData> event,
                                       const std::string& popupTemplate, std::function<void()> onJoined);
    // Tells him so when it has ended while he read.
    static bool IsOver(ChallengeEntry& entry);
    static void CheckInternetConnectionBeforeCallback(std::function<void()> callback,
                                                      std::function<void()> errorCallback = {});
    // Without something to do after joining, it only informs.
    void Show(std::shared_ptr<ChallengeData> event, std::function<void()> onJoined);

    void DescribeFields(engine::FieldList& fields) override;

private:
    void SettingReferences();
    void ShowPlayButtons();
    void SettingsPackReward();
    void SettingSpecialReward();
    void ShowPrizeDetails();
    void PlayChallenge();
    void OnPayGems();
    void GoOnJoining();
    void LaunchPlayerLevelNotAllowMessage() const;
    void ClosePopUpWithoutChecks();

    std::shared_ptr<ChallengeData> m_event;
    std::shared_ptr<ChallengeEntry> m_entry;  // none when it only informs
    engine::TemplateName m_popupInfoEventTeams, m_prizeCard;
};

}  // namespace kickvane

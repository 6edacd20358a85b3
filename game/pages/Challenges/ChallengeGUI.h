#pragma once

#include <string>

#include "engine/core/DateTime.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

class ChallengeGUIPopup;

// The way to the events, on the home page.
class ChallengeGUI : public engine::Component, public engine::Single<ChallengeGUI> {
public:
    void Initialize();
    void ShowNotification();
    static bool ThereAreNewEvents();
    static std::string StrToSaveInPlayerPref(engine::DateTime date);

    void OpenChallengeGUI();
    // Back from an event match: at once, behind the loading screen, with what the match has changed.
    void OpenAfterMatch();
    void CloseChallengeGUI();  // whatever it does

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnStart() override;
    void OnDestroyed() override;

private:
    void OpenChallengeEventGUI(bool isTweenDelayActive);
    ChallengeGUIPopup* InstantiateEventGuiPrefab();
    engine::Task<> PreparePreMatch();
    void ShowPreMatch();
    void LeavePreMatch();
    engine::Task<> EndLoadingAfterPlayIntroAnims();

    engine::TemplateName m_eventGUI;
    engine::Ref<engine::SceneObject> m_button, m_notification, m_notificationNewEvent;
    engine::Ref<ChallengeGUIPopup> m_challengePopup;
};

}  // namespace kickvane

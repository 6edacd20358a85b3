#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Scenes.h"

namespace kickvane {

class RateGUI;

// Asks the player to rate the game: after the guide of the first matches, after every fifth match, and by a button on
// the menu's display. Never on the official channel, and never again once he has rated.
class RatePopupMNG : public engine::Component, public engine::Single<RatePopupMNG> {
public:
    static bool IsRateCompleted();
    static bool IsGuanbaoChannel();
    // The one on the menu's display; shown while rating is possible.
    void SetRateGameButton(engine::SceneObject* button);
    void RefreshRateGameButton();

    void TryShowAfterTutorialEnd();
    void TryShowEveryFiveMatches();
    void ShowRatePopup() { Ask(&RatePopupMNG::ShowPanel); }
    void CloseRatePopup();
    // The reward flies from there.
    void OnGoRateClicked(engine::Vector3 origin);

    void OnStart() override;

private:
    static bool PassesLocalRateVisibilityRules();
    void ShowAtHome();  // in its turn
    void Ask(std::function<void()> show);
    static void ShowPanel();
    void QueryCanRate(std::function<void(bool)> callback);
    static RateGUI* GetRateGUI();
    void OnRateCommentResult(bool success, engine::Vector3 origin);
    static void MarkRateCompleted();

    engine::Ref<engine::SceneObject> m_rateGameButton;
    std::vector<std::function<void(bool)>> m_waiting;  // the channel answers only the last question
};

}  // namespace kickvane

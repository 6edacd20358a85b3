#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// Pages of the main navigation.
enum class MainNavContainer { None, HOME, TRAINING, SOCIAL, SHOP };

// The main menu as its pages know it: it comes and goes, and leads to another page. Whoever needs more of it stands
// above it.
class MainMenu : public engine::Component, public engine::Single<MainMenu> {
public:
    engine::Event<> OnEnabledCallback;  // it comes back

    enum class GUILocation {
        HOME_MAIN,
        HOME_SHOP,
        HOME_SOCIAL,
        HOME_TRAINING,
        HOME_TRAINING_LEVELS,
        LOAD_CAREER,  // before the menu is shown
        ACHIEVEMENTS,
        CHALLENGES
    };
    // What lies over the pages, else the page that he is on.
    virtual GUILocation CurrentLocation() const = 0;
    MainNavContainer CurrentSelectedContainer() const { return m_selected; }  // None until the first change of page
    virtual bool IsDraggingPanel() const = 0;
    bool IsVideoGemActived() const { return m_isVideoGemActived; }

    virtual void CenterOnTab(MainNavContainer tab) = 0;
    void CenterOnMainNav() { CenterOnTab(MainNavContainer::HOME); }
    // For what covers the pages or slides them away in the frame in which the menu is shown.
    virtual void CentreAtOnce(MainNavContainer page) = 0;
    virtual void FocusTrainingTab() = 0;
    virtual void CenterOnLuxury(const std::string& good = {}) = 0;  // with this one chosen
    virtual void DelayedCenterOnLuxury(float seconds, const std::string& good) = 0;
    virtual void CenterOnAppearance() = 0;
    virtual void ShowMainTable(bool shown) = 0;
    virtual engine::SceneObject& RankingButton() const = 0;  // on the home page
    void SetRankingNotification(bool shown) const { RankingButton().Child("Notification")->SetActive(shown); }

protected:
    MainNavContainer m_selected = MainNavContainer::None;
    bool m_isVideoGemActived = false;
};

}  // namespace kickvane

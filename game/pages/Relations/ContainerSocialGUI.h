#pragma once

#include <functional>
#include <string>

#include "engine/ui/Button.h"
#include "game/widgets/Parts/CareerView.h"

namespace kickvane {

// The social page of the main menu: the relations with coach, team mates and fans of his club or of his national team,
// and with the sponsors. He works on them by a few card plays between two matches.
class ContainerSocialGUI : public CareerView {
public:
    void ShowSide(bool isNational);  // whichever he next plays for
    void OnInternationalButtonClicked();
    void OnLuxuryClicked();

    // --- card plays; the game that opens is given
    void OnSocialButtonClicked(const std::function<void()>& play);
    void OnNationalTeamSocialButtonClicked(const std::function<void()>& play);
    void OnSponsorsPlayButton();
    void OnSponsorsRewardedPlayButton();

    void OnCreated() override;
    void OnStart() override;

protected:
    void Fill() override;

private:
    void ShowWhomHeCanCharm() const;
    void SwitchSocialRelations();
    void RefreshRelationNotifications();
    void UpdateInternationalToggleNotification();
    void BindPlayButtons();
    engine::Button* PlayButton(const std::string& party, const std::string& name = "Button_PlayCards") const;
    bool HasSponsors() const;
    void RewardedVideoStart();
    static void GiveVideoReward();
    static void CancelledVideo(double requested);
    static void VideoNotAvailable();
    engine::Ref<engine::SceneObject> m_page, m_toggle;
    bool m_nationalSelectionInfoActive = false;
    bool m_wasForNation = false;  // his next match, when the page was filled last
};

}  // namespace kickvane

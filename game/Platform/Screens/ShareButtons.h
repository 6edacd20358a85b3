#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace engine {
struct Picture;
}

namespace kickvane {

// Shares the page that its object shows: as a picture in the player's folder of pictures, from where he sends it to
// whom he likes. Of the two buttons below it "ButtonShare" pays coins; once the day's paid pictures are used up,
// "ButtonShareNoReward" takes its place.
class ShareButtons : public engine::Component {
public:
    // Each time that the page is shown. What it tells goes by a name, for which he is paid once.
    void EnableShareButton(std::string name);
    void DisableShareButton();

    void OnStart() override;

private:
    void OnButtonShareSocial() { Share(true); }
    void OnButtonShareNoRewardSocial() { Share(false); }
    void Share(bool hasReward);
    engine::Task<> TakeAndStore(bool hasReward);
    void Reward() const;
    static bool Store(const engine::Picture& page);

    std::string m_name;
    bool m_isBusy = false;
};

}  // namespace kickvane

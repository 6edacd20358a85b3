#pragma once

#include "engine/scene/Scenes.h"
#include "game/pages/Profile/ProfileCard.h"
#include "game/pages/Ranking/RankedProfile.h"

namespace kickvane {

// The profile of a ranked player, over the ranking. It is made when it opens and destroyed when it closes.
class UserProfileRankingGUI : public ProfileCard, public engine::Single<UserProfileRankingGUI> {
public:
    // Asks who that is. The player himself has a profile of his own.
    static void ShowUserProfileGUI(const std::string& id);
    // Nothing opens without a profile, or over another one.
    static engine::Task<> ShowGUI(RankedProfile::Ptr profile);

    void OnClickLike();
    void OnButtonBack();
    void OnButtonClose();  // and the ranking below it

    void OnCreated() override;

private:
    static engine::Task<> Open(std::string id);
    void Fill(RankedProfile::Ptr profile);
    void ShowLeague();
    void ShowLikes();
    void Dress(engine::SceneObject& avatar, bool soccer) override;

    RankedProfile::Ptr m_data;
};

}  // namespace kickvane

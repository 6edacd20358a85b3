#pragma once

#include <string>
#include <vector>

#include "engine/ui/CentreOnChild.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/pages/Profile/TrophyCabinet.h"

namespace kickvane {

class UserProfileData;

// What the profiles of the player and of others have in common: looks in 3D, numbers, boots and trophies, on the
// template "ProfileSections".
class ProfileCard : public engine::Component {
public:
    void OnClickToggleSoccerStreet();
    void OnPrevTrophyButtonClick() { TurnTrophy(-1); }
    void OnNextTrophyButtonClick() { TurnTrophy(1); }

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

protected:
    void FillPlayerInfo(const UserProfileData& profile);
    void FillTrophies(std::vector<TrophyCabinet::Trophy> trophies);
    void ShowOutfit();
    engine::Task<> ShowLeagueIcon(const char* path, std::string league);  // of the ranking
    virtual void Dress(engine::SceneObject& avatar, bool soccer) = 0;

    engine::SceneObject& Info() const { return *Child("ScrollView_Player_Info/Sections"); }
    void SetText(const char* path, const std::string& text);
    void SetNumber(const char* path, int number) { SetText(path, engine::LocalizedNumber(number)); }

private:
    void FillClub(const UserProfileData& profile);
    void FillSummaryPercentages(const UserProfileData& profile);
    void FillSkills(const UserProfileData& profile);
    void ShowBoots(const std::string& name);
    void OnTrophyCentered(engine::SceneObject* centred);
    void TurnTrophy(int step);
    void FillTrophyDetails(const TrophyCabinet::Trophy& trophy);
    void ArrangeSections();

    engine::TemplateName m_trophyTemplate, m_winTemplate;
    std::vector<TrophyCabinet::Trophy> m_trophies;
    engine::Ref<engine::CentreOnChild> m_carousel;
    engine::Ref<engine::SceneObject> m_avatar;
    bool m_wearsKit = false;
};

}  // namespace kickvane

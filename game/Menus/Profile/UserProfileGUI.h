#pragma once

#include <string>
#include <vector>

#include "engine/scene/Scenes.h"
#include "game/Menus/Profile/TrophyCabinet.h"

namespace engine {
class Button;
class CentreOnChild;
}  // namespace engine

namespace kickvane {

// The player's profile: his look in 3D, his numbers and his trophies. It is made when it opens and destroyed when it
// closes.
class UserProfileGUI : public engine::Component, public engine::Single<UserProfileGUI> {
public:
    // Nothing happens while it is open already, or opening.
    static void ShowUserProfileGUI();
    void OnButtonClose();
    // On to the clothes in the shop.
    void OnButtonCustomize();
    void OnClickToggleSoccerStreet();
    // His figures, or his look.
    void SwitchTab(bool info);
    void OnPrevTrophyButtonClick() { TurnTrophy(-1); }
    void OnNextTrophyButtonClick() { TurnTrophy(1); }

    // New things to wear are waiting.
    static bool ShowNotificationIcon();
    static void SetShowNotificationIcon(bool shown);
    static void NewAppearanceUnlocked();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnStart() override;

private:
    static engine::Task<> Open();
    void FillPlayerInfo();
    void FillClub();
    void FillSummaryPercentages();
    void FillSkills();
    void ShowBoots();
    void ShowOutfit();
    void FillTrophies();
    void OnTrophyCentered(engine::SceneObject* centred);
    void TurnTrophy(int step);
    void FillTrophyDetails(const TrophyCabinet::Trophy& trophy);
    void ArrangeSections();

    engine::SceneObject& Info() const { return *Child("ScrollView_Player_Info/Sections"); }
    void SetText(const char* path, const std::string& text);
    void SetNumber(const char* path, int number) { SetText(path, std::to_string(number)); }

    engine::TemplateName m_trophyTemplate, m_winTemplate;
    std::vector<TrophyCabinet::Trophy> m_trophies;
    engine::Ref<engine::CentreOnChild> m_carousel;
    engine::Ref<engine::SceneObject> m_avatar;
    bool m_wearsKit = false;
};

}  // namespace kickvane

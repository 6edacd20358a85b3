#include "engine/scene/Component.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Saving/Profile.h"

namespace kickvane {

// One row that shows a career.
class CloudProfileSlotConfigurer : public engine::Component {
public:
    void SetConfig(const Profile& profile) {
        const EquipoBase* team = DataManager::Required().FindEquipo(profile.TeamID);
        Show(std::to_string(profile.Level), profile.Name, team ? team->ShownName() : "",
             std::to_string(profile.Matches));
    }
    void SetEmptyConfig() { Show("0", engine::Localized("K_NewProfile"), "", "----"); }
    void OnCreated() override {
        m_level = FindOptional<engine::Label>("Container_Level/Label_Level");
        m_name = FindOptional<engine::Label>("Container_Name/Label_Name_User");
        m_team = FindOptional<engine::Label>("Container_Club_League/Label_Club_User");
        m_matches = FindOptional<engine::Label>("Container_TotalMatch/Label_Num_TotalMatch");
    }

private:
    void Show(std::string_view level, std::string_view name, std::string_view team, std::string_view matches) {
        if (!m_level || !m_name || !m_team || !m_matches) return;
        m_level->SetText(level);
        m_name->SetMarkup(false);  // the player wrote it
        m_name->SetText(name);
        m_team->SetText(team);
        m_matches->SetText(matches);
    }

    engine::Ref<engine::Label> m_level, m_name, m_team, m_matches;
};
ENGINE_COMPONENT(CloudProfileSlotConfigurer);

}  // namespace kickvane

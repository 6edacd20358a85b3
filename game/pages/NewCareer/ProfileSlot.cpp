#include "game/pages/NewCareer/ProfileSlot.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Saving/Profile.h"
#include "game/career/World/FootballWorld.h"
#include "game/pages/NewCareer/LoadCareerGUI.h"
#include "game/pitch/Kits/TeamShirt.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(ProfileSlot);
}

void ProfileSlot::Init(LoadCareerGUI& screen, const Profile& profile) {
    m_screen = &screen;
    ProfileID = profile.ID;
    const FootballWorld& world = FootballWorld::Current();
    Find<engine::Label>("Label_Name")->SetText(profile.Name);
    if (const EquipoBase* club = world.FindEquipo(profile.TeamID)) {
        Find<engine::Label>("Label_Team")->SetText(club->ShownName());
        Find<TeamShirt>("Shirt")->Show(*club);
    }
    if (const CompeticionBase* league = world.FindCompeticion(profile.CompetitionID))
        Find<engine::Label>("Label_League")->SetText(CompetitionWords(*league).Title());
    if (const EquipoBase* nation = world.FindEquipo(profile.NationID))
        Find<engine::Label>("Label_Nation")->SetKey(nation->TLA());
    Find<engine::Sprite>("Flag")->SetSprite(std::to_string(profile.NationID));
    Find<engine::Label>("Label_Age")->SetNumber(profile.Age);
    Find<engine::Button>("Button_Load")->Tapped.Add(this, &ProfileSlot::OnButtonLoadCareer);
    Find<engine::Button>("Button_Delete")->Tapped.Add(this, &ProfileSlot::OnButtonDeleteCareer);
}

void ProfileSlot::OnButtonLoadCareer() {
    if (m_screen) m_screen->OnButtonLoadProfile(ProfileID);
}
void ProfileSlot::OnButtonDeleteCareer() {
    if (m_screen) m_screen->OnButtonDeleteProfile(ProfileID);
}

}  // namespace kickvane

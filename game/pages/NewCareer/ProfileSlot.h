#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

class LoadCareerGUI;
class Profile;

// One career in the list of careers.
class ProfileSlot : public engine::Component {
public:
    int ProfileID = 0;
    void Init(LoadCareerGUI& screen, const Profile& profile);
    void OnButtonLoadCareer();
    void OnButtonDeleteCareer();

private:
    engine::Ref<LoadCareerGUI> m_screen;
};

}  // namespace kickvane

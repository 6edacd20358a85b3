/*
 * A row with labels for level, name, team and matches, to be filled from a career or set to an
 * empty state.
 */
#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace kickvane {

// Declared only, as a reference needs no more; code that reads the career must include its header.
class Profile;

// One row that shows a career.
class CloudProfileSlotConfigurer : public engine::Component {
public:
    void SetConfig(const Profile& profile);
    void SetEmptyConfig();
    void OnCreated() override;

private:
    void Show(std::string_view level, std::string_view name, std::string_view team, std::string_view matches);

    engine::Ref<engine::Label> m_level, m_name, m_team, m_matches;
};

}  // namespace kickvane

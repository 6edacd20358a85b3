#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// The title of a league in a list of clubs.
class HeaderLeague : public engine::Component {
public:
    static constexpr int NortheastSuperID = 1700;
    void Init(int leagueId);
    void DescribeFields(engine::FieldList& fields) override;

private:
    engine::Ref<engine::SceneObject> m_authorization;  // seen on the north-east league only
};

}  // namespace kickvane

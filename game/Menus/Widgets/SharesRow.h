#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kickvane {

// A page's way on stands in the middle of its row, and fills it while another button is shown on its left:
// <SharesRow button="Button_Continue" beside="ButtonShare;ButtonShareNoReward"/>
class SharesRow : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override;
    void OnEnabled() override { Arrange(); }
    void OnFrame() override { Arrange(); }

private:
    void Arrange();

    engine::Ref<engine::SceneObject> m_button;
    std::vector<engine::Ref<engine::SceneObject>> m_beside;
    bool m_shares = false;
};

}  // namespace kickvane

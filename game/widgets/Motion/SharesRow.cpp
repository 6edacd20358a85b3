#include <algorithm>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/Widget.h"

namespace kickvane {

// A page's way on stands in the middle of its row, and fills it while another button is shown on its left:
// <SharesRow button="Button_Continue" beside="ButtonShare;ButtonShareNoReward"/>
class SharesRow : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override {
        fields("button", m_button);
        fields("beside", m_beside);
    }

    void OnEnabled() override { Arrange(); }
    void OnFrame() override { Arrange(); }

private:
    void Arrange() {
        constexpr float WidthGained = 208, Shift = 112;
        const bool shares = std::ranges::any_of(m_beside, [](const auto& button) { return button->IsActiveSelf(); });
        if (std::exchange(m_shares, shares) == shares) return;
        auto& button = m_button->Require<engine::Widget>();
        const float sign = shares ? 1 : -1;
        button.SetWidth(button.Width() + sign * WidthGained);
        m_button->SetLocalPosition(m_button->LocalPosition() + engine::Vector3{sign * Shift, 0, 0});
    }

    engine::Ref<engine::SceneObject> m_button;
    std::vector<engine::Ref<engine::SceneObject>> m_beside;
    bool m_shares = false;
};

ENGINE_COMPONENT(SharesRow);

}  // namespace kickvane

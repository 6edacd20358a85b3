#pragma once

#include "engine/scene/Component.h"
#include "engine/storage/Json.h"

namespace kickvane {

// Shares the page that its object shows with a friend. Of the two buttons below it "ButtonShare" pays coins; once the
// day's paid shares are used up, "ButtonShareNoReward" takes its place. A page with pays="false" has only that one.
class ShareButtons : public engine::Component {
public:
    // Each time that the page is shown.
    void EnableShareButton();
    void DisableShareButton() { Show(false, false); }

    void DescribeFields(engine::FieldList& fields) override { fields("pays", m_pays); }
    void OnCreated() override;

private:
    void OnButtonShareSocial() { Share(true); }
    void OnButtonShareNoRewardSocial() { Share(false); }
    void Share(bool hasReward);
    void OnShared(const engine::Json& result, bool hasReward);
    void Show(bool paid, bool unpaid);

    bool m_pays = true;
};

}  // namespace kickvane

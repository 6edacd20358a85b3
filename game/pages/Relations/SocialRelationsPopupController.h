#pragma once

#include "game/widgets/Parts/SharePointsPopup.h"

namespace kickvane {

// Shares out the points of a charm drink, among those of his club or of his national team.
class SocialRelationsPopupController : public SharePointsPopup {
public:
    void SetSocialSkillAmount(int points) { m_points = points; }
    void OnStart() override;

protected:
    std::vector<Row> Rows() const override;

private:
    void OnInternationalButtonClicked();
    void ShowView() const;
    bool m_isNational = false;
};

}  // namespace kickvane

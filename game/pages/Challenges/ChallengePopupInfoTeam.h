#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace kickvane {

class ChallengeEntry;

// For whom he plays an event: one card for each team or country on offer.
class ChallengePopupInfoTeam : public engine::Component {
public:
    void Show(std::shared_ptr<ChallengeEntry> entry);

    void DescribeFields(engine::FieldList& fields) override;

private:
    void SelectTeam(int index, bool select);
    void PlayChallenge();
    void Cancel();

    std::shared_ptr<ChallengeEntry> m_entry;
    engine::TemplateName m_containerTeam;
    int m_indexTeamSelected = -1;
};

}  // namespace kickvane

#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/Ref.h"
#include "engine/scene/SceneObject.h"

namespace kickvane {

class ChallengeData;

// The row of an event that the player has not joined.
class ChallengeContainerButtonActive {
public:
    using OnClickInOneEvent = std::function<void(ChallengeData&)>;

    ChallengeContainerButtonActive(const std::string& rowTemplate, engine::SceneObject& table,
                                   std::shared_ptr<ChallengeData> event);

    // One tap joins, the other only tells about an event that can't be joined now.
    void AddEvents(const OnClickInOneEvent& onClickEvent, const OnClickInOneEvent& onClickEventToShowInfo);
    void UpdateTime();
    void Destroy();

private:
    static bool IsChallengeEnabled(const ChallengeData& event);
    void SettingReferencesNormalCase();
    void SetCostInGems(const engine::SceneObject& info) const;

    std::shared_ptr<ChallengeData> m_event;
    engine::Ref<engine::SceneObject> m_row, m_variant;
    bool m_isEventEnabled = false;
};

}  // namespace kickvane

#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// Keeps the public profile in step with the managers that it copies from.
class ProfileDataUpdater : public engine::Component, public engine::Single<ProfileDataUpdater> {
public:
    void UpdateData();  // all of it; the next ones say what has changed
    void UpdateTransferValue() { UpdateData(); }
    void UpdateCups() { UpdateData(); }
    void UpdateAge() { UpdateData(); }
    void UpdateGoals() { UpdateData(); }
    void UpdateMatches() { UpdateData(); }
    void UpdateLifestylePercent() { UpdateData(); }
    void UpdateClub() { UpdateData(); }
    // From now on every change of a manager reaches the profile at once. Nothing calls it yet.
    void OnGetDataFinished();
};

}  // namespace kickvane

#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/Ref.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"
#include "game/career/Challenges/ChallengeInfoState.h"

namespace kickvane {

// The row of the event that the player has joined: how far he is, what he has earned, and the way on. After a match it
// first shows what was before, then lets the change happen.
class ChallengeContainerHighlightButton : public engine::Trackable {
public:
    using Shown = ChallengeInfoState::TweeneableInfoChallenge;
    using OnClickInOneEvent = std::function<void(ChallengeData&)>;
    static constexpr int TWEEN_LOSE_GROUP = 6, TWEEN_WIN_GROUP = 7;

    ChallengeContainerHighlightButton(const std::string& rowTemplate, engine::SceneObject& table,
                                      std::shared_ptr<ChallengeData> event, std::optional<Shown> before);
    ~ChallengeContainerHighlightButton() override = default;

    virtual void SettingReferences();
    virtual void AddEvents(const OnClickInOneEvent& onClickEvent, const OnClickInOneEvent& onClickEventToShowInfo);
    // From what was before the match to what is now, once.
    void UpdateTweensForUpdateProgress();

    void UpdateTime();
    void StopAllParticles() const;
    void Destroy();

protected:
    // While the bar moves for some seconds.
    virtual void ShowResult(bool won, float barSeconds) = 0;
    template <typename T>
    T* Find(const char* path) const {
        return m_row->Child("Container_Button_Active")->Find<T>(path);
    }
    engine::SceneObject* Child(const char* path) const { return m_row->Child("Container_Button_Active")->Child(path); }
    // The newest loss may be held back, to come with its own animation.
    void SettingLosesAndLaunchTweens(bool launchLast, bool setLast);
    // Returns how long the bar moves.
    float CountProgress(const Shown& before, bool won);
    engine::Task<> ShowNewWin(float barSeconds);
    void PlayGroup(int group) const;
    void FlyCoins(int coins) const;
    void ShowNextReward(int coins) const;

    std::shared_ptr<ChallengeData> m_event;
    engine::Ref<engine::SceneObject> m_row;
    std::optional<Shown> m_before;  // until the change is shown
};

}  // namespace kickvane

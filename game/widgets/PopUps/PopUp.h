#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/FieldList.h"
#include "game/widgets/PopUps/PopUpButtons.h"

namespace kickvane {

class IOnDelayedDismissListener {
public:
    virtual ~IOnDelayedDismissListener() = default;
    // Before the popup goes and the next one shows.
    virtual void OnDelayedDismissFinished() = 0;
};

// A queue of popups: it shows one at a time, the one offered last first. From the offer on it owns the popup's object.
// The popup's listener dismisses it.
class PopUp : public engine::Component {
public:
    static constexpr int MAX_QUEUE_SIZE = 10;

    // With lock, every popup offered from now until the next dismissal is thrown away. False when the queue refused the
    // popup, whose object is then gone.
    bool ShowPopUp(engine::SceneObject* popup, bool lock);
    bool ShowPopUp(engine::SceneObject* popup);
    bool ShowPopUp(engine::SceneObject* popup, PopUpPriority kind, int priority);

    // Dismisses the popup that shows (whichever it is by then) and shows the next one at once.
    void DismissPopUp();
    void DelayedDismissPopUp() { DelayedDismissPopUp(m_delayedDismissDelay); }
    void DelayedDismissPopUp(float delay) { DelayedDismissPopUp(delay, nullptr); }
    void DelayedDismissPopUp(IOnDelayedDismissListener* listener) {
        DelayedDismissPopUp(m_delayedDismissDelay, listener);
    }
    void DelayedDismissPopUp(float delay, IOnDelayedDismissListener* listener);
    // Throws away the waiting ones too.
    void DismissAndClear();

    // One shows, or will in a moment.
    bool IsActivePopUp() const { return m_thereIsAnActivePopup; }
    // The same without notices, which fade by themselves.
    bool WaitsForAnswer() const;
    engine::SceneObject* CurrentPopUp() const { return m_currentPopup; }
    int WaitingPopUps() const { return static_cast<int>(m_waiting.size()); }

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

protected:
    // What is heard as a popup shows; notices are silent.
    virtual void PlaySound(const engine::SceneObject& popup) const;
    // A new popup, to be filled and offered; none when there is no such template.
    engine::SceneObject* MakePopUp(const engine::TemplateName& address) const;

    // Lies below a question, from its offer on: a tap before it shows could lead away from it. A queue without
    // questions has none.
    engine::Ref<engine::SceneObject> m_tapTaker;

private:
    struct Waiting {
        engine::Ref<engine::SceneObject> popup;
        double priority;
    };
    // A question takes the place of notices. The lock of one keeps other notices away.
    bool Admits(const engine::SceneObject& popup);
    bool Refuse(engine::SceneObject* popup);
    int Number(PopUpPriority kind, int priority);
    engine::Task<> CheckQueue();
    engine::Task<> DismissAfter(float delay, IOnDelayedDismissListener* listener);
    void ShowNext();
    void ShowHighest();
    void TakeTaps();

    engine::Ref<engine::SceneObject> m_rootPopup, m_currentPopup;
    std::vector<Waiting> m_waiting;  // the highest first, equal ones in the order of their offers
    std::optional<int> m_currentMaxPriority, m_currentMinPriority;
    float m_checkEverySeconds = 0.1F, m_delayedDismissDelay = 1.5F;
    bool m_thereIsAnActivePopup = false, m_locked = false;
};

}  // namespace kickvane

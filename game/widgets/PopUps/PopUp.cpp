#include "game/widgets/PopUps/PopUp.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/LateTap.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/PopUpView.h"

namespace kickvane {

using engine::Ref;
using engine::SceneObject;

void PopUp::DescribeFields(engine::FieldList& fields) {
    fields("checkEverySeconds", m_checkEverySeconds);
    fields("delayedDismissDelay", m_delayedDismissDelay);
    fields("rootPopup", m_rootPopup);
}

void PopUp::OnCreated() {
    if (!m_rootPopup) m_rootPopup = engine::Scenes::Find("/PopUpRoot");  // hidden while no popup shows
    if (!m_rootPopup) engine::LogError("{}: there is no object \"PopUpRoot\" for the popups", Object().Path());
}

SceneObject* PopUp::MakePopUp(const engine::TemplateName& address) const {
    return engine::Instantiate(address, m_rootPopup);
}

bool PopUp::Refuse(SceneObject* popup) {
    popup->Destroy();
    return false;
}

// A notice fades by itself; everything else waits for an answer.
static bool IsNotice(const SceneObject& popup) {
    const auto* view = popup.Get<PopUpView>();
    return view && view->IsFadeOutPopUp();
}

bool PopUp::Admits(const SceneObject& popup) {
    if (!IsNotice(popup) && !WaitsForAnswer()) DismissAndClear();
    return !m_locked;
}

bool PopUp::ShowPopUp(SceneObject* popup, bool lock) {
    if (!Admits(*popup)) return Refuse(popup);
    m_locked = lock;
    return ShowPopUp(popup, PopUpPriority::MAX, 0);
}

bool PopUp::ShowPopUp(SceneObject* popup) {
    if (!Admits(*popup)) return Refuse(popup);
    return ShowPopUp(popup, PopUpPriority::MAX, 0);
}

bool PopUp::ShowPopUp(SceneObject* popup, PopUpPriority kind, int priority) {
    if (m_waiting.size() >= MAX_QUEUE_SIZE) {
        engine::LogInfo("{} popups wait already, {} is not shown", MAX_QUEUE_SIZE, popup->Name());
        return Refuse(popup);
    }
    const int number = Number(kind, priority);
    if (std::ranges::any_of(m_waiting, [&](const Waiting& waiting) { return waiting.popup.Get() == popup; }))
        return true;
    popup->SetActive(false);
    if (m_rootPopup)
        popup->SetParent(m_rootPopup, engine::Keep::Local);  // so that it outlives the scene that asked for it
    const auto place =
        std::ranges::find_if(m_waiting, [&](const Waiting& waiting) { return waiting.priority < number; });
    m_waiting.insert(place, {popup, static_cast<double>(number)});
    if (!m_thereIsAnActivePopup) {
        m_thereIsAnActivePopup = true;
        Run(CheckQueue());
    }
    TakeTaps();
    return true;
}

// The numbers only ever go on, so that a new popup outranks all popups before it.
int PopUp::Number(PopUpPriority kind, int priority) {
    switch (kind) {
        case PopUpPriority::MAX:
            m_currentMaxPriority = m_currentMaxPriority ? *m_currentMaxPriority + 1 : priority;
            return *m_currentMaxPriority;
        case PopUpPriority::MIN:
            m_currentMinPriority = m_currentMinPriority ? *m_currentMinPriority - 1 : priority;
            return *m_currentMinPriority;
        case PopUpPriority::MANUAL:
            break;
    }
    return priority;
}

engine::Task<> PopUp::CheckQueue() {
    co_await engine::Seconds(m_checkEverySeconds);
    // A dismissal may have shown one meanwhile.
    if (!m_currentPopup && !m_waiting.empty()) ShowHighest();
}

void PopUp::TakeTaps() {
    if (!m_tapTaker) return;
    const bool asks = m_currentPopup ? !IsNotice(*m_currentPopup) : WaitsForAnswer();
    m_tapTaker->SetActive(asks);
    if (asks) m_rootPopup->SetActive(true);
}

void PopUp::ShowHighest() {
    m_currentPopup = m_waiting.front().popup;
    m_waiting.erase(m_waiting.begin());
    if (!m_currentPopup) return ShowNext();  // destroyed while it waited
    m_thereIsAnActivePopup = true;
    SceneObject& popup = *m_currentPopup;
    if (m_rootPopup) m_rootPopup->SetActive(true);
    popup.SetLocalScale(1);
    popup.SetLocalPosition({});
    popup.MoveToLast();
    auto* view = popup.Get<PopUpView>();
    if (view) view->Queue = this;
    popup.SetActive(true);
    TakeTaps();
    PlaySound(popup);
}

void PopUp::PlaySound(const SceneObject& popup) const {
    if (popup.Get<PopUpView>() && !IsNotice(popup)) SoundMNG::Required().SoundSfxPopUp();
}

bool PopUp::WaitsForAnswer() const {
    const auto isQuestion = [](const SceneObject* popup) { return popup && !IsNotice(*popup); };
    return isQuestion(m_currentPopup) ||
           std::ranges::any_of(m_waiting, [&](const Waiting& waiting) { return isQuestion(waiting.popup); });
}

void PopUp::DismissPopUp() {
    m_thereIsAnActivePopup = m_locked = false;
    ShowNext();
}

void PopUp::DismissAndClear() {
    m_thereIsAnActivePopup = m_locked = false;
    for (const Waiting& waiting : std::exchange(m_waiting, {}))
        if (waiting.popup) waiting.popup->Destroy();
    ShowNext();
}

void PopUp::ShowNext() {
    if (SceneObject* popup = std::exchange(m_currentPopup, nullptr)) popup->Destroy();
    if (!m_waiting.empty()) return ShowHighest();
    m_thereIsAnActivePopup = false;
    TakeTaps();
    // What takes taps stays. Another queue's popup may be there too.
    if (m_rootPopup && m_rootPopup->ChildCount() <= 1) m_rootPopup->SetActive(false);
}

void PopUp::DelayedDismissPopUp(float delay, IOnDelayedDismissListener* listener) {
    Run(DismissAfter(delay, listener));
}

engine::Task<> PopUp::DismissAfter(float delay, IOnDelayedDismissListener* listener) {
    // He has answered, and may tap on once he has seen what came of it.
    do {
        co_await engine::NextFrame();
        delay -= engine::Clock::FrameSeconds();
    } while (delay > 0 && !engine::TapBegan());
    m_thereIsAnActivePopup = m_locked = false;
    if (listener) listener->OnDelayedDismissFinished();
    ShowNext();
}

}  // namespace kickvane

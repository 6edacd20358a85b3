#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

class NPCBaseController;

enum class ShootSliderResult { Perfect, Good, Average, Awful, None };

// The timing slider of a teammate's shot: everything slows down, a point sweeps along a bar, a tap stops it. The closer
// to the target, the better he shoots.
class TeammateShootController : public engine::Component, public engine::Single<TeammateShootController> {
public:
    // The precision is 0 for a perfect tap, and 1 as far off as the bar goes.
    using TeammateShootEvent = std::function<void(NPCBaseController& teammate, float precision)>;
    // Starts the slider or its lesson, and tells the teammate once. Where no slider is shown it tells at once.
    static void Begin(NPCBaseController& teammate, TeammateShootEvent tell);
    // One teammate shoots at a time.
    void Subscribe(TeammateShootEvent tell) { m_tell = std::move(tell); }
    void Unsubscribe() { m_tell = nullptr; }
    // The play is gone, also in the middle of a sweep.
    void Reset();

    ShootSliderResult ShootResult = ShootSliderResult::None;

    void InitEvent(NPCBaseController& teammate);
    void InitTutorialEvent(NPCBaseController& teammate);
    static float CalculateShootDifficulty();  // seconds of one sweep
    void OnTeammateShootEvent();
    void DisableContainer();
    static float GetTimewarpMultipler();
    static float GetFocusMultipler();
    static ShootSliderResult GradeOf(float precision, bool focus);

    void DescribeFields(engine::FieldList& fields) override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    enum class Stage { Idle, Sweeps, TutorialSweeps, TutorialWaits };
    void Open(NPCBaseController& teammate);
    void ShowPart(const char* name, bool shown);
    void Sweep(float seconds);

    engine::Ref<engine::SceneObject> m_container;
    engine::Ref<NPCBaseController> m_teammate;
    TeammateShootEvent m_tell;
    float m_areaRange = 333;
    float m_secondsLeft = 0;
    double m_heedsFrom = 0;
    engine::Vector3 m_seen;  // where the point was in the last picture
    Stage m_stage = Stage::Idle;
};

}  // namespace kickvane

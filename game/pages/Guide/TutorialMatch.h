#pragma once

#include <memory>

#include "engine/scene/Scenes.h"

namespace kickvane {

class Encuentro;

// The first match of all, for his country: it stands 0-2, and three chances are his alone. Each comes again until he
// scores, so that nobody loses it.
class TutorialMatch : public engine::Component, public engine::Single<TutorialMatch> {
public:
    void Begin(std::shared_ptr<Encuentro> fixture);
    void Skip();  // ends it at once, if it has begun

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    struct Chance {
        int minute;
        const char *play, *hint;
    };
    engine::Task<> Play();
    engine::Task<bool> TakeChance(const Chance& chance);
    void OnResult(int kind) { m_result = kind; }
    void OnGoal();
    void ShowScore(int goals);
    void HoldCamera();
    engine::Task<> LiftCup();
    void ShowFlashBack();

    std::shared_ptr<Encuentro> m_fixture;
    engine::TemplateName m_podium;
    engine::TaskHandle m_flow;
    int m_result = -1, m_goals = 0, m_minute = 0;
};

}  // namespace kickvane

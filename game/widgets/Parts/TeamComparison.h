#pragma once

#include "engine/tasks/Task.h"
#include "game/career/Training/HabilidadesMNG.h"

namespace kickvane {

// Compares the player's four skills with those of the next rival: a warning on the match card when the rival is clearly
// stronger, and a panel over it that shows both sides skill by skill until the next touch. The home side is on the
// left.
class TeamComparison {
public:
    explicit TeamComparison(engine::SceneObject* card) : m_card(card) {}

    // --- of the match that DifficultyMNG has rated last
    struct Skills {
        int player, rival;  // in the numbers that are shown
    };
    static Skills Of(SkillTypes skill);
    static bool CanTrain();  // before it

    void FillTeamsSkills(bool playerIsLocal);
    engine::Task<> ShowUntilTouch();
    void Close();

private:
    void CheckStrongerRival();
    engine::SceneObject* Side(bool left) const;
    void FillTeamSkill(const std::string& row, int left, int right, std::string (*shown)(int));
    engine::Ref<engine::SceneObject> m_card;
    bool m_playerIsLocal = true;
};

}  // namespace kickvane

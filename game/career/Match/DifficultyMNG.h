#pragma once

#include <array>

#include "engine/core/Curve.h"
#include "engine/scene/Scenes.h"
#include "game/career/World/Scores.h"

namespace kickvane {

class Encuentro;
enum class SkillTypes;

// Rates the user's footballer against the next rival, and decides scores before kick-off.
class DifficultyMNG : public Scores, public engine::Single<DifficultyMNG> {
public:
    using engine::Single<DifficultyMNG>::Instance, engine::Single<DifficultyMNG>::Required;
    using Scores::CalculateResult;

    // The only place of its curves. It can be used without the other managers.
    static constexpr auto Template = "Assets/ArtRes/Prefabs/Launch/DifficultyMNG";

    // Rates the user and the rival of his next match. Without a next match everything stays as it was.
    void Calculate();
    // The score of the user's next match: {goals of his side, goals of the rival}.
    std::array<int, 2> CalculateResult();

    // --- of the last Calculate()
    int player_level = 1;
    float player_training = 0, player_equip = 0;                 // points
    float player_team = 0, rival_team = 0;                       // strengths divided by 100
    float rival_level = 1, rival_equip = 0, rival_training = 0;  // level and points
    // The rival's skills as shares of 1.
    float rival_power = 0.05F, rival_technique = 0.05F, rival_fk = 0.05F, rival_vision = 0.05F;
    float goal_dif = 0;  // expected
    float RivalSkill(SkillTypes skill) const;
    float ShareFaced(float strength) const;  // how much of a rival's strength his level lets him feel
    float RivalSkillsSum() const { return rival_power + rival_technique + rival_vision + rival_fk; }
    bool IsRivalClearlyStronger() const;
    float GetGoalDif() const { return goal_dif; }
    float PlayerWinProbability = 50;  // percent, may lie outside 0 to 100

    // Positive ones favour the user.
    float GetTrainingRatio() const { return GetRatio(player_training, rival_training); }
    float GetEquipRatio() const { return GetRatio(player_equip, rival_equip); }
    float GetTeamRatio() const { return GetRatio(player_team, rival_team); }
    float GetLevelRatio() const { return GetRatio(static_cast<float>(player_level), rival_level); }
    float GetOverallRatio() const;
    // Points of win chance for the career's progress and the last results.
    float CalculateProgressionFactor() const;
    float WinChance();  // of the match that Calculate looked at, in percent

    engine::Curve curveStrength;           // a team's strength, 0 to 1 -> its level, 1 to 20
    engine::Curve curveDifficultyByLevel;  // the user's level -> how much of a rival's strength he has to face
    engine::Curve curveMatches;            // matches of the career -> factor of his win chance
    float DifficultyGlobal = 1;            // above 1 is harder
    int OutStadisticsMatchInRow = 2;       // so many results against the odds may follow one another
    int PlayerGoalsOffset = 1;             // goals that his side is offered besides
    int NewPlayerProtectionMatches = 5, LeagueProtectionMatches = 40;
    int NewbieProtectionWinRateIncrease = 10, NewbieProtectionWinRateIncrease4 = 0;
    int MiniGameNewbieProtectionLevel = 2, MiniGameGrowthProtectionLevel = 4, MiniGameOverTargetGoalsProtection = 5;

    void DescribeFields(engine::FieldList& fields) override;

private:
    struct Score {
        int own, rival;
    };
    void RatePlayer();
    void CalculateRivalSkills(int rivalID);
    void RateRivalSkills(int rivalID, float equipment, float training);
    Score DrawOutcome(float chance, int winner, int loser);
    void ProtectPlayer(Score& score, float chance) const;

    int m_outStadisticInRow = 0;
};

}  // namespace kickvane

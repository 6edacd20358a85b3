#include "game/career/Match/DifficultyMNG.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/storage/Settings.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/Liga.h"
#include "game/system/Saving/SeasonKeys.h"

namespace kickvane {

ENGINE_LASTING(DifficultyMNG);

using engine::Random;

void DifficultyMNG::DescribeFields(engine::FieldList& fields) {
    fields("curveStrength", curveStrength);
    fields("curveGoalsDiff", curveGoalsDiff);
    fields("curveDifficultyByLevel", curveDifficultyByLevel);
    fields("curveMatches", curveMatches);
    fields("protectionOfLevel4", NewbieProtectionWinRateIncrease4);
}

// The stronger his side, the less it counts against what he brings himself.
float DifficultyMNG::GetOverallRatio() const {
    const float weight = 0.4F + (player_team - 0.4F) / 0.6F * (0.2F - 0.4F);
    const float own = GetRatio(player_equip + player_training, (rival_equip + rival_training) * 0.5F);
    return (1 - weight) * own + weight * GetTeamRatio();
}

// --- the rating

static float StrengthOf(int team) {
    return static_cast<float>(FootballWorld::Current().GetEquipo(team).Fuerza()) / 100;
}

// The later the round, the stronger the rivals feel.
static float LevelsOfRound(const CompeticionBase* competition) {
    const auto* knockout = dynamic_cast<const FaseEliminatoria*>(competition);
    if (!knockout) return 0;
    const RondaFaseEliminatoria round = knockout->Ronda();
    if (round == RondaFaseEliminatoria::Final) return 0.6F;
    if (round == RondaFaseEliminatoria::Semifinal) return 0.4F;
    if (round == RondaFaseEliminatoria::Cuartos) return 0.33F;
    return round == RondaFaseEliminatoria::Octavos ? 0.25F : 0;
}

void DifficultyMNG::Calculate() {
    RatePlayer();
    const auto match = ChallengeInfoState::ComingMatch();
    if (!match) return;
    const int rival = match->GetOtherTeam();
    player_team = StrengthOf(match->GetPlayerTeam());
    rival_team = StrengthOf(rival);
    rival_level = std::clamp<float>(curveStrength.At(rival_team), 1, OvValues::MAX_PLAYER_LEVEL) +
                  LevelsOfRound(NextCompetition().get());
    CalculateRivalSkills(rival);
    goal_dif = curveGoalsDiff.At(std::abs(GetOverallRatio()));
}

void DifficultyMNG::RatePlayer() {
    const ItemsMNG& boots = ItemsMNG::Required();
    player_level = PlayerMNG::Required().Level();
    player_training = HabilidadesMNG::Required().PlayerSkillsSum() * 0.25F;
    player_equip = static_cast<float>(boots.GetItemsTechnique() + boots.GetItemsPower() + boots.GetItemsFreekicks()) +
                   static_cast<float>(boots.GetItemsVision()) * 0.25F;
}

// In an event match its difficulty says how strong a rival may be: at the least and at the most.
static std::pair<float, float> BoundsOfEvent(int level) {
    constexpr std::array Most{26.0F, 30.0F, 32.5F, 38.75F, 41.0F, 51.0F, 57.5F, 62.5F, 66.5F,
                              74.0F, 76.5F, 86.5F, 90.0F,  95.0F, 95.0F, 100.F, 100.F, 100.F};
    constexpr std::array Least{10.0F, 14.0F, 18.0F, 22.0F, 25.0F, 30.0F, 32.0F, 35.0F, 37.0F,
                               40.0F, 42.0F, 45.0F, 50.0F, 55.0F, 60.0F, 65.0F, 70.0F, 78.0F};
    const ChallengeData* event =
        ChallengeInfoState::IsChallengeMatch() ? ChallengeMNG::Required().State().CurrentChallenge() : nullptr;
    if (!event) return {0, 1};
    const auto place = static_cast<std::size_t>(std::clamp(level - 3, 0, static_cast<int>(Most.size()) - 1));
    const float difficulty = event->GetCurrentDifficulty();
    return {difficulty * Least[place] / 100, difficulty * Most[place] / 100};
}

bool DifficultyMNG::IsRivalClearlyStronger() const {
    constexpr float Clearly = 15;
    return RivalSkillsSum() * 100 >= HabilidadesMNG::Required().PlayerSkillsSum() + Clearly;
}

// In the whole numbers that are shown, or their average would look wrong.
float DifficultyMNG::RivalSkill(SkillTypes skill) const {
    const float exact =
        std::array{rival_power, rival_technique, rival_fk, rival_vision}.at(static_cast<std::size_t>(skill));
    return static_cast<float>(HabilidadesMNG::Shown(100 * exact)) / 200;
}

float DifficultyMNG::ShareFaced(float strength) const {
    const float level = curveDifficultyByLevel.At(static_cast<float>(player_level));
    return strength >= 0.8F ? std::max(level, 0.75F) : strength > 0.7F ? std::max(level, 0.5F) : level;
}

// A rival's number gives it its character: always the same one, however often it is met.
void DifficultyMNG::CalculateRivalSkills(int id) {
    const float lean = id % 3 == 0 ? 0 : id % 2 == 0 ? 0.05F : -0.05F;
    const float share = ShareFaced(rival_team);
    const auto [lowest, highest] = BoundsOfEvent(player_level);
    const auto rate = [&](float value) { return std::clamp(value * share, lowest, std::max(lowest, highest)); };
    RateRivalSkills(id, rate(rival_team * (1 + lean)), rate(rival_team * (1 - lean)));
}

void DifficultyMNG::RateRivalSkills(int id, float equipment, float training) {
    const auto when = [id](int divisor, float change) { return id % divisor == 0 ? change : 0; };
    const bool even = id % 2 == 0;
    rival_equip = equipment * 100;
    rival_training = training * 100;
    rival_power =
        std::clamp(training * (even ? 1.1F : 0.9F) + when(4, -0.1F) + when(5, 0.05F) + when(7, 0.1F), 0.05F, 0.99F);
    rival_technique = std::clamp(training * (even ? 0.9F : 1.1F) + when(5, -0.05F), 0.05F, 0.99F);
    rival_fk = std::clamp(equipment * 1.05F + when(4, 0.1F) + when(7, -0.1F), 0.05F, 0.98F);
    rival_vision = std::clamp(equipment * 0.95F, 0.05F, 0.97F);
}

float DifficultyMNG::CalculateProgressionFactor() const {
    const Temporada* season = CurrentSeason();
    if (!season) return 0;
    const int matches = DataManager::Required().CareerTotal(&Statistics::Matches);
    float factor = 0;
    const auto next = NextCompetition();
    if (const auto* league = dynamic_cast<const Liga*>(next.get())) {
        factor = matches < NewPlayerProtectionMatches ? 10 : 0;
        const int half = static_cast<int>(league->EquiposCompeticion().size()) / 2;
        if (matches < LeagueProtectionMatches && season->GetPositionInCompetition(*league) < half)
            factor = static_cast<float>(Random::Int(5, 11));
    }
    const int victories = engine::Settings::GetInt(PlayerPrefKeys::NUM_CONSECUTIVE_VICTORIES());
    const int losses = engine::Settings::GetInt(PlayerPrefKeys::NUM_CONSECUTIVE_LOSSES());
    if (matches >= 16 && victories >= 4) factor -= static_cast<float>(Random::Int(5, 11));
    if (losses >= 2) factor += static_cast<float>(losses * Random::Int(2, 4));
    return factor;
}

// --- the score of the user's match

float DifficultyMNG::WinChance() {
    const Temporada* season = CurrentSeason();
    const float matches = season ? static_cast<float>(season->PartidosAcumulados()) : 0;
    PlayerWinProbability = (GetOverallRatio() * 50 + 50 + CalculateProgressionFactor()) * curveMatches.At(matches) *
                           (2 - DifficultyGlobal);
    // However weak he is, each of up to four matches lost in a row leaves him more to hope for.
    const int losses = engine::Settings::GetInt(PlayerPrefKeys::NUM_CONSECUTIVE_LOSSES());
    float chance = std::clamp(PlayerWinProbability, 10.0F * static_cast<float>(losses), 100.0F);
    engine::LogInfo("[剧本定制] 初步胜率: {}", chance);
    if (player_level <= 2) {
        chance += static_cast<float>(NewbieProtectionWinRateIncrease);
        engine::LogInfo("[剧本定制] 新手保护胜率: {}", chance);
    } else if (player_level <= 4) {
        chance += static_cast<float>(NewbieProtectionWinRateIncrease4);
        engine::LogInfo("[剧本定制] 新手保护4级胜率: {}", chance);
    }
    return chance;
}

DifficultyMNG::Score DifficultyMNG::DrawOutcome(float chance, int winner, int loser) {
    const float luck = Random::Real(0, 100);
    const bool favourite = chance > 50 || (chance == 50 && luck < 50);
    const bool mayTurn = m_outStadisticInRow < OutStadisticsMatchInRow;
    const bool badLuck = chance > 50 && chance <= 65 && luck >= chance && player_level >= 4;
    const bool goodLuck = chance < 50 && chance >= 30 && luck < chance;
    if (!mayTurn || (!badLuck && !goodLuck)) {
        m_outStadisticInRow = 0;
        return favourite ? Score{winner, loser} : Score{loser, winner};
    }
    ++m_outStadisticInRow;
    Score score{};
    if (Random::Real(0, 100) < 33) {
        score.own = score.rival = Random::Int(1, Rounded(goal_dif));
    } else {
        const int goals = Random::Int(1, winner);
        score = goodLuck ? Score{goals, goals - 1} : Score{goals - 1, goals};
    }
    engine::LogInfo("[剧本定制] {}{} 对手进球: {} 胜率: {}",
                    goodLuck ? "「好运」逆转 统计外好运: " : "「坏运」逆转 统计外坏运: ", score.own, score.rival,
                    chance);
    return score;
}

// Nobody should go home without having scored, least of all a beginner.
void DifficultyMNG::ProtectPlayer(Score& score, float chance) const {
    if (score.own <= 0 && Random::Real(0, 100) < 70) {
        score.own = 1;
        if (score.own >= score.rival) ++score.rival;
        engine::LogInfo("[剧本定制] 玩家零进球 至少进一球: {} 对手进球: {} 胜率: {}", score.own, score.rival, chance);
    }
    if (player_level <= 2) {
        if (score.own <= 1) score.own = Random::Int(1, 3);
        engine::LogInfo("[剧本定制] 新手至少保证 1~2 球: {} 对手进球: {} 胜率: {}", score.own, score.rival, chance);
    }
}

std::array<int, 2> DifficultyMNG::CalculateResult() {
    Calculate();
    engine::LogInfo("[剧本定制] 预期进球差: {}", goal_dif);
    const int goals = Random::Int(1, Rounded(goal_dif));
    const auto [winner, loser] = DecisiveScore(goals + Random::Int(1, 3), goal_dif);
    engine::LogInfo("[剧本定制] 胜方进球: {} 负方进球: {}", winner, loser);

    const float chance = WinChance();
    Score score = DrawOutcome(chance, winner, loser);
    if (goal_dif * 1.25F <= static_cast<float>(score.own + score.rival)) {
        --score.own;
        --score.rival;
        engine::LogInfo("[剧本定制] 总进球过多 双方各减一球: {} 对手进球: {}", score.own, score.rival);
    }
    const float drawChance = chance >= 45 && chance <= 55                        ? 30
                             : chance >= 40 && chance <= 60 && player_level >= 4 ? 15
                                                                                 : 0;
    if (Random::Real(0, 100) < drawChance) {
        score.own = score.rival;
        engine::LogInfo("[剧本定制] 势均力敌 增加平局概率: {} 对手进球: {} 胜率: {}", score.own, score.rival, chance);
    }
    score.own += PlayerGoalsOffset;
    score.rival = std::max(score.rival, 0);
    ProtectPlayer(score, chance);
    score.own = std::max(score.own, 0);
    engine::LogInfo("[剧本定制] 玩家进球: {} 对手进球: {} 胜率: {}", score.own, score.rival, chance);
    return {score.own, score.rival};
}

}  // namespace kickvane

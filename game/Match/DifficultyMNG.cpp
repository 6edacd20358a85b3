/*
 * Rates the next rival and makes up scores for matches that nobody plays. Calculate finds the
 * user's next match, takes the rival's strength and turns it into four skills, shaped by the
 * rival's id and the player's level. CalculateResult is independent of that: it turns two
 * strengths into a ratio, reads the expected goal difference from a curve and lets chance pick the
 * score.
 */
#include "game/Match/DifficultyMNG.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Random.h"
#include "game/Career/PlayerMNG.h"
#include "game/Challenges/ChallengeMNG.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/World/FootballWorld.h"

namespace kickvane {

ENGINE_COMPONENT(DifficultyMNG);

static engine::Ref<DifficultyMNG> s_instance;

// The expected goal difference of a match, by how far apart the two sides are.
static const engine::Curve& DefaultGoalsDiff() {
    // Also serves CalculateResult while no instance exists.
    static const engine::Curve curve = engine::Curve::Linear(0, 2.8F, 1, 5);
    return curve;
}

DifficultyMNG::DifficultyMNG()
    : curveGoalsDiff(DefaultGoalsDiff()), curveDifficultyByLevel(*engine::Curve::Parse("1:0.4 5:0.65 10:0.9 15:1 20:1")) {}

void DifficultyMNG::DescribeFields(engine::FieldList& fields) {
    fields("curveGoalsDiff", curveGoalsDiff);
    fields("curveDifficultyByLevel", curveDifficultyByLevel);
}

void DifficultyMNG::OnStart() { s_instance = this; }

DifficultyMNG* DifficultyMNG::Instance() { return s_instance; }

float DifficultyMNG::GetRatio(float a, float b) {
    // Keeps the division defined when a side has no strength; two zeros give 0.
    if (a == 0) a = 0.001F;
    if (b == 0) b = 0.001F;
    // 0.8 against 0.6 gives 1 - 0.75 = 0.25, and the other way round -0.25.
    return std::clamp(a >= b ? 1 - b / a : a / b - 1, -1.0F, 1.0F);
}

static std::shared_ptr<Encuentro> NextMatch() {
    // A challenge goes before the season's fixtures.
    if (ChallengeInfoState::IsChallengeMatch()) return ChallengeMNG::Instance()->State().MatchData;
    const auto* competitions = CompetitionManager::Instance();
    Temporada* season = competitions ? competitions->TemporadaActual() : nullptr;
    if (!season || season->TemporadaJugadorFinalizada() || !season->HasSiguienteCompeticionJugador()) return nullptr;
    return season->GetSiguienteEncuentroJugador();
}

void DifficultyMNG::Calculate() {
    const std::shared_ptr<Encuentro> match = NextMatch();
    const EquipoBase* rival = match ? FootballWorld::Current().FindEquipo(match->GetOtherTeam()) : nullptr;
    if (rival) CalculateRivalSkills(rival->ID(), static_cast<float>(rival->Fuerza()) / 100);
}

// A rival's id gives it its character: always the same one, however often it is met.
void DifficultyMNG::CalculateRivalSkills(int id, float strength) {
    const auto isDivisible = [id](int by) { return id % by == 0; };
    const bool even = isDivisible(2);
    // Shifts strength between equipment and training. Id 10 is even and not divisible by 3, so
    // strength 0.6 becomes 0.63 and 0.57.
    const float lean = isDivisible(3) ? 0 : even ? 0.05F : -0.05F;
    float equipment = strength * (1 + lean), training = strength * (1 - lean);

    const auto* player = PlayerMNG::Instance();
    float share = curveDifficultyByLevel.At(static_cast<float>(player ? player->Level() : 1));
    // Strong rivals stay hard for beginners: at level 1 the default curve gives 0.4, but a rival
    // of 0.85 still uses 0.75 of his strength.
    if (strength >= 0.8F)
        share = std::max(share, 0.75F);
    else if (strength > 0.7F)
        share = std::max(share, 0.5F);
    equipment = std::clamp(equipment * share, 0.0F, 1.0F);
    training = std::clamp(training * share, 0.0F, 1.0F);

    // Id 10 with strength 0.6 at level 5 has training 0.57 * 0.65 = 0.3705, so power is 0.3705 *
    // 1.1 + 0.05, about 0.46.
    rival_power = training * (even ? 1.1F : 0.9F) - (isDivisible(4) ? 0.1F : 0) + (isDivisible(5) ? 0.05F : 0) +
                  (isDivisible(7) ? 0.1F : 0);
    rival_technique = training * (even ? 0.9F : 1.1F) - (isDivisible(5) ? 0.05F : 0);
    rival_fk = equipment * 1.05F + (isDivisible(4) ? 0.1F : 0) - (isDivisible(7) ? 0.1F : 0);
    rival_vision = equipment * 0.95F;
    rival_power = std::clamp(rival_power, 0.05F, 0.99F);
    rival_technique = std::clamp(rival_technique, 0.05F, 0.99F);
    rival_fk = std::clamp(rival_fk, 0.05F, 0.98F);
    rival_vision = std::clamp(rival_vision, 0.05F, 0.97F);
}

static int Rounded(float value) { return static_cast<int>(std::nearbyint(static_cast<double>(value))); }

std::array<int, 2> DifficultyMNG::CalculateResult(float team1Power, float team2Power) {
    using engine::Random;
    const DifficultyMNG* instance = Instance();
    const float ratio = GetRatio(team1Power, team2Power);
    const float difference = (instance ? instance->curveGoalsDiff : DefaultGoalsDiff()).At(std::abs(ratio));

    // The upper bound of Random::Int is exclusive. A difference of 3.35 rounds 4.19 to 4, so this
    // gives 1 to 3 plus 0 or 1.
    int most = Random::Int(1, Rounded(difference * 1.25F)) + Random::Int(0, 2);
    // May fall below 0, as with 1 - 3.35; the clamp at the end of the method mends that.
    int least = Rounded(static_cast<float>(most) - difference);
    if (most == least) ++most;
    if (most < least) {
        most = least;
        --least;
    }

    const auto draw = [&] {
        const int goals = Random::Int(1, Rounded(difference));
        return std::array{goals, goals};
    };
    // Luck helps the weaker side: {weaker, stronger}.
    const auto surprise = [&]() -> std::array<int, 2> {
        const float luck = Random::Real(0, 100);
        if (luck < 50) return draw();
        if (luck <= 65) return {0, Random::Int(1, 3)};
        return {Random::Int(2, most), 1};
    };
    const auto decide = [&]() -> std::array<int, 2> {
        const float chance = ratio * 50 + 50;  // of team 1
        // Only nearly equal sides get this extra draw, one time in four.
        if (chance > 43 && chance < 55 && Random::Real(0, 100) > 75) return draw();
        const bool lucky = Random::Real(0, 100) < chance;
        // The favourite won the roll, so the normal score stands. At exactly 50 either side counts
        // as favourite.
        if (lucky && chance >= 50) return {most, least};
        if (!lucky && chance <= 50) return {least, most};
        const auto [weaker, stronger] = surprise();
        // The surprise score lists the weaker side first, and here the lucky side is the weaker
        // one, so it is turned round when that is team 2.
        return lucky ? std::array{weaker, stronger} : std::array{stronger, weaker};
    };
    std::array<int, 2> goals = decide();
    for (int& side : goals) side = std::clamp(side, 0, 6);
    return goals;
}

}  // namespace kickvane

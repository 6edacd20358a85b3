#include "game/career/Achievements/Achievement.h"

#include <algorithm>
#include <array>

#include "engine/core/EnumNames.h"
#include "engine/core/Log.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

namespace {

// What the enumeration's member of this name has for a number; -1 when there is none.
template <typename Enum>
int NumberOf(const std::string& name) {
    const auto member = engine::EnumNamed<Enum>(name);
    return member ? static_cast<int>(*member) : -1;
}

int CurrentYear() {
    const Temporada* season = CompetitionManager::Required().TemporadaActual();
    return season ? season->AñoActual() : 0;
}

bool HasWon(TipoCompeticion type) { return DataManager::Required().HasWonCompetition(CurrentYear(), type); }

// What happens at one moment instead of being measured; it is asked at that moment only.
std::optional<bool> HasHappened(AchievementTypes type, int parameter) {
    DataManager& data = DataManager::Required();
    using enum AchievementTypes;
    switch (type) {
        case CompetitionWin:
            return HasWon(static_cast<TipoCompeticion>(parameter));
        case SelectionSummon:
            return PlayerMNG::Required().ConvocadoSeleccion();
        case Invictus:
            return data.CurrentSeasonStats().MatchesLost == 0;
        case Triplete:
            return HasWon(TipoCompeticion::Liga) && HasWon(TipoCompeticion::FaseEliminatoriaInternacionalClubs) &&
                   HasWon(TipoCompeticion::FaseEliminatoriaNacional);
        case POTY: {
            const auto* awards = data.PlayerAwards().Find(CurrentYear());
            return awards && std::ranges::find(*awards, static_cast<PlayerAward>(parameter)) != awards->end();
        }
        case TeamAscension:
        case AgentPurchase:
        case TrainerPurchase:
            return true;
        default:
            return std::nullopt;
    }
}

}  // namespace

Achievement::Achievement(Definition definition, AchievementTypes type, int parameter)
    : m_definition(std::move(definition)), m_type(type), m_parameter(parameter) {
    m_progress.ID = ID();
}

std::unique_ptr<Achievement> Achievement::NewAchievement(Definition definition) {
    const auto type = engine::EnumNamed<AchievementTypes>(definition.Type);
    int parameter = 0;
    using enum AchievementTypes;
    if (type == CompetitionWin) parameter = NumberOf<TipoCompeticion>(definition.ExtraParam);
    if (type == LuxuryPurchase) parameter = NumberOf<LuxuryType>(definition.ExtraParam);
    if (type == POTY) parameter = NumberOf<PlayerAward>(definition.ExtraParam);
    const auto steps = static_cast<std::size_t>(std::max(1, definition.MaxSteps));
    const bool complete = std::ranges::all_of(
        std::array{definition.Steps.size(), definition.ExpReward.size(), definition.CoinReward.size(),
                   definition.EnergyReward.size(), definition.GemsReward.size()},
        [&](std::size_t size) { return size >= steps; });
    if (!type || parameter < 0 || !complete) {
        engine::LogError("Achievement {} ({} '{}') is left out: its kind is unknown or steps are missing",
                         definition.ID, definition.Type, definition.ExtraParam);
        return nullptr;
    }
    return std::unique_ptr<Achievement>(new Achievement(std::move(definition), *type, parameter));
}

void Achievement::SetProgress(AchievementProgress progress) {
    progress.ID = ID();
    // Past the end of a list that was longer once, only a reward that waits is left.
    if (progress.CurrentStep >= MaxSteps()) progress.Finished = !progress.Completed;
    progress.CurrentStep = std::clamp(progress.CurrentStep, 0, MaxSteps() - 1);
    m_progress = progress;
}

// --- what is measured

int Achievement::CurrentValue() const {
    DataManager& data = DataManager::Required();
    const Statistics& club = data.ClubCareerStats();
    const EntrenamientoMNG& training = EntrenamientoMNG::Required();
    using enum AchievementTypes;
    switch (m_type) {
        case Goals:
            return data.CareerTotal(&Statistics::Goals);  // of the others only those for his clubs count
        case Assists:
            return club.Assists;
        case Hattrick:
            return club.Hattricks;
        case Starman:
            return club.Starman;
        case LuxuryPurchase:
            return static_cast<int>(
                LujoMNG::Required().GetOwnedLuxuryByType(static_cast<LuxuryType>(m_parameter)).size());
        case TrainingStars: {
            constexpr std::array Skills{"Power", "Technique", "FreeKick", "Vision"};
            const auto skill = std::ranges::find(Skills, ExtraParam());
            return skill == Skills.end() ? 0 : training.GetTotalStars(static_cast<int>(skill - Skills.begin()));
        }
        case SocialMaxed: {
            const int liked = RelacionesMNG::Required().ShownPercent(ExtraParam());
            // The call-up alone makes everybody there like him; those whom he has met count.
            constexpr int MetInAMatch = 10;
            return Contains(RelacionesMNG::KeysOf(true), ExtraParam())
                       ? std::min(liked, MetInAMatch * data.NationCareerStats().Matches)
                       : liked;
        }
        case TransferValue:
            return ProgressionMNG::Required().CalculatePlayerValue();
        case SponsorCount:
            return PatrocinadoresMNG::Required().getTotalDesbloqueados();
        case CompetitionWin:
        case SelectionSummon:
        case Invictus:
        case Triplete:
        case TeamAscension:
        case POTY:
        case AgentPurchase:
        case TrainerPurchase:
            break;  // it happens
    }
    return 0;
}

int Achievement::CurrentObjective() const {
    if (m_type == AchievementTypes::LuxuryPurchase)
        return static_cast<int>(ShopMNG::Required().GetLuxuryByType(static_cast<LuxuryType>(m_parameter)).size());
    return m_definition.Steps[static_cast<std::size_t>(CurrentStep())];
}

bool Achievement::CheckCompletion() const {
    if (Finished() || Completed()) return false;
    return HasHappened(m_type, m_parameter).value_or(CurrentValue() >= CurrentObjective());
}

// --- texts

std::string Achievement::GetName() const {
    const int objective = CurrentObjective();
    using enum AchievementTypes;
    const bool hasSingular = m_type == Hattrick || m_type == Starman || m_type == SponsorCount;
    if (objective == 1 && hasSingular) return engine::Localization::Get(m_definition.Description + "1");
    return engine::Localized(m_definition.Description, engine::LocalizedNumber(objective));
}

std::string Achievement::GetProgressText() const {
    const int objective = CurrentObjective();
    return objective < 1 ? std::string()
                         : engine::format("{} / {}", engine::LocalizedNumber(std::min(CurrentValue(), objective)),
                                          engine::LocalizedNumber(objective));
}

// --- steps

int Achievement::RewardIn(const std::vector<float>& rewards) const {
    return static_cast<int>(rewards[static_cast<std::size_t>(CurrentStep())]);
}

void Achievement::StepAdvance() {
    m_progress.Completed = m_progress.Collected = m_progress.Untold = false;
    if (CurrentStep() < MaxSteps() - 1)
        ++m_progress.CurrentStep;
    else
        m_progress.Finished = true;
}

bool LogroComparer::operator()(const Achievement* a, const Achievement* b) const {
    const auto rank = [](const Achievement* one) { return one->Finished() ? 0 : one->Completed() ? 2 : 1; };
    return rank(a) != rank(b) ? rank(a) > rank(b) : a->Type() < b->Type();
}

}  // namespace kickvane

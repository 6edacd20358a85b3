#include <algorithm>

#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/Clasificacion.h"
#include "game/career/World/Equipo.h"
#include "game/system/Basics/RMath.h"

namespace kickvane {

namespace {

// All competitions of the season in which he takes part.
std::vector<const CompetitionsGroup*> HisCompetitions() {
    std::vector<const CompetitionsGroup*> groups;
    if (const Temporada* season = CurrentSeason())
        for (const auto& [id, group] : season->CompetitionGroups())
            if (group->PlayerParticipates()) groups.push_back(group.get());
    return groups;
}

}  // namespace

float ProgressionMNG::TransferScore() const { return GetScore(PlayerMNG::Required().EquipoID()); }

float ProgressionMNG::GetScore(int club) const {
    const EquipoBase* team = DataManager::Required().FindEquipo(club);
    const int level = PlayerMNG::Required().Level();
    const float score = 0.9F * static_cast<float>(team ? team->Fuerza() : 0) + ClassificationScore(club) +
                        TitularityScore() + EffectivityScore();
    const float least = level <= 9 ? OvValues::MIN_PLAYER_SCORE : OvValues::MIN_PLAYER_10_SCORE;
    const float most = m_maxTeamByLevel.IsEmpty() ? 95 : m_maxTeamByLevel.At(static_cast<float>(level));
    return std::max(least, std::min(score, most));
}

float ProgressionMNG::ClassificationScore(int club) {
    const PlayerMNG& player = PlayerMNG::Required();
    float sum = 0;
    int count = 0;
    for (const CompetitionsGroup* group : HisCompetitions()) {
        if (group->CompetitionGroupType() == CompetitionsGroup::GroupType::League) {
            for (const int id : group->CompetitionPhases()) {
                const CompeticionBase& phase = DataManager::Required().GetCompeticion(id);
                const Clasificacion* table = phase.IsLiga() ? phase.TablaDe(player.EquipoID()) : nullptr;
                if (!table) continue;
                const int position = table->GetClasificationPosition(player.EquipoID());
                const auto teams = static_cast<float>(table->DatosClasificacion().size());
                sum += RMath::Remap(static_cast<float>(position), teams, 1, -10, 10);
                if (position >= 1 && position <= 3)
                    sum += std::array{10.0F, 5.0F, 3.0F}[static_cast<std::size_t>(position - 1)];
                ++count;
                break;
            }
            continue;
        }
        const bool national = group->IsCompetitionOfNations();
        const int matches = group->Statistics().Matches;
        if (matches < 1 || (national && !player.ConvocadoSeleccion())) continue;
        sum += static_cast<float>(group->CalculateMatchesToFinish(national ? player.NacionID() : club) / matches);
        ++count;
    }
    return count == 0 ? -10 : sum / static_cast<float>(count);
}

float ProgressionMNG::EffectivityScore() {
    float goals = 0, assists = 0;
    int count = 0;
    for (const CompetitionsGroup* group : HisCompetitions()) {
        const CompetitionStatistics& statistics = group->Statistics();
        const int played = statistics.StartingMatches + statistics.SubstituteMatches;
        if (played < 1) continue;
        goals += static_cast<float>(statistics.Goals) / static_cast<float>(played);
        assists += static_cast<float>(statistics.Assists) / static_cast<float>(played);
        ++count;
    }
    const float average = count == 0 ? 0 : (2 * goals + assists) / 3 / static_cast<float>(count);
    if (average >= 0.5F) return std::clamp((average - 0.5F) / 1.5F * 4 + 1, 1.0F, 5.0F);
    return std::clamp(average / 0.49F * 5 - 5, -5.0F, 0.0F);
}

float ProgressionMNG::TitularityScore() {
    float shares = 0;
    int count = 0;
    for (const CompetitionsGroup* group : HisCompetitions()) {
        const CompetitionStatistics& statistics = group->Statistics();
        if (group->IsCompetitionOfNations() || statistics.Matches < 1) continue;
        shares += static_cast<float>(statistics.StartingMatches) / static_cast<float>(statistics.Matches);
        ++count;
    }
    return count == 0 ? -5 : RMath::Remap(shares / static_cast<float>(count), 0, 1, -5, 5);
}

std::vector<std::shared_ptr<Equipo>> ProgressionMNG::FindTeams(float score, bool midSeason) {
    std::vector<std::shared_ptr<Equipo>> interested;
    const DataManager& data = DataManager::Required();
    const PlayerMNG& player = PlayerMNG::Required();
    score = std::clamp(score, 15.0F, 95.0F);
    const float least = score - (midSeason ? 10.0F : 15.0F), most = score + (midSeason ? 5.0F : 10.0F);
    const auto* own = dynamic_cast<const Equipo*>(data.FindEquipo(player.EquipoID()));
    for (const auto& [id, team] : data.Equipos()) {
        const auto club = std::dynamic_pointer_cast<Equipo>(team);
        if (!club || id == player.EquipoID()) continue;
        const auto strength = static_cast<float>(club->Fuerza());
        if (strength < least || strength > most) continue;
        if (midSeason && (!own || club->NacionID() != own->NacionID())) continue;
        interested.push_back(club);
    }
    return interested;
}

}  // namespace kickvane

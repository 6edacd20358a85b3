/*
 * Turns match results into what follows from them in a career: the interest of clubs, call-ups,
 * awards, market value and contract. Loading a profile resets the season flags and hooks the
 * handlers to the current season's events. Those handlers note the latest result in members, which
 * the season end then writes to the settings. GetScore joins club strength with three parts drawn
 * from competition statistics, and FindTeams turns such a score into a list of clubs and a table
 * of their wages. Other managers are fetched through Instance at the time of the call.
 */
#include "game/Career/ProgressionMNG.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/storage/Json.h"
#include "engine/storage/Settings.h"
#include "game/Career/CareerFile.h"
#include "game/Career/PlayerMNG.h"
#include "game/Career/RelacionesMNG.h"
#include "game/CompetitionSystem/Clasificacion.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/Equipo.h"
#include "game/CompetitionSystem/Liga.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Framework/OvGameManager.h"
#include "game/Persistence/PlayerPrefKeys.h"
#include "game/Persistence/ProfileManager.h"
#include "game/Shop/ShopMNG.h"
#include "game/Training/HabilidadesMNG.h"
#include "game/World/DataManager.h"
#include "game/World/JsonSerializer.h"
#include "game/World/OvValues.h"

namespace kickvane {

using engine::Settings;
using GroupType = CompetitionsGroup::GroupType;

namespace {

// Shared by SaveContractData and LoadContractData, so both work on the same record.
const CareerFile ContractFile("Contract");

// Null without a CompetitionManager, so a caller that gets a season also knows that the manager is
// there.
Temporada* CurrentSeason() {
    const CompetitionManager* competitions = CompetitionManager::Instance();
    return competitions ? competitions->TemporadaActual() : nullptr;
}

// All competitions of the season in which he takes part.
std::vector<const CompetitionsGroup*> HisCompetitions() {
    // The pointers still belong to the season's groups and are meant for use at once, not for
    // keeping. Without a season the list is empty, and the three parts of the score fall to -10,
    // -5 and -5.
    std::vector<const CompetitionsGroup*> groups;
    if (const Temporada* season = CurrentSeason())
        for (const auto& [id, group] : season->CompetitionGroups())
            if (group->PlayerParticipates()) groups.push_back(group.get());
    return groups;
}

// Linear and not clamped: a value outside the first range lands outside the second. from1 may be
// larger than to1, which turns the direction round, but the two must differ or the division is by
// zero.
float Remap(float value, float from1, float to1, float from2, float to2) {
    return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
}

// Of a season's history and its awards.
bool IsOf(const CompetitionHistory& entry, std::initializer_list<TipoCompeticion> types) {
    // The history keeps the type as a plain int, hence the cast before comparing.
    return std::ranges::any_of(types,
                               [&](TipoCompeticion type) { return entry.CompetitionType == static_cast<int>(type); });
}

}  // namespace

// While this table is empty, GetScore uses 95 as its upper limit.
void ProgressionMNG::DescribeFields(engine::FieldList& fields) { fields("maxTeamByLevel", m_maxTeamByLevel); }

// Both managers must exist by now: a missing one is passed over and not tried again here.
void ProgressionMNG::OnStart() {
    if (ProfileManager* profiles = ProfileManager::Instance())
        profiles->OnProfileLoadedCallback.AddOnce(this, &ProgressionMNG::OnProfileLoaded);
    if (PlayerMNG* player = PlayerMNG::Instance())
        player->OnLevelUpdatedCallback.AddOnce(this, &ProgressionMNG::UpdateContract);
}

void ProgressionMNG::OnProfileLoaded(int) {
    // These members belong to the profile played before; left standing, they would be taken for
    // results of the new one.
    m_endSeason = m_lastCompetitionWon = m_lastCompetitionLost = m_lastMatchMidSeason = false;
    m_newTeam = m_newInNationalTeam = m_changedTeamThisSeason = false;
    // -1 stands for no finished competition yet, and goes to the settings as it is if the season
    // ends without one.
    m_lastCompetitionEnd = -1;
    m_oldTeamName.clear();
    ClearNegotiationData();
    Temporada* season = CurrentSeason();
    if (!season) return;
    // The handlers hang on the season object, so this has to run for the season that belongs to
    // the loaded profile.
    season->OnSeasonFinished.AddOnce(this, &ProgressionMNG::OnSeasonFinished);
    season->OnMidSeason.AddOnce(this, &ProgressionMNG::OnMidSeason);
    season->OnLeagueFinished.AddOnce(this, &ProgressionMNG::OnLeagueFinished);
    season->OnCompetitionWon.AddOnce(this, &ProgressionMNG::OnCompetitionWon);
    season->OnCompetitionLost.AddOnce(this, &ProgressionMNG::OnCompetitionLost);
}

// --- how interesting he is for other clubs

float ProgressionMNG::GetScore(int club) {
    // The three parts stay in members beside the total, so after the call they describe the club
    // that was scored last. A club that isn't found counts with strength 0. For example, strength
    // 70 gives 63, and parts of 8, 2.5 and 1.5 bring it to 75 before the limits.
    const EquipoBase* team = DataManager::Instance() ? DataManager::Instance()->FindEquipo(club) : nullptr;
    const PlayerMNG* player = PlayerMNG::Instance();
    const int level = player ? player->Level() : 1;
    m_classificationScore = ClassificationPart(club);
    m_titularityScore = TitularityPart();
    m_effectivityScore = EffectivityPart();
    const float score = 0.9F * static_cast<float>(team ? team->Fuerza() : 0) + m_classificationScore +
                        m_titularityScore + m_effectivityScore;
    // The lower limit is applied last and wins if the level's upper limit should lie below it. It
    // changes from level 10 on.
    const float least = level <= 9 ? OvValues::MIN_PLAYER_SCORE : OvValues::MIN_PLAYER_10_SCORE;
    const float most = m_maxTeamByLevel.IsEmpty() ? 95 : m_maxTeamByLevel.At(static_cast<float>(level));
    return m_transferScore = std::max(least, std::min(score, most));
}

// Average over the competitions that count, where a league is judged by the table and the others
// by their remaining and played matches. A podium place can lift the result above 10.
float ProgressionMNG::ClassificationPart(int club) const {
    const PlayerMNG* player = PlayerMNG::Instance();
    float sum = 0;
    int count = 0;
    for (const CompetitionsGroup* group : HisCompetitions()) {
        const GroupType type = group->CompetitionGroupType();
        if (type == GroupType::League) {
            for (const int id : group->CompetitionPhases()) {
                const auto* league = dynamic_cast<const Liga*>(DataManager::Instance()->FindCompeticion(id));
                if (!league || !league->JugadorParticipa()) continue;
                const auto teams = static_cast<float>(league->EquiposCompeticion().size());
                // The season can't be null here, since HisCompetitions finds no group without one.
                const int position = CurrentSeason()->GetPositionInCompetition(*league);
                // Last place gives -10 and first place 10. Second of 20 teams gives about 8.9, and
                // the bonus of 5 below makes it about 13.9.
                sum += Remap(static_cast<float>(position), teams, 1, -10, 10);
                if (position >= 1 && position <= 3)
                    sum += std::array{10.0F, 5.0F, 3.0F}[static_cast<std::size_t>(position - 1)];
                ++count;
                // One league phase per group is enough; going on would count the same group more
                // than once.
                break;
            }
            // League groups stop here even if no phase matched, so they never reach the rule for
            // cups.
            continue;
        }
        const bool national = type == GroupType::ContinentalCup || type == GroupType::MundialCup;
        const int matches = group->Statistics().Matches;
        // Keeps the division below from meeting zero. A skipped competition isn't counted either,
        // so it doesn't pull the average down.
        if (matches < 1 || (national && !player->ConvocadoSeleccion())) continue;
        sum += static_cast<float>(group->CalculateMatchesToFinish(national ? player->NacionID() : club) / matches);
        ++count;
    }
    return count == 0 ? -10 : sum / static_cast<float>(count);
}

// Goals weigh twice as much as assists, and each competition counts the same however many matches
// he played in it. With 8 goals and 4 assists in 10 matches of a single competition, the average
// is (1.6 + 0.4) / 3 = 0.67 and the result about 1.4.
float ProgressionMNG::EffectivityPart() const {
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
    // Two separate scales: 0.5 to 2 becomes 1 to 5, and 0 to 0.49 becomes -5 to 0. An average of
    // 0.25 gives about -2.4, and no match played gives -5.
    if (average >= 0.5F) return std::clamp((average - 0.5F) / 1.5F * 4 + 1, 1.0F, 5.0F);
    return std::clamp(average / 0.49F * 5 - 5, -5.0F, 0.0F);
}

// Share of matches started, averaged over club competitions. Starting 15 of 20 is 0.75 and gives
// 2.5; never starting gives -5, as does having no match to judge by.
float ProgressionMNG::TitularityPart() const {
    float shares = 0;
    int count = 0;
    for (const CompetitionsGroup* group : HisCompetitions()) {
        const CompetitionStatistics& statistics = group->Statistics();
        if (group->IsCompetitionOfNations() || statistics.Matches < 1) continue;
        shares += static_cast<float>(statistics.StartingMatches) / static_cast<float>(statistics.Matches);
        ++count;
    }
    return count == 0 ? -5 : Remap(shares / static_cast<float>(count), 0, 1, -5, 5);
}

// Besides the list this refills m_teamsWages, which always belongs to the latest search. The table
// is emptied before the checks, so an early return leaves no wages of an older search behind.
std::vector<Equipo*> ProgressionMNG::FindTeams(float score, bool midSeason) {
    std::vector<Equipo*> interested;
    m_teamsWages.Clear();
    const DataManager* data = DataManager::Instance();
    const PlayerMNG* player = PlayerMNG::Instance();
    if (!data || !player) return interested;
    score = std::clamp(score, 15.0F, 95.0F);
    // The window reaches further down than up and is tighter in mid-season: a score of 70 accepts
    // strengths 55 to 80 at the end of a season, but 60 to 75 in the middle.
    const float least = score - (midSeason ? 10.0F : 15.0F), most = score + (midSeason ? 5.0F : 10.0F);
    const auto* own = dynamic_cast<const Equipo*>(data->FindEquipo(player->EquipoID()));
    const Temporada* season = CurrentSeason();
    for (const auto& [id, team] : data->Equipos()) {
        auto* club = dynamic_cast<Equipo*>(team.get());
        if (!club || id == player->EquipoID()) continue;
        const auto strength = static_cast<float>(club->Fuerza());
        if (strength < least || strength > most) continue;
        // In mid-season only clubs of the same nation as his own come into question, and none at
        // all if his own club isn't found.
        if (midSeason && (!own || club->NacionID() != own->NacionID())) continue;
        // The season knows how a club stands by now.
        if (const auto* current = season && !midSeason ? season->EquiposTemporada().Find(id) : nullptr)
            if (auto* record = dynamic_cast<Equipo*>(current->get())) club = record;
        // The list doesn't own the clubs; the pointers lead into the data manager or the season.
        interested.push_back(club);
        m_teamsWages[id] = Contract::GetBaseSalaryFromTeamId(id);
    }
    return interested;
}

// --- in the middle of a season

void ProgressionMNG::OnMidSeason() {
    // The offer comes with the next visit to the menu.
    if (OvGameManager* game = OvGameManager::Instance())
        game->OnMenuLoadCallback.AddOnce(this, &ProgressionMNG::StartMidSeasonFlow);
}

// Unhooks itself, so that later menu visits don't raise the offer again until the next mid-season
// event.
void ProgressionMNG::StartMidSeasonFlow() {
    OvGameManager::Instance()->OnMenuLoadCallback.Remove(this, &ProgressionMNG::StartMidSeasonFlow);
    m_midSeasonOfferPending = true;
}

// Called by the main navigation when it opens.
void ProgressionMNG::MidSeasonFlow() {
    // Reading and clearing the flag in one step means that one mid-season event leads to one
    // offer, however often the navigation opens.
    if (!std::exchange(m_midSeasonOfferPending, false)) return;
    const PlayerMNG* player = PlayerMNG::Instance();
    const bool anyClub = !FindTeams(GetScore(player->EquipoID()), true).empty();
    // Set before the offer is announced, so an answer that arrives during that call can already
    // clear it.
    m_lastMatchMidSeason = true;
    OnMidSeasonOffer(anyClub);
}

// Only button 1 ends the mid-season state; after another button the flag stays set.
void ProgressionMNG::OnTransferPopUpButton(int button) {
    if (button == 1) m_lastMatchMidSeason = false;
}
void ProgressionMNG::OnNoTeamsInterestedPopupButton(int) { m_lastMatchMidSeason = false; }

// --- results

void ProgressionMNG::OnLeagueFinished(int competition) { m_lastCompetitionEnd = competition; }
void ProgressionMNG::OnCompetitionWon(int competition) {
    m_lastCompetitionEnd = competition;
    m_lastCompetitionWon = true;
}
void ProgressionMNG::OnCompetitionLost(int competition) {
    m_lastCompetitionEnd = competition;
    m_lastCompetitionLost = true;
}

// Writes down whatever the result handlers noted last, so they have to run before this.
void ProgressionMNG::OnSeasonFinished() {
    m_endSeason = true;
    // The last birthday is from 44 to 45; from then on the age stands still.
    if (PlayerMNG* player = PlayerMNG::Instance(); player && player->getAge() <= 44)
        player->UpdateAge(player->getAge() + 1);
    if (HabilidadesMNG* skills = HabilidadesMNG::Instance()) skills->ResetFixturesWithoutTraining();
    // The members are cleared when a profile loads, while these values outlast the session.
    Settings::SetInt(PlayerPrefKeys::IS_END_SEASON_FLOW(), 1);
    Settings::SetInt(PlayerPrefKeys::END_SEASON_LAST_COMPETITION(), m_lastCompetitionEnd);
    Settings::SetInt(PlayerPrefKeys::END_SEASON_WIN(), m_lastCompetitionWon ? 1 : 0);
    Settings::Save();
}

// Judges the current season by its history entries and leaves without any award if there are none.
// The manager needs no check of its own, since a season is found only through it.
void ProgressionMNG::CalculatePlayerAwards() {
    DataManager* data = DataManager::Instance();
    CompetitionManager* competitions = CompetitionManager::Instance();
    const Temporada* season = CurrentSeason();
    const auto* entries = data && season ? data->SeasonsHistory().Find(season->AñoActual()) : nullptr;
    if (!entries) return;

    int leaguePosition = 0, clubGoals = 0, clubAssists = 0, clubMatches = 0, nationalCount = 0;
    float leagueRating = 0, nationalRating = 0;
    bool wonInternational = false;
    using enum TipoCompeticion;
    for (const CompetitionHistory& entry : *entries) {
        if (IsOf(entry, {Liga})) {
            // Without a league entry both values stay 0, and the rating then rules out the league
            // award. With several entries the last one counts.
            leaguePosition = entry.CompetitionResult;
            leagueRating = entry.CompetitionStats.AverageScore();
        }
        // Entries of national teams feed only the national rating, so their goals, assists and
        // matches don't help towards the club award.
        if (IsOf(entry, {FaseEliminatoriaInternacionalSelecciones, FaseGruposInternacionalSelecciones,
                         FaseEliminatoriaMundial, FaseGruposMundial})) {
            nationalRating += entry.CompetitionStats.AverageScore();
            ++nationalCount;
        } else {
            clubGoals += entry.CompetitionStats.Goals;
            clubAssists += entry.CompetitionStats.Assists;
            clubMatches += entry.CompetitionStats.Matches;
        }
        // Group phases are left out: only a won knockout phase makes an international title.
        wonInternational |=
            entry.CompetitionWon && IsOf(entry, {FaseEliminatoriaInternacionalClubs,
                                                 FaseEliminatoriaInternacionalSelecciones, FaseEliminatoriaMundial});
    }
    // An average over entries, not matches: ratings of 9 and 8 give 8.5 whatever the number of
    // games behind them.
    if (nationalCount > 0) nationalRating /= static_cast<float>(nationalCount);

    const float rating = data->CurrentSeasonStats().AverageScore();
    const RelacionesMNG* relations = RelacionesMNG::Instance();
    const float fans = relations ? relations->getFansClub() : 0;
    const bool ofClub = rating >= 7 && fans >= 70 && clubGoals + (clubMatches > 0 ? clubAssists / clubMatches : 0) >= 2;
    const auto award = [&](bool earned, PlayerAward kind) {
        if (earned) competitions->AddPlayerAward(kind);
    };
    award(ofClub, PlayerAward::POTY_Club);
    award(rating >= 8 && leaguePosition <= 9 && season->AñoActual() <= 6, PlayerAward::POTY_Young);
    // Builds on the club award, so a change to the conditions of ofClub moves this one too.
    award(leagueRating >= 8 && leaguePosition < 3 && ofClub, PlayerAward::POTY_League);
    award(nationalRating >= 8.5F, PlayerAward::POTY_National);
    award(wonInternational && rating >= 8, PlayerAward::POTY_World);
}

bool ProgressionMNG::CheckNationalTeam() {
    PlayerMNG* player = PlayerMNG::Instance();
    DataManager* data = DataManager::Instance();
    const Temporada* season = CurrentSeason();
    if (!player || !data || !season) return false;
    // A forced call-up skips the conditions below, and also leaves m_newInNationalTeam and the
    // relations as they are.
    if (ForceNationalTeamNextSeason) {
        player->SetConvocadoSeleccion(true);
        return true;
    }
    int points = 0;
    const int year = season->AñoActual();
    const auto* entries = data->SeasonsHistory().Find(year);
    using enum TipoCompeticion;
    if (entries && std::ranges::any_of(*entries, [](const CompetitionHistory& entry) {
            return IsOf(entry, {FaseEliminatoriaInternacionalClubs, FaseGruposInternacionalClubs});
        }))
        points += 2;
    // Reads awards already entered for the year, so it matters whether they were given out before
    // this check.
    if (data->PlayerAwards().Has(year)) ++points;
    if (data->CurrentSeasonStats().AverageScore() >= 7.5F) ++points;
    if (!player->ConvocadoSeleccion()) ++points;

    const EquipoBase* club = data->FindEquipo(player->EquipoID());
    const EquipoBase* nation = data->FindEquipo(player->NacionID());
    // The club must reach 85 percent of the nation's strength: against a nation of 80, a club of
    // 70 passes and one of 65 doesn't.
    const bool strongEnough =
        club && nation && static_cast<float>(club->Fuerza()) >= 0.85F * static_cast<float>(nation->Fuerza());
    m_newInNationalTeam = strongEnough && points >= 5;
    // Written whatever the outcome, so a failed check also withdraws a call-up.
    player->SetConvocadoSeleccion(m_newInNationalTeam);
    if (!m_newInNationalTeam) return false;

    if (RelacionesMNG* relations = RelacionesMNG::Instance())
        for (const char* key : {RelacionesMNG::NAT_COACH, RelacionesMNG::NAT_FANS, RelacionesMNG::NAT_TEAM})
            relations->IncrementarRelacion(key, 50);
    // The key is written once and then kept, so later call-ups leave it alone.
    if (const std::string key = PlayerPrefKeys::FIRST_SELECTION_SUMMON(); !Settings::Has(key)) {
        Settings::SetInt(key, 1);
        Settings::Save();
    }
    return true;
}

bool ProgressionMNG::CheckNationalTeamCompetitions() const {
    const Temporada* season = CurrentSeason();
    return season && std::ranges::any_of(season->CompeticionesTemporada(), [](const auto& entry) {
               return entry.second->IsCompeticionSelecciones() && entry.second->JugadorParticipa();
           });
}

// Average rating times a quality figure times the shop's scale, plus one for each goal and assist.
// With rating 7, skills of 200, level 10 and scale 100, the quality is (50 + 50) / 2 = 50; 120
// goals and assists then make 35,120. The result is 0 if one of the managers is missing.
int ProgressionMNG::CalculatePlayerValue() const {
    DataManager* data = DataManager::Instance();
    const PlayerMNG* player = PlayerMNG::Instance();
    const HabilidadesMNG* skills = HabilidadesMNG::Instance();
    const ShopMNG* shop = ShopMNG::Instance();
    if (!data || !player || !skills || !shop) return 0;
    const Statistics &club = data->ClubCareerStats(), &nation = data->NationCareerStats();
    // At least 1 as divisor, so a career without matches gives a rating of 0.
    const float rating = (club.CumulativeScore + nation.CumulativeScore) /
                         static_cast<float>(std::max(1, club.Matches + nation.Matches));
    const float quality = (skills->GetSkillsWithoutItems() / 4 + static_cast<float>(5 * player->Level())) / 2;
    const int deeds = std::clamp(club.Goals + club.Assists + nation.Goals + nation.Assists, 0, 100'000);
    return engine::RoundToEven(rating * quality * static_cast<float>(shop->CoinsScale()) + static_cast<float>(deeds));
}

// --- contract

void ProgressionMNG::UpdateContract() {
    // Runs on a new level and takes the salary from his present club, so the club must be set
    // before. Saving comes last to catch both the bonuses and the salary.
    const PlayerMNG* player = PlayerMNG::Instance();
    if (!m_contract || !player) return;
    m_contract->UpdateMaxBonuses();
    m_contract->SetBaseSalary(Contract::GetBaseSalaryFromTeamId(player->EquipoID()));
    if (ShopMNG* shop = ShopMNG::Instance()) shop->UpdateItemPricesOnSalaryChange();
    SaveContractData();
}

void ProgressionMNG::SaveContractData() {
    if (m_contract) ContractFile.Save(JsonSerializer::SerializeContract(*m_contract));
}

void ProgressionMNG::LoadContractData() {
    // If no record can be loaded, a starting contract is made and saved at once, so the next load
    // finds one.
    if (ContractFile.Load(CareerFile::Profile(), [this](const engine::Json& record) {
            m_contract = JsonSerializer::DeserializeContract(record);
        }))
        return;
    m_contract = std::make_unique<Contract>();
    m_contract->SetInitContract();
    SaveContractData();
}

// Null for a club without talks so far. The entry can be changed in place, and the pointer is good
// only as long as the entry exists.
TransferNegotiationData* ProgressionMNG::GetNegotiationConditions(int club) { return m_negotiations.Find(club); }

void ProgressionMNG::SaveNegotiationConditions(int club, const TransferNegotiationData& data) {
    // For a known club only the coach's relationship is taken over; the other terms stay as first
    // saved.
    if (TransferNegotiationData* known = m_negotiations.Find(club))
        known->CoachRelationShip = data.CoachRelationShip;
    else
        m_negotiations[club] = data;
}

ENGINE_COMPONENT(ProgressionMNG);

}  // namespace kickvane

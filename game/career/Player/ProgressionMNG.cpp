#include "game/career/Player/ProgressionMNG.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/storage/Settings.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/World/JsonSerializer.h"
#include "game/career/World/TeamNames.h"
#include "game/system/Saving/SeasonKeys.h"

namespace kickvane {

using namespace engine;

namespace {

const CareerFile ContractFile("Contract");

void KeepFlag(const std::string& key, bool flag) {
    if (flag)
        Settings::SetInt(key, 1);
    else
        Settings::Delete(key);
}

// Of a season's history and its awards.
bool IsOf(const CompetitionHistory& entry, std::initializer_list<TipoCompeticion> types) {
    return std::ranges::any_of(types,
                               [&](TipoCompeticion type) { return entry.CompetitionType == static_cast<int>(type); });
}

}  // namespace

void ProgressionMNG::DescribeFields(FieldList& fields) { fields("maxTeamByLevel", m_maxTeamByLevel); }

void ProgressionMNG::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &ProgressionMNG::OnProfileLoaded);
    PlayerMNG::Required().OnLevelUpdatedCallback.AddOnce(this, &ProgressionMNG::UpdateContract);
}

void ProgressionMNG::OnProfileLoaded(int) {
    m_changedTeamThisSeason = false;
    LoadNegotiations();
    Temporada* season = CurrentSeason();
    if (!season) return;
    season->OnSeasonFinished.AddOnce(this, &ProgressionMNG::OnSeasonFinished);
    season->OnMidSeason.AddOnce(this, &ProgressionMNG::OnMidSeason);
    season->OnLeagueFinished.AddOnce(this, &ProgressionMNG::OnLeagueFinished);
    season->OnPhaseCompleted.AddOnce(this, &ProgressionMNG::OnPhaseCompleted);
    season->OnCompetitionWon.AddOnce(this, &ProgressionMNG::OnCompetitionWon);
    season->OnCompetitionLost.AddOnce(this, &ProgressionMNG::OnCompetitionLost);
}

bool ProgressionMNG::IsEndSeason() { return CurrentSeason() && CurrentSeason()->TemporadaJugadorFinalizada(); }

// --- in the middle of a season

bool ProgressionMNG::LastMatchMidSeason() const { return Settings::Has(PlayerPrefKeys::MID_SEASON_OFFER()); }

void ProgressionMNG::SetLastMatchMidSeason(bool offered) { KeepFlag(PlayerPrefKeys::MID_SEASON_OFFER(), offered); }

bool ProgressionMNG::NewTeam() const { return Settings::Has(PlayerPrefKeys::NEW_TEAM()); }

void ProgressionMNG::SetNewTeam(bool accepted) { KeepFlag(PlayerPrefKeys::NEW_TEAM(), accepted); }

// Once he has left a country, the season no longer holds its clubs.
std::string ProgressionMNG::OldTeamName() const {
    return TeamNames::OfClub(Settings::GetInt(PlayerPrefKeys::BACKEND_OLDTEAM()));
}

void ProgressionMNG::OnMidSeason() { SetLastMatchMidSeason(true); }

void ProgressionMNG::OnTransferAnswered(bool goes) {
    SetLastMatchMidSeason(false);
    SetNewTeam(goes);
    ClearNegotiationData();
}

// --- results

// He goes on to the next one. An end that he hasn't heard of comes first.
void ProgressionMNG::OnPhaseCompleted(int competition) {
    if (NextEndPage() == EndPage::None) SetLastMatchCompetitionEnd(competition);
}

void ProgressionMNG::OnSeasonFinished() {
    if (PlayerMNG& player = PlayerMNG::Required(); player.getAge() <= 44) player.UpdateAge(player.getAge() + 1);

    Settings::SetInt(PlayerPrefKeys::IS_END_SEASON_FLOW(), 1);
    Settings::SetInt(PlayerPrefKeys::END_SEASON_WIN(), LastMatchCompetitionWon() ? 1 : 0);
}

void ProgressionMNG::OnSeasonLeft() {
    GiveSeasonHonours();  // unless he has seen them
    HabilidadesMNG::Required().ResetFixturesWithoutTraining();
}

void ProgressionMNG::OnSeasonBegun() {
    m_changedTeamThisSeason = false;
    Settings::SetInt(PlayerPrefKeys::IS_END_SEASON_FLOW(), 0);
    SetNextEndPage(EndPage::None);
    SetLastMatchMidSeason(false);
}

// --- what he is told at the end

int ProgressionMNG::EndedCompetition() const { return Settings::GetInt(PlayerPrefKeys::END_SEASON_LAST_COMPETITION()); }

int ProgressionMNG::LastMatchCompetitionEnd() const {
    return NextEndPage() == EndPage::Result ? EndedCompetition() : -1;
}

// None after a phase that he has got through.
static const CompetitionHistory* LastEnd() {
    const int competition = ProgressionMNG::Required().LastMatchCompetitionEnd();
    return CurrentSeason() ? DataManager::Required().EndOf(competition, CurrentSeason()->AñoActual()) : nullptr;
}

bool ProgressionMNG::LastMatchCompetitionWon() const {
    const CompetitionHistory* end = LastEnd();
    return end && end->CompetitionWon;
}

bool ProgressionMNG::LastMatchCompetitionLost() const {
    const CompetitionHistory* end = LastEnd();
    return end && !end->CompetitionWon && !IsOf(*end, {TipoCompeticion::Liga});
}

void ProgressionMNG::SetLastMatchCompetitionEnd(int competition) {
    Settings::SetInt(PlayerPrefKeys::END_SEASON_LAST_COMPETITION(), competition);
    SetNextEndPage(competition == -1 ? EndPage::None : EndPage::Result);
}

void ProgressionMNG::SetNextEndPage(EndPage page) {
    Settings::SetInt(PlayerPrefKeys::END_PAGE(), static_cast<int>(page));
}

ProgressionMNG::EndPage ProgressionMNG::NextEndPage() const {
    using enum EndPage;
    // Careers that were closed at a season's end before there was this key begin with its first page.
    const bool isSeasonUntold = Settings::GetInt(PlayerPrefKeys::IS_END_SEASON_FLOW()) == 1;
    const auto page = static_cast<EndPage>(
        Settings::GetInt(PlayerPrefKeys::END_PAGE(), static_cast<int>(isSeasonUntold ? Result : None)));
    if ((page == Result || page == Review) && DataManager::Required().FindCompeticion(EndedCompetition())) return page;
    return !IsEndSeason() ? None : isSeasonUntold || page == Awards ? Awards : Transfers;
}

void ProgressionMNG::GiveSeasonHonours() {
    if (Settings::GetInt(PlayerPrefKeys::IS_END_SEASON_FLOW()) == 0) return;
    const Files::Together together;
    Settings::SetInt(PlayerPrefKeys::IS_END_SEASON_FLOW(), 0);
    SetNextEndPage(EndPage::Awards);
    CalculatePlayerAwards();
    CheckNationalTeam();
    ProfileManager::Required().UpdateSelectedProfile();
}

void ProgressionMNG::CalculatePlayerAwards() {
    DataManager& data = DataManager::Required();
    const Temporada* season = CurrentSeason();
    const auto* entries = season ? data.SeasonsHistory().Find(season->AñoActual()) : nullptr;
    if (!entries) return;

    int leaguePosition = 0, clubGoals = 0, clubAssists = 0, clubMatches = 0, nationalCount = 0;
    float leagueRating = 0, nationalRating = 0;
    bool wonInternational = false;
    using enum TipoCompeticion;
    for (const CompetitionHistory& entry : *entries) {
        if (IsOf(entry, {Liga})) {
            leaguePosition = entry.CompetitionResult;
            leagueRating = entry.CompetitionStats.AverageScore();
        }
        if (IsOf(entry, {FaseEliminatoriaInternacionalSelecciones, FaseGruposInternacionalSelecciones,
                         FaseEliminatoriaMundial, FaseGruposMundial})) {
            nationalRating += entry.CompetitionStats.AverageScore();
            ++nationalCount;
        } else {
            clubGoals += entry.CompetitionStats.Goals;
            clubAssists += entry.CompetitionStats.Assists;
            clubMatches += entry.CompetitionStats.Matches;
        }
        wonInternational |=
            entry.CompetitionWon && IsOf(entry, {FaseEliminatoriaInternacionalClubs,
                                                 FaseEliminatoriaInternacionalSelecciones, FaseEliminatoriaMundial});
    }
    if (nationalCount > 0) nationalRating /= static_cast<float>(nationalCount);

    const float rating = data.CurrentSeasonStats().AverageScore();
    const float fans = RelacionesMNG::Required().getFansClub();
    const auto award = [](PlayerAward kind, float rated, bool hasTheRest) {
        const bool isEarned = rated >= FactsOfAwards[kind].leastRating && hasTheRest;
        if (isEarned) CompetitionManager::Required().AddPlayerAward(kind);
        return isEarned;
    };
    using enum PlayerAward;
    const bool ofClub =
        award(POTY_Club, rating, fans >= 70 && clubGoals + (clubMatches > 0 ? clubAssists / clubMatches : 0) >= 2);
    award(POTY_Young, rating, leaguePosition <= 9 && season->AñoActual() <= 6);
    award(POTY_League, leagueRating, leaguePosition < 3 && ofClub);
    award(POTY_National, nationalRating, true);
    award(POTY_World, rating, wonInternational);
}

bool ProgressionMNG::NewInNationalTeam() const { return Settings::Has(PlayerPrefKeys::NEW_IN_NATIONAL_TEAM()); }

void ProgressionMNG::SetNewInNationalTeam(bool called) { KeepFlag(PlayerPrefKeys::NEW_IN_NATIONAL_TEAM(), called); }

bool ProgressionMNG::CheckNationalTeam() {
    PlayerMNG& player = PlayerMNG::Required();
    DataManager& data = DataManager::Required();
    const Temporada* season = CurrentSeason();
    if (!season) return false;
    if (ForceNationalTeamNextSeason) {
        player.SetConvocadoSeleccion(true);
        return true;
    }
    int points = 0;
    const int year = season->AñoActual();
    const auto* entries = data.SeasonsHistory().Find(year);
    using enum TipoCompeticion;
    if (entries && std::ranges::any_of(*entries, [](const CompetitionHistory& entry) {
            return IsOf(entry, {FaseEliminatoriaInternacionalClubs, FaseGruposInternacionalClubs});
        }))
        points += 2;
    if (data.PlayerAwards().Has(year)) ++points;
    if (data.CurrentSeasonStats().AverageScore() >= 7.5F) ++points;
    if (!player.ConvocadoSeleccion()) ++points;

    const EquipoBase* club = data.FindEquipo(player.EquipoID());
    const EquipoBase* nation = data.FindEquipo(player.NacionID());
    const bool strongEnough =
        club && nation && static_cast<float>(club->Fuerza()) >= 0.85F * static_cast<float>(nation->Fuerza());
    const bool isCalledUp = strongEnough && points >= 5;
    SetNewInNationalTeam(isCalledUp);
    player.SetConvocadoSeleccion(isCalledUp);
    if (!isCalledUp) return false;

    for (const char* key : RelacionesMNG::KeysOf(true)) RelacionesMNG::Required().IncrementarRelacion(key, 50);
    if (const std::string key = PlayerPrefKeys::FIRST_SELECTION_SUMMON(); !Settings::Has(key)) Settings::SetInt(key, 1);
    return true;
}

bool ProgressionMNG::CheckNationalTeamCompetitions() const {
    const Temporada* season = CurrentSeason();
    return season && std::ranges::any_of(season->CompeticionesTemporada(), [](const auto& entry) {
               return entry.second->IsCompeticionSelecciones() && entry.second->JugadorParticipa();
           });
}

int ProgressionMNG::CalculatePlayerValue() const {
    DataManager& data = DataManager::Required();
    const Statistics &club = data.ClubCareerStats(), &nation = data.NationCareerStats();
    const float rating = (club.CumulativeScore + nation.CumulativeScore) /
                         static_cast<float>(std::max(1, club.Matches + nation.Matches));
    const float quality = (HabilidadesMNG::Required().GetSkillsWithoutItems() / 4 +
                           static_cast<float>(5 * PlayerMNG::Required().Level())) /
                          2;
    const int deeds = std::clamp(club.Goals + club.Assists + nation.Goals + nation.Assists, 0, 100'000);
    return RoundToEven(rating * quality * static_cast<float>(ShopMNG::Required().CoinsScale()) +
                       static_cast<float>(deeds));
}

// --- contract

void ProgressionMNG::UpdateContract() {
    if (!m_contract) return;
    m_contract->SetBaseSalary(Contract::GetBaseSalaryFromTeamId(PlayerMNG::Required().EquipoID()));
    ShopMNG::Required().UpdateItemPricesOnSalaryChange();
    SaveContractData();
}

void ProgressionMNG::SaveContractData() {
    if (m_contract) ContractFile.Save(JsonSerializer::SerializeContract(*m_contract));
}

void ProgressionMNG::LoadContractData() {
    if (ContractFile.Load(CareerFile::Profile(),
                          [this](const Json& record) { m_contract = JsonSerializer::DeserializeContract(record); }))
        return;
    m_contract = std::make_unique<Contract>();
    m_contract->SetInitContract();
    SaveContractData();
}

TransferNegotiationData* ProgressionMNG::GetNegotiationConditions(int club) { return m_negotiations.Find(club); }

void ProgressionMNG::SaveNegotiationConditions(int club, const TransferNegotiationData& data) {
    TransferNegotiationData* known = m_negotiations.Find(club);
    const int retries = known ? known->Retries : data.Retries;
    m_negotiations[club] = data;
    m_negotiations[club].Retries = retries;
    SaveNegotiations();
}

void ProgressionMNG::ClearNegotiationData() {
    m_negotiations.Clear();
    SaveNegotiations();
}

void ProgressionMNG::SaveNegotiations() const {
    std::string text;
    for (const auto& [club, talks] : m_negotiations)
        text += format("{},{},{},{},{},{};", club, talks.CoachRelationShip, talks.Retries, talks.Agreed.salary,
                       talks.Agreed.goals, talks.Agreed.assists);
    if (text.empty())
        Settings::Delete(PlayerPrefKeys::TRANSFER_TALKS());
    else
        Settings::SetText(PlayerPrefKeys::TRANSFER_TALKS(), text);
}

void ProgressionMNG::LoadNegotiations() {
    m_negotiations.Clear();
    for (const std::string& row : Split(Settings::GetText(PlayerPrefKeys::TRANSFER_TALKS()), ';')) {
        const auto values = Split(row, ',');
        if (values.size() != 6) continue;
        const auto value = [&](std::size_t place) { return ToInt(values[place]); };
        m_negotiations[value(0)] = {.CoachRelationShip = std::clamp(value(1), 0, 100),
                                    .Retries = value(2),
                                    .Agreed = {value(3), value(4), value(5)}};
    }
}

ENGINE_LASTING(ProgressionMNG);

}  // namespace kickvane

#include "game/career/Relations/RelacionesMNG.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/storage/Json.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

namespace {

const CareerFile RelationsFile("Relaciones", SaveFile::End::Nothing);

constexpr std::array Keys{RelacionesMNG::COACH,    RelacionesMNG::TEAM,      RelacionesMNG::FANS,
                          RelacionesMNG::SPONSORS, RelacionesMNG::NAT_COACH, RelacionesMNG::NAT_TEAM,
                          RelacionesMNG::NAT_FANS};

// Without a next match the last one counts.
bool NextMatchIsNational() { return NextCompetition() ? IsNextForNation() : PartidoMNG::Required().IsForNation(); }

}  // namespace

RelacionesMNG::RelacionesMNG() : m_cardPlays(OvValues::MAX_CARDS_PLAYS) {}

void RelacionesMNG::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &RelacionesMNG::LoadData);
}

int RelacionesMNG::PlaceOf(std::string_view key) { return IndexOf(Keys, key); }

engine::Event<>& RelacionesMNG::EventOf(int place) {
    engine::Event<>* const events[] = {
        &OnCoachRelationUpdatedCallback,          &OnTeamRelationUpdatedCallback,
        &OnFansRelationUpdatedCallback,           &OnSponsorsRelationUpdatedCallback,
        &OnSelectionCoachRelationUpdatedCallback, &OnSelectionTeamRelationUpdatedCallback,
        &OnSelectionFansRelationUpdatedCallback};
    return *events[place];
}

// --- views

float RelacionesMNG::getValue(std::string_view key) const {
    const int place = PlaceOf(key);
    return place < 0 ? 0 : m_values[static_cast<std::size_t>(place)];
}

float RelacionesMNG::WithoutBonus(int place) const {
    return std::clamp(m_values[static_cast<std::size_t>(place)], 0.0F, static_cast<float>(OvValues::MAX_BASE_RELATION));
}

float RelacionesMNG::WithBonus(int place) const {
    if (place >= NationalCoach && !(PlayerMNG::Required().ConvocadoSeleccion())) return 0;
    const LujoMNG& luxury = LujoMNG::Required();
    int bonus = 0;
    if ((place == Coach || place == NationalCoach)) bonus = luxury.GetCoachBonus();
    if ((place == Team || place == NationalTeam)) bonus = luxury.GetTeamBonus();
    if ((place == FansPlace || place == NationalFans)) bonus = luxury.GetFansBonus();
    return WithoutBonus(place) + static_cast<float>(bonus);
}

float RelacionesMNG::getRelacionByName(std::string_view key) const {
    const int place = PlaceOf(key);
    if (place < 0) return 0;
    return place == Sponsors ? getPatrocinadores() : WithBonus(place);
}

// Nothing is left only when no sponsor is: those who still pay can be won back.
float RelacionesMNG::LeastOf(int place) {
    return place == Sponsors && PatrocinadoresMNG::Required().getTotalDesbloqueados() > 0 ? 1 : 0;
}

float RelacionesMNG::MostOf(int place) {
    return place == Sponsors ? 100 : static_cast<float>(OvValues::MAX_BASE_RELATION);
}

float RelacionesMNG::GetRelationWithoutBonusByName(std::string_view key) const {
    return 100.0F / MostOf(PlaceOf(key)) * getValue(key);
}

int RelacionesMNG::ShownPercent(std::string_view key, float value) {
    return static_cast<int>(100.0F / MostOf(PlaceOf(key)) * value);
}

int RelacionesMNG::ShownChange(std::string_view key, float points) const {
    return ShownPercent(key, std::clamp(getValue(key) + points, LeastOf(PlaceOf(key)), MostOf(PlaceOf(key)))) -
           ShownPercent(key);
}

int RelacionesMNG::ShownAverage() const {
    const std::array shown{getEntrenadorName(), getEquipoName(), getFansName(), std::string(SPONSORS)};
    int sum = 0;
    for (const std::string& key : shown) sum += ShownPercent(key);
    return sum / static_cast<int>(shown.size());
}

float RelacionesMNG::getEntrenadorValue() const { return WithBonus(NextMatchIsNational() ? NationalCoach : Coach); }
float RelacionesMNG::getEquipoValue() const { return WithBonus(NextMatchIsNational() ? NationalTeam : Team); }
float RelacionesMNG::getFansValue() const { return WithBonus(NextMatchIsNational() ? NationalFans : FansPlace); }
bool RelacionesMNG::AreFansFedUp() const { return getFansValue() < static_cast<float>(engine::Random::Int(-25, 61)); }

std::string RelacionesMNG::getEntrenadorName() const { return IsNextForNation() ? NAT_COACH : COACH; }
std::string RelacionesMNG::getEquipoName() const { return IsNextForNation() ? NAT_TEAM : TEAM; }
std::string RelacionesMNG::getFansName() const { return IsNextForNation() ? NAT_FANS : FANS; }

int RelacionesMNG::GetPromedioRelaciones() const { return IsNextForNation() ? m_promedioSeleccion : m_promedio; }

std::string RelacionesMNG::GetMaxRelationship() const {
    const std::array<std::pair<float, const char*>, 4> relations{{{getEquipoValue(), TEAM},
                                                                  {getEntrenadorValue(), COACH},
                                                                  {getFansValue(), FANS},
                                                                  {getPatrocinadores(), SPONSORS}}};
    return std::ranges::max_element(relations, {}, [](const auto& one) { return one.first; })->second;
}

bool RelacionesMNG::HasMaxRelationShips() const {
    return IsFull(getEntrenadorName()) && IsFull(getEquipoName()) && IsFull(getFansName()) &&
           (getPatrocinadores() == 0 || IsFull(SPONSORS));
}

bool RelacionesMNG::CouldBeLikedBetter() const {
    const auto areFull = [this](auto... keys) { return (IsFull(keys) && ...); };
    return !HasMaxRelationShips() || !areFull(COACH, TEAM, FANS) ||
           (PlayerMNG::Required().ConvocadoSeleccion() && !areFull(NAT_COACH, NAT_TEAM, NAT_FANS));
}

std::vector<std::string> RelacionesMNG::getListRelacionesEnabled() const {
    std::vector<std::string> keys{COACH, TEAM, FANS};
    if (getPatrocinadores() > 0) keys.push_back(SPONSORS);
    return keys;
}

// --- changes

int RelacionesMNG::IncrementarRelacion(std::string_view key, float amount) {
    const int before = ShownPercent(key);
    if (const int place = PlaceOf(key); place >= 0) {
        float& value = m_values[static_cast<std::size_t>(place)];
        value = std::clamp(value + amount, LeastOf(place), MostOf(place));
        EventOf(place)();
    }
    UpdateAverages();
    return ShownPercent(key) - before;
}

// Each is the mean of five: the girlfriend counts, though nobody ever meets her.
void RelacionesMNG::UpdateAverages() {
    const auto average = [this](int first) {
        const double sum = static_cast<double>(WithBonus(first)) + static_cast<double>(WithBonus(first + 1)) +
                           static_cast<double>(WithBonus(first + 2)) + static_cast<double>(getPatrocinadores());
        return static_cast<int>(sum / 5);
    };
    m_promedio = average(Coach);
    SaveData();
    OnAnyRelationUpdated();
    m_promedioSeleccion = average(NationalCoach);
    OnAnyRelationUpdated();
}

void RelacionesMNG::SetRelationshipsOnTeamChange(int coach) {
    m_values[Coach] = static_cast<float>(coach);
    m_values[Team] = m_values[FansPlace] = 50;
    SaveData();
    for (const int place : {Coach, Team, FansPlace}) EventOf(place)();
    OnAnyRelationUpdated();
}

void RelacionesMNG::DecreaseRelacionesMax() {
    m_cardPlays = std::max(0, m_cardPlays - 1);
    SaveData();
}

void RelacionesMNG::ResetPlayRelacionesMax() {
    m_cardPlays = OvValues::MAX_CARDS_PLAYS;
    SaveData();
}

// --- file

void RelacionesMNG::StartFresh() {
    m_values = AtFirst;
    m_cardPlays = OvValues::MAX_CARDS_PLAYS;
}

void RelacionesMNG::LoadData(int profile) {
    const bool stored = RelationsFile.Load(profile, [this](const engine::Json& record) {
        const RelacionesSavedData saved = JsonSerializer::DeserializeRelaciones(record);
        const auto base = [](int value) {
            return static_cast<float>(std::clamp(value, 0, OvValues::MAX_BASE_RELATION));
        };
        // A career that comes from another device has left its sponsors there.
        const bool hasSponsors = PatrocinadoresMNG::Required().getTotalDesbloqueados() > 0;
        const float sponsors =
            hasSponsors ? std::clamp(static_cast<float>(saved.sponsors), LeastOf(Sponsors), MostOf(Sponsors)) : 0;
        m_values = {base(saved.trainer),     base(saved.team),     base(saved.fans),    sponsors,
                    base(saved.nat_trainer), base(saved.nat_team), base(saved.nat_fans)};
        m_cardPlays = saved.maxTrainings;
    });
    if (!stored) StartFresh();
    UpdateAverages();
    for (const int place : {Sponsors, FansPlace, Coach, Team, NationalCoach, NationalFans, NationalTeam})
        EventOf(place)();
    m_relationshipsLoaded = true;
}

void RelacionesMNG::SaveData() { RelationsFile.Save(JsonSerializer::SerializeRelaciones(*this)); }

void RelacionesMNG::ResetData() { RelationsFile.Remove(); }

ENGINE_LASTING(RelacionesMNG);

}  // namespace kickvane

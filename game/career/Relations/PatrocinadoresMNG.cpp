#include "game/career/Relations/PatrocinadoresMNG.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/core/Text.h"
#include "engine/storage/Json.h"
#include "engine/storage/Settings.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Saving/MessageKeys.h"

namespace kickvane {

namespace {

const CareerFile SponsorsFile("Sponsors");

// In the order in which they are won.
constexpr std::array<const char*, PatrocinadoresMNG::CategoryCount> NameKeys{
    "K_EnergyDrinks", "K_Boots", "K_Sportswear", "K_CasualWear", "K_Food", "K_Electronics", "K_Jewelry", "K_Watches"};

constexpr int MatchesBetweenChecks = 10;
constexpr float OutOfReach = 101;

}  // namespace

std::vector<PatrocinadoresMNG::Category> PatrocinadoresMNG::getdPatrocinadores() const {
    std::vector<Category> categories;
    for (int id = 1; id <= CategoryCount; ++id)
        categories.push_back({.id = id,
                              .nameKey = NameKeys[static_cast<std::size_t>(id - 1)],
                              .sprite = engine::format("Item_Sponsor_0{}", id),
                              .won = id < m_nextPatrocinio,
                              .income = id < m_nextPatrocinio ? IncomeOf(1) : 0});
    return categories;
}

int PatrocinadoresMNG::IncomeOf(int sponsors) {
    const int scale = ShopMNG::Required().CoinsScale();
    return engine::RoundToEven(static_cast<float>(sponsors * scale) * OvValues::SALARY_BALANCE_MULTIPLIER);
}

// Fans' relation that keeps this many sponsors.
float PatrocinadoresMNG::Threshold(int sponsors) const {
    const int level = PlayerMNG::Required().Level();
    if (level < 2) return OutOfReach;
    return (1 / static_cast<float>(level)) * 90 * static_cast<float>(sponsors);
}
float PatrocinadoresMNG::GetValorMinPatrocinio() const { return Threshold(m_nextPatrocinio - 1); }
float PatrocinadoresMNG::GetValorMaxPatrocinio() const { return Threshold(m_nextPatrocinio); }

int PatrocinadoresMNG::CheckSponsors() {
    m_lastCheckValue = DecideSponsors();
    if (m_lastCheckValue != 0) engine::Settings::SetInt(PlayerPrefKeys::SPONSOR_NEWS(), m_lastCheckValue);
    return m_lastCheckValue;
}

bool PatrocinadoresMNG::HasSettledIn(int matchesFromNow) const {
    return CareerMatches() + matchesFromNow - m_lastPartidoCambioEquipo >= MatchesBetweenChecks;
}

// Nobody leaves whom they can't love more.
bool PatrocinadoresMNG::LacksFans() const {
    const RelacionesMNG& relations = RelacionesMNG::Required();
    return getTotalDesbloqueados() > 0 && !relations.IsFull(RelacionesMNG::FANS) &&
           relations.getFansClub() < GetValorMinPatrocinio();
}

// The first one expects nothing.
float PatrocinadoresMNG::Expectation() const { return 11.5F * static_cast<float>(getTotalDesbloqueados() - 1); }

bool PatrocinadoresMNG::IsWorthAnother() const {
    const float fans = RelacionesMNG::Required().getFansClub();
    return fans >= Expectation() && fans > GetValorMaxPatrocinio() &&
           PlayerMNG::Required().Level() > m_nextPatrocinio && getTotalDesbloqueados() < CategoryCount;
}

bool PatrocinadoresMNG::LivesInStyle() const {
    return static_cast<float>(LujoMNG::Required().getSumaLujoComprados()) >= Expectation();
}

int PatrocinadoresMNG::DecideSponsors() {
    if (!HasSettledIn(0)) return 0;
    RelacionesMNG& relations = RelacionesMNG::Required();
    if (LacksFans()) {
        --m_nextPatrocinio;
        SaveData();
        if (m_nextPatrocinio == 1) relations.IncrementarRelacion(RelacionesMNG::SPONSORS, -100);
        return -1;
    }

    const int matches = CareerMatches();
    if (matches - m_lastPartido < MatchesBetweenChecks) return 0;
    m_lastPartido = matches;
    SaveData();
    if (!IsWorthAnother() || !LivesInStyle()) return 0;

    ++m_nextPatrocinio;
    if (relations.getPatrocinadores() <= 1) relations.IncrementarRelacion(RelacionesMNG::SPONSORS, 50);
    OnSponsorUnlockCallback();
    SaveData();
    return 1;
}

void PatrocinadoresMNG::ResetLastJornadaCambioEquipoSponsorCheck() {
    m_lastPartidoCambioEquipo = CareerMatches();
    SaveData();
}

void PatrocinadoresMNG::LoadData(int profile) {
    const auto take = [this](const PatrocinadoresSavedData& saved) {
        m_nextPatrocinio = std::clamp(engine::ToWhole(saved.nextPatron), 1, CategoryCount + 1);
        m_lastPartido = saved.lastPartido;
        m_lastPartidoCambioEquipo = saved.lastPartidoCambioEquipo;
    };
    m_lastCheckValue = 0;
    if (SponsorsFile.Load(profile,
                          [&](const engine::Json& record) { take(JsonSerializer::DeserializeSponsors(record)); }))
        return;
    take({});
    SaveData();
}

void PatrocinadoresMNG::SaveData() { SponsorsFile.Save(JsonSerializer::SerializePatrocinadores(*this)); }

void PatrocinadoresMNG::ResetData() { SponsorsFile.Remove(); }

ENGINE_LASTING(PatrocinadoresMNG);

}  // namespace kickvane

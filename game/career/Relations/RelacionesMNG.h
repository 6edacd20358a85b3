#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// What the stored record holds, in whole numbers.
struct RelacionesSavedData {
    int trainer = 0, team = 0, fans = 0, nat_trainer = 0, nat_team = 0, nat_fans = 0, sponsors = 0;
    int maxTrainings = 0;  // card plays that are left
};

// How coach, team mates, fans and sponsors think of the player. Each relation has a key, and three views: the stored
// value, the value without bonus (0 to 75), and the value with the bonus of his luxury goods, which may go above it.
class RelacionesMNG : public engine::Component, public engine::Single<RelacionesMNG> {
public:
    static constexpr const char* COACH = "entrenador";
    static constexpr const char* TEAM = "equipo";
    static constexpr const char* FANS = "fans";
    static constexpr const char* SPONSORS = "patrocinadores";
    static constexpr const char* NAT_COACH = "sel_entrenador";
    static constexpr const char* NAT_TEAM = "sel_equipo";
    static constexpr const char* NAT_FANS = "sel_fans";
    // Coach, team and fans.
    static constexpr std::array<const char*, 3> KeysOf(bool nationalTeam) {
        return nationalTeam ? std::array{NAT_COACH, NAT_TEAM, NAT_FANS} : std::array{COACH, TEAM, FANS};
    }

    RelacionesMNG();

    engine::Event<> OnCoachRelationUpdatedCallback;
    engine::Event<> OnTeamRelationUpdatedCallback;
    engine::Event<> OnFansRelationUpdatedCallback;
    engine::Event<> OnSponsorsRelationUpdatedCallback;
    engine::Event<> OnSelectionCoachRelationUpdatedCallback;
    engine::Event<> OnSelectionTeamRelationUpdatedCallback;
    engine::Event<> OnSelectionFansRelationUpdatedCallback;
    engine::Event<> OnAnyRelationUpdated;

    bool RelationshipsLoaded() const { return m_relationshipsLoaded; }

    // --- stored values
    float Entrenador() const { return m_values[Coach]; }
    float Equipo() const { return m_values[Team]; }
    float Fans() const { return m_values[FansPlace]; }
    float getPatrocinadores() const { return m_values[Sponsors]; }
    float EntrenadorSeleccion() const { return m_values[NationalCoach]; }
    float EquipoSeleccion() const { return m_values[NationalTeam]; }
    float FansSeleccion() const { return m_values[NationalFans]; }
    float getGirlfriend() const { return 0; }
    float getValue(std::string_view key) const;
    bool IsFull(std::string_view key) const { return getValue(key) >= MostOf(PlaceOf(key)); }

    // --- without bonus
    float getEntrenadorClubWithoutBonus() const { return WithoutBonus(Coach); }
    float getEquipoClubWithoutBonus() const { return WithoutBonus(Team); }
    float getFansClubWithoutBonus() const { return WithoutBonus(FansPlace); }
    float getEntrenadorSeleccionWithoutBonus() const { return WithoutBonus(NationalCoach); }
    float getEquipoSeleccionWithoutBonus() const { return WithoutBonus(NationalTeam); }
    float getFansSeleccionWithoutBonus() const { return WithoutBonus(NationalFans); }
    // Percent of the highest value: all pages show a relation like this.
    float GetRelationWithoutBonusByName(std::string_view key) const;
    int ShownPercent(std::string_view key) const { return ShownPercent(key, getValue(key)); }
    static int ShownPercent(std::string_view key, float value);
    // By how much they will change with so many points.
    int ShownChange(std::string_view key, float points) const;
    // The mean of the bars that he sees: those of his club or national team, as his next match is, and the sponsors.
    int ShownAverage() const;

    // --- with bonus; those of the national team are 0 while he is not in its squad
    float getEntrenadorClub() const { return WithBonus(Coach); }
    float getEquipoClub() const { return WithBonus(Team); }
    float getFansClub() const { return WithBonus(FansPlace); }
    float getEntrenadorSeleccion() const { return WithBonus(NationalCoach); }
    float getEquipoSeleccion() const { return WithBonus(NationalTeam); }
    float getFansSeleccion() const { return WithBonus(NationalFans); }
    float getRelacionByName(std::string_view key) const;

    // --- club or national team, as his next match is
    float getEntrenadorValue() const;
    float getEquipoValue() const;
    float getFansValue() const;
    bool AreFansFedUp() const;  // when he plays badly: the less they like him, the likelier
    std::string getEntrenadorName() const;
    std::string getEquipoName() const;
    std::string getFansName() const;

    int GetPromedioRelacionesClub() const { return m_promedio; }
    int GetPromedioRelacionesSeleccion() const { return m_promedioSeleccion; }
    int GetPromedioRelaciones() const;
    std::string GetMaxRelationship() const;
    bool HasMaxRelationShips() const;
    bool CouldBeLikedBetter() const;  // by anybody, whomever he next plays for
    std::vector<std::string> getListRelacionesEnabled() const;

    // --- changes
    // By how much the shown percent has changed with it.
    int IncrementarRelacion(std::string_view key, float amount);
    void IncrementarRelacionPorMensaje(std::string_view key, float amount) { IncrementarRelacion(key, amount); }
    void IncrementarRelacionPorBebida(std::string_view key, float amount) { IncrementarRelacion(key, amount); }
    void SetRelationshipsOnTeamChange(int coach);

    // --- card plays until the next match day
    int EntrenamientosMax() const { return m_cardPlays; }  // those that are left
    bool CheckPlayRelacion() const { return m_cardPlays > 0; }
    void DecreaseRelacionesMax();
    void ResetPlayRelacionesMax();

    void LoadData(int profile);
    void SaveData();
    void ResetData();

    void OnStart() override;

private:
    enum Place { Coach, Team, FansPlace, Sponsors, NationalCoach, NationalTeam, NationalFans, Count };
    static int PlaceOf(std::string_view key);  // -1 for other texts
    static float LeastOf(int place);
    static float MostOf(int place);  // without bonus
    float WithoutBonus(int place) const;
    float WithBonus(int place) const;
    engine::Event<>& EventOf(int place);
    void UpdateAverages();
    void StartFresh();

    static constexpr std::array<float, Count> AtFirst{50, 50, 50, 0, 50, 50, 50};
    std::array<float, Count> m_values = AtFirst;
    int m_promedio = 0, m_promedioSeleccion = 0, m_cardPlays;
    bool m_relationshipsLoaded = false;
};

}  // namespace kickvane

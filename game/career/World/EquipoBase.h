#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/OrderedMap.h"
#include "game/career/World/CustomTypes.h"

namespace kickvane {

class Liga;

struct EquipoData {
    int id = 0;
    std::string nombre;
    std::string tla;  // three letters; for a national team the key of its name's text
    int fuerza = 0;   // strength, 0 to 100
    TipoEquipacion tipoEquipacion = TipoEquipacion::Lisa;
    std::vector<int> competicionesID;
    engine::Color colorLocal1, colorLocal2, colorPantalon, colorVisitante1, colorVisitante2;
    double estadioLongitud = 0, estadioLatitud = 0;  // degrees
};

// A club or a national team. Ids are unique over both.
class EquipoBase {
public:
    virtual ~EquipoBase() = default;

    int ID() const { return m_data.id; }
    const std::string& Nombre() const { return m_data.nombre; }
    // As the player reads it: nations in his language, clubs with names in Chinese letters also in Latin ones.
    const std::string& ShownName() const;
    const std::string& TLA() const { return m_data.tla; }
    int Fuerza() const { return m_data.fuerza; }
    kickvane::TipoEquipacion TipoEquipacion() const { return m_data.tipoEquipacion; }
    const std::vector<int>& CompeticionesID() const { return m_data.competicionesID; }
    const engine::Color& ColorLocal1() const { return m_data.colorLocal1; }
    const engine::Color& ColorLocal2() const { return m_data.colorLocal2; }
    const engine::Color& ColorPantalon() const { return m_data.colorPantalon; }
    const engine::Color& ColorVisitante1() const { return m_data.colorVisitante1; }
    const engine::Color& ColorVisitante2() const { return m_data.colorVisitante2; }
    double EstadioLongitud() const { return m_data.estadioLongitud; }
    double EstadioLatitud() const { return m_data.estadioLatitud; }
    const EquipoData& Data() const { return m_data; }

    virtual int ContinenteID() const = 0;
    virtual bool IsNation() const = 0;
    virtual std::string ToString() const = 0;

    void AddCompeticion(int competicionID) { m_data.competicionesID.push_back(competicionID); }
    // After a promotion: leaves one league for another.
    void ChangeCompeticion(int fromID, int toID);
    // The league it plays in; none when it has none.
    Liga* GetLeague() const;

    // Half stars, 2 to 10.
    float CalculateTeamStars() const { return static_cast<float>(EvaluateStarsByStrength(m_data.fuerza)); }
    static int EvaluateStarsByStrength(int fuerza);

protected:
    explicit EquipoBase(EquipoData data) : m_data(std::move(data)) {}
    std::string Describe(std::string_view kind) const;  // the part of ToString that both kinds share
    EquipoData m_data;
};

using EquipoMap = engine::OrderedMap<int, std::shared_ptr<EquipoBase>>;

}  // namespace kickvane

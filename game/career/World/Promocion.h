#pragma once

#include <memory>
#include <vector>

#include "game/career/World/CustomTypes.h"

namespace kickvane {

// Sends teams from one competition to another. Both ends hold the same record until the season has been saved and
// loaded.
class Promocion {
public:
    // Positions 100 to 107 are codes of the other kinds. A league can also send its clubs by strength, before anything
    // is played: 201 is its strongest.
    static constexpr int ByStrength = 200;
    Promocion(int origenID, int posicion, int destinoID);
    Promocion(int origenID, int posicion, int destinoID, kickvane::TipoPromocion tipo, bool completada)
        : m_origenID(origenID), m_posicion(posicion), m_destinoID(destinoID), m_tipo(tipo), m_completada(completada) {}

    int OrigenID() const { return m_origenID; }
    int Posicion() const { return m_posicion; }
    int DestinoID() const { return m_destinoID; }
    kickvane::TipoPromocion TipoPromocion() const { return m_tipo; }
    // Its teams have been moved this season.
    bool Completada() const { return m_completada; }
    void SetCompletada(bool completada) { m_completada = completada; }

private:
    int m_origenID, m_posicion, m_destinoID;
    kickvane::TipoPromocion m_tipo;
    bool m_completada = false;
};
using Promociones = std::vector<std::shared_ptr<Promocion>>;

// A team that plays a cup of its nation on a place from its league, and which league that was.
struct PromocionPendiente {
    int EquipoID = 0;
    int OrigenID = 0;
    bool operator==(const PromocionPendiente&) const = default;
};

}  // namespace kickvane

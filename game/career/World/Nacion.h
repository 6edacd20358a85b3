#pragma once

#include "game/career/World/EquipoBase.h"

namespace kickvane {

class Nacion final : public EquipoBase {
public:
    Nacion(EquipoData data, std::string nacionalidad, int continenteID, std::string isoCode)
        : EquipoBase(std::move(data)),
          m_nacionalidad(std::move(nacionalidad)),
          m_isoCode(std::move(isoCode)),
          m_continenteID(continenteID) {}

    const std::string& Nacionalidad() const { return m_nacionalidad; }
    const std::string& IsoCode() const { return m_isoCode; }

    int ContinenteID() const override { return m_continenteID; }
    bool IsNation() const override { return true; }
    std::string ToString() const override;

private:
    std::string m_nacionalidad, m_isoCode;
    int m_continenteID;
};

}  // namespace kickvane

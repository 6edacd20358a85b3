#pragma once

#include <optional>

#include "game/career/Shop/Comprable.h"

namespace kickvane {

enum class ComprableEnergyTypes { EnergyOne, EnergyFull, Energy24, DrinkSkill, DrinkSocial, DrinkLightning };

class ComprableEnergy : public Comprable {
public:
    explicit ComprableEnergy(const engine::Json& row);  // with a type that ParseType knows

    ComprableEnergyTypes Type() const { return m_type; }
    int Energy() const { return m_energy; }  // pieces
    int SkillPoints() const { return m_skillPoints; }
    int SocialPoints() const { return m_socialPoints; }

    static std::optional<ComprableEnergyTypes> ParseType(const std::string& name);

private:
    float PriceOfNext(float first) const override;

    ComprableEnergyTypes m_type;
    int m_energy, m_skillPoints, m_socialPoints;
};

}  // namespace kickvane

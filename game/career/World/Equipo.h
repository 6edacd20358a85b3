#pragma once

#include "game/career/World/EquipoBase.h"

namespace kickvane {

class Equipo final : public EquipoBase {
public:
    Equipo(EquipoData data, int nacionID) : EquipoBase(std::move(data)), m_nacionID(nacionID) {}

    int NacionID() const { return m_nacionID; }
    // Exists only as an opponent of challenge events. Not saved.
    bool IsChallengeTeam() const { return m_isChallengeTeam; }
    void SetIsChallengeTeam(bool challenge) { m_isChallengeTeam = challenge; }

    int ContinenteID() const override;
    bool IsNation() const override { return false; }
    std::string ToString() const override;

private:
    int m_nacionID;
    bool m_isChallengeTeam = false;
};

}  // namespace kickvane

#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// What the stored record holds.
struct PatrocinadoresSavedData {
    float nextPatron = 1;
    int maxValor = 0, minValor = 0, lastPartido = 0, lastPartidoCambioEquipo = 0;
};

// Eight sponsors, won one after the other and lost in reverse.
class PatrocinadoresMNG : public engine::Component, public engine::Single<PatrocinadoresMNG> {
public:
    static constexpr int CategoryCount = 8;
    struct Category {
        int id = 0;  // from 1, in the order of winning
        std::string nameKey;
        std::string sprite;
        bool won = false;
        int income = 0;  // coins for one match; none before it is won
    };

    engine::Event<> OnSponsorUnlockCallback;

    std::vector<Category> getdPatrocinadores() const;
    int GetNextPatrocinio() const { return m_nextPatrocinio; }  // id of the next to win; 9 when all are won
    int getTotalDesbloqueados() const { return m_nextPatrocinio - 1; }
    static int IncomeOf(int sponsors);  // coins for one match
    int getTotalBonus() const { return IncomeOf(getTotalDesbloqueados()); }
    // Whether his next match costs him one, as little as his club's fans think of him now.
    bool IsOneLeaving() const { return HasSettledIn(1) && LacksFans(); }
    // Whether he has all that the next one expects, but lives too modestly.
    bool LacksOnlyLuxury() const { return IsWorthAnother() && !LivesInStyle(); }
    float GetValorMinPatrocinio() const;
    float GetValorMaxPatrocinio() const;

    // After a match: -1 a sponsor was lost, 1 one was won, 0 neither. A change is kept until he has seen it.
    int CheckSponsors();
    int LastCheckSponsorValue() const { return m_lastCheckValue; }
    int LastPartidoSponsorCheck() const { return m_lastPartido; }
    int LastPartidoCambioEquipoCheck() const { return m_lastPartidoCambioEquipo; }
    void ResetLastJornadaCambioEquipoSponsorCheck();

    void LoadData(int profile);
    void SaveData();
    void ResetData();

private:
    int DecideSponsors();
    bool HasSettledIn(int matchesFromNow) const;  // they give him time at a new club
    bool LacksFans() const;
    bool IsWorthAnother() const;
    bool LivesInStyle() const;
    float Expectation() const;  // points of lifestyle and of the fans' love
    float Threshold(int sponsors) const;

    int m_nextPatrocinio = 1;
    int m_lastCheckValue = 0, m_lastPartido = 0, m_lastPartidoCambioEquipo = 0;
};

}  // namespace kickvane

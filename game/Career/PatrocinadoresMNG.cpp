/*
 * Answers sponsor queries with an empty list or zero, whatever the state of the career. Loading,
 * saving, resetting and the check after a change of club have no effect, so callers can make these
 * calls in any order.
 */
#include "game/Career/PatrocinadoresMNG.h"

namespace kickvane {

std::vector<PatrocinadoresMNG::Category> PatrocinadoresMNG::getdPatrocinadores() const { return {}; }
int PatrocinadoresMNG::getTotalBonus() const { return {}; }
float PatrocinadoresMNG::GetValorMinPatrocinio() const { return {}; }
float PatrocinadoresMNG::GetValorMaxPatrocinio() const { return {}; }
int PatrocinadoresMNG::CheckSponsors() { return {}; }
void PatrocinadoresMNG::ResetLastJornadaCambioEquipoSponsorCheck() {}
void PatrocinadoresMNG::LoadData(int) {}
void PatrocinadoresMNG::SaveData() {}
void PatrocinadoresMNG::ResetData() {}
int PatrocinadoresMNG::DecideSponsors() { return {}; }
float PatrocinadoresMNG::Threshold(int) const { return {}; }

ENGINE_COMPONENT(PatrocinadoresMNG);

}  // namespace kickvane

/*
 * Answers every query about relations with a fixed neutral value: 0, false, an empty text or an
 * empty list. The methods that change, load or save take their arguments and leave all state as it
 * was, and none of them raises an event. Calls may therefore come in any order.
 */
#include "game/Career/RelacionesMNG.h"

namespace kickvane {

float RelacionesMNG::getValue(std::string_view) const { return {}; }
float RelacionesMNG::GetRelationWithoutBonusByName(std::string_view) const { return {}; }
float RelacionesMNG::getRelacionByName(std::string_view) const { return {}; }
float RelacionesMNG::getEntrenadorValue() const { return {}; }
float RelacionesMNG::getEquipoValue() const { return {}; }
float RelacionesMNG::getFansValue() const { return {}; }
std::string RelacionesMNG::getEntrenadorName() const { return {}; }
std::string RelacionesMNG::getEquipoName() const { return {}; }
std::string RelacionesMNG::getFansName() const { return {}; }
// The gauge in SocialCircleProgressBarUpdater takes its value from here and so receives 0.
int RelacionesMNG::GetPromedioRelaciones() const { return {}; }
std::string RelacionesMNG::GetMaxRelationship() const { return {}; }
bool RelacionesMNG::HasMaxRelationShips() const { return {}; }
std::vector<std::string> RelacionesMNG::getListRelacionesEnabled() const { return {}; }
// Neither name nor amount is looked at, so the increments from CheckNationalTeam leave no trace.
void RelacionesMNG::IncrementarRelacion(std::string_view, float) {}
void RelacionesMNG::SetRelationshipsOnTeamChange(int) {}
void RelacionesMNG::DecreaseRelacionesMax() {}
void RelacionesMNG::ResetPlayRelacionesMax() {}
void RelacionesMNG::LoadData(int) {}
void RelacionesMNG::SaveData() {}
void RelacionesMNG::ResetData() {}
void RelacionesMNG::OnStart() {}
// The same 0 for known and unknown names.
int RelacionesMNG::PlaceOf(std::string_view) { return {}; }
float RelacionesMNG::WithoutBonus(int) const { return {}; }
float RelacionesMNG::WithBonus(int) const { return {}; }
void RelacionesMNG::UpdateAverages() {}
void RelacionesMNG::StartFresh() {}

ENGINE_COMPONENT(RelacionesMNG);

}  // namespace kickvane

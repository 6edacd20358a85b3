/*
 * Answers with neutral values: every skill, sum and limit is zero, every question is answered with
 * false, and training, raising, lowering, loading and saving leave everything as it was. The menus
 * that read it therefore draw their empty state.
 */
#include "game/Training/HabilidadesMNG.h"

namespace kickvane {

float HabilidadesMNG::GetPower() const { return {}; }
float HabilidadesMNG::GetTechnique() const { return {}; }
float HabilidadesMNG::GetFreekicks() const { return {}; }
float HabilidadesMNG::GetVision() const { return {}; }
float HabilidadesMNG::PlayerSkillsSum() const { return {}; }
float HabilidadesMNG::GetSkillsWithoutItems() const { return {}; }
// TrainingLevelsGUI divides this by MAX_SKILL, so zero gives an empty bar and "0%".
float HabilidadesMNG::GetSkillWithoutItem(SkillTypes) const { return {}; }
int HabilidadesMNG::LastJornada(SkillTypes) const { return {}; }
// TrainingAndPlayCardsSeasonUpdater shows an "_Off" mark while its index is below this total; with
// zero, the row for drills has none.
int HabilidadesMNG::getTrainingCurrentTotal() const { return {}; }
void HabilidadesMNG::ResetEntrenamientosMax() {}
int HabilidadesMNG::GetMaxSkillsAtCurrentLevel() const { return {}; }
bool HabilidadesMNG::HasMaxSkillsAtCurrentLevel() const { return {}; }
bool HabilidadesMNG::HasMaxSkillWithoutBoots() const { return {}; }
// False means that no increment is refused.
bool HabilidadesMNG::IsNotAllowIncrement(float, SkillTypes) const { return {}; }
void HabilidadesMNG::EntrenarHabilidad(SkillTypes, float, int) {}
void HabilidadesMNG::IncrementarHabilidad(SkillTypes, int, const std::string&) {}
void HabilidadesMNG::DisminuirHabilidad(SkillTypes) {}
int HabilidadesMNG::CalcularJornadaPerdidaHabilidades() const { return {}; }
void HabilidadesMNG::ResetFixturesWithoutTraining() {}
void HabilidadesMNG::UpdateAbilities(float, float, float, float) {}
void HabilidadesMNG::SetHability(SkillTypes, float) {}
void HabilidadesMNG::SetTutorialSkills(float, float, float, float) {}
void HabilidadesMNG::PromedioForma() {}
void HabilidadesMNG::IncrementAll() {}
void HabilidadesMNG::LoadData(int) {}
void HabilidadesMNG::SaveData() {}
void HabilidadesMNG::ResetData() {}
void HabilidadesMNG::setSavedData(const SavedData&) {}
void HabilidadesMNG::OnStart() {}
void HabilidadesMNG::FullHability(int) {}

ENGINE_COMPONENT(HabilidadesMNG);

}  // namespace kickvane

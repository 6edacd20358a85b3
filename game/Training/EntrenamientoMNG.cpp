/*
 * Answers with neutral values: numbers are zero, flags are false, lists are empty, and the calls
 * that would change or store something do nothing. A level of zero from CalculaNivel makes
 * TrainingLevelsGUI draw every level as closed, since no level number is below it.
 */
#include "game/Training/EntrenamientoMNG.h"

namespace kickvane {

// The result is a reference, so it has to point to something that outlives the call; one static
// object serves every skill.
const EntrenamientoMNG::Levels& EntrenamientoMNG::GetLevels(SkillTypes) const { static EntrenamientoMNG::Levels none; return none; }
int EntrenamientoMNG::GetStars(int, int) const { return {}; }
int EntrenamientoMNG::CalculaNivel(int) const { return {}; }
int EntrenamientoMNG::GetTotalStars(int) const { return {}; }
float EntrenamientoMNG::Worth(int) { return {}; }
float EntrenamientoMNG::levelsToSkill(const Levels&) { return {}; }
float EntrenamientoMNG::CalcularResultadoEntrenamiento(int) { return {}; }
void EntrenamientoMNG::SetEstrellasExterno(int, int) {}
float EntrenamientoMNG::FillLevelsWithDrink(int) { return {}; }
void EntrenamientoMNG::ApplyFinishedDrill(int, bool) {}
int EntrenamientoMNG::CalculateExperienceByTraining(int) { return {}; }
int EntrenamientoMNG::GetCoinReward(int) { return {}; }
bool EntrenamientoMNG::HasCollectedReward(SkillTypes, int) const { return {}; }
void EntrenamientoMNG::AddCollectedReward(SkillTypes, int) {}
const std::vector<int>& EntrenamientoMNG::CollectedRewards(SkillTypes) const { static std::vector<int> none; return none; }
void EntrenamientoMNG::LoadData(int) {}
void EntrenamientoMNG::SaveData() {}
EntrenamientoMNG::EntrenamientoMNG() {}
void EntrenamientoMNG::OnStart() {}
void EntrenamientoMNG::MatchSkillsToLevels() {}

ENGINE_COMPONENT(EntrenamientoMNG);

}  // namespace kickvane

#include "game/career/Training/HabilidadesMNG.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Saving/MessageKeys.h"

namespace kickvane {

using engine::Settings;
namespace Keys = PlayerPrefKeys;

namespace {

const CareerFile SkillsFile("Habilidades");

bool IsSkill(int skill) { return skill >= 0 && skill < 4; }

}  // namespace

const float HabilidadesMNG::MAX_SKILL = OvValues::MAX_BASE_SKILL;

HabilidadesMNG::HabilidadesMNG() : m_trainingsLeft(OvValues::TRAINING_MAX_PER_MATCH) {}

void HabilidadesMNG::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &HabilidadesMNG::OnProfileLoaded);
    EntrenadorPersonalMNG::Required().OnTrainerUpdatedCallback.AddOnce(this, &HabilidadesMNG::SaveData);
}

void HabilidadesMNG::OnProfileLoaded(int profile) {
    LoadData(profile);
    // The levels are compared with the skills, so they are read after them.
    EntrenamientoMNG::Required().LoadData(profile);
}

engine::Event<>& HabilidadesMNG::EventOf(int skill) {
    engine::Event<>* const events[] = {&OnPowerUpdatedCallback, &OnTechniqueUpdatedCallback,
                                       &OnFreekicksUpdatedCallback, &OnVisionUpdatedCallback};
    return *events[skill];
}

// --- questions

float HabilidadesMNG::GetSkill(SkillTypes skill) const {
    const auto* boots = ItemsMNG::Required().GetCurrentEquipedBoots();
    const int bonus = boots ? boots->Bonus(skill) : 0;
    return std::clamp(GetSkillWithoutItem(skill) + static_cast<float>(bonus), 0.0F, 100.0F);
}
float HabilidadesMNG::PlayerSkillsSum() const { return GetPower() + GetTechnique() + GetFreekicks() + GetVision(); }

int HabilidadesMNG::Shown(float skill) { return engine::RoundToEven(2 * skill); }
std::string HabilidadesMNG::ShownAverage(int sum) {
    return engine::LocalizedDecimal(engine::FixedText(static_cast<float>(sum) / 4, 2));
}

float HabilidadesMNG::GetSkillsWithoutItems() const { return std::accumulate(m_skills.begin(), m_skills.end(), 0.0F); }
float HabilidadesMNG::GetSkillWithoutItem(SkillTypes skill) const {
    return m_skills[static_cast<std::size_t>(std::min(static_cast<int>(skill), 3))];
}
int HabilidadesMNG::LastJornada(SkillTypes skill) const {
    return m_lastWeeks[static_cast<std::size_t>(std::min(static_cast<int>(skill), 3))];
}

int HabilidadesMNG::getTrainingCurrentTotal() const {
    const auto* trainer = EntrenadorPersonalMNG::Required().GetCurrentEquipedTrainer();
    return OvValues::TRAINING_MAX_PER_MATCH + (trainer ? trainer->ExtraTrainings() : 0);
}

void HabilidadesMNG::ResetEntrenamientosMax() {
    m_trainingsLeft = getTrainingCurrentTotal();
    SaveData();
}

int HabilidadesMNG::GetMaxSkillsAtCurrentLevel() const {
    return std::min(PointsAtOnce * (PlayerMNG::Required().Level() / LevelsBetween + 1), OvValues::MAX_BASE_SKILL);
}

bool HabilidadesMNG::HasMaxSkillsAtCurrentLevel() const {
    const auto cap = static_cast<float>(GetMaxSkillsAtCurrentLevel());
    return std::ranges::all_of(m_skills, [&](float skill) { return skill >= cap; });
}
bool HabilidadesMNG::HasMaxSkillWithoutBoots() const {
    return std::ranges::all_of(m_skills, [](float skill) { return skill >= MAX_SKILL; });
}

bool HabilidadesMNG::IsNotAllowIncrement(float value, SkillTypes skill) const {
    const int cap = GetMaxSkillsAtCurrentLevel();
    return value + 1 >= static_cast<float>(cap) ||
           (EntrenamientoMNG::Required().CalculaNivel(static_cast<int>(skill)) >= cap);
}

int HabilidadesMNG::CalcularJornadaPerdidaHabilidades() const {
    const EquipoBase* club = DataManager::Required().FindEquipo(PlayerMNG::Required().EquipoID());
    const int strength = club ? club->Fuerza() : 0;
    if (strength < 61) return 12;
    if (strength <= 70) return 10;
    return strength <= 80 ? 8 : 6;
}

// --- rust

int HabilidadesMNG::WeeksWithout(SkillTypes skill) const {
    return CurrentSeason()->SemanasTotales() - LastJornada(skill);
}

std::vector<SkillTypes> HabilidadesMNG::RustySkills(int weeksFromNow) const {
    const int period = CalcularJornadaPerdidaHabilidades();
    std::vector<SkillTypes> rusty;
    for (const auto& [skill, name] : FourSkills) {
        const int weeks = WeeksWithout(skill) + weeksFromNow;
        if (weeks > 0 && weeks % period == 0 && GetSkillWithoutItem(skill) > 1) rusty.push_back(skill);
    }
    return rusty;
}

void HabilidadesMNG::Rust() {
    const auto rusty = RustySkills();
    const int week = 100 * CurrentSeason()->AñoActual() + CurrentSeason()->SemanasTotales();
    if (rusty.empty() || Settings::GetInt(Keys::SKILLS_LOST_WEEK(), -1) == week) return;
    const engine::Files::Together together;
    Settings::SetInt(Keys::SKILLS_LOST_WEEK(), week);
    if (!Settings::Has(Keys::FIRST_SKILL_LOST_ADVICE())) return Settings::SetInt(Keys::FIRST_SKILL_LOST_ADVICE(), 0);
    engine::Json losses = LossesToTell();
    for (const SkillTypes skill : rusty) {
        const char* name = FourSkills.at(static_cast<std::size_t>(skill)).second;
        const int before = Shown(GetSkillWithoutItem(skill));
        DisminuirHabilidad(skill);
        losses.Set(name, losses[name].Int() + Shown(GetSkillWithoutItem(skill)) - before);
    }
    Settings::SetText(Keys::SKILLS_NEWS(), losses.WriteTyped());
}

engine::Json HabilidadesMNG::LossesToTell() {
    return engine::Json::Parse(Settings::GetText(Keys::SKILLS_NEWS())).value_or(engine::Json::Object());
}

// --- changes

// The mean of the skills with boots, halves to even. A tiny change does not move it.
void HabilidadesMNG::PromedioForma() {
    const float mean = PlayerSkillsSum() * 0.25F;
    if (std::abs(mean - m_lastAverage) > 0.001F) {
        m_promedio = engine::RoundToEven(mean);
        m_lastAverage = mean;
    }
    OnHabilitiesUpdatedCallback();
}

void HabilidadesMNG::EntrenarHabilidad(SkillTypes type, float points, int week) {
    const float gain = points / 100 * 50;
    if (const int skill = static_cast<int>(type); IsSkill(skill)) {
        float& value = m_skills[static_cast<std::size_t>(skill)];
        value = std::clamp(value + gain, 0.0F, MAX_SKILL);
        m_lastWeeks[static_cast<std::size_t>(skill)] = week;
        if (gain > 0) EventOf(skill)();
    }
    --m_trainingsLeft;
    PromedioForma();
    SaveData();
}

void HabilidadesMNG::IncrementarHabilidad(SkillTypes type, int week, const std::string&) {
    EntrenamientoMNG& training = EntrenamientoMNG::Required();
    if (const int skill = static_cast<int>(type); IsSkill(skill)) {
        float& value = m_skills[static_cast<std::size_t>(skill)];
        m_lastWeeks[static_cast<std::size_t>(skill)] = week;
        float gain = 1;
        if (IsNotAllowIncrement(value, type))
            gain = training.FillLevelsWithDrink(skill);
        else
            training.SetEstrellasExterno(skill, training.CalculaNivel(skill), 3);
        value = std::clamp(value + gain, 0.0F, static_cast<float>(GetMaxSkillsAtCurrentLevel()));
        training.SaveData();
        EventOf(skill)();
    }
    PromedioForma();
    SaveData();
}

// The last one with stars.
static int LevelToLose(int skill) {
    const EntrenamientoMNG& training = EntrenamientoMNG::Required();
    const int next = training.CalculaNivel(skill);
    const bool lastHasStars = next == EntrenamientoMNG::LevelCount && training.GetStars(skill, next) > 0;
    return lastHasStars ? next : std::max(1, next - 1);
}

void HabilidadesMNG::DisminuirHabilidad(SkillTypes type) {
    EntrenamientoMNG& training = EntrenamientoMNG::Required();
    if (const int skill = static_cast<int>(type); IsSkill(skill)) {
        const int level = LevelToLose(skill);
        float& value = m_skills[static_cast<std::size_t>(skill)];
        value = std::max(0.0F, value - EntrenamientoMNG::Worth(training.GetStars(skill, level)));
        training.SetEstrellasExterno(skill, level, 0);
        training.SaveData();
        EventOf(skill)();
    }
    PromedioForma();
    SaveData();
}

void HabilidadesMNG::ResetFixturesWithoutTraining() {
    m_lastWeeks = {};
    SaveData();
}

void HabilidadesMNG::UpdateAbilities(float power, float technique, float freekicks, float vision) {
    SetTutorialSkills(power, technique, freekicks, vision);
    OnHabilitiesUpdatedCallback();
    SaveData();
}

void HabilidadesMNG::SetHability(SkillTypes skill, float value) {
    if (IsSkill(static_cast<int>(skill))) m_skills[static_cast<std::size_t>(skill)] = value;
}

void HabilidadesMNG::SetTutorialSkills(float power, float technique, float freekicks, float vision) {
    m_skills = {power, technique, freekicks, vision};
}

void HabilidadesMNG::IncrementAll() {
    EntrenamientoMNG& training = EntrenamientoMNG::Required();
    const int cap = GetMaxSkillsAtCurrentLevel();
    m_skills.fill(static_cast<float>(cap));
    for (int skill = 0; skill < 4; ++skill) {
        for (int level = 1; level <= cap; ++level) training.SetEstrellasExterno(skill, level, 3);
        EventOf(skill)();
    }
    training.SaveData();
}

// --- file

void HabilidadesMNG::setSavedData(const SavedData& data) {
    m_skills = data.skills;
    m_lastWeeks = data.lastWeeks;
    m_trainingsLeft = data.trainingsLeft;
}

void HabilidadesMNG::LoadData(int profile) {
    if (!SkillsFile.Load(profile, &JsonSerializer::DeserializeAbility)) {
        setSavedData({.trainingsLeft = OvValues::TRAINING_MAX_PER_MATCH});
        SaveData();
    }
    m_lastAverage = -1;
    PromedioForma();
    for (const int skill : {2, 3, 0, 1}) EventOf(skill)();
    m_loaded = true;
}

void HabilidadesMNG::SaveData() { SkillsFile.Save(JsonSerializer::SerializeHabilidades(*this)); }

void HabilidadesMNG::ResetData() { SkillsFile.Remove(); }

ENGINE_LASTING(HabilidadesMNG);

}  // namespace kickvane

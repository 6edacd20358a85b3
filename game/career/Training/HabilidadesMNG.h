#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Json.h"

namespace kickvane {

enum class SkillTypes { Potencia, Tecnica, TirosLibres, Vision, None };  // stored by these names
// The four, and how objects, icons and texts call them: "Base_Skill_FreeKicks", "K_Skill_FreeKicks".
constexpr std::array FourSkills{std::pair{SkillTypes::Potencia, "Power"}, std::pair{SkillTypes::Tecnica, "Technique"},
                                std::pair{SkillTypes::TirosLibres, "FreeKicks"},
                                std::pair{SkillTypes::Vision, "Vision"}};

// The four skills: what training gave (0 to 50), with and without the boots, and the drills left until the next match.
class HabilidadesMNG : public engine::Component, public engine::Single<HabilidadesMNG> {
public:
    static const float MAX_SKILL;
    HabilidadesMNG();

    engine::Event<> OnHabilitiesUpdatedCallback;  // any skill, or the form
    engine::Event<> OnFreekicksUpdatedCallback;
    engine::Event<> OnPowerUpdatedCallback;
    engine::Event<> OnTechniqueUpdatedCallback;
    engine::Event<> OnVisionUpdatedCallback;

    bool HabilitiesLoaded() const { return m_loaded; }

    // --- with boots, 0 to 100
    float GetSkill(SkillTypes skill) const;
    float GetPower() const { return GetSkill(SkillTypes::Potencia); }
    float GetTechnique() const { return GetSkill(SkillTypes::Tecnica); }
    float GetFreekicks() const { return GetSkill(SkillTypes::TirosLibres); }
    float GetVision() const { return GetSkill(SkillTypes::Vision); }
    float PlayerSkillsSum() const;
    // What all pages call such a value, also that of a rival: training brings it to 100, boots to 200.
    static int Shown(float skill);
    // The average of all four such numbers, by their sum: a drill with three stars moves it by half a point.
    static std::string ShownAverage(int sum);
    int getForma() const { return m_promedio; }  // the rounded mean
    int promedio() const { return m_promedio; }

    // --- without boots
    float GetPowerWithoutItems() const { return m_skills[0]; }
    float GetTechniqueWithoutItems() const { return m_skills[1]; }
    float GetFreekicksWithoutItems() const { return m_skills[2]; }
    float GetVisionWithoutItems() const { return m_skills[3]; }
    float GetSkillsWithoutItems() const;
    float GetSkillWithoutItem(SkillTypes skill) const;

    // Week of the season in which the skill was last trained.
    int LastJornada(SkillTypes skill) const;
    int LastJornadaPotencia() const { return m_lastWeeks[0]; }
    int LastJornadaTecnica() const { return m_lastWeeks[1]; }
    int LastJornadaTLibres() const { return m_lastWeeks[2]; }
    int LastJornadaVision() const { return m_lastWeeks[3]; }

    // --- drills until the next match: "EntrenamientosMax" are those that are left
    int getEntrenamientosMax() const { return m_trainingsLeft; }
    void setEntrenamientosMax(int count) { m_trainingsLeft = count; }
    bool CheckEntrenar() const { return m_trainingsLeft > 0; }
    int getTrainingCurrentTotal() const;
    void ResetEntrenamientosMax();
    void IncrementEntrenamientosMax() { ++m_trainingsLeft; }

    // --- the highest value that the level allows: five points more with every second level
    static constexpr int PointsAtOnce = 5, LevelsBetween = 2;
    int GetMaxSkillsAtCurrentLevel() const;
    bool HasMaxSkillsAtCurrentLevel() const;
    bool HasMaxSkillWithoutBoots() const;
    bool IsNotAllowIncrement(float value, SkillTypes skill) const;

    // --- rust: skills that he hasn't trained for weeks lose a level when he sets out for a match
    int WeeksWithout(SkillTypes skill) const;
    std::vector<SkillTypes> RustySkills(int weeksFromNow = 0) const;  // then, unless he trains them
    // Once a week, however many matches it has. The first time he is only warned.
    void Rust();
    static engine::Json LossesToTell();  // by how much each skill's bar has fallen, by the names of FourSkills

    // --- changes
    void EntrenarHabilidad(SkillTypes skill, float points, int week);
    void IncrementarHabilidad(SkillTypes skill, int week, const std::string& source);
    void DisminuirHabilidad(SkillTypes skill);
    int CalcularJornadaPerdidaHabilidades() const;  // weeks without training until a skill shrinks
    void ResetFixturesWithoutTraining();
    void UpdateAbilities(float power, float technique, float freekicks, float vision);
    void SetHability(SkillTypes skill, float value);
    void SetTutorialSkills(float power, float technique, float freekicks, float vision);
    void PromedioForma();
    void IncrementAll();

    void LoadData(int profile);
    void SaveData();
    void ResetData();
    struct SavedData {
        std::array<float, 4> skills{};
        std::array<int, 4> lastWeeks{};
        int trainingsLeft = 0;
    };
    void setSavedData(const SavedData& data);
    SavedData GetSavedData() const { return {m_skills, m_lastWeeks, m_trainingsLeft}; }

    void OnStart() override;

private:
    void OnProfileLoaded(int profile);
    engine::Event<>& EventOf(int skill);

    std::array<float, 4> m_skills{};
    std::array<int, 4> m_lastWeeks{};
    int m_trainingsLeft, m_promedio = -1;
    float m_lastAverage = -1;
    bool m_loaded = false;
};

}  // namespace kickvane

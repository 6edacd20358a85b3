#pragma once

#include "game/career/Shop/ComprableItem.h"

namespace kickvane {

enum class SkillTypes;

// A pair of boots.
class ComprableItemWearable : public ComprableItem {
public:
    enum BootsType { COMMON = 1, SPECIAL = 2, EPIC = 3 };
    explicit ComprableItemWearable(const engine::Json& row);

    int Category() const { return m_category; }
    int Level() const { return m_level; }
    int UnlockLevel() const { return m_unlockLevel; }
    int Power() const { return m_power; }
    int Vision() const { return m_vision; }
    int Technique() const { return m_technique; }
    int Freekicks() const { return m_freekicks; }
    int Bonus(SkillTypes skill) const;
    int Starman() const { return m_starman; }  // awards needed before they are sold
    int Goals() const { return m_goals; }      // career goals needed
    int Stock() const { return m_stock; }      // pairs on sale, 0: without limit
    int Time() const { return m_time; }        // hours on sale, 0: without limit
    int MaterialID() const { return m_materialId; }
    bool OnlyInPack() const { return m_onlyInPack; }
    bool IsLimited() const { return m_stock > 0 || m_time > 0; }
    bool IsSoldAt(int level) const { return !m_onlyInPack && m_unlockLevel == level; }

    bool IsCommon() const { return m_category == COMMON; }
    bool IsSpecial() const { return m_category == SPECIAL; }
    bool IsEpic() const { return m_category == EPIC; }
    // What a bonus adds on the scale that players see.
    static float SkillPoints(int bonus);
    int GetTotalSkills() const { return Power() + Vision() + Freekicks() + Technique(); }
    // The translated name with the level as a roman numeral.
    std::string SetBootsName(const std::string& localizationKey) const;
    engine::Json GetSerialization() const override;

private:
    int m_category, m_level, m_unlockLevel, m_power, m_vision, m_technique, m_freekicks;
    int m_starman, m_goals, m_stock, m_time, m_materialId;
    bool m_onlyInPack;
};

}  // namespace kickvane

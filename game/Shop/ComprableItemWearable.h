#pragma once

#include "game/Shop/ComprableItem.h"

namespace kickvane {

enum class SkillTypes;  // game/Training

// A pair of boots.
class ComprableItemWearable : public ComprableItem {
public:
    enum BootsType { COMMON = 1, SPECIAL = 2, EPIC = 3 };
    struct Row {
        std::string name;
        int durMax = 0, durRest = 0, category = 0, level = 0, unlockLevel = 0;
        int power = 0, vision = 0, technique = 0, freekicks = 0;
        float price = 0;
        bool needGems = false;
        int starman = 0, goals = 0, stock = 0, time = 0;
        std::string spriteName;
        int materialId = 0;
        std::string localizationKey;
        bool onlyInPack = false;
    };
    explicit ComprableItemWearable(Row row);

    int Category() const { return m_row.category; }
    int Level() const { return m_row.level; }
    int UnlockLevel() const { return m_row.unlockLevel; }
    int Power() const { return m_row.power; }
    int Vision() const { return m_row.vision; }
    int Technique() const { return m_row.technique; }
    int Freekicks() const { return m_row.freekicks; }
    int Bonus(SkillTypes skill) const;
    int Starman() const { return m_row.starman; }  // awards needed before they are sold
    int Goals() const { return m_row.goals; }      // career goals needed
    int Stock() const { return m_row.stock; }      // pairs on sale, 0: without limit
    int Time() const { return m_row.time; }        // hours on sale, 0: without limit
    int MaterialID() const { return m_row.materialId; }
    bool OnlyInPack() const { return m_row.onlyInPack; }

    bool IsCommon() const { return m_row.category == COMMON; }
    bool IsSpecial() const { return m_row.category == SPECIAL; }
    bool IsEpic() const { return m_row.category == EPIC; }
    // What a bonus adds on the scale that players see.
    static float SkillPoints(int bonus);
    int GetTotalSkills() const { return Power() + Vision() + Freekicks() + Technique(); }
    // The translated name with the level as a roman numeral.
    std::string SetBootsName(const std::string& localizationKey) const;
    engine::Json GetSerialization() const override;

private:
    Row m_row;
};

}  // namespace kickvane

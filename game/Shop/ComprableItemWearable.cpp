/*
 * Builds a pair of boots from a table row, which it keeps whole for the getters to read. The shown
 * name is the translated one plus a numeral for the level. Bonuses can be asked for by skill and
 * converted to the players' scale.
 */
#include "game/Shop/ComprableItemWearable.h"

#include <algorithm>

#include "engine/storage/Json.h"
#include "engine/ui/Localization.h"
#include "game/World/OvValues.h"

namespace kickvane {

namespace {
// The strongest families end earlier, so their last levels share a numeral.
int LevelInName(const ComprableItemWearable& boots) {
    if (boots.IsEpic()) return std::min(boots.Level(), 15);
    if (boots.IsSpecial()) return std::min(boots.Level(), 16);
    return boots.Level();
}
}  // namespace

// The base is built before m_row, so it copies from the row while that is still full. After the
// move only m_row may be read.
ComprableItemWearable::ComprableItemWearable(Row row)
    : ComprableItem(row.name, row.price, row.durMax, row.durRest, row.needGems), m_row(std::move(row)) {
    m_itemType = REGULAR_ITEM;
    m_spriteName = m_row.spriteName;
    // Reads level and category from m_row, which is why the name can't be made any earlier.
    m_localization = SetBootsName(m_row.localizationKey);
}

// The place in the table is the level, and each numeral brings its own leading space. Level 0 or
// less adds nothing, and levels above 20 stay at XX; an epic pair of level 18 reads XV.
std::string ComprableItemWearable::SetBootsName(const std::string& localizationKey) const {
    static constexpr const char* Numerals[] = {"",     " I",    " II",  " III",  " IV",    " V",   " VI",
                                               " VII", " VIII", " IX",  " X",    " XI",    " XII", " XIII",
                                               " XIV", " XV",   " XVI", " XVII", " XVIII", " XIX", " XX"};
    return engine::Localization::Get(localizationKey) + Numerals[std::clamp(LevelInName(*this), 0, 20)];
}

// The order in the array must match the numbers of SkillTypes. A skill outside the four throws.
int ComprableItemWearable::Bonus(SkillTypes skill) const {
    return std::array{Power(), Technique(), Freekicks(), Vision()}.at(static_cast<std::size_t>(skill));
}

float ComprableItemWearable::SkillPoints(int bonus) {
    // Stretches the range above the highest base skill to 100: if that were 80, each bonus point
    // would count 5.
    constexpr float Scale = 100.0F / (100 - OvValues::MAX_BASE_SKILL);
    return Scale * static_cast<float>(bonus);
}

engine::Json ComprableItemWearable::GetSerialization() const {
    return ComprableItem::GetSerialization()
        .Set("Type", m_row.category)
        .Set("Level", m_row.level)
        .Set("UnlockLevel", m_row.unlockLevel)
        .Set("Power", m_row.power)
        .Set("Freekicks", m_row.freekicks)
        .Set("Vision", m_row.vision)
        .Set("Technique", m_row.technique);
}

}  // namespace kickvane

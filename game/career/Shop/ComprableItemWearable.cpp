#include "game/career/Shop/ComprableItemWearable.h"

#include <algorithm>
#include <array>

#include "engine/ui/Localization.h"
#include "game/career/Tunables/OvValues.h"

namespace kickvane {

namespace {
// The strongest families end earlier, so their last levels share a numeral.
int LevelInName(const ComprableItemWearable& boots) {
    if (boots.IsEpic()) return std::min(boots.Level(), 15);
    if (boots.IsSpecial()) return std::min(boots.Level(), 16);
    return boots.Level();
}
}  // namespace

ComprableItemWearable::ComprableItemWearable(const engine::Json& row)
    : ComprableItem(row, REGULAR_ITEM),
      m_category(row["Category"].Int()),
      m_level(row["Level"].Int()),
      m_unlockLevel(row["UnlockLevel"].Int()),
      m_power(row["Power"].Int()),
      m_vision(row["Vision"].Int()),
      m_technique(row["Technique"].Int()),
      m_freekicks(row["Freekicks"].Int()),
      m_starman(row["Starman"].Int()),
      m_goals(row["Goals"].Int()),
      m_stock(row["Stock"].Int()),
      m_time(row["Time"].Int()),
      m_materialId(row["MaterialID"].Int()),
      m_onlyInPack(row["OnlyInPack"].Flag()) {
    m_spriteName = row["SpriteName"].Text();
    m_localization = SetBootsName(row["Localization"].Text());
}

std::string ComprableItemWearable::SetBootsName(const std::string& localizationKey) const {
    static constexpr const char* Numerals[] = {"",     " I",    " II",  " III",  " IV",    " V",   " VI",
                                               " VII", " VIII", " IX",  " X",    " XI",    " XII", " XIII",
                                               " XIV", " XV",   " XVI", " XVII", " XVIII", " XIX", " XX"};
    return engine::Localization::Get(localizationKey) + Numerals[std::clamp(LevelInName(*this), 0, 20)];
}

int ComprableItemWearable::Bonus(SkillTypes skill) const {
    return std::array{Power(), Technique(), Freekicks(), Vision()}.at(static_cast<std::size_t>(skill));
}

float ComprableItemWearable::SkillPoints(int bonus) {
    constexpr float Scale = 100.0F / (100 - OvValues::MAX_BASE_SKILL);
    return Scale * static_cast<float>(bonus);
}

engine::Json ComprableItemWearable::GetSerialization() const {
    return ComprableItem::GetSerialization()
        .Set("Type", m_category)
        .Set("Level", m_level)
        .Set("UnlockLevel", m_unlockLevel)
        .Set("Power", m_power)
        .Set("Freekicks", m_freekicks)
        .Set("Vision", m_vision)
        .Set("Technique", m_technique);
}

}  // namespace kickvane

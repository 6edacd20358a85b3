/*
 * Builds a pack from the keys of its contents and writes them as a list in the base's serialized
 * form. Order and repeated keys are kept.
 */
#include "game/Shop/ComprablePacks.h"

#include "engine/storage/Json.h"

namespace kickvane {

ComprablePacks::ComprablePacks(std::string name, float price, bool needGems, std::vector<std::string> contentIds)
    : Comprable(std::move(name), price, needGems), m_contentIds(std::move(contentIds)) {
    m_itemType = PACK;
}

engine::Json ComprablePacks::GetSerialization() const {
    engine::Json keys = engine::Json::List();
    for (const std::string& key : m_contentIds) keys.Add(key);
    return Comprable::GetSerialization().Set("ContentIds", std::move(keys));
}

}  // namespace kickvane

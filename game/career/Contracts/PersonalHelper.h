#pragma once

#include <array>
#include <string>

#include "engine/scene/Component.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Shop/ShopMNG.h"

namespace kickvane {

// What agent and trainer have in common: one of the shop's records is hired, and each has matches left.
template <typename Item>
class PersonalHelper : public engine::Component {
public:
    // One match was played.
    void RestarJornada();
    void SaveData();
    void LoadData(int profile);
    void ResetData() { m_file.Remove(); }
    // Somebody else has matches left, too.
    bool HasAnother() const;

    void OnStart() override;

protected:
    using Table = ComprableTable<Item>;
    PersonalHelper(const CareerFile& file, const Table& (ShopMNG::*table)() const,
                   std::array<const char*, 3> namesByTier)
        : m_file(file), m_table(table), m_namesByTier(namesByTier) {}

    virtual engine::Json Write() = 0;
    virtual void Read(const engine::Json& record) = 0;
    virtual void OnHiring(const Item& /*next*/) {}  // the one before him is still there
    virtual void OnChanged() = 0;

    const Table& All() const { return (ShopMNG::Required().*m_table)(); }
    Item* Hired() const { return Find(m_hired); }
    int MatchesLeft() const;
    bool IsHired() const { return MatchesLeft() > 0; }
    int Tier(const std::string& name) const;

    void Equip(const std::string& name);
    // A gift takes the place of a worse one only. Without a number of matches it is for as many as a bought one.
    void Give(const std::string& name, int matches);
    bool Buy(const std::string& name);

    std::string m_hired;  // empty: nobody

private:
    Item* Find(const std::string& name) const;
    void Forget();

    const CareerFile& m_file;
    const Table& (ShopMNG::*m_table)() const;
    std::array<const char*, 3> m_namesByTier;
};

}  // namespace kickvane

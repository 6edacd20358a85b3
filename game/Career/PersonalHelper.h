/*
 * Holds the name of the hired item and reads the rest from the shop through a member function
 * pointer, which lets agent and trainer share the code. The items belong to the shop, so matches
 * taken off or reset here change the shop's own records. Saving is left to the owner of the
 * helper.
 */
#pragma once

#include <array>
#include <string>

#include "game/Shop/ShopMNG.h"

namespace kickvane {

// What agent and trainer have in common: one of the shop's records is hired, and each has matches left.
template <typename Item>
class PersonalHelper {
public:
    using Table = ComprableTable<Item>;
    // The names are kept as pointers, so the texts must outlive the helper, as literals do.
    PersonalHelper(const Table& (ShopMNG::*table)() const, std::array<const char*, 3> namesByTier)
        : m_table(table), m_namesByTier(namesByTier) {}

    const Table& All() const {
        // Stands in while there is no shop: lookups then find nothing instead of failing.
        static const Table none;
        const ShopMNG* shop = ShopMNG::Instance();
        return shop ? (shop->*m_table)() : none;
    }
    Item* Find(const std::string& name) const {
        Item* const* found = All().Find(name);
        return found ? *found : nullptr;
    }
    const std::string& HiredName() const { return m_hired; }  // empty: nobody
    Item* Hired() const { return Find(m_hired); }
    void Hire(std::string name) { m_hired = std::move(name); }

    // Lets go of one without matches.
    bool IsHired() {
        const Item* hired = Hired();
        if (hired && hired->DurRest() > 0) return true;
        if (hired) m_hired.clear();
        return false;
    }
    int MatchesLeft() const {
        const Item* hired = Hired();
        return hired ? hired->DurRest() : 0;
    }
    int Tier(const std::string& name) const {
        for (int i = 0; i < 3; ++i)
            if (name == m_namesByTier[static_cast<std::size_t>(i)]) return i + 1;
        return 0;
    }
    // Nobody hired counts as tier 0, so each of the three listed names beats an empty one. An
    // equal tier isn't better.
    bool IsBetterThanHired(const std::string& name) const { return Tier(name) > Tier(m_hired); }

    // True when a match was taken off.
    bool TakeMatch() {
        Item* hired = Hired();
        // IsHired() also clears the name of one who has 0 matches, so the count below can't become
        // negative.
        if (!hired || !IsHired()) return false;
        hired->SetDurRest(hired->DurRest() - 1);
        // Lets go with the last match: from 1 left it goes to 0, the name is cleared and the
        // result is still true.
        if (hired->DurRest() == 0) m_hired.clear();
        return true;
    }
    void Forget() {
        // Resets every item and not just the hired one, since others can have matches left too.
        for (const auto& [name, item] : All()) item->ResetDurRest();
        m_hired.clear();
    }

private:
    const Table& (ShopMNG::*m_table)() const;
    std::array<const char*, 3> m_namesByTier;
    std::string m_hired;
};

}  // namespace kickvane

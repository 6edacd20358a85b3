#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/career/Shop/ShopMNG.h"

namespace kickvane {

// The player's boots: the shop's own records, and which pair he wears.
class ItemsMNG : public engine::Component, public engine::Single<ItemsMNG> {
public:
    engine::Event<> OnEquipmentUpdatedCallback;

    bool ItemsLoaded() const { return m_itemsLoaded; }
    // His first pair has worn out, he wears no other, and nobody has shown him yet what to do.
    bool LacksFirstPair() const;

    const ComprableTable<ComprableItemWearable>& getItems() const;
    const std::string& getBotasUsingSlot() const { return m_botasUsingSlot; }  // empty without boots
    ComprableItemWearable* GetCurrentEquipedBoots() const;                     // none without boots
    std::string PairToPutOn() const;  // who wears none may have a pair on the shelf, or empty
    int getEquipmentPower() const { return GetItemsPower(); }
    int GetItemsPower() const;
    int GetItemsTechnique() const;
    int GetItemsFreekicks() const;
    int GetItemsVision() const;
    bool IsCurrentEquipedBootsEpic() const;
    bool IsCurrentEquipedBootsSpecial() const;
    int GetItemValue(const std::string& name) const;  // the level, 0 for none

    void EquiparObjeto(const std::string& name);
    bool ComprarItems(const std::string& name);  // false when he can't afford them
    void RegaloItem(const std::string& name, int uses);
    void RegaloItemPack(const std::string& name);
    // The wear of one match. The guide also lets the lent boots fall apart with it.
    void RestarJornadaItems();
    // For trying a pair on: nothing is saved or told.
    void SetBoots(const std::string& name) { m_botasUsingSlot = name; }
    // What the stored record says; the remaining uses stand in the shop's records by then.
    void setBootsDictionaryAndCurrentBoots(const std::string& worn);

    void LoadData(int profile);
    void SaveData();
    void ResetData();

    void OnStart() override;

private:
    ComprableItemWearable* Find(const std::string& name) const;
    void TellOthers();
    void ForgetBoots();

    std::string m_botasUsingSlot;
    bool m_itemsLoaded = false;
};

}  // namespace kickvane

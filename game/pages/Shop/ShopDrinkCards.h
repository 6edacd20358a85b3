#pragma once

#include "game/pages/Shop/ShopItemConfigurer.h"

namespace kickvane {

// What cards of energy and drinks have in common: a view that sells, and a grey one of the same thing.
class ShopOnOffCard : public ShopItemConfigurer {
public:
    void EnableButton() const { ShowOn(true); }
    void DisableButton() const { ShowOn(false); }
    const engine::SceneObject& Thing() const { return *m_thing; }

protected:
    // Shows one of the card's things.
    void Choose(const char* thing);
    void Sell(const std::string& itemId, int price, ShopBaseGUI* shop);
    void ShowOn(bool on) const;
    // What he gets besides the thing's name: pieces of energy, and points to share out.
    void ShowGifts(int energy, int skills = 0, int relations = 0) const;
    engine::Ref<engine::SceneObject> m_thing;
};

// Energy for gems.
class ShopEnergyConfigurer : public ShopOnOffCard {
public:
    void SetConfig(const std::string& itemId, ShopBaseGUI* shop);
};

// Energy for watching a video.
class ShopEnergyVideoConfigurer : public ShopOnOffCard {
public:
    static constexpr int RewardPieces = 2;
    void SetContainerConfig();

private:
    void OnButtonVideoClick();
};

// A drink for skills, for relations, or for both.
class ShopSkillDrinkConfigurer : public ShopOnOffCard {
public:
    void SetConfig(const std::string& itemId, ShopBaseGUI* shop);
};

// Multiplies the experience of some matches. Nobody needs it at the highest level.
class ShopXPBoosterConfigurer : public ShopOnOffCard {
public:
    void SetConfig(const std::string& itemId, ShopBaseGUI* shop);
    // The booster's picture by its multiplier without fraction; empty for others.
    static std::string GetNameBoosterByIncrement(int increment);

private:
    void ShowOwnership() const;
    void EquipBooster();
};

}  // namespace kickvane

#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/career/Rewards/PackContent.h"

namespace kickvane {

// The things of an offer side by side. Clothes are worn by the player himself, all of them at once.
class OfferSlots : public engine::Component {
public:
    void Show(const std::vector<PackContent>& contents);

    static const char* GetCoinsSpriteBasedOnAmount(int amount);
    static const char* GetGemsSpriteBasedOnAmount(int amount);

private:
    engine::SceneObject* AddSlot(const char* name, std::size_t place, std::size_t count) const;
    static void Fill(const engine::SceneObject& slot, const Gift& gift);
};

}  // namespace kickvane

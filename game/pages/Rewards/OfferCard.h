#pragma once

#include "engine/scene/Component.h"
#include "game/career/Rewards/PackContent.h"

namespace kickvane {

class ComprableItemLuxury;

// One thing of an offer that has no card in the shop's lists, with all that a buyer wants to know of it.
class OfferCard : public engine::Component {
public:
    // False when there is no such thing to show.
    bool Show(const PackContent& content);

private:
    void ShowBonuses(const ComprableItemLuxury& good) const;
};

}  // namespace kickvane

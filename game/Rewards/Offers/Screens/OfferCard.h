#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/Rewards/Offers/PackContent.h"

namespace kickvane {

// One thing of an offer that has no card in the shop's lists, with all that a buyer wants to know of it.
class OfferCard : public engine::Component {
public:
    // False when there is no such thing to show.
    bool Show(const PackContent& content);

private:
    struct Fact {
        std::string sprite, text;
    };
    static std::vector<Fact> FactsOf(const std::string& name);
};

}  // namespace kickvane

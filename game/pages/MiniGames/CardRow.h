#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/pages/MiniGames/WhatCard.h"

namespace kickvane {

// One side's cards. A new one slides in from the shoe, and the others make room.
//   <CardRow card="Assets/…/Card" shoe="600 500" scale="1.1" width="900"/>
class CardRow : public engine::Component {
public:
    WhatCard* Add(PlayingCard card, int number, const std::string& name);
    void AddFaceDown(const std::string& name);
    void TakeFaceDown();
    void Clear();

    void DescribeFields(engine::FieldList& fields) override;

private:
    WhatCard* Make(const std::string& name);
    void Spread(WhatCard* newest, bool open);

    engine::TemplateName m_card;
    engine::Vector2 m_shoe;
    float m_scale = 1, m_width = 900;
    std::vector<engine::Ref<WhatCard>> m_cards;
    engine::Ref<WhatCard> m_faceDown;
};

}  // namespace kickvane

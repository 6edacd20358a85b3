#include "game/pages/MiniGames/CardRow.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

ENGINE_COMPONENT(CardRow);

namespace {
constexpr float CardWidth = 200, Gap = 24;
}

void CardRow::DescribeFields(engine::FieldList& fields) {
    fields("card", m_card);
    fields("shoe", m_shoe);
    fields("scale", m_scale);
    fields("width", m_width);
}

WhatCard* CardRow::Make(const std::string& name) {
    auto& card = engine::Instantiate(m_card, &Object())->Require<WhatCard>();
    card.Object().SetName(name);
    card.Object().SetLocalScale(m_scale);
    m_cards.emplace_back(&card);
    SoundMNG::Required().SoundCartas();
    return &card;
}

WhatCard* CardRow::Add(PlayingCard card, int number, const std::string& name) {
    WhatCard* made = Make(name);
    made->Show(card, number);
    Spread(made, true);
    return made;
}

void CardRow::AddFaceDown(const std::string& name) {
    m_faceDown = Make(name);
    Spread(m_faceDown, false);
}

void CardRow::TakeFaceDown() {
    if (!m_faceDown) return;
    std::erase(m_cards, m_faceDown);
    m_faceDown->Object().Destroy();
}

void CardRow::Spread(WhatCard* newest, bool open) {
    const auto count = static_cast<float>(m_cards.size());
    const float width = CardWidth * m_scale;
    const float step = count > 1 ? std::min(width + Gap, (m_width - width) / (count - 1)) : 0;
    float x = -step * (count - 1) / 2;
    for (const auto& card : m_cards) {
        if (card == newest)
            card->Slide({m_shoe.x, m_shoe.y, 0}, {x, 0, 0}, open);
        else
            card->MoveTo({x, 0, 0});
        x += step;
    }
}

void CardRow::Clear() {
    for (const auto& card : m_cards)
        if (card) card->Object().Destroy();
    m_cards.clear();
}

}  // namespace kickvane

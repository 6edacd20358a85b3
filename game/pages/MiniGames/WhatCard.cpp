#include "game/pages/MiniGames/WhatCard.h"

#include <array>
#include <string>

#include "engine/core/Random.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace kickvane {

ENGINE_COMPONENT(WhatCard);

using engine::BeginTween;
using engine::Vector3;

namespace {

constexpr float SlideSeconds = 0.34F, HalfTurnSeconds = 0.09F;
constexpr std::array Suits{"suit_spade", "suit_heart", "suit_club", "suit_diamond"};
constexpr std::array Figures{"1f482-1f3fd", "1f478-1f3fc", "1f934-1f3fd"};
const engine::Color Red{0.83F, 0.10F, 0.14F, 1}, Dark{0.08F, 0.13F, 0.20F, 1};

std::string RankName(int rank) {
    switch (rank) {
        case 1:
            return "A";
        case 11:
            return "J";
        case 12:
            return "Q";
        case 13:
            return "K";
        default:
            return std::to_string(rank);
    }
}

}  // namespace

void WhatCard::Show(PlayingCard card, int number) {
    cardNumber = number;
    const engine::SceneObject& face = *Child("Sides/Face");
    const engine::Color ink = card.suit % 2 ? Red : Dark;
    const char* suit = Suits[static_cast<std::size_t>(card.suit)];
    const bool isFigure = card.rank > 10;
    auto* rank = face.Find<engine::Label>("Label_Rank");
    rank->SetText(RankName(card.rank));
    rank->SetColor(ink);
    for (const char* name : {"Suit", "Middle"}) {
        auto* sprite = face.Find<engine::Sprite>(name);
        sprite->SetSprite(suit);
        sprite->SetColor(ink);
    }
    face.ShowEither("Figure", "Middle", isFigure);
    if (isFigure) face.Find<engine::Sprite>("Figure")->SetSprite(Figures[static_cast<std::size_t>(card.rank - 11)]);
}

void WhatCard::Slide(Vector3 from, Vector3 to, bool open) {
    Object().SetLocalPosition(from);
    Object().SetLocalEuler({0, 0, engine::LooksRandom().Real(80, 200)});
    BeginTween<engine::TweenRotation>(Object(), SlideSeconds, {0, 0, engine::LooksRandom().Real(-1.5F, 1.5F)});
    MoveTo(to, SlideSeconds);
    if (open) TurnOver(SlideSeconds * 0.7F);
}

void WhatCard::MoveTo(Vector3 place, float seconds) {
    BeginTween<engine::TweenPosition>(Object(), seconds, place)->SetCurve(*engine::Curve::Parse("easeOut"));
}

void WhatCard::TurnOver(float afterSeconds) { Routine(Turn(afterSeconds)); }

engine::Task<> WhatCard::Turn(float afterSeconds) {
    if (afterSeconds > 0) co_await engine::Seconds(afterSeconds);
    engine::SceneObject& sides = *Child("Sides");
    BeginTween<engine::TweenScale>(sides, HalfTurnSeconds, {0.02F, 1.06F, 1});
    co_await engine::Seconds(HalfTurnSeconds);
    engine::SceneObject &face = *sides.Child("Face"), &back = *sides.Child("Back");
    back.SetActive(face.IsActiveSelf());
    face.SetActive(!face.IsActiveSelf());
    BeginTween<engine::TweenScale>(sides, HalfTurnSeconds, engine::One3);
}

void WhatCard::Leave() {
    BeginTween<engine::TweenScale>(Object(), 0.2F, {0, 0, 1});
    Object().Destroy(0.25F);
}

}  // namespace kickvane

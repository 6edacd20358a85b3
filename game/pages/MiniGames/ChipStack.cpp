#include "game/pages/MiniGames/ChipStack.h"

#include <string>

#include "engine/core/Random.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace kickvane {

ENGINE_COMPONENT(ChipStack);

namespace {
constexpr float ChipHeight = 12, DropHeight = 130, DropSeconds = 0.16F, PushSeconds = 0.45F;
constexpr engine::Vector2 ChipSize{120, 96};
constexpr int Storey = 4;  // two piles side by side grow by so many chips in turn
constexpr engine::Vector3 SecondPile{56, -22, 0};
constexpr int Kinds = 5;
constexpr engine::Vector3 House{0, 900, 0};
}  // namespace

void ChipStack::SetHeight(int chips) {
    engine::SceneObject& pile = *Child("Pile");
    if (auto* slide = pile.Get<engine::TweenPosition>()) slide->SetEnabled(false);
    if (pile.LocalPosition() != engine::Vector3{}) pile.DestroyChildren();  // it went to the house
    pile.SetLocalPosition({});
    while (pile.ChildCount() > chips) pile.ChildAt(pile.ChildCount() - 1)->Destroy();
    while (pile.ChildCount() < chips) Drop(pile.ChildCount());
}

void ChipStack::Drop(int place) {
    engine::SceneObject* chip = engine::SceneObject::Make("Chip", Child("Pile"));
    auto* sprite = chip->Add<engine::Sprite>();
    sprite->SetSprite("Chip_" + std::to_string(place % Kinds + 1));
    sprite->SetSize(ChipSize);
    const int height = place / (2 * Storey) * Storey + place % Storey;
    const engine::Vector3 foot = place / Storey % 2 == 0 ? engine::Vector3{} : SecondPile;
    const engine::Vector3 rest =
        foot + engine::Vector3{engine::LooksRandom().Real(-4, 4), ChipHeight * static_cast<float>(height), 0};
    chip->SetLocalPosition(rest + engine::Up * DropHeight);
    engine::BeginTween<engine::TweenPosition>(*chip, DropSeconds, rest);
}

void ChipStack::GoToHouse() {
    engine::BeginTween<engine::TweenPosition>(*Child("Pile"), PushSeconds, House);
    for (engine::SceneObject* chip : Child("Pile")->Children()) chip->Destroy(PushSeconds);
}

}  // namespace kickvane

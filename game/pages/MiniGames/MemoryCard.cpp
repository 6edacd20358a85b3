#include "game/pages/MiniGames/MemoryCard.h"

#include "engine/tasks/Waits.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"
#include "game/pages/MiniGames/Logic.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

ENGINE_COMPONENT(MemoryCard);

void MemoryCard::SetMemorycard(const std::string& picture, const engine::Paint& back, int number) {
    cardnumber = number;
    m_picture = picture;
    Find<engine::Sprite>("Sides/Face/Picture")->SetSprite(picture);
    // Also around the picture, so that he sees which colours to follow.
    for (const char* side : {"Sides/Face/Base", "Sides/Back/Base"}) Find<engine::Sprite>(side)->SetPaint(back);
}

void MemoryCard::Show() {
    if (selected || !m_logic || !m_logic->TakesCard()) return;
    Flip(true, true);
    m_logic->CheckCards(*this);
}

void MemoryCard::ShowFirst() { Flip(true, false); }

void MemoryCard::Hide() {
    if (selected) Flip(false, true);
}

void MemoryCard::Cheer() {
    Child("Glow")->SetActive(true);
    engine::BeginTween<engine::TweenScale>(Object(), 0.3F, {1.12F, 1.12F, 1});
}

void MemoryCard::Flip(bool up, bool sounds) {
    selected = up;
    Routine(Turn());
    if (sounds) SoundMNG::Required().SoundSfxParejasFlip();
}

engine::Task<> MemoryCard::Turn() {
    constexpr float HalfTurnSeconds = 0.1F;
    engine::SceneObject& sides = *Child("Sides");
    engine::BeginTween<engine::TweenScale>(sides, HalfTurnSeconds, {0.02F, 1.08F, 1});
    co_await engine::Seconds(HalfTurnSeconds);
    sides.ShowEither("Face", "Back", selected);
    engine::BeginTween<engine::TweenScale>(sides, HalfTurnSeconds, engine::One3);
}

}  // namespace kickvane

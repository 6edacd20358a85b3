/*
 * Picks random gestures from what can be touched at the moment and notices when the game stops
 * responding. The caller asks for a gesture, performs it, lets the game run and then has it
 * checked, before it asks for the next one. A tap remembers its button and place for that check,
 * and a listener on all buttons notes whether anything answered. Errors are thrown, and the recent
 * taps can be added to them.
 */
#include "tools/driver/Roamer.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/graphics/Screen.h"
#include "engine/scene/Scenes.h"
#include "tools/driver/Finder.h"

using engine::Vector2;

namespace {
constexpr int LongestLock = 100;  // gestures without anything to tap, a tenth of a second each
}

Roamer::Roamer(int seed, std::vector<std::string> avoidedButtons)
    : m_random(static_cast<std::uint32_t>(seed)), m_avoided(std::move(avoidedButtons)) {
    // Any button's answer counts: at half time another takes the place of the one that he aimed at.
    engine::Button::AnyTapped().Add(this, [this](const std::string&) { m_hasAnswered = true; });
}

std::vector<Roamer::Choice> Roamer::Choices() const {
    std::vector<Choice> choices;
    for (engine::Button* button : engine::Scenes::FindComponents<engine::Button>()) {
        if (!button->IsInteractive() || std::ranges::find(m_avoided, button->Name()) != m_avoided.end()) continue;
        // A button without a point that can be touched is left out, and the point is kept for the
        // tap.
        if (const auto place = TouchPointOf(button->Object())) choices.push_back({button, *place});
    }
    return choices;
}

Roamer::Gesture Roamer::Next() {
    m_tapped = nullptr;
    const std::vector<Choice> choices = Choices();
    // Counts gestures in a row without a choice; a single button to tap sets it back to zero.
    m_timesWithoutChoice = choices.empty() ? m_timesWithoutChoice + 1 : 0;
    if (m_timesWithoutChoice > LongestLock) throw std::runtime_error("nothing can be tapped any more");
    // While nothing can be tapped, gestures 4, 8, 12 and so on are shots and the others swipes.
    if (choices.empty() && m_timesWithoutChoice % 4 == 0) return Shoot();
    return choices.empty() || m_random.Int(0, 4) == 0 ? Swipe() : Tap(m_random.Pick(choices));
}

Roamer::Gesture Roamer::Tap(const Choice& choice) {
    // Noted before the test below, so that the list of taps ends with the button that fails it.
    m_paths.push_back(choice.button->Object().Path());
    if (choice.button->Tapped.IsEmpty()) throw std::runtime_error("the last one does nothing");
    m_place = choice.place;
    m_tapped = choice.button;
    // Reset with each tap, so that an earlier answer doesn't count for this one.
    m_hasAnswered = false;
    return {.from = choice.place, .to = choice.place, .pause = m_random.Int(0, 3) * 0.2};
}

Roamer::Gesture Roamer::Swipe() {
    const auto width = float(engine::Screen::Width()), height = float(engine::Screen::Height());
    // Starts away from the edges, though the far end may lie outside the window.
    const Vector2 from{width * m_random.Real(0.1F, 0.9F), height * m_random.Real(0.2F, 0.8F)};
    const float length = m_random.Real(-0.7F, 0.7F) * width;
    const Vector2 way = m_random.Int(0, 3) == 0 ? Vector2{0, length} : Vector2{length, 0};
    return {.from = from, .to = from + way, .steps = m_random.Int(4, 15), .pause = m_random.Int(0, 3) * 0.3};
}

// A play waits until the ball is on its way.
Roamer::Gesture Roamer::Shoot() {
    const auto width = float(engine::Screen::Width()), height = float(engine::Screen::Height());
    return {.from = {width / 2, height * 0.31F}, .to = {width * m_random.Real(0.3F, 0.7F), height * 0.6F}, .steps = 12};
}

// Complains only if the same button is still interactive and less than a pixel from where it was
// tapped.
void Roamer::Check() {
    // It may have gone, moved, or been covered, while the finger was down.
    if (!m_tapped || m_hasAnswered || !m_tapped->IsInteractive()) return;
    const auto place = TouchPointOf(m_tapped->Object());
    if (place && engine::Distance(*place, m_place) < 1) throw std::runtime_error("the last one has not answered");
}

std::string Roamer::LastTaps() const {
    std::string text;
    // Starts at the fourth from the end, oldest first: with six paths, at index 2.
    for (std::size_t i = m_paths.size() > 4 ? m_paths.size() - 4 : 0; i < m_paths.size(); ++i)
        text += "\n  tapped " + m_paths[i];
    return text;
}

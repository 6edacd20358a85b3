// What his fingers do.
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/core/Text.h"
#include "engine/graphics/Screen.h"
#include "engine/input/Input.h"
#include "engine/ui/LateTap.h"
#include "engine/ui/Page.h"
#include "tools/driver/Finder.h"
#include "tools/driver/Player.h"
#include "tools/driver/Roamer.h"

using engine::Vector2;

// Coordinates are converted at once. A name is looked up again each time the finder throws, with
// one step of the game in between, so that a control has PatienceSeconds of game time to turn up.
// Finding it takes no step at all.
Vector2 Player::PointToTouch(const std::string& word) {
    if (Pair(word, ',')) return PointOf(word);
    for (double seconds = 0; seconds < PatienceSeconds; seconds += StepSeconds) {
        try {
            return TouchPoint(word);
        } catch (const std::runtime_error&) {
            Steps(StepSeconds);
        }
    }
    // This last try stands outside the catch, so the finder's own error reaches the caller once
    // patience has run out.
    return TouchPoint(word);
}

Vector2 Player::PointOf(const std::string& word) const {
    const std::optional<Vector2> point = Pair(word, ',');
    if (!point) return MiddleOf(word);
    // The page is 9:16 and sits in the middle of the window, at the largest scale that fits both
    // ways. Page y is turned over on the way to pixels. If the page were 2048 high, and so 1152
    // wide, a window of 576x1024 would give half a pixel per unit, and 576,1500 would become 288
    // and 512 - 238 = 274.
    const Vector2 window{float(engine::Screen::Width()), float(engine::Screen::Height())};
    const Vector2 page{engine::Page::Height * 9 / 16, engine::Page::Height};
    const float pixelsPerUnit = std::min(window.x / page.x, window.y / page.y);
    return window / 2 + Vector2{point->x - page.x / 2, page.y / 2 - point->y} * pixelsPerUnit;
}

// Until a tap there is one of its own, and not the second one of a double tap.
void Player::PauseAfterTap(Vector2 point) {
    while (engine::IsLateTap(point)) Steps(StepSeconds);
}

void Player::Touch(Vector2 point) {
    // The game must run between press and release, and again before anything else is fed, or the
    // events would fall into the same frame.
    engine::Input::FeedPress(0, point);
    Steps(StepSeconds * 2);
    engine::Input::FeedRelease(0, point);
    Steps(StepSeconds * 2);
}

// tap Button_Play      tap 576,1500      tap Button_Next times 3
// "twice" is a double tap: the second finger comes down on whatever lies at that place by then.
void Player::Tap(const Command& command) {
    const int touches = command.Word(2) == "twice" ? 2 : 1;
    for (int i = engine::ToInt(command.After("times", "1")); i > 0; --i) {
        // Looked up anew for each repetition, since the last tap may have changed the screen.
        Vector2 point = PointToTouch(command.Word(1));
        for (; engine::IsLateTap(point); point = PointToTouch(command.Word(1))) Steps(StepSeconds);  // it may move
        for (int touch = 0; touch < touches; ++touch) {
            // Only the second touch waits, and it goes to the same point without another lookup.
            if (touch > 0) Steps(0.1);
            Touch(point);
        }
    }
}

// roam 60 seed=7 avoid=Button_Play;Button_Quit: so many seconds of taps and swipes at random
void Player::Roam(const Command& command) {
    Roamer roamer(engine::ToInt(command.Setting("seed", "1")), engine::Split(command.Setting("avoid"), ';'));
    try {
        // Only the gestures' own time is taken off; waiting for a late tap costs nothing.
        for (double left = Number(command.Word(1)); left > 0;) {
            const Roamer::Gesture gesture = roamer.Next();
            if (engine::IsLateTap(gesture.from)) {  // what he aimed at may move meanwhile
                PauseAfterTap(gesture.from);
                continue;
            }
            engine::Input::FeedPress(0, gesture.from);
            for (int step = 1; step <= gesture.steps; ++step) {
                Steps(StepSeconds);
                // The last step has a share of 1 and so ends exactly on the target. A tap has the
                // same point at both ends, so the finger stays where it is.
                engine::Input::FeedMove(0, engine::Lerp(gesture.from, gesture.to, float(step) / float(gesture.steps)));
            }
            engine::Input::FeedRelease(0, gesture.to);
            Steps(StepSeconds);
            // The game needs the step after the release to answer, and the next gesture would
            // forget the button, so the check belongs between them.
            roamer.Check();
            Steps(gesture.pause);
            // One step for each move and one after the release: 12 moves cost 13 steps and the
            // pause.
            left -= gesture.pause + StepSeconds * (gesture.steps + 1);
        }
    } catch (const std::runtime_error& error) {
        throw std::runtime_error(error.what() + roamer.LastTaps());
    }
}

// swipe 576,1500 -> 500,1100 -> 480,700 in 0.25
void Player::Swipe(const Command& command) {
    std::vector<Vector2> points;
    // Only the first point may wait for its control. The others are resolved without running the
    // game.
    for (std::size_t i = 1; i < command.words.size() && command.words[i] != "in"; ++i)
        if (command.words[i] != "->")
            points.push_back(points.empty() ? PointToTouch(command.words[i]) : PointOf(command.words[i]));
    if (points.size() < 2) throw std::runtime_error("a swipe needs two points: swipe 576,1500 -> 480,700 in 0.25");
    // At least one step, as the loop divides by this number.
    const int steps = std::max(1, int(std::lround(Number(command.After("in", "0.25")) / StepSeconds)));
    engine::Input::FeedPress(0, points.front());
    Steps(StepSeconds);
    for (int i = 1; i <= steps; ++i) {
        // The way is counted in legs, so each leg takes equally long, whatever its length. With
        // three points and 8 steps, step 6 gives 1.5: halfway along the second leg. The last step
        // gives 2, which the limit on the leg turns into the end of that second leg.
        const float way = float(i) / float(steps) * float(points.size() - 1);
        const std::size_t leg = std::min(std::size_t(way), points.size() - 2);
        engine::Input::FeedMove(0, points[leg] + (points[leg + 1] - points[leg]) * (way - float(leg)));
        Steps(StepSeconds);
    }
    engine::Input::FeedRelease(0, points.back());
    Steps(StepSeconds * 2);
}

// pinch 200 -> 700 in 0.5: two fingers, so far apart
void Player::Pinch(const Command& command) {
    const double from = Number(command.Word(1)), to = Number(command.After("->", ""));
    const int steps = std::max(1, int(std::lround(Number(command.After("in", "0.5")) / StepSeconds)));
    // Text in page units, so that PointOf scales it like any other point: 200 apart gives 476,700
    // and 676,700.
    const auto place = [](int finger, double apart) {
        constexpr double Middle = 576, Height = 700;
        return fmt::format("{},{}", Middle + (finger ? apart : -apart) / 2, Height);
    };
    // Round 0 presses, rounds 1 to steps move, and one more releases at the final distance. Both
    // fingers are fed before the game steps, so they act in the same frame.
    for (int i = 0; i <= steps + 1; ++i) {
        for (const int finger : {0, 1}) {
            const Vector2 point = PointOf(place(finger, from + (to - from) * std::min(double(i) / steps, 1.0)));
            (i == 0      ? engine::Input::FeedPress
             : i > steps ? engine::Input::FeedRelease
                         : engine::Input::FeedMove)(finger, point);
        }
        Steps(StepSeconds);
    }
}

void Player::Key(const Command& command) {
    const std::pair<const char*, engine::Key> keys[] = {
        {"back", engine::Key::Back}, {"enter", engine::Key::Enter}, {"backspace", engine::Key::Backspace}};
    // The word is a std::string, so this compares letters and not pointers.
    const auto found = std::ranges::find(keys, command.Word(1), &std::pair<const char*, engine::Key>::first);
    if (found == std::end(keys)) throw std::runtime_error("keys are back, enter and backspace");
    for (int i = engine::ToInt(command.After("times", "1")); i > 0; --i) {
        engine::Input::FeedKey(found->second);
        Steps(StepSeconds * 2);
    }
}

void Player::Type(const Command& command) {
    // Only one word is typed; text with spaces has to be in quotes.
    engine::Input::FeedText(command.Word(1));
    Steps(StepSeconds * 2);
}

#include "engine/input/Input.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/core/Clock.h"
#include "engine/scene/Runtime.h"

namespace engine {
namespace {

struct Fed {
    enum class Kind { Press, Move, Release, Loss, Wheel, Key, Text, Composition } kind;
    int finger = 0;
    Vector2 position, wheel;
    Key key = Key::Other;
    std::string text;
    std::optional<double> waitsSince;  // in real time, unless its first frame takes it
};

struct State {
    std::vector<Fed> fed;
    double time = 0;
    std::vector<Finger> fingers;
    std::vector<Vector2> way{{}};  // of the main finger, from where the last frame saw it
    Vector2 wheel;
    bool back = false;
    bool isMultiTouch = true;
    Event<Key> keyPressed;
    Event<std::string> textTyped, textComposed;
};

State& Now() {
    static State state;
    return state;
}

Finger* FindFinger(int id) {
    const auto found = std::ranges::find(Now().fingers, id, &Finger::id);
    return found == Now().fingers.end() ? nullptr : &*found;
}

void EndLastFrame() {
    State& state = Now();
    std::erase_if(state.fingers, [](const Finger& finger) { return finger.phase == Finger::Phase::Ended; });
    for (Finger& finger : state.fingers) {
        finger.phase = Finger::Phase::Held;
        finger.moved = {};
    }
    state.way = {state.way.back()};
    state.wheel = {};
    state.back = false;
}

// A press has a frame to itself, so that nobody misses a quick tap, or takes a later place for the one pressed. A mouse
// moves on once its button is up: that is not where it let go.
bool MustWait(const Fed& fed) {
    const Finger* finger = FindFinger(fed.finger);
    if (!finger || fed.kind > Fed::Kind::Loss) return false;
    return finger->phase == Finger::Phase::Ended ||
           (finger->phase == Finger::Phase::Began && fed.kind != Fed::Kind::Press);
}

void Take(const Fed& fed) {
    State& state = Now();
    Finger* finger = FindFinger(fed.finger);
    switch (fed.kind) {
        case Fed::Kind::Press:
            if (!state.isMultiTouch && !state.fingers.empty()) return;
            if (!finger) state.fingers.push_back({fed.finger, Finger::Phase::Began, fed.position, {}});
            break;
        case Fed::Kind::Move:
        case Fed::Kind::Release:
            if (!finger) break;
            finger->moved += fed.position - finger->position;
            finger->position = fed.position;
            if (fed.kind == Fed::Kind::Release)
                finger->phase = Finger::Phase::Ended;
            else if (finger->phase == Finger::Phase::Held)
                finger->phase = Finger::Phase::Moved;
            break;
        case Fed::Kind::Loss:
            if (!finger) return;
            finger->phase = Finger::Phase::Ended;
            finger->isLost = true;
            return;
        case Fed::Kind::Wheel:
            state.wheel += fed.wheel;
            break;
        case Fed::Kind::Key:
            state.back = state.back || fed.key == Key::Back;
            state.keyPressed(fed.key);
            return;
        case Fed::Kind::Text:
            state.textTyped(fed.text);
            return;
        case Fed::Kind::Composition:
            state.textComposed(fed.text);
            return;
    }
    if (fed.finger == 0) state.way.push_back(fed.position);
}

void BeginFrame() {
    EndLastFrame();
    State& state = Now();
    double since = Clock::RealTime();
    state.time = since;
    std::size_t taken = 0;
    while (taken < state.fed.size() && !MustWait(state.fed[taken])) {
        const Fed fed = state.fed[taken++];
        state.time = fed.waitsSince.value_or(since);
        if (fed.kind == Fed::Kind::Key) since = state.time;  // so old is the tap that it may become
        Take(fed);
    }
    state.fed.erase(state.fed.begin(), state.fed.begin() + static_cast<std::ptrdiff_t>(taken));
    for (Fed& fed : state.fed) fed.waitsSince = fed.waitsSince.value_or(since);
}

const bool g_added = Runtime::AddWork(FramePoint::Input, BeginFrame) && Runtime::AddResetWork([] {
                         State& state = Now();
                         state.fed.clear();
                         state.isMultiTouch = true;
                         state.fingers.clear();
                         state.keyPressed.Clear();
                         state.textTyped.Clear();
                         state.textComposed.Clear();
                         EndLastFrame();
                     });

}  // namespace

double Input::Time() { return Now().time; }
void Input::SetMultiTouch(bool on) { Now().isMultiTouch = on; }
const std::vector<Finger>& Input::Fingers() { return Now().fingers; }
bool Input::PressBegan() {
    const Finger* finger = FindFinger(0);
    return finger && finger->phase == Finger::Phase::Began;
}
bool Input::IsPressed() {
    const Finger* finger = FindFinger(0);
    return finger && finger->phase != Finger::Phase::Ended;
}
bool Input::IsLost() {
    const Finger* finger = FindFinger(0);
    return finger && finger->isLost;
}
Vector2 Input::Position() { return Now().way.back(); }
std::vector<Vector2> Input::Way() {
    const std::vector<Vector2>& way = Now().way;
    const std::size_t count = std::max<std::size_t>(std::lround(Clock::RealFrameSeconds() * 60), 1);
    std::vector<Vector2> places;
    for (std::size_t i = 1; i <= count; ++i) places.push_back(way[(way.size() - 1) * i / count]);
    return places;
}
bool Input::BackPressed() { return Now().back; }
Vector2 Input::Wheel() { return Now().wheel; }
Event<Key>& Input::KeyPressed() { return Now().keyPressed; }
Event<std::string>& Input::TextTyped() { return Now().textTyped; }
Event<std::string>& Input::TextComposed() { return Now().textComposed; }

void Input::FeedPress(int finger, Vector2 position) { Now().fed.push_back({Fed::Kind::Press, finger, position}); }
void Input::FeedMove(int finger, Vector2 position) { Now().fed.push_back({Fed::Kind::Move, finger, position}); }
void Input::FeedRelease(int finger, Vector2 position) { Now().fed.push_back({Fed::Kind::Release, finger, position}); }
void Input::FeedLoss(int finger) { Now().fed.push_back({Fed::Kind::Loss, finger}); }
void Input::FeedWheel(float up, Vector2 position, float right) {
    Now().fed.push_back({Fed::Kind::Wheel, 0, position, {right, up}});
}
void Input::FeedKey(Key key) { Now().fed.push_back({Fed::Kind::Key, 0, {}, {}, key}); }
void Input::FeedText(std::string text) {
    Now().fed.push_back({Fed::Kind::Text, 0, {}, {}, Key::Other, std::move(text)});
}
void Input::FeedComposition(std::string text) {
    Now().fed.push_back({Fed::Kind::Composition, 0, {}, {}, Key::Other, std::move(text)});
}

}  // namespace engine

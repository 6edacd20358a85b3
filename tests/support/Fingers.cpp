#include "tests/support/Fingers.h"

#include <stdexcept>

#include "engine/input/Input.h"
#include "engine/scene/Runtime.h"
#include "engine/ui/LateTap.h"
#include "engine/ui/Page.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Widget.h"

using namespace engine;

namespace fingers {
namespace {

Vector2 g_last;

void Step() { Runtime::Step(1.0 / 60); }

Vector2 Pixels(Vector2 pagePoint) {
    g_last = Page::All().empty() ? pagePoint : Page::All().front()->ToPixels(pagePoint);
    return g_last;
}

}  // namespace

void Press(Vector2 pagePoint) {
    Input::FeedPress(0, Pixels(pagePoint));
    Step();
}
void Move(Vector2 pagePoint) {
    Input::FeedMove(0, Pixels(pagePoint));
    Step();
}
void Lift() {
    Input::FeedRelease(0, g_last);
    Step();
}
void Tap(Vector2 pagePoint) {
    constexpr int Patience = 600;
    for (int frame = 0; IsLateTap(Pixels(pagePoint)); ++frame) {  // a tap of its own
        if (frame == Patience) throw std::runtime_error(Touch::ObjectAt(g_last)->Path() + " never takes a tap");
        Step();
    }
    Press(pagePoint);
    Lift();
}
void Tap(const SceneObject& object) {
    const Widget* widget = object.Get<Widget>();
    const Page* page = Page::Of(object);
    Tap(widget ? widget->PageRect().Centre() : page ? page->ToPage(object) : Vector2{});
}
void Drag(Vector2 from, Vector2 to, int steps) {
    Press(from);
    for (int i = 1; i <= steps; ++i) Move(from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
    Lift();
}
void Type(std::string_view text) {
    Input::FeedText(std::string(text));
    Step();
}

}  // namespace fingers

#include <vector>

#include "benchmarks/Allocations.h"
#include "benchmarks/Limits.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "engine/ui/Page.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

using namespace engine;

namespace {

// A page of 1,500 widgets, a third of them texts: more than any screen has.
class FullPage {
public:
    FullPage() {
        m_page = SceneObject::Make("Page")->Add<Page>();
        for (int row = 0; row < 50; ++row)
            for (int column = 0; column < 10; ++column) MakeCell({-500.0F + 110 * column, 980.0F - 40 * row, 0});
        for (int i = 0; i < 30; ++i) Frame();  // until nothing about it is new
    }
    ~FullPage() { Runtime::Reset(); }
    void Frame() {
        Runtime::Step(1.0 / 60);
        m_page->Prepare(0.6F);
    }
    const std::vector<Label*>& Labels() const { return m_labels; }

private:
    void MakeCell(Vector3 place) {
        SceneObject* cell = SceneObject::Make("Cell", &m_page->Object());
        cell->SetLocalPosition(place);
        auto* base = cell->Add<Sprite>();
        base->SetSprite("inner");
        base->SetSize({100, 36});
        auto* icon = SceneObject::Make("Icon", cell)->Add<Sprite>();
        icon->SetSprite("star");
        icon->SetSize({30, 30});
        auto* label = SceneObject::Make("Label", cell)->Add<Label>();
        label->SetStyle("row");
        label->SetSize({90, 36});
        label->SetText("Row 1234");
        m_labels.push_back(label);
    }
    Page* m_page;
    std::vector<Label*> m_labels;
};

// 100 labels change in every frame and 50 tweens run.
void BusyPage(benchmark::State& state) {
    FullPage page;
    for (int i = 0; i < 50; ++i) {
        auto* tween = page.Labels()[static_cast<std::size_t>(i * 10 + 5)]->Object().Add<TweenPosition>();
        tween->SetTo({10, 0, 0});
        tween->SetLoop(TweenLoop::PingPong);
    }
    int number = 0;
    for (auto _ : state) {
        for (int i = 0; i < 100; ++i) page.Labels()[static_cast<std::size_t>(i * 5)]->SetNumber(1000 + number++ % 9000);
        page.Frame();
    }
}
TIME_LIMIT(BusyPage, 0.5);

void IdlePage(benchmark::State& state) {
    FullPage page;
    for (auto _ : state) page.Frame();
}
TIME_LIMIT(IdlePage, 0.01);

double IdlePageAllocations() {
    FullPage page;
    const long before = Allocations();
    for (int i = 0; i < 100; ++i) page.Frame();
    return static_cast<double>(Allocations() - before);
}
FIGURE_LIMIT(IdlePageAllocations, "", 0);

}  // namespace

#include <algorithm>
#include <array>
#include <chrono>
#include <ctime>

#include "app/Session.h"
#include "benchmarks/Limits.h"
#include "engine/ui/Page.h"
#include "game/pages/Menu/MainNavigationGUI.h"
#include "game/pages/Menu/Menu_Production_LS.h"
#include "tools/career/CareerGame.h"

using namespace kickvane;

namespace {

// The main menu over a real career, going from page to page all the time.
class BusyMenu {
public:
    BusyMenu() : m_home(Session::HomeFolder()), m_game(std::make_unique<CareerGame>(m_home, 1)) {
        m_game->NewCareer("Alex", AnyClub());
        engine::Scenes::LoadNow(OvGameManager::MainMenuScene);
        CareerGame::Frames(5);
        Menu_Production_LS::Required().ShowMainNavPanel(true);
        m_page = engine::Page::Of(Menu_Production_LS::Required().GetMainNavigationGUI()->Object());
        for (int i = 0; i < 8 * FramesOfAChange; ++i) Frame();
    }
    ~BusyMenu() {
        m_game.reset();
        engine::Content::MountFolder(m_home + "/build/content");
        engine::Content::MountFolder(m_home + "/content");
    }
    void Frame() {
        constexpr std::array pages{MainNavContainer::TRAINING, MainNavContainer::SOCIAL, MainNavContainer::SHOP,
                                   MainNavContainer::HOME};
        if (m_frame % FramesOfAChange == 0)
            Menu_Production_LS::Required().GetMainNavigationGUI()->CenterOnTab(
                pages[static_cast<std::size_t>(m_frame / FramesOfAChange) % 4]);
        ++m_frame;
        engine::Runtime::Step(1.0 / 60);
        m_page->Prepare(0.625F);
    }
    static constexpr int FramesOfAChange = 40;

private:
    static int AnyClub() {
        for (const auto& [id, team] : DataManager::Required().Equipos())
            if (!team->IsNation() && team->GetLeague()) return id;
        return 0;
    }
    std::string m_home;
    std::unique_ptr<CareerGame> m_game;
    engine::Page* m_page;
    int m_frame = 0;
};

void FrameOfATabChange(benchmark::State& state) {
    BusyMenu menu;
    for (auto _ : state) menu.Frame();
}
TIME_LIMIT(FrameOfATabChange, 0.15);

// Of the frames of eight changes the one that takes longest, when others leave the processor alone.
double LongestFrameOfAWarmTabChange() {
    BusyMenu menu;
    constexpr int frames = 4 * BusyMenu::FramesOfAChange, rounds = 6;
    std::array<double, frames> best;
    best.fill(1e9);
    for (int i = 0; i < rounds * frames; ++i) {
        const std::clock_t start = std::clock();
        menu.Frame();
        double& least = best[static_cast<std::size_t>(i % frames)];
        least = std::min(least, 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
    }
    return *std::ranges::max_element(best);
}
FIGURE_LIMIT(LongestFrameOfAWarmTabChange, "ms", 5);

}  // namespace

#include "engine/graphics/Demand.h"

#include <algorithm>
#include <numeric>
#include <string>
#include <vector>

namespace engine {
namespace {

// Pages that are not seen on every matchday should not have to read their things again.
constexpr int VisitsRemembered = 3;
// He is unlikely to come back to a scene after so many others: the intro, or a kind of training that he has given up.
constexpr int VisitsToOthers = 12;

std::array<int, Demand::MostScenes> g_visits{1};    // the first stands for the start of the game
std::array<int, Demand::MostScenes> g_lastVisit{};  // counted over all scenes
std::size_t g_scene = 0;

bool IsRecent(int visit, std::size_t scene) {
    return visit > 0 && g_visits[scene] - visit <= VisitsRemembered &&
           Demand::Visits() - g_lastVisit[scene] <= VisitsToOthers;
}

}  // namespace

void Demand::Note() {
    int& last = m_last[g_scene];
    if (last == g_visits[g_scene]) return;
    m_before[g_scene] = last;
    last = g_visits[g_scene];
}

// The second visit can only go by the first.
bool Demand::IsHere() const {
    const int visit = g_visits[g_scene], last = m_last[g_scene];
    return last == visit || (visit == 2 && last == 1) || IsRecent(m_before[g_scene], g_scene);
}

// The game never comes back to its start.
bool Demand::IsAnywhere() const {
    for (std::size_t scene = 1; scene < MostScenes; ++scene)
        if (IsRecent(m_last[scene], scene)) return true;
    return IsRecent(m_last[g_scene], g_scene);
}

void Demand::Visit(std::string_view scene) {
    static std::vector<std::string> names;
    auto found = std::ranges::find(names, scene);
    if (found == names.end()) found = names.emplace(found, scene);
    g_scene = std::min(static_cast<std::size_t>(found - names.begin()) + 1, MostScenes - 1);
    ++g_visits[g_scene];
    g_lastVisit[g_scene] = Visits();
}

int Demand::Visits() { return std::reduce(g_visits.begin(), g_visits.end()); }

}  // namespace engine

// The game in its window.
//   kickvane                 a career
//   kickvane Gallery/Home    one scene alone, opened again whenever a file below "content" changes
//   kickvane Gallery/Play jugadaarea_0/1    a play by its name, again and again
#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <exception>
#include <filesystem>

#include "app/Session.h"
#include "engine/core/Clock.h"
#include "engine/host/Host.h"
#include "engine/scene/Template.h"
#include "engine/ui/Sprites.h"
#include "engine/ui/Theme.h"
#include "game/Plays/PlayRepeater.h"

namespace {

namespace fs = std::filesystem;

// When the content was changed last.
fs::file_time_type LastChange() {
    fs::file_time_type last = fs::file_time_type::min();
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(Session::HomeFolder() + "/content"))
        last = std::max(last, file.last_write_time());
    return last;
}

void ShowScene(engine::Host& host, const std::string& scene, const std::string& play) {
    constexpr double SecondsBetweenLooks = 0.5;
    for (bool isOpen = true; isOpen;) {
        engine::Template::ForgetAll();
        engine::Sprites::Reload();
        engine::Theme::Reload();
        const Session session({.scene = scene});
        if (!play.empty()) kickvane::PlayRepeater::Begin(play);
        const fs::file_time_type shown = LastChange();
        for (double nextLook = SecondsBetweenLooks; (isOpen = host.Step());) {
            if (engine::Clock::RealTime() < nextLook) continue;
            nextLook = engine::Clock::RealTime() + SecondsBetweenLooks;
            if (LastChange() != shown) break;
        }
    }
}

}  // namespace

int main(int count, char** arguments) {
    try {
        engine::Host host({});
        if (count > 1) {
            ShowScene(host, arguments[1], count > 2 ? arguments[2] : "");
            return 0;
        }
#ifdef NDEBUG
        const Session session({.fetchesPackages = true});
#else
        const Session session({});
#endif
        if (!session.HasStarted()) return 1;  // the log says why
        if (const auto icon = engine::Picture::Load("Resources/Icon")) host.SetIcon(*icon);
        host.Run();
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "Kickvane can't start: {}\n", error.what());
        return 1;
    }
}

// Starts the game with the given data folder as a player does, logs in, waits for the menu or for the first page of a
// new career, and prints how long it took: seconds from the start of the process to the login panel, from the login to
// that page, and megabytes in use there.
#include <fmt/format.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <fstream>
#include <sstream>
#include <thread>
#include <vector>

#include "app/Session.h"
#include "engine/core/Log.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"

namespace {

constexpr double StepSeconds = 1.0 / 60;

double SecondsSinceProcessStart() {
    std::ifstream stat("/proc/self/stat"), uptime("/proc/uptime");
    std::string text;
    std::getline(stat, text);
    std::istringstream fields(text.substr(text.rfind(')') + 2));
    for (int field = 3; field < 22; ++field) fields >> text;
    double startTicks = 0, now = 0;
    fields >> startTicks;
    uptime >> now;
    return now - startTicks / double(sysconf(_SC_CLK_TCK));
}

double MegabytesInUse() {
    std::ifstream statm("/proc/self/statm");
    double whole = 0, resident = 0;
    statm >> whole >> resident;
    return resident * double(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

// Frames at the pace of a screen, until one of the objects is seen.
bool PlayUntil(engine::Host& host, const std::vector<const char*>& objects, const char* gone = nullptr) {
    using Clock = std::chrono::steady_clock;
    const auto start = Clock::now();
    for (int frame = 1; frame < 60 * 60; ++frame) {
        host.Step();
        if (std::ranges::any_of(objects, engine::Scenes::Find) && !(gone && engine::Scenes::Find(gone))) {
            engine::Screen::Draw();
            return true;
        }
        std::this_thread::sleep_until(
            start + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(frame * StepSeconds)));
    }
    return false;
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 2) return 2;
    engine::SetLogEcho(false);
    engine::Host host({.window = false, .stepSeconds = StepSeconds});
    // A graphics chip draws while the game goes on; here the processor would do its work. One picture of each screen
    // counts.
    engine::Screen::SetDrawsFrames(false);
    const Session session({.dataFolder = arguments[1], .fetchesPackages = true, .hasBuiltInPackages = true});
    if (!PlayUntil(host, {"Button_Login"})) return 1;
    const double login = SecondsSinceProcessStart();
    for (int frame = 0; frame < 30; ++frame) {  // nobody taps at once
        host.Step();
        std::this_thread::sleep_for(std::chrono::milliseconds(16));
    }
    const double tap = SecondsSinceProcessStart();
    engine::Scenes::Find("Button_Login")->Get<engine::Button>()->OnTap();
    if (!PlayUntil(host, {"Panel_MainNav", "Panel_NewProfile"}, "LoginPanel")) return 1;
    fmt::print("{} {} {}\n", login, SecondsSinceProcessStart() - tap, MegabytesInUse());
    return 0;
}

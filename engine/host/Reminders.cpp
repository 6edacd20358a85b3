#include "engine/host/Reminders.h"

#include <SDL.h>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"

namespace engine {
namespace {

std::string UnitName(int id) { return format("kickvane-reminder-{}", id); }

bool IsInstalled(std::string_view program) {
    const char* folders = std::getenv("PATH");
    return folders && std::ranges::any_of(Split(folders, ':'), [&](const std::string& folder) {
               return access((std::filesystem::path(folder) / program).c_str(), X_OK) == 0;
           });
}

bool HasSession() {
    const char* driver = SDL_GetCurrentVideoDriver();
    const char* runtime = std::getenv("XDG_RUNTIME_DIR");
    return driver && std::string_view(driver) != "offscreen" && runtime &&
           access((std::string(runtime) + "/systemd/private").c_str(), F_OK) == 0 && IsInstalled("systemd-run") &&
           IsInstalled("notify-send");
}

// Doesn't wait: a slow session must not hold up the game.
bool Start(const std::vector<std::string>& command) {
    static std::vector<pid_t> running;
    std::erase_if(running, [](pid_t process) { return waitpid(process, nullptr, WNOHANG) != 0; });
    std::vector<char*> words;
    for (const std::string& word : command) words.push_back(const_cast<char*>(word.c_str()));
    words.push_back(nullptr);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    for (int output : {STDOUT_FILENO, STDERR_FILENO})
        posix_spawn_file_actions_addopen(&files, output, "/dev/null", O_WRONLY, 0);
    pid_t process = 0;
    const int error = posix_spawnp(&process, words[0], &files, nullptr, words.data(), environ);
    posix_spawn_file_actions_destroy(&files);
    if (error != 0) LogWarning("{} can't be started: error {}", command[0], error);
    if (error == 0) running.push_back(process);
    return error == 0;
}

// Timers put variables of the session in place of "$NAME", and desktops read the text as markup.
std::string AsItStands(std::string text) {
    for (const auto& [sign, written] : {std::pair{"&", "&amp;"}, {"<", "&lt;"}, {"$", "$$"}})
        text = ReplaceAll(std::move(text), sign, written);
    return text;
}

}  // namespace

std::vector<std::string> Reminders::TimerCommand(int id, const std::string& title, const std::string& text,
                                                 DateTime when) {
    const DateTime utc = when - (Clock::Now() - Clock::UtcNow());  // clocks may change until then
    const std::string time = format("{:04}-{:02}-{:02} {:02}:{:02}:{:02} UTC", utc.Year(), utc.Month(), utc.Day(),
                                    utc.Hour(), utc.Minute(), utc.Second());
    return {"systemd-run",
            "--user",
            "--quiet",
            "--unit=" + UnitName(id),
            "--on-calendar=" + time,
            "--timer-property=AccuracySec=1s",
            "--",
            "notify-send",
            "--app-name=Kickvane",
            "--",
            AsItStands(title),
            AsItStands(ReplaceAll(text, "\\", R"(\\)"))};  // in which notify-send reads "\074" as "<"
}

int Reminders::Post(const std::string& title, const std::string& text, DateTime when) {
    if (!HasSession() || when <= Clock::Now()) return 0;
    // Ids go on from run to run for three years, so that an old timer is never taken for a new one. ToInt reads no
    // greater ones.
    constexpr double Ids = 99'000'000;
    static int next = static_cast<int>(std::fmod((Clock::Now() - DateTime::Of(2020, 1, 1)).TotalSeconds(), Ids));
    return Start(TimerCommand(++next, title, text, when)) ? next : 0;
}

void Reminders::Withdraw(int id) {
    if (HasSession()) Start({"systemctl", "--user", "--quiet", "stop", UnitName(id) + ".timer"});
}

}  // namespace engine

// driver SCRIPT [PICTURE_FOLDER]: plays the game by a script; status 1 when something isn't as the script says.
#include <fmt/format.h>

#include <cstdio>
#include <cstdlib>
#include <exception>
#include <filesystem>

#include "tools/driver/Player.h"

int main(int count, char** arguments) {
    if (count < 2) {
        fmt::print("drive SCRIPT [PICTURE_FOLDER]\n");
        return 2;
    }
    // On a second thread Mesa writes past the end of its own memory when it only takes drawing commands.
    if (std::getenv("GALLIUM_NOOP")) setenv("GALLIUM_THREAD", "false", 1);
    const std::filesystem::path script = arguments[1];
    const std::string folder = count > 2 ? arguments[2] : "build/pictures/" + script.stem().string();
    try {
        const std::vector<Command> commands = ReadScript(script.string());
        Player player(folder);
        for (const Command& command : commands) {
            try {
                player.Do(command);
            } catch (const std::exception& error) {
                player.TakePicture("failed.png");
                fmt::print("{}:{}: {}: {} (see {}/failed.png)\n", command.file, command.line, command.text,
                           error.what(), folder);
                return 1;
            }
        }
        const std::vector<std::string> complaints = player.Complaints();
        if (complaints.empty()) return 0;
        fmt::print("{}: {} unexpected lines in the log, the first: {}\n", script.string(), complaints.size(),
                   complaints.front());
        return 1;
    } catch (const std::exception& error) {
        fmt::print("{}\n", error.what());
        return 1;
    }
}

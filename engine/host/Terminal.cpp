#include "engine/host/Terminal.h"

#include <fcntl.h>
#include <poll.h>
#include <unistd.h>

#include <algorithm>
#include <climits>
#include <csignal>

namespace engine {

void Terminal::Outlive() {
    int file = 0;
    while (file >= 0 && file <= STDERR_FILENO) file = open("/dev/null", O_RDWR);
    if (file >= 0) close(file);
    // Their calls fail instead. Not ignored: that would pass on to the browser that a link opens.
    for (const int signal : {SIGPIPE, SIGXFSZ}) std::signal(signal, [](int) {});
}

void Terminal::Print(std::string_view text) {
    while (!text.empty()) {
        pollfd terminal{.fd = STDERR_FILENO, .events = POLLOUT, .revents = 0};
        if (poll(&terminal, 1, 0) != 1 || terminal.revents != POLLOUT) return;
        const ssize_t written = write(STDERR_FILENO, text.data(), std::min<std::size_t>(text.size(), PIPE_BUF));
        if (written <= 0) return;
        text.remove_prefix(std::size_t(written));
    }
}

}  // namespace engine

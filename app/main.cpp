// The game in its window.
#include <fmt/format.h>

#include <cstdio>
#include <exception>

#include "app/Session.h"
#include "engine/host/Host.h"

int main() {
    try {
        engine::Host host({});
#ifdef NDEBUG
        const Session session({.fetchesPackages = true});
#else
        const Session session({});
#endif
        if (!session.HasStarted()) return 1;  // the log says why
        host.Run();
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "Kickvane can't start: {}\n", error.what());
        return 1;
    }
}

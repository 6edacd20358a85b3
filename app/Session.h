#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "services/LocalServices.h"

// Everything that a run of the game needs before its first frame: its content, the player's data, the services that the
// build names no address for, and the first scene. One at a time.
class Session {
public:
    struct Options {
        std::string dataFolder;  // the player's own when empty
        std::string language;    // the player's, or the system's in the first run, when empty
        // As players have it: content comes from the content server's package. Otherwise it is read where it is
        // written.
        bool fetchesPackages = false;
        bool hasBuiltInPackages = false;  // then only what is newer on the server is fetched
        std::string scene = "Assets/Scene/Ov/Ov_MODULES/Global/Global_Persistant";
    };
    explicit Session(const Options& options);
    ~Session();
    Session(const Session&) = delete;

    bool HasStarted() const { return m_hasStarted; }
    services::LocalServices& Services() const { return *m_services; }
    // The folder that holds "content", above the program itself; throws std::runtime_error when there is none.
    static std::string HomeFolder();

private:
    std::unique_ptr<services::LocalServices> m_services;
    bool m_hasStarted = false;
};

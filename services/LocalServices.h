#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace services {

// Stand-ins for the outside services, as one real HTTP server on a free loopback port:
//   content server        GET  /wx/Kickvane/.../GameResPackage/FILE    the files of the packages folder
//   account service       POST /account/v1/guest/login, /account/v1/tiktok/login, /account/v1/logoff
//   key-value store       POST /game/store/key_list, /game/store/value, /game/store/update
//   remote parameters     GET  /lmgame/Kickvane/OnlineParams_CHANNEL.json
//   ranking service       POST /ranking/leagues, /players, /friends, /profile, /season, /tops
//   pictures              GET  /pictures/NAME    friends' photos, icons of events
//   real-name checks      POST /api/rn/check/xmxx, /dc1/realName/check
//   pages for the browser GET  /terms, /privacy, without the secret
// A login with the same device code leads to the same account, whose values every device of it reads.
class LocalServices {
public:
    struct Options {
        std::string dataFolder;      // accounts and stored values; kept for the next start
        std::string packagesFolder;  // what the content server gives out
        std::string picturesFolder = {};
    };
    explicit LocalServices(Options options);
    ~LocalServices();  // stops them
    LocalServices(const LocalServices&) = delete;

    // "http://127.0.0.1:41234/SECRET", the base address of all of them; empty when they could not start.
    const std::string& Address() const { return m_address; }
    // New in every run: other programs and users of the machine can reach the port, but get no answer without it.
    const std::string& Secret() const;

    // --- for tests: how answers to all paths that start so are given from now on
    enum class Mood {
        Normal,
        Slow,      // after so many seconds
        Silent,    // never, until the client gives up
        Nonsense,  // status 200 with a page that is no answer
        Cut,       // the first half of the true answer
        Failing,   // status 500
        Refusing,  // a well-formed answer with the code 1
    };
    void SetMood(std::string_view pathStart, Mood mood, double seconds = 1);
    // How many requests came for paths that start so.
    int CountRequests(std::string_view pathStart) const;
    // What remote parameters say; "{}" at first.
    void SetParameters(std::string json);

private:
    struct Server;
    std::unique_ptr<Server> m_server;
    std::string m_address;
};

}  // namespace services

#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/net/Http.h"
#include "services/Accounts.h"
#include "services/KeyValueStore.h"

namespace services {

// Stand-ins for the outside services. They answer what the game asks at engine::InsideAddress, one instance at a time:
//   content server        GET  /wx/Kickvane/.../GameResPackage/FILE    the files of the packages folder
//   account service       POST /account/v1/guest/login, /account/v1/tiktok/login, /account/v1/logoff
//   key-value store       POST /game/store/key_list, /game/store/value, /game/store/update
//   remote parameters     GET  /lmgame/Kickvane/OnlineParams_CHANNEL.json
//   ranking service       POST /ranking/leagues, /players, /friends, /profile, /season, /tops
//   pictures              GET  /pictures/NAME    friends' photos, icons of events
//   real-name checks      POST /api/rn/check/xmxx, /dc1/realName/check
// A login with the same device code leads to the same account, whose values every device of it reads.
class LocalServices {
public:
    struct Options {
        std::string dataFolder;      // accounts and stored values; kept for the next start
        std::string packagesFolder;  // what the content server gives out
        std::string picturesFolder = {};
    };
    explicit LocalServices(Options options);
    ~LocalServices();  // from now on nobody answers
    LocalServices(const LocalServices&) = delete;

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
    // What remote parameters say.
    void SetParameters(std::string json) { m_parameters = std::move(json); }

private:
    struct Manner {
        Mood mood = Mood::Normal;
        double seconds = 0;
    };
    engine::Task<engine::HttpReply> Answer(engine::HttpRequest request);
    engine::HttpReply Route(const std::string& path, const engine::HttpRequest& request);
    engine::HttpReply RouteAccount(const std::string& path, const engine::HttpRequest& request);
    engine::HttpReply RouteStore(const std::string& path, const engine::HttpRequest& request);

    std::string m_packagesFolder, m_picturesFolder;
    Accounts m_accounts;
    KeyValueStore m_store;
    std::string m_parameters = R"({"IsPvpOpened":true})";
    std::map<std::string, Manner, std::less<>> m_manners;
    std::map<std::string, int> m_requests;
};

}  // namespace services

#include "services/LocalServices.h"

#include <httplib.h>
#include <sys/socket.h>

#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>
#include <thread>

#include "engine/core/Log.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Files.h"
#include "services/Accounts.h"
#include "services/HttpServer.h"
#include "services/KeyValueStore.h"
#include "services/Rankings.h"

namespace services {
namespace {

using engine::Json;

constexpr std::size_t LargestBody = 8 << 20;

struct Answer {
    int status = 200;
    std::string body;
    std::string type = "application/json";
};

Answer Envelope(int code, std::string_view message, Json data = {}) {
    Json json;
    json.Set("code", code).Set("msg", message);
    if (!data.IsNone()) json.Set("data", std::move(data));
    return {200, json.WriteTyped()};
}

Answer GiveFile(const std::string& folder, const std::string& name) {
    if (!engine::Files::StaysBelow(name)) return {404, "", "text/plain"};
    std::optional<std::string> content = engine::Files::Read(folder + "/" + name);
    return content ? Answer{200, std::move(*content), "application/octet-stream"} : Answer{404, "", "text/plain"};
}

int AgeOf(const std::string& identityNumber) {
    if (identityNumber.size() != 18) return 0;
    const std::chrono::year_month_day today(std::chrono::floor<std::chrono::days>(std::chrono::system_clock::now()));
    const int now = static_cast<int>(today.year()) * 10'000 +
                    static_cast<int>(static_cast<unsigned>(today.month())) * 100 +
                    static_cast<int>(static_cast<unsigned>(today.day()));
    return (now - engine::ToInt(identityNumber.substr(6, 8))) / 10'000;  // as whole numbers: 20310704 - 20000101
}

}  // namespace

struct LocalServices::Server {
    explicit Server(Options options)
        : packagesFolder(std::move(options.packagesFolder)),
          picturesFolder(std::move(options.picturesFolder)),
          accounts(options.dataFolder + "/accounts.json"),
          store(options.dataFolder + "/store") {}

    bool TurnsAway(const httplib::Request& request, httplib::Response& response) const;
    void Handle(const httplib::Request& request, httplib::Response& response);
    Answer Route(const std::string& path, const httplib::Request& request);
    Answer RouteAccount(const std::string& path, const httplib::Request& request);
    Answer RouteStore(const std::string& path, const httplib::Request& request);
    Answer GivePackage(const std::string& path) const;
    // Waits so long, or until the server stops.
    void Wait(double seconds) {
        std::unique_lock lock(mutex);
        wake.wait_for(lock, std::chrono::duration<double>(seconds), [this] { return isStopping; });
    }

    const std::string secret = engine::Md5Hex(engine::RandomBytes(16));
    std::string packagesFolder, picturesFolder;
    HttpServer http;
    std::thread thread;
    std::mutex mutex;
    std::condition_variable wake;
    bool isStopping = false;
    Accounts accounts;
    KeyValueStore store;
    std::string parameters = R"({"IsPvpOpened":true})";
    struct Manner {
        Mood mood;
        double seconds;
    };
    std::map<std::string, Manner, std::less<>> manners;
    std::map<std::string, int> requests;
};

// Before a body is read. Strangers get the two pages for the browser, and nothing else.
bool LocalServices::Server::TurnsAway(const httplib::Request& request, httplib::Response& response) const {
    if (request.path.starts_with("/" + secret + "/")) return false;
    if (request.path == "/terms")
        response.set_content("Kickvane is free to play, for as long as you like.", "text/plain");
    else if (request.path == "/privacy")
        response.set_content("Everything that you do in Kickvane stays on this computer.", "text/plain");
    response.status = response.body.empty() ? 404 : 200;
    return true;
}

void LocalServices::Server::Handle(const httplib::Request& request, httplib::Response& response) {
    const std::string path = request.path.substr(secret.size() + 1);
    Manner manner{Mood::Normal, 0};
    {
        const std::lock_guard lock(mutex);
        ++requests[path];
        for (const auto& [start, wanted] : manners)
            if (path.starts_with(start)) manner = wanted;
    }
    if (manner.mood == Mood::Slow) Wait(manner.seconds);
    if (manner.mood == Mood::Silent) Wait(3600);
    Answer answer = manner.mood == Mood::Nonsense
                        ? Answer{200, "<html>Please log in to this network</html>", "text/html"}
                    : manner.mood == Mood::Failing  ? Answer{500, "", "text/plain"}
                    : manner.mood == Mood::Refusing ? Envelope(1, "not today")
                                                    : Route(path, request);
    if (manner.mood == Mood::Cut) answer.body.resize(answer.body.size() / 2);
    response.status = answer.status;
    response.set_content(answer.body, answer.type);
}

Answer LocalServices::Server::Route(const std::string& path, const httplib::Request& request) {
    if (path.starts_with("/wx/Kickvane/")) return GivePackage(path);
    if (constexpr std::string_view Pictures = "/pictures/"; path.starts_with(Pictures))
        return GiveFile(picturesFolder, path.substr(Pictures.size()));
    const std::lock_guard lock(mutex);
    if (path.starts_with("/lmgame/Kickvane/OnlineParams_")) return {200, parameters};
    if (request.method != "POST") return {404, "", "text/plain"};
    if (path.starts_with("/account/v1/")) return RouteAccount(path, request);
    if (path.starts_with("/game/store/")) return RouteStore(path, request);
    if (path.starts_with("/ranking/")) {
        const Json answer = Rankings::Answer(path, Json::Parse(request.body).value_or(Json()));
        return answer.IsNone() ? Answer{404, "", "text/plain"} : Answer{200, answer.WriteTyped()};
    }
    if (path == "/api/rn/check/xmxx")
        return {200, Json().Set("errcode", 0).Set("data", Json().Set("result", Json().Set("status", 1))).WriteTyped()};
    if (path == "/dc1/realName/check")
        return Envelope(0, "", Json().Set("check", true).Set("age", AgeOf(request.get_param_value("cardNo"))));
    return {404, "", "text/plain"};
}

Answer LocalServices::Server::RouteAccount(const std::string& path, const httplib::Request& request) {
    const std::string token = request.get_header_value("token");
    if (path == "/account/v1/logoff") {
        const long long account = accounts.FindByToken(token);
        if (account == 0) return Envelope(401, "unknown token");
        accounts.Delete(account);
        store.DeleteAll(account);
        return Envelope(0, "");
    }
    const Json body = Json::Parse(request.body).value_or(Json());
    const std::string& device = body["deviceCode"].Text();
    const bool isPlatform = path == "/account/v1/tiktok/login";
    if (!isPlatform && path != "/account/v1/guest/login") return {404, "", "text/plain"};
    if (device.empty() || (isPlatform && body["code"].Text().empty()))
        return Envelope(400, "the request is incomplete");
    const Accounts::Login login = accounts.LogIn(device, token);
    return Envelope(0, "", Json().Set("userToken", login.token).Set("userID", login.account));
}

Answer LocalServices::Server::RouteStore(const std::string& path, const httplib::Request& request) {
    const long long account = accounts.FindByToken(request.get_header_value("token"));
    if (account == 0) return Envelope(401, "unknown token");
    const Json body = Json::Parse(request.body).value_or(Json());
    if (path == "/game/store/key_list") return Envelope(0, "", store.List(account));
    if (path == "/game/store/value") return Envelope(0, "", store.Get(account, body["storeKey"].Text()));
    if (path != "/game/store/update") return {404, "", "text/plain"};
    const std::string refusal = body["stores"].IsList() ? store.Update(account, body["stores"]) : "nothing to store";
    return Envelope(refusal.empty() ? 0 : 409, refusal);
}

// The address names channel and version of the build; here every build gets the same packages.
Answer LocalServices::Server::GivePackage(const std::string& path) const {
    const std::size_t name = path.rfind('/'), package = path.rfind('/', name - 1);
    return GiveFile(packagesFolder, path.substr(package + 1));
}

LocalServices::LocalServices(Options options) : m_server(std::make_unique<Server>(std::move(options))) {
    httplib::Server& http = m_server->http;
    http.set_tcp_nodelay(true);
    const auto handle = [server = m_server.get()](const httplib::Request& request, httplib::Response& response) {
        server->Handle(request, response);
    };
    http.set_payload_max_length(LargestBody);
    http.set_pre_routing_handler(
        [server = m_server.get()](const httplib::Request& request, httplib::Response& response) {
            using enum httplib::Server::HandlerResponse;
            return server->TurnsAway(request, response) ? Handled : Unhandled;
        });
    http.Get(".*", handle);
    http.Post(".*", handle);
    int socket = -1;
    http.set_socket_options([&socket](socket_t fresh) { socket = fresh; });
    const int port = http.bind_to_any_port("127.0.0.1");
    ::listen(socket, 64);  // the library lets only 5 wait, and whoever is turned away tries again a second later
    if (port <= 0) {
        engine::LogError("the local services can't open a port");
        return;
    }
    m_address = engine::format("http://127.0.0.1:{}/{}", port, Secret());
    m_server->thread = std::thread([&http] { http.listen_after_bind(); });
}

LocalServices::~LocalServices() {
    {
        const std::lock_guard lock(m_server->mutex);
        m_server->isStopping = true;
    }
    m_server->wake.notify_all();
    if (!m_server->thread.joinable()) return;
    while (!m_server->http.is_running()) std::this_thread::yield();  // stopping before it listens would be forgotten
    m_server->http.stop();
    m_server->thread.join();
}

const std::string& LocalServices::Secret() const { return m_server->secret; }

void LocalServices::SetMood(std::string_view pathStart, Mood mood, double seconds) {
    const std::lock_guard lock(m_server->mutex);
    m_server->manners.insert_or_assign(std::string(pathStart), Server::Manner{mood, seconds});
}

int LocalServices::CountRequests(std::string_view pathStart) const {
    const std::lock_guard lock(m_server->mutex);
    int count = 0;
    for (const auto& [path, requests] : m_server->requests)
        if (path.starts_with(pathStart)) count += requests;
    return count;
}

void LocalServices::SetParameters(std::string json) {
    const std::lock_guard lock(m_server->mutex);
    m_server->parameters = std::move(json);
}

}  // namespace services

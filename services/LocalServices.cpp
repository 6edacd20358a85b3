#include "services/LocalServices.h"

#include <algorithm>
#include <chrono>
#include <limits>

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Waits.h"
#include "services/Rankings.h"

namespace services {
namespace {

using engine::HttpReply;
using engine::HttpRequest;
using engine::Json;

const HttpReply NotFound{.status = 404};

HttpReply Say(const Json& json) { return {200, json.WriteTyped()}; }

HttpReply Envelope(int code, std::string_view message, Json data = {}) {
    Json json;
    json.Set("code", code).Set("msg", message);
    if (!data.IsNone()) json.Set("data", std::move(data));
    return Say(json);
}

HttpReply GiveFile(const std::string& folder, const std::string& name) {
    if (!engine::Files::StaysBelow(name)) return NotFound;
    std::optional<std::string> content = engine::Files::Read(folder + "/" + name);
    return content ? HttpReply{200, std::move(*content)} : NotFound;
}

std::string TokenOf(const HttpRequest& request) {
    const auto token = std::ranges::find(request.headers, "token", &std::pair<std::string, std::string>::first);
    return token == request.headers.end() ? "" : token->second;
}

int AgeOf(std::string_view identityNumber) {
    if (identityNumber.size() != 18) return 0;
    const std::chrono::year_month_day today(std::chrono::floor<std::chrono::days>(std::chrono::system_clock::now()));
    const int now = static_cast<int>(today.year()) * 10'000 +
                    static_cast<int>(static_cast<unsigned>(today.month())) * 100 +
                    static_cast<int>(static_cast<unsigned>(today.day()));
    return (now - engine::ToInt(identityNumber.substr(6, 8))) / 10'000;  // as whole numbers: 20310704 - 20000101
}

}  // namespace

LocalServices::LocalServices(Options options)
    : m_packagesFolder(std::move(options.packagesFolder)),
      m_picturesFolder(std::move(options.picturesFolder)),
      m_accounts(options.dataFolder + "/accounts.json"),
      m_store(options.dataFolder + "/store") {
    engine::AnswerInside([this](HttpRequest request) { return Answer(std::move(request)); });
}

LocalServices::~LocalServices() { engine::AnswerInside({}); }

// Nothing here is touched after the wait: the services may have ended by then.
engine::Task<HttpReply> LocalServices::Answer(HttpRequest request) {
    const std::string address = request.url.substr(engine::InsideAddress.size());
    const std::string path = address.substr(0, address.find('?'));
    ++m_requests[path];
    Manner manner;
    for (const auto& [start, wanted] : m_manners)
        if (path.starts_with(start)) manner = wanted;

    const double patience = request.timeLimit > 0 ? request.timeLimit : 20;
    HttpReply reply;
    if (manner.seconds > patience)
        reply.error = "timed out";
    else if (manner.mood == Mood::Nonsense)
        reply = {200, "<html>Please log in to this network</html>"};
    else if (manner.mood == Mood::Failing)
        reply.status = 500;
    else if (manner.mood == Mood::Refusing)
        reply = Envelope(1, "not today");
    else
        reply = Route(path, request);
    if (manner.mood == Mood::Cut) reply.body.resize(reply.body.size() / 2);
    if (manner.seconds > 0) co_await engine::RealSeconds(std::min(manner.seconds, patience));
    co_return reply;
}

HttpReply LocalServices::Route(const std::string& path, const HttpRequest& request) {
    const engine::Files::Together together;  // the frame doesn't wait for the disk
    // The address names channel and version of the build; here every build gets the same packages.
    if (path.starts_with("/wx/Kickvane/")) {
        const std::size_t name = path.rfind('/'), package = path.rfind('/', name - 1);
        return GiveFile(m_packagesFolder, path.substr(package + 1));
    }
    if (constexpr std::string_view Pictures = "/pictures/"; path.starts_with(Pictures))
        return GiveFile(m_picturesFolder, path.substr(Pictures.size()));
    if (path.starts_with("/lmgame/Kickvane/OnlineParams_")) return {200, m_parameters};
    if (request.method != "POST") return NotFound;
    if (path.starts_with("/account/v1/")) return RouteAccount(path, request);
    if (path.starts_with("/game/store/")) return RouteStore(path, request);
    if (path.starts_with("/ranking/")) {
        const Json answer = Rankings::Answer(path, Json::Parse(request.body).value_or(Json()));
        return answer.IsNone() ? NotFound : Say(answer);
    }
    if (path == "/api/rn/check/xmxx")
        return Say(Json().Set("errcode", 0).Set("data", Json().Set("result", Json().Set("status", 1))));
    if (path == "/dc1/realName/check") {
        for (const std::string& field : engine::Split(request.body, '&'))
            if (constexpr std::string_view Number = "cardNo="; field.starts_with(Number))
                return Envelope(0, "", Json().Set("check", true).Set("age", AgeOf(field.substr(Number.size()))));
    }
    return NotFound;
}

HttpReply LocalServices::RouteAccount(const std::string& path, const HttpRequest& request) {
    const std::string token = TokenOf(request);
    if (path == "/account/v1/logoff") {
        const long long account = m_accounts.FindByToken(token);
        if (account == 0) return Envelope(401, "unknown token");
        m_accounts.Delete(account);
        m_store.DeleteAll(account);
        return Envelope(0, "");
    }
    const Json body = Json::Parse(request.body).value_or(Json());
    const std::string& device = body["deviceCode"].Text();
    const bool isPlatform = path == "/account/v1/tiktok/login";
    if (!isPlatform && path != "/account/v1/guest/login") return NotFound;
    if (device.empty() || (isPlatform && body["code"].Text().empty()))
        return Envelope(400, "the request is incomplete");
    const Accounts::Login login = m_accounts.LogIn(device, token);
    return Envelope(0, "", Json().Set("userToken", login.token).Set("userID", login.account));
}

HttpReply LocalServices::RouteStore(const std::string& path, const HttpRequest& request) {
    const long long account = m_accounts.FindByToken(TokenOf(request));
    if (account == 0) return Envelope(401, "unknown token");
    const Json body = Json::Parse(request.body).value_or(Json());
    if (path == "/game/store/key_list") return Envelope(0, "", m_store.List(account));
    if (path == "/game/store/value") return Envelope(0, "", m_store.Get(account, body["storeKey"].Text()));
    if (path != "/game/store/update") return NotFound;
    const std::string refusal = body["stores"].IsList() ? m_store.Update(account, body["stores"]) : "nothing to store";
    return Envelope(refusal.empty() ? 0 : 409, refusal);
}

void LocalServices::SetMood(std::string_view pathStart, Mood mood, double seconds) {
    constexpr double Ever = std::numeric_limits<double>::infinity();
    const double wait = mood == Mood::Slow ? seconds : mood == Mood::Silent ? Ever : 0;
    m_manners.insert_or_assign(std::string(pathStart), Manner{mood, wait});
}

int LocalServices::CountRequests(std::string_view pathStart) const {
    int count = 0;
    for (const auto& [path, requests] : m_requests)
        if (path.starts_with(pathStart)) count += requests;
    return count;
}

}  // namespace services

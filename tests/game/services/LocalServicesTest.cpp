#include "services/LocalServices.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <httplib.h>
#include <sys/fsuid.h>
#include <sys/socket.h>
#include <unistd.h>

#include <filesystem>
#include <thread>

#include "engine/core/Text.h"
#include "engine/net/Http.h"
#include "engine/net/Mail.h"
#include "engine/storage/Json.h"
#include "tests/support/Await.h"
#include "tests/support/TestFolder.h"

using engine::Json;
using services::LocalServices;

namespace {

constexpr std::size_t Largest = 64 << 10;

// Another program of the player's that opens connections and leaves them so.
class Strangers {
public:
    Strangers(const std::string& address, int count) {
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        place.sin_port = htons(static_cast<std::uint16_t>(engine::ToInt(engine::Split(address, ':')[2].substr(0, 5))));
        while (count-- > 0) {
            m_sockets.push_back(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0));
            if (connect(m_sockets.back(), reinterpret_cast<const sockaddr*>(&place), sizeof place) != 0)
                EXPECT_EQ(errno, EINPROGRESS);
            if (count % 2 == 0) send(m_sockets.back(), "GET /terms", 10, MSG_NOSIGNAL);
        }
    }
    ~Strangers() {
        for (const int opened : m_sockets) close(opened);
    }
    Strangers(const Strangers&) = delete;
    void Send(std::string_view text) const {
        for (const int opened : m_sockets) send(opened, text.data(), text.size(), MSG_NOSIGNAL);
    }

private:
    std::vector<int> m_sockets;
};

class LocalServicesTest : public testing::Test {
protected:
    Json Post(const std::string& path, const Json& body, const std::string& token = "") {
        const auto reply =
            Await(engine::HttpPostJson(m_services->Address() + path, body.WriteTyped(), Largest, {{"token", token}}));
        EXPECT_EQ(reply.error, "");
        return Json::ParseOrThrow(reply.body);
    }
    std::string LogIn(const std::string& device, const std::string& token = "") {
        return Post("/account/v1/guest/login", Json().Set("deviceCode", device), token)["data"]["userToken"].Text();
    }
    void Restart() {
        m_services.reset();
        m_services =
            std::make_unique<LocalServices>(LocalServices::Options{m_folder / "services", m_folder / "packages"});
    }
    static Json Store(const std::string& key, const std::string& value, int version) {
        return Json().Set(
            "stores",
            Json::List().Add(
                Json().Set("storeKey", key).Set("storeValue", value).Set("version", std::to_string(version))));
    }

    // Where everybody gets to, without the secret.
    std::string Port() const { return m_services->Address().substr(0, m_services->Address().rfind('/')); }

    TestFolder m_folder;
    std::unique_ptr<LocalServices> m_services =
        std::make_unique<LocalServices>(LocalServices::Options{m_folder / "services", m_folder / "packages"});
};

}  // namespace

TEST_F(LocalServicesTest, ValuesBelongToTheAccountOfTheToken) {
    const std::string mine = LogIn("phone-1"), other = LogIn("phone-2");
    EXPECT_EQ(LogIn("phone-1", mine), mine);
    EXPECT_EQ(Post("/game/store/update", Store("PlayerStats", "v3", 3), mine)["code"].Int(), 0);
    EXPECT_NE(Post("/game/store/update", Store("PlayerStats", "old", 3), mine)["code"].Int(), 0);
    Restart();
    const std::string again = LogIn("phone-1");  // a new install on the same device
    EXPECT_EQ(Post("/game/store/value", Json().Set("storeKey", "PlayerStats"), again)["data"].Text(), "v3");
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), again)["data"][0]["version"].Int(), 3);
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), other)["data"].Count(), 0);
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), "guess")["code"].Int(), 401);

    EXPECT_EQ(LogIn("new code", mine), mine);
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), LogIn("phone-1"))["data"].Count(), 0);
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), LogIn("new code"))["data"].Count(), 1);

    EXPECT_EQ(Post("/account/v1/logoff", Json::Object(), mine)["code"].Int(), 0);
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), again)["code"].Int(), 401);
    const std::string next = LogIn("new code");
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), next)["data"].Count(), 0);

    EXPECT_EQ(Post("/game/store/update", Store("PlayerStats", "v1", 1), next)["code"].Int(), 0);
    engine::Files::Remove(m_folder / "services/accounts.json");  // a lost list of accounts costs no copy
    Restart();
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), LogIn("new code"))["data"].Count(), 1);
}

TEST_F(LocalServicesTest, StrangersAndHugeBodiesAreTurnedAway) {
    const std::string address = m_services->Address(), port = Port();
    const std::string login = "/account/v1/guest/login", body = R"({"deviceCode":"phone-1"})";
    EXPECT_EQ(Await(engine::HttpPostJson(port + login, body, Largest)).status, 404);
    EXPECT_EQ(Await(engine::HttpPostJson(port + "/" + std::string(32, '0') + login, body, Largest)).status, 404);
    EXPECT_EQ(Await(engine::HttpGet(port + "/terms", Largest)).status, 200);
    EXPECT_EQ(Await(engine::HttpPostJson(address + login, body + std::string(9 << 20, ' '), Largest)).status, 413);
    const std::string secret = m_services->Secret();
    Restart();
    EXPECT_NE(m_services->Secret(), secret);
}

TEST_F(LocalServicesTest, OtherUsersOfTheMachineAreHungUpOn) {
    const auto asks = [&] { return bool(httplib::Client(Port()).Get("/terms")); };
    EXPECT_TRUE(asks());
    setfsuid(1234);
    if (setfsuid(1234) != 1234) GTEST_SKIP() << "only root can be somebody else";
    EXPECT_FALSE(asks());
    setfsuid(getuid());
}

TEST_F(LocalServicesTest, ConnectionsThatSendNextToNothingHoldNobodyUp) {
    const Strangers strangers(m_services->Address(), 100);
    std::jthread drip([&](const std::stop_token& stop) {  // a byte now and then
        while (!stop.stop_requested()) {
            strangers.Send("x");
            std::this_thread::sleep_for(std::chrono::milliseconds(200));
        }
    });
    EXPECT_EQ(Await(engine::HttpGet(Port() + "/terms", Largest)).status, 200);
}

TEST_F(LocalServicesTest, StrangersCannotTakeAllFilesOrAllMemory) {
    const auto openFiles = [] {
        const std::filesystem::directory_iterator files("/proc/self/fd");
        return std::distance(begin(files), end(files));
    };
    const auto before = openFiles();
    {
        const Strangers strangers(m_services->Address(), 400);
        std::this_thread::sleep_for(std::chrono::milliseconds(1500));  // the system tries again after one second
        EXPECT_LT(openFiles() - before - 400, 100);
    }
    std::vector<std::pair<std::string, std::string>> headers;
    for (int i = 0; i < 300; ++i) headers.emplace_back(engine::format("x-{}", i), std::string(100, 'x'));
    EXPECT_FALSE(Await(engine::Send({.url = Port() + "/terms", .largest = Largest, .headers = headers})).IsSuccess());
}

TEST_F(LocalServicesTest, TheHttpClientReportsEveryKindOfFailure) {
    const std::string parameters = m_services->Address() + "/lmgame/Kickvane/OnlineParams_taptap.json";
    m_services->SetParameters(R"({"IsPvpOpened":true})");
    EXPECT_EQ(Await(engine::HttpGet(parameters, Largest)).body, R"({"IsPvpOpened":true})");

    EXPECT_EQ(Await(engine::HttpGet(parameters, 20)).error, "");
    EXPECT_EQ(Await(engine::HttpGet(parameters, 19)).error, "the answer has more than 19 bytes");

    m_services->SetMood("/lmgame", LocalServices::Mood::Failing);
    EXPECT_EQ(Await(engine::HttpGet(parameters, Largest)).error, "the server answered with status 500");
    m_services->SetMood("/lmgame", LocalServices::Mood::Silent);
    engine::HttpReply reply = Await(engine::HttpGet(parameters, Largest, 0.1));
    EXPECT_EQ(reply.status, 0);
    EXPECT_NE(reply.error.find("timed out"), std::string::npos) << reply.error;
    EXPECT_FALSE(Await(engine::HttpGet("http://127.0.0.1:1/nobody", Largest)).IsSuccess());
    EXPECT_FALSE(Await(engine::HttpGet("file:///etc/passwd", Largest)).IsSuccess());
    EXPECT_NE(Await(engine::SendMail({"127.0.0.1", 1}, {"a@example.org", {"b@example.org"}, "Hello", "Text"})), "");
}

TEST_F(LocalServicesTest, WhatAPlayerSendsIsSentOnToNobody) {
    httplib::Server server;
    std::atomic<int> followed = 0;
    std::string address;
    server.Get("/elsewhere", [&](const httplib::Request&, httplib::Response&) { ++followed; });
    server.Post("/elsewhere", [&](const httplib::Request&, httplib::Response&) { ++followed; });
    const auto sendOn = [&](const httplib::Request&, httplib::Response& response) {
        response.set_redirect(address + "/elsewhere", 307);
    };
    server.Get("/go", sendOn);
    server.Post("/go", sendOn);
    server.Get("/headers", [](const httplib::Request&, httplib::Response& response) {
        for (int i = 0; i < 1000; ++i) response.set_header(engine::format("x-{}", i), std::string(100, 'x'));
    });
    address = engine::format("http://127.0.0.1:{}", server.bind_to_any_port("127.0.0.1"));
    std::jthread thread([&] { server.listen_after_bind(); });

    EXPECT_EQ(Await(engine::HttpPostJson(address + "/go", "{}", Largest, {{"token", "mine"}})).error,
              "the server answered with status 307");
    EXPECT_EQ(Await(engine::Send({.url = address + "/go", .headers = {{"token", "mine"}}})).status, 307);
    EXPECT_EQ(followed, 0);
    EXPECT_EQ(Await(engine::HttpGet(address + "/go", Largest)).error, "");
    EXPECT_EQ(followed, 1);
    EXPECT_FALSE(Await(engine::HttpGet(address + "/headers", Largest)).IsSuccess());
    while (!server.is_running()) std::this_thread::yield();
    server.stop();
}

#include "engine/net/Http.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <atomic>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "engine/core/Text.h"
#include "engine/net/Mail.h"
#include "engine/storage/Gzip.h"
#include "tests/support/Await.h"

namespace engine {
namespace {

constexpr std::size_t Largest = 64 << 10;

// A real server, which may mean ill.
class HttpTest : public testing::Test {
protected:
    HttpTest() {
        setenv("no_proxy", "127.0.0.1", 1);
        m_server.set_keep_alive_max_count(1);  // or it waits for more when it stops
        m_address = format("http://127.0.0.1:{}", m_server.bind_to_any_port("127.0.0.1"));
    }
    ~HttpTest() override {
        m_server.stop();
        m_thread.join();
    }
    void Answer(const std::string& path, const httplib::Server::Handler& answer) {
        m_server.Get(path, answer);
        m_server.Post(path, answer);
    }
    void Listen() {
        m_thread = std::thread([this] { m_server.listen_after_bind(); });
        while (!m_server.is_running()) std::this_thread::yield();
    }

    httplib::Server m_server;
    std::thread m_thread;
    std::string m_address;
};

TEST_F(HttpTest, ReportsEveryKindOfFailure) {
    Answer("/text", [](const auto&, httplib::Response& response) {
        response.set_content("twenty letters, yes.", "text/plain");
    });
    Answer("/failing", [](const auto&, httplib::Response& response) { response.status = 500; });
    Answer("/late", [](const auto&, const auto&) { std::this_thread::sleep_for(std::chrono::seconds(1)); });
    Answer("/headers", [](const auto&, httplib::Response& response) {
        for (int i = 0; i < 1000; ++i) response.set_header(format("x-{}", i), std::string(100, 'x'));
    });
    // Packed again and again, an answer could unpack for ever to nothing.
    Answer("/packed", [](const auto&, httplib::Response& response) {
        response.set_header("Content-Encoding", "gzip");
        response.set_content(Gzip("text"), "text/plain");
    });
    Answer("/sent-packed", [](const auto&, httplib::Response& response) {
        response.set_header("transfer-Encoding", "gzip");
        response.set_content(Gzip("text"), "text/plain");
    });
    Answer("/in-chunks", [](const auto&, httplib::Response& response) {
        response.set_chunked_content_provider("text/plain", [](std::size_t, httplib::DataSink& sink) {
            sink.write("text", 4);
            sink.done();
            return true;
        });
    });
    Listen();
    EXPECT_EQ(Await(HttpGet(m_address + "/packed", Largest)).body, Gzip("text"));
    EXPECT_FALSE(Await(HttpGet(m_address + "/sent-packed", Largest)).IsSuccess());
    EXPECT_EQ(Await(HttpGet(m_address + "/in-chunks", Largest)).body, "text");
    EXPECT_EQ(Await(HttpGet(m_address + "/text", 20)).body, "twenty letters, yes.");
    EXPECT_EQ(Await(HttpGet(m_address + "/text", 19)).error, "the answer has more than 19 bytes");
    EXPECT_EQ(Await(HttpGet(m_address + "/failing", Largest)).error, "the server answered with status 500");
    const HttpReply late = Await(HttpGet(m_address + "/late", Largest, 0.1));
    EXPECT_EQ(late.status, 0);
    EXPECT_NE(late.error.find("timed out"), std::string::npos) << late.error;
    EXPECT_FALSE(Await(HttpGet(m_address + "/headers", Largest)).IsSuccess());
    EXPECT_FALSE(Await(HttpGet("http://127.0.0.1:1/nobody", Largest)).IsSuccess());
    EXPECT_FALSE(Await(HttpGet("file:///etc/passwd", Largest)).IsSuccess());
    EXPECT_FALSE(Await(HttpGet(InsideAddress + "/nobody", Largest)).IsSuccess());
    EXPECT_NE(Await(SendMail({"127.0.0.1", 1}, {"a@example.org", {"b@example.org"}, "Hello", "Text"})), "");
}

TEST_F(HttpTest, CountlessSilentServersLeaveFilesToOthers) {
    Answer("/text", [](const auto&, httplib::Response& response) { response.set_content("text", "text/plain"); });
    Listen();
    setenv("no_proxy", "*", 1);
    const int silent = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in place{.sin_family = AF_INET};
    socklen_t size = sizeof place;
    ASSERT_EQ(bind(silent, reinterpret_cast<const sockaddr*>(&place), size), 0);
    ASSERT_EQ(listen(silent, 1000), 0);
    getsockname(silent, reinterpret_cast<sockaddr*>(&place), &size);

    const auto openFiles = [] { return std::distance(std::filesystem::directory_iterator("/proc/self/fd"), {}); };
    const auto before = openFiles();
    std::vector<Task<HttpReply>> all;
    for (int i = 1; i < 250; ++i)
        all.push_back(HttpGet(format("http://127.0.1.{}:{}/", i, ntohs(place.sin_port)), Largest, 1));
    std::this_thread::sleep_for(std::chrono::milliseconds(500));
    EXPECT_LT(openFiles() - before, 100);
    Await(All(std::move(all)), 5);
    EXPECT_EQ(Await(HttpGet(m_address + "/text", Largest)).body, "text");
    close(silent);
}

TEST_F(HttpTest, WhatAPlayerSendsIsSentOnToNobody) {
    std::atomic<int> followed = 0;
    Answer("/elsewhere", [&](const auto&, const auto&) { ++followed; });
    Answer("/go",
           [&](const auto&, httplib::Response& response) { response.set_redirect(m_address + "/elsewhere", 307); });
    Listen();
    EXPECT_EQ(Await(HttpPostJson(m_address + "/go", "{}", Largest, {{"token", "mine"}})).error,
              "the server answered with status 307");
    EXPECT_EQ(Await(Send({.url = m_address + "/go", .headers = {{"token", "mine"}}})).status, 307);
    EXPECT_NE(Await(HttpGet(m_address + "/go", Largest)).error, "") << "others go on, but only to https";
    EXPECT_EQ(followed, 0);
}

TEST_F(HttpTest, OnlyTheGameItselfReachesWhatAnswersInside) {
    int asked = 0;
    AnswerInside([&](HttpRequest) -> Task<HttpReply> {
        ++asked;
        co_return HttpReply{200, "inside"};
    });
    Answer("/go",
           [](const auto&, httplib::Response& response) { response.set_redirect(InsideAddress + "/text", 302); });
    Listen();
    EXPECT_FALSE(Await(HttpGet(m_address + "/go", Largest)).IsSuccess());
    EXPECT_EQ(asked, 0);
    EXPECT_EQ(Await(HttpGet(InsideAddress + "/text", Largest)).body, "inside");
    EXPECT_EQ(Await(HttpGet(InsideAddress + "/text", 5)).error, "the answer has more than 5 bytes");
    AnswerInside({});
}

}  // namespace
}  // namespace engine

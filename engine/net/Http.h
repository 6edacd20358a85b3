#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/tasks/Task.h"

namespace engine {

struct HttpRequest {
    std::string url;
    std::size_t largest = 0;  // bytes that the answer may have; a larger one is a failure
    std::string method = "GET";
    std::vector<std::pair<std::string, std::string>> headers;
    std::string body;
    double timeLimit = 15;  // seconds of real time for the whole exchange; 0: until next to nothing moves for a while
};

struct HttpReply {
    int status = 0;  // 0 when no answer came
    std::string body;
    std::string error;  // why it failed, also for an answer outside 200 to 299; empty on success
    bool IsSuccess() const { return error.empty(); }
};

// The exchange runs beside the game and the answer comes in a later frame. It never raises an error; ending the waiting
// flow ends the exchange.
Task<HttpReply> Send(HttpRequest request);
Task<HttpReply> HttpGet(std::string url, std::size_t largest, double timeLimit = 15);
Task<HttpReply> HttpPostJson(std::string url, std::string json, std::size_t largest,
                             std::vector<std::pair<std::string, std::string>> headers = {}, double timeLimit = 15);
Task<HttpReply> HttpPostForm(std::string url, const std::vector<std::pair<std::string, std::string>>& fields,
                             std::size_t largest, double timeLimit);

// Requests to addresses that begin so never leave the process: what was set last answers them in a server's place. No
// other program can reach it, and no redirect leads there.
inline const std::string InsideAddress = "inside:";
void AnswerInside(std::function<Task<HttpReply>(HttpRequest)> answer);

// "a b&c" -> "a%20b%26c"
std::string UrlEscape(std::string_view text, std::string_view plainSigns = "-_.~");
// "/home/a b" -> "file:///home/a%20b", as browsers and file managers want it.
std::string FileAddress(std::string_view path);

}  // namespace engine

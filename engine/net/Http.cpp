#include "engine/net/Http.h"

#include "engine/core/Text.h"
#include "engine/net/Transfers.h"
#include "engine/tasks/Waits.h"

namespace engine {
namespace {

std::function<Task<HttpReply>(HttpRequest)> g_answerInside;

std::string TooLarge(std::size_t largest) { return format("the answer has more than {} bytes", largest); }

std::size_t Receive(const char* data, std::size_t size, std::size_t count, void* receiver) {
    auto& transfer = *static_cast<Transfer*>(receiver);
    transfer.isTooLarge = size * count > transfer.largest - transfer.body.size();
    if (transfer.isTooLarge) return 0;  // ends it
    transfer.body.append(data, size * count);
    return size * count;
}

// Endless headers come to no body that could be too large. What is packed again and again can unpack to nothing for
// years, while all others wait: no packed content is asked for, and no packed way of sending is taken.
std::size_t ReceiveHeader(const char* line, std::size_t size, std::size_t count, void* receiver) {
    constexpr std::size_t Most = 64 << 10;
    constexpr std::string_view Sending = "transfer-encoding:";
    auto& transfer = *static_cast<Transfer*>(receiver);
    transfer.headerBytes += size * count;
    const std::string header = ToLowerAscii({line, size * count});
    const bool isPacked = header.starts_with(Sending) && Trim(header.substr(Sending.size())) != "chunked";
    return transfer.headerBytes > Most || isPacked ? 0 : size * count;
}

std::shared_ptr<Transfer> Prepare(const HttpRequest& request) {
    auto transfer = std::make_shared<Transfer>();
    transfer->largest = request.largest;
    CURL* handle = transfer->handle = curl_easy_init();
    curl_slist* headers = nullptr;
    for (const auto& [name, value] : request.headers)
        headers = curl_slist_append(headers, (name + ": " + value).c_str());
    headers = curl_slist_append(headers, "Expect:");  // send the body at once
    transfer->free = [headers] { curl_slist_free_all(headers); };

    curl_easy_setopt(handle, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
    // What goes along, such as his login, is meant for this address alone; and a safe way stays one.
    const bool carriesNothing = request.headers.empty() && request.body.empty();
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, carriesNothing ? 1L : 0L);
    // Not to http: it would lead to this machine and its network, where a request may do something. Those have no
    // certificate.
    curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "https");
    curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeLimit * 1000));
    curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, 10L);
    if (request.timeLimit <= 0) {
        curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1000L);  // bytes a second: less would never come to an end
        curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, 20L);
    }
    curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, transfer->errorText);
    curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, ReceiveHeader);
    curl_easy_setopt(handle, CURLOPT_HEADERDATA, transfer.get());
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, transfer.get());
    if (request.method != "GET" || !request.body.empty()) {
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        curl_easy_setopt(handle, CURLOPT_COPYPOSTFIELDS, request.body.data());
        curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, request.method.c_str());
    }
    return transfer;
}

Task<HttpReply> Exchange(HttpRequest request) {
    const std::shared_ptr<Transfer> transfer = Prepare(request);
    const TransferGuard guard(transfer);
    StartTransfer(transfer);
    co_await Until([transfer] { return transfer->isDone.load(); });
    HttpReply reply;
    reply.status = static_cast<int>(transfer->status);
    reply.body = std::move(transfer->body);
    if (transfer->isTooLarge)
        reply.error = TooLarge(request.largest);
    else if (transfer->result != CURLE_OK)
        reply.error = transfer->Error();
    co_return reply;
}

}  // namespace

Task<HttpReply> Send(HttpRequest request) {
    const std::size_t largest = request.largest;
    HttpReply reply;
    if (!request.url.starts_with(InsideAddress)) {
        reply = co_await Exchange(std::move(request));
    } else {
        co_await NextFrame();
        if (g_answerInside)
            reply = co_await g_answerInside(std::move(request));
        else
            reply.error = "nobody answers";
    }
    if (reply.IsSuccess() && reply.body.size() > largest) reply.error = TooLarge(largest);
    if (reply.IsSuccess() && (reply.status < 200 || reply.status > 299))
        reply.error = format("the server answered with status {}", reply.status);
    co_return reply;
}

void AnswerInside(std::function<Task<HttpReply>(HttpRequest)> answer) { g_answerInside = std::move(answer); }

Task<HttpReply> HttpGet(std::string url, std::size_t largest, double timeLimit) {
    return Send({.url = std::move(url), .largest = largest, .timeLimit = timeLimit});
}

Task<HttpReply> HttpPostJson(std::string url, std::string json, std::size_t largest,
                             std::vector<std::pair<std::string, std::string>> headers, double timeLimit) {
    headers.insert(headers.begin(), {"Content-Type", "application/json"});
    return Send({.url = std::move(url),
                 .largest = largest,
                 .method = "POST",
                 .headers = std::move(headers),
                 .body = std::move(json),
                 .timeLimit = timeLimit});
}

Task<HttpReply> HttpPostForm(std::string url, const std::vector<std::pair<std::string, std::string>>& fields,
                             std::size_t largest, double timeLimit) {
    std::string form;
    for (const auto& [name, value] : fields)
        form += (form.empty() ? "" : "&") + UrlEscape(name) + "=" + UrlEscape(value);
    return Send({.url = std::move(url),
                 .largest = largest,
                 .method = "POST",
                 .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
                 .body = std::move(form),
                 .timeLimit = timeLimit});
}

std::string UrlEscape(std::string_view text, std::string_view plainSigns) {
    std::string escaped;
    for (const char c : text) {
        const bool plain =
            (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || plainSigns.contains(c);
        escaped += plain ? std::string(1, c) : format("%{:02X}", static_cast<unsigned char>(c));
    }
    return escaped;
}

std::string FileAddress(std::string_view path) { return "file://" + UrlEscape(path, "-_.~/"); }

}  // namespace engine

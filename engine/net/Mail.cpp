#include "engine/net/Mail.h"

#include <fcntl.h>
#include <sys/stat.h>

#include <algorithm>
#include <array>
#include <ctime>

#include "engine/core/Text.h"
#include "engine/net/Transfers.h"
#include "engine/storage/Cipher.h"
#include "engine/tasks/Waits.h"

namespace engine {
namespace {

// A line break would let a value add header lines of its own.
std::string OneLine(std::string text) { return ReplaceAll(ReplaceAll(std::move(text), "\r", " "), "\n", " "); }

// A header holds plain letters only; others travel as short encoded words.
std::string HeaderText(const std::string& text) {
    if (std::ranges::all_of(text, [](unsigned char c) { return c < 0x80; })) return OneLine(text);
    constexpr std::size_t MostLetters = 10;
    std::string words, rest = OneLine(text);
    while (!rest.empty()) {
        const std::string part = TextStart(rest, MostLetters);
        words += (words.empty() ? "=?utf-8?B?" : " =?utf-8?B?") + Base64Encode(part) + "?=";
        rest.erase(0, part.size());
    }
    return words;
}

std::string Disposition(const MailAttachment& attachment) {
    std::string line = "Content-Disposition: attachment; filename=\"" +
                       ReplaceAll(ReplaceAll(OneLine(attachment.name), "\\", "\\\\"), "\"", "\\\"") + '"';
    struct statx file{};
    if (attachment.datedAs.empty() || statx(AT_FDCWD, attachment.datedAs.c_str(), 0, STATX_ALL, &file) != 0)
        return line;
    for (const auto& [name, time] : {std::pair{"creation", file.stx_btime.tv_sec},
                                     {"modification", file.stx_mtime.tv_sec},
                                     {"read", file.stx_atime.tv_sec}}) {
        const std::time_t seconds = time;
        std::tm parts{};
        std::array<char, 40> date{};
        std::strftime(date.data(), date.size(), "%a, %d %b %Y %H:%M:%S +0000", gmtime_r(&seconds, &parts));
        line += format("; {}-date=\"{}\"", name, date.data());
    }
    return line;
}

}  // namespace

Task<std::string> SendMail(MailServer server, Mail mail) {
    auto transfer = std::make_shared<Transfer>();
    CURL* handle = transfer->handle = curl_easy_init();
    curl_slist *receivers = nullptr, *headers = nullptr;
    std::string to;
    for (const std::string& address : mail.to) {
        receivers = curl_slist_append(receivers, ("<" + OneLine(address) + ">").c_str());
        to += (to.empty() ? "" : ", ") + OneLine(address);
    }
    for (const std::string& line : {"From: " + OneLine(mail.from), "To: " + to, "Subject: " + HeaderText(mail.subject),
                                    std::string("MIME-Version: 1.0")})
        headers = curl_slist_append(headers, line.c_str());

    curl_mime* parts = curl_mime_init(handle);
    curl_mimepart* body = curl_mime_addpart(parts);
    curl_mime_data(body, mail.body.data(), mail.body.size());
    curl_mime_type(body, mail.isHtml ? "text/html; charset=utf-8" : "text/plain; charset=utf-8");
    curl_mime_encoder(body, "base64");
    for (const MailAttachment& attachment : mail.attachments) {
        curl_mimepart* part = curl_mime_addpart(parts);
        curl_mime_data(part, attachment.content.data(), attachment.content.size());
        curl_mime_headers(part, curl_slist_append(nullptr, Disposition(attachment).c_str()), 1);
        curl_mime_type(part, "application/octet-stream");
        curl_mime_encoder(part, "base64");
    }
    transfer->free = [=] {
        curl_mime_free(parts);
        curl_slist_free_all(receivers);
        curl_slist_free_all(headers);
    };

    curl_easy_setopt(handle, CURLOPT_URL, format("smtp://{}:{}", server.host, server.port).c_str());
    curl_easy_setopt(handle, CURLOPT_USE_SSL, static_cast<long>(server.encrypted ? CURLUSESSL_ALL : CURLUSESSL_NONE));
    if (!server.user.empty()) {
        curl_easy_setopt(handle, CURLOPT_USERNAME, server.user.c_str());
        curl_easy_setopt(handle, CURLOPT_PASSWORD, server.password.c_str());
    }
    curl_easy_setopt(handle, CURLOPT_MAIL_FROM, ("<" + OneLine(mail.from) + ">").c_str());
    curl_easy_setopt(handle, CURLOPT_MAIL_RCPT, receivers);
    curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
    curl_easy_setopt(handle, CURLOPT_MIMEPOST, parts);
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, static_cast<long>(server.timeLimit * 1000));
    curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, transfer->errorText);

    const TransferGuard guard(transfer);
    StartTransfer(transfer);
    co_await Until([transfer] { return transfer->isDone.load(); });
    co_return transfer->result == CURLE_OK ? std::string() : transfer->Error();
}

}  // namespace engine

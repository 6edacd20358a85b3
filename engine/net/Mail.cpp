#include "engine/net/Mail.h"

#include "engine/core/Text.h"
#include "engine/net/Transfers.h"
#include "engine/tasks/Waits.h"

namespace engine {
namespace {

// A line break would let a value add header lines of its own.
std::string OneLine(std::string text) { return ReplaceAll(ReplaceAll(std::move(text), "\r", " "), "\n", " "); }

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
    for (const std::string& line : {"From: " + OneLine(mail.from), "To: " + to, "Subject: " + OneLine(mail.subject),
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
        curl_mime_filename(part, OneLine(attachment.name).c_str());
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

#pragma once

#include <curl/curl.h>

#include <atomic>
#include <functional>
#include <memory>
#include <string>

namespace engine {

// One exchange of the network thread. Whoever started it reads the results once it is done.
struct Transfer {
    CURL* handle = nullptr;
    char errorText[CURL_ERROR_SIZE] = "";
    std::string body;
    std::size_t largest = 0;  // what the body may have
    std::size_t headerBytes = 0;
    bool isTooLarge = false;
    long status = 0;
    CURLcode result = CURLE_OK;
    std::function<void()> free;  // what the handle needed while it ran
    std::atomic<bool> isDone = false;
    std::atomic<bool> isUnwanted = false;

    std::string Error() const { return errorText[0] ? errorText : curl_easy_strerror(result); }
};

// Hands the transfer to the network thread.
void StartTransfer(std::shared_ptr<Transfer> transfer);

// Ends a transfer that nobody waits for any more.
class TransferGuard {
public:
    explicit TransferGuard(std::shared_ptr<Transfer> transfer) : m_transfer(std::move(transfer)) {}
    TransferGuard(const TransferGuard&) = delete;
    ~TransferGuard();

private:
    std::shared_ptr<Transfer> m_transfer;
};

}  // namespace engine

#include "engine/net/Transfers.h"

#include <algorithm>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/core/BesideWork.h"

namespace engine {
namespace {

// All exchanges run side by side on one thread, which sleeps while there is nothing to do.
class NetworkThread {
public:
    NetworkThread() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        m_multi = curl_multi_init();
        curl_multi_setopt(m_multi, CURLMOPT_MAX_HOST_CONNECTIONS, 12L);
        // Others wait, within their time limit. Each takes open files, of which the saving needs some too.
        curl_multi_setopt(m_multi, CURLMOPT_MAX_TOTAL_CONNECTIONS, 32L);
        m_thread = std::jthread([this](std::stop_token stop) { Loop(stop); });
    }
    ~NetworkThread() {
        m_thread.request_stop();
        curl_multi_wakeup(m_multi);
        m_thread.join();
        TakeFresh();
        for (auto& transfer : std::vector(m_running)) Finish(*transfer, CURLE_ABORTED_BY_CALLBACK);
        curl_multi_cleanup(m_multi);
    }

    void Add(std::shared_ptr<Transfer> transfer) {
        BesideWork::Begin();
        {
            const std::lock_guard lock(m_mutex);
            m_fresh.push_back(std::move(transfer));
        }
        Wake();
    }
    void Wake() { curl_multi_wakeup(m_multi); }

private:
    void Loop(const std::stop_token& stop) {
        while (!stop.stop_requested()) {
            TakeFresh();
            for (auto& transfer : std::vector(m_running))
                if (transfer->isUnwanted) Finish(*transfer, CURLE_ABORTED_BY_CALLBACK);
            int running = 0, waiting = 0;
            curl_multi_perform(m_multi, &running);
            while (const CURLMsg* message = curl_multi_info_read(m_multi, &waiting)) {
                const auto found = std::ranges::find(m_running, message->easy_handle,
                                                     [](const auto& transfer) { return transfer->handle; });
                if (message->msg == CURLMSG_DONE && found != m_running.end()) Finish(**found, message->data.result);
            }
            curl_multi_poll(m_multi, nullptr, 0, 10'000, nullptr);
        }
    }
    void TakeFresh() {
        const std::lock_guard lock(m_mutex);
        for (auto& transfer : m_fresh) {
            curl_multi_add_handle(m_multi, transfer->handle);
            m_running.push_back(std::move(transfer));
        }
        m_fresh.clear();
    }
    void Finish(Transfer& transfer, CURLcode result) {
        transfer.result = result;
        curl_easy_getinfo(transfer.handle, CURLINFO_RESPONSE_CODE, &transfer.status);
        curl_multi_remove_handle(m_multi, transfer.handle);
        curl_easy_cleanup(transfer.handle);
        if (transfer.free) transfer.free();
        transfer.isDone = true;
        BesideWork::End();
        std::erase_if(m_running, [&](const auto& one) { return one.get() == &transfer; });
    }

    CURLM* m_multi;
    std::mutex m_mutex;
    std::vector<std::shared_ptr<Transfer>> m_fresh, m_running;
    std::jthread m_thread;
};

NetworkThread& Network() {
    static NetworkThread thread;
    return thread;
}

}  // namespace

void StartTransfer(std::shared_ptr<Transfer> transfer) {
    curl_easy_setopt(transfer->handle, CURLOPT_QUICK_EXIT, 1L);  // its end waits for no name server
    Network().Add(std::move(transfer));
}

TransferGuard::~TransferGuard() {
    if (m_transfer->isDone) return;
    m_transfer->isUnwanted = true;
    Network().Wake();
}

}  // namespace engine

#include "engine/packages/PackageDownloader.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/net/Http.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Waits.h"

namespace engine {
namespace {

std::string CheckAndStore(const PackageBundle& bundle, long long skippedBytes, const std::string& bytes,
                          const std::string& path) {
    if (std::string fault = bundle.FaultOf(bytes, skippedBytes); !fault.empty()) return fault;
    const std::error_code error = Files::TryWriteAtomic(path, bytes);
    return error ? format("{} {}: {}", path, PackageDownloader::CannotWrite, error.message()) : std::string();
}

Task<> Pass(double seconds) { co_await RealSeconds(seconds); }

}  // namespace

PackageDownloader::PackageDownloader(Package& package, std::vector<PackageBundle> missing, int atOnce, int triesAgain)
    : m_package(package),
      m_missing(std::move(missing)),
      m_atOnce(std::max(1, atOnce)),
      m_tries(1 + std::max(0, triesAgain)) {
    for (const PackageBundle& bundle : m_missing) m_totalBytes += bundle.size;
}

Task<PackageOutcome> PackageDownloader::Run() {
    if (!m_package.m_from.remote && TotalCount() > 0)
        m_error = format("{} is missing and there is no server to fetch it from", m_missing.front().name);
    std::vector<Task<>> lines;
    for (int i = 0; i < std::min(m_atOnce, TotalCount()); ++i) lines.push_back(FetchNext());
    if (co_await First(All(std::move(lines)), Pass(timeLimit)) != 0)
        m_error = format("the files of {} come too slowly", m_package.Name());
    if (m_error.empty()) m_package.Activate();
    if (onFinish) onFinish(m_error.empty());
    co_return PackageOutcome{m_error};
}

Task<> PackageDownloader::FetchNext() {
    while (m_next < m_missing.size() && m_error.empty()) {
        const PackageBundle bundle = m_missing[m_next++];
        if (onFileBegin) onFileBegin(bundle.name, bundle.size);
        std::string error;
        for (int attempt = 0; attempt < m_tries; ++attempt) {
            error = co_await Fetch(bundle, attempt);
            if (error.empty()) break;
            LogInfo("package {}: {} (try {} of {})", m_package.Name(), error, attempt + 1, m_tries);
        }
        if (!error.empty()) {
            if (m_error.empty()) m_error = error;
            if (onError) onError(bundle.name, error);
            co_return;
        }
        ++m_currentCount;
        m_currentBytes += bundle.size;
        if (onUpdate) onUpdate(TotalCount(), m_currentCount, m_totalBytes, m_currentBytes);
    }
}

Task<std::string> PackageDownloader::Fetch(const PackageBundle& bundle, int attempt) {
    const IRemoteServices& remote = *m_package.m_from.remote;
    HttpRequest request;
    request.url = attempt % 2 == 0 ? remote.GetRemoteMainURL(bundle.name) : remote.GetRemoteFallbackURL(bundle.name);
    request.largest = static_cast<std::size_t>(bundle.size + m_package.m_from.skippedBytes);
    request.timeLimit = 0;  // large files take their time; it ends when next to nothing moves
    HttpReply reply = co_await Send(std::move(request));
    if (!reply.IsSuccess()) co_return format("{} can't be fetched: {}", bundle.name, reply.error);
    const std::string path = m_package.CacheFolder() + "/" + bundle.name;
    const long long skipped = m_package.m_from.skippedBytes;
    co_return co_await OnWorker(
        [=, bytes = std::move(reply.body)] { return CheckAndStore(bundle, skipped, bytes, path); });
}

}  // namespace engine

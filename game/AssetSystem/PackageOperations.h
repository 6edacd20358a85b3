#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/packages/Package.h"
#include "engine/packages/PackageDownloader.h"

namespace kickvane {

// Addresses on the content server: base + "/" + file.
class DefaultRemoteServices : public engine::IRemoteServices {
public:
    DefaultRemoteServices(std::string defaultHostServer, std::string fallbackHostServer)
        : m_default(std::move(defaultHostServer)), m_fallback(std::move(fallbackHostServer)) {}
    std::string GetRemoteMainURL(const std::string& fileName) const override { return m_default + "/" + fileName; }
    std::string GetRemoteFallbackURL(const std::string& fileName) const override { return m_fallback + "/" + fileName; }

private:
    std::string m_default, m_fallback;
};

// How the bundles of a package are read. The data itself is never changed.
class IDecryptionServices {
public:
    virtual ~IDecryptionServices() = default;
    virtual long long GetFileOffset() const = 0;  // bytes to skip at the start of every bundle
};
class OffsetDecryption : public IDecryptionServices {
public:
    long long GetFileOffset() const override { return 128; }
};

// What the update flow asks before and tells while it downloads. All callbacks may be empty but the first: without it a
// flow that finds missing files waits for ever.
class DefaultCreateDownloaderOperation {
public:
    // Gets the number of files and an action that starts the download.
    using NeedUpdate = std::function<void(int count, std::function<void()> proceed)>;
    using Downloader = engine::PackageDownloader;

    DefaultCreateDownloaderOperation& BuildOnNeedUpdateCallback(NeedUpdate callback);
    DefaultCreateDownloaderOperation& BuildDownloadingMaxNumber(int number);
    DefaultCreateDownloaderOperation& BuildFailedTryAgain(int times);
    DefaultCreateDownloaderOperation& BuildDownloaderFinish(decltype(Downloader::onFinish) callback);
    DefaultCreateDownloaderOperation& BuildDownloaderUpdate(decltype(Downloader::onUpdate) callback);
    DefaultCreateDownloaderOperation& BuildDownloaderError(decltype(Downloader::onError) callback);
    DefaultCreateDownloaderOperation& BuildDownloaderFileBegin(decltype(Downloader::onFileBegin) callback);

    std::shared_ptr<Downloader> CreateDownloader(engine::Package& package) const;
    const NeedUpdate& GetOnNeedUpdateCallback() const { return m_needUpdate; }

private:
    NeedUpdate m_needUpdate;
    int m_atOnce = 10, m_triesAgain = 3;
    decltype(Downloader::onFinish) m_finish;
    decltype(Downloader::onUpdate) m_update;
    decltype(Downloader::onError) m_error;
    decltype(Downloader::onFileBegin) m_fileBegin;
};

}  // namespace kickvane

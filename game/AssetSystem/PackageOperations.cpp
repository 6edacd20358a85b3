/*
 * Collects download settings and callbacks and puts them into the downloaders it makes. The
 * setters return the same object, so calls can be chained.
 */
#include "game/AssetSystem/PackageOperations.h"

namespace kickvane {

using Operation = DefaultCreateDownloaderOperation;

Operation& Operation::BuildOnNeedUpdateCallback(NeedUpdate callback) {
    m_needUpdate = std::move(callback);
    return *this;
}
Operation& Operation::BuildDownloadingMaxNumber(int number) {
    m_atOnce = number;
    return *this;
}
Operation& Operation::BuildFailedTryAgain(int times) {
    m_triesAgain = times;
    return *this;
}
Operation& Operation::BuildDownloaderFinish(decltype(Downloader::onFinish) callback) {
    m_finish = std::move(callback);
    return *this;
}
Operation& Operation::BuildDownloaderUpdate(decltype(Downloader::onUpdate) callback) {
    m_update = std::move(callback);
    return *this;
}
Operation& Operation::BuildDownloaderError(decltype(Downloader::onError) callback) {
    m_error = std::move(callback);
    return *this;
}
Operation& Operation::BuildDownloaderFileBegin(decltype(Downloader::onFileBegin) callback) {
    m_fileBegin = std::move(callback);
    return *this;
}

// The callbacks are copied and the operation stays as it was, so one configured operation serves
// several packages in turn. A setter called later doesn't reach a downloader made before. The
// need-update callback isn't handed over: the caller has to ask it before running the downloader.
// Without the setters, 10 and 3 are passed.
std::shared_ptr<Operation::Downloader> Operation::CreateDownloader(engine::Package& package) const {
    const std::shared_ptr<Downloader> downloader = package.CreateDownloader(m_atOnce, m_triesAgain);
    downloader->onFinish = m_finish;
    downloader->onUpdate = m_update;
    downloader->onError = m_error;
    downloader->onFileBegin = m_fileBegin;
    return downloader;
}

}  // namespace kickvane

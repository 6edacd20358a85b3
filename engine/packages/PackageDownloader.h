#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/packages/Package.h"

namespace engine {

// Fetches missing bundles, several at once. A file enters the cache only when its size and its digest are right.
class PackageDownloader {
public:
    // In the error of a download that arrived and that the disk did not take.
    static constexpr const char* CannotWrite = "can't be written";

    PackageDownloader(Package& package, std::vector<PackageBundle> missing, int atOnce, int triesAgain);

    int TotalCount() const { return static_cast<int>(m_missing.size()); }

    // Each may be empty.
    std::function<void(bool succeeded)> onFinish;
    std::function<void(int totalCount, int currentCount, long long totalBytes, long long currentBytes)> onUpdate;
    std::function<void(const std::string& file, const std::string& error)> onError;
    std::function<void(const std::string& file, long long size)> onFileBegin;

    double timeLimit = 120;  // seconds of real time for all of them; he would rather play than wait longer

    // Fails with the error of the first file that could not be had; others that were fetched stay.
    Task<PackageOutcome> Run();

private:
    Task<> FetchNext();
    Task<std::string> Fetch(const PackageBundle& bundle, int attempt);

    Package& m_package;
    std::vector<PackageBundle> m_missing;
    int m_atOnce, m_tries;
    std::size_t m_next = 0;
    int m_currentCount = 0;
    long long m_totalBytes = 0, m_currentBytes = 0;
    std::string m_error;
};

}  // namespace engine

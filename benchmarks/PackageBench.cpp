#include <algorithm>
#include <chrono>

#include "benchmarks/Limits.h"
#include "engine/packages/Package.h"
#include "engine/packages/PackageDownloader.h"
#include "engine/packages/PackageWriter.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Content.h"
#include "engine/storage/Files.h"
#include "services/LocalServices.h"

namespace {

struct Server : engine::IRemoteServices {
    std::string address;
    std::string GetRemoteMainURL(const std::string& file) const override { return address + "/" + file; }
    std::string GetRemoteFallbackURL(const std::string& file) const override { return address + "/" + file; }
};

template <typename T>
T Finish(engine::Task<T> task) {
    while (!task.IsDone()) engine::Runtime::Step(0.001);
    std::optional<T> result;
    const auto take = [](engine::Task<T> done, std::optional<T>& into) -> engine::Task<> { into = co_await done; };
    const engine::Task<> taking = take(std::move(task), result);
    return *result;
}

}  // namespace

// From asking the content server to content that can be read, with a thousand files that are all there: the best of
// ten.
static double PackageCheckAtStart() {
    using Watch = std::chrono::steady_clock;
    const std::string folder = engine::Files::DataFolder() + "/package-check";
    engine::PackageWriter writer("P");
    for (int i = 0; i < 1000; ++i) writer.Add(engine::format("Folder{}/File{}.txt", i / 20, i), std::string(500, 'x'));
    writer.Write(folder + "/P");
    const services::LocalServices services({.dataFolder = folder, .packagesFolder = folder});
    const auto server = std::make_shared<Server>();
    server->address = engine::InsideAddress + "/wx/Kickvane/P";
    double best = 1e9;
    for (int round = 0; round < 11; ++round) {
        const auto start = Watch::now();
        engine::Package package("P");
        package.SetSource({.remote = server});
        Finish(package.UpdateManifest(Finish(package.RequestVersion()).version));
        const auto downloader = package.CreateDownloader();
        if (downloader->TotalCount() > 0) Finish(downloader->Run());
        if (round > 0) best = std::min(best, std::chrono::duration<double, std::milli>(Watch::now() - start).count());
    }
    return best;
}
FIGURE_LIMIT(PackageCheckAtStart, "ms", 8);

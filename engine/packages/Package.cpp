#include "engine/packages/Package.h"

#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <map>
#include <set>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/graphics/Picture.h"
#include "engine/net/Http.h"
#include "engine/packages/PackageDownloader.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Content.h"
#include "engine/storage/Files.h"
#include "engine/storage/Gzip.h"
#include "engine/tasks/Waits.h"

namespace engine {
namespace {

constexpr std::size_t LargestVersion = 256, LargestManifest = 4 << 20;

// The files of one version, read out of their bundles.
class PackageContent : public ContentSource {
public:
    PackageContent(const PackageManifest& manifest, const std::vector<std::string>& bundlePaths, long long skippedBytes)
        : m_skippedBytes(skippedBytes) {
        for (const PackageFile& file : manifest.files) m_files.emplace(file.path, file);
        for (const std::string& path : bundlePaths) m_descriptors.push_back(Files::OpenToRead(path));
    }
    ~PackageContent() override {
        for (const int descriptor : m_descriptors)
            if (descriptor >= 0) ::close(descriptor);
    }
    std::vector<std::string> List() const override {
        std::vector<std::string> paths;
        paths.reserve(m_files.size());
        for (const auto& [path, file] : m_files) paths.push_back(path);
        return paths;
    }
    std::optional<std::string> Read(const std::string& path) const override {
        const auto found = m_files.find(path);
        if (found == m_files.end()) return {};
        const PackageFile& file = found->second;
        const int bundle = m_descriptors[static_cast<std::size_t>(file.bundle)];
        std::string stored(static_cast<std::size_t>(file.storedSize), '\0');
        const ssize_t got = ::pread(bundle, stored.data(), stored.size(), file.offset + m_skippedBytes);
        if (got != static_cast<ssize_t>(stored.size()) || PackageManifest::DigestOf(stored) != file.digest) {
            LogError("{} was damaged since the start", path);
            return {};
        }
        std::optional<std::string> content =
            file.isPacked ? Gunzip(stored, static_cast<std::size_t>(file.size)) : std::move(stored);
        if (!content || !Picture::IsDrawing(*content)) return content;
        LogError("{} is a drawing, which no package holds", path);  // they are drawn when it is packed
        return {};
    }
    std::string DiskPath(const std::string&) const override { return {}; }
    bool Has(const std::string& path) const { return m_files.contains(path); }

private:
    std::map<std::string, PackageFile, std::less<>> m_files;
    std::vector<int> m_descriptors;  // open all the time, so that any thread may read
    long long m_skippedBytes;
};

// Where each bundle lies; empty for one that is missing or damaged, as a power cut leaves it.
std::vector<std::string> FindBundles(const std::vector<PackageBundle>& bundles, const std::vector<std::string>& folders,
                                     long long skippedBytes) {
    std::vector<std::string> paths;
    for (const PackageBundle& bundle : bundles) {
        const auto isSound = [&](const std::string& folder) {
            const std::optional<std::string> bytes = Files::Read(folder + "/" + bundle.name);
            return bytes && bundle.FaultOf(*bytes, skippedBytes).empty();
        };
        const auto folder = std::ranges::find_if(folders, isSound);
        paths.push_back(folder == folders.end() ? "" : *folder + "/" + bundle.name);
    }
    return paths;
}

std::map<std::string, std::unique_ptr<Package>, std::less<>> g_packages;

}  // namespace

// Loads that were asked for without waiting: a few milliseconds of them in each frame.
class AssetQueue {
public:
    static void Add(Package& package, std::shared_ptr<PackageHandle> handle, std::uint32_t priority) {
        const auto place = std::ranges::find_if(s_waiting, [&](const Load& load) { return load.priority < priority; });
        s_waiting.insert(place, {&package, std::move(handle), priority});
        if (!s_isRunning) engine::Forget(Work(), "the loading of assets");
    }
    static void Drop(const Package* package) {
        std::erase_if(s_waiting, [&](const Load& load) { return !package || load.package == package; });
        if (!package) s_isRunning = false;
    }

private:
    struct Load {
        Package* package;
        std::shared_ptr<PackageHandle> handle;
        std::uint32_t priority;
    };
    static constexpr std::chrono::milliseconds TimePerFrame{6};

    static Task<> Work() {
        using Watch = std::chrono::steady_clock;
        s_isRunning = true;
        while (!s_waiting.empty()) {
            co_await NextFrame();
            const auto end = Watch::now() + TimePerFrame;
            while (!s_waiting.empty() && Watch::now() < end) {
                const Load load = std::move(s_waiting.front());
                s_waiting.erase(s_waiting.begin());
                if (load.handle->IsValid()) load.package->Fill(*load.handle);
            }
        }
        s_isRunning = false;
    }

    inline static std::vector<Load> s_waiting;
    inline static bool s_isRunning = false;
};

Package::Package(std::string name) : m_name(std::move(name)) {}
Package::~Package() { Destroy(); }

std::string Package::CacheFolder() const { return Files::DataFolder() + "/packages/" + m_name; }

// --- bringing it up to date

void Package::SetSource(Source source) {
    m_from = std::move(source);
    if (!m_from.contentFolder.empty()) Activate();
}

Task<PackageOutcome> Package::Initialize(Source source) {
    SetSource(std::move(source));
    co_return PackageOutcome{};
}

Task<std::string> Package::Fetch(std::string name, std::size_t largest, double timeLimit, std::string& error) const {
    // The clock's ticks in the address keep caches on the way from giving an old answer.
    const std::string ticks = "?" + std::to_string(Clock::UtcNow().ticks);
    std::vector urls{m_from.remote->GetRemoteMainURL(name), m_from.remote->GetRemoteFallbackURL(name)};
    if (urls[0] == urls[1]) urls.pop_back();
    for (const std::string& url : urls) {
        const HttpReply reply = co_await HttpGet(url + ticks, largest, timeLimit / static_cast<double>(urls.size()));
        if (reply.IsSuccess()) {
            error.clear();
            co_return reply.body;
        }
        error = format("{} can't be fetched from {}: {}", name, url, reply.error);
    }
    co_return std::string();
}

std::string Package::BuiltInVersion() const {
    const std::string& folder = m_from.builtInFolder;
    return folder.empty() ? "" : Files::Read(folder + "/" + PackageManifest::VersionFileName(m_name)).value_or("");
}

Task<Package::VersionOutcome> Package::RequestVersion(double timeLimit) {
    VersionOutcome outcome;
    if (!m_from.contentFolder.empty()) {
        outcome.version = "source";
    } else if (!m_from.remote) {
        outcome.version = BuiltInVersion();
        if (outcome.version.empty())
            outcome.error = format("There is no package {} in {}.", m_name, m_from.builtInFolder);
    } else {
        const std::string file = PackageManifest::VersionFileName(m_name);
        outcome.version = Trim(co_await Fetch(file, LargestVersion, timeLimit, outcome.error));
        const bool isPlain =
            std::ranges::all_of(outcome.version, [](char c) { return std::isxdigit(static_cast<unsigned char>(c)); });
        if (outcome.error.empty() && (outcome.version.empty() || !isPlain || outcome.version.size() > 64)) {
            outcome.error = format("The content server's answer is no version of {}.", m_name);
            outcome.version.clear();
        }
    }
    co_return outcome;
}

Task<PackageOutcome> Package::UpdateManifest(std::string version, double timeLimit) {
    if (!m_from.contentFolder.empty()) co_return PackageOutcome{};
    const std::string file = PackageManifest::FileName(m_name, version);
    std::vector<std::string> folders{CacheFolder()};
    if (!m_from.builtInFolder.empty()) folders.insert(folders.begin(), m_from.builtInFolder);
    PackageOutcome outcome{format("There is no manifest of {} {}.", m_name, version)};
    std::optional<PackageManifest> manifest;
    for (const std::string& folder : folders)
        if (const auto text = manifest ? std::nullopt : Files::Read(folder + "/" + file))
            manifest = PackageManifest::Read(*text, m_name, version, outcome.error);
    if (!manifest && m_from.remote) {
        std::string fetchError;
        const std::string text = co_await Fetch(file, LargestManifest, timeLimit, fetchError);
        manifest = PackageManifest::Read(text, m_name, version, outcome.error);
        if (manifest)
            Files::WriteAtomic(CacheFolder() + "/" + file, text);
        else if (!fetchError.empty())
            outcome.error = fetchError;
    }
    if (!manifest) co_return outcome;
    m_manifest = std::move(*manifest);
    m_bundlePaths = co_await OnWorker([bundles = m_manifest.bundles, folders, skipped = m_from.skippedBytes] {
        return FindBundles(bundles, folders, skipped);
    });
    m_wanted.insert(CacheFolder() + "/" + file);
    for (std::size_t i = 0; i < m_bundlePaths.size(); ++i)
        m_wanted.insert(m_bundlePaths[i].empty() ? CacheFolder() + "/" + m_manifest.bundles[i].name : m_bundlePaths[i]);
    co_return PackageOutcome{};
}

std::shared_ptr<PackageDownloader> Package::CreateDownloader(int atOnce, int triesAgain) {
    std::vector<PackageBundle> missing;
    std::set<std::string> names;
    for (std::size_t i = 0; i < m_bundlePaths.size(); ++i) {
        const PackageBundle& bundle = m_manifest.bundles[i];
        if (m_bundlePaths[i].empty() && names.insert(bundle.name).second) missing.push_back(bundle);
    }
    if (missing.empty()) Activate();
    return std::make_shared<PackageDownloader>(*this, std::move(missing), atOnce, triesAgain);
}

void Package::Activate() {
    if (m_content) Content::Unmount(m_content.get());
    if (!m_from.contentFolder.empty()) {
        m_content.reset();
        if (Content::List("").empty()) Content::MountFolder(m_from.contentFolder);  // the host may have done so
        return;
    }
    for (std::size_t i = 0; i < m_bundlePaths.size(); ++i)  // what was missing has been fetched
        if (m_bundlePaths[i].empty()) m_bundlePaths[i] = CacheFolder() + "/" + m_manifest.bundles[i].name;
    m_content = std::make_shared<PackageContent>(m_manifest, m_bundlePaths, m_from.skippedBytes);
    Content::Mount(m_content);
}

Task<PackageOutcome> Package::ClearUnusedFiles() {
    if (m_wanted.empty()) co_return PackageOutcome{};
    for (const std::string& path : Files::List(CacheFolder()))
        if (!m_wanted.contains(path) && (path.ends_with(".bundle") || path.ends_with(".json"))) Files::Remove(path);
    co_return PackageOutcome{};
}

void Package::Destroy() {
    AssetQueue::Drop(this);
    for (const Held& held : std::exchange(m_held, {})) Forget(held);
    if (const auto content = std::exchange(m_content, nullptr)) Content::Unmount(content.get());
    m_manifest = {};
    m_wanted.clear();
}

// --- using it

bool Package::Has(std::string_view address) const {
    const std::optional<std::string> path = Content::Resolve(address);
    if (!path) return false;
    const auto* content = static_cast<const PackageContent*>(m_content.get());
    return content ? content->Has(*path) : !m_from.contentFolder.empty();
}

std::shared_ptr<PackageHandle> Package::MakeHandle(PackageHandle::Kind kind, const std::string& address,
                                                   const AssetType* type) const {
    std::shared_ptr<PackageHandle> handle(new PackageHandle(kind, address, type));
    handle->m_copyFolder = CacheFolder() + "/files";
    return handle;
}

void Package::Fill(PackageHandle& handle) try {
    handle.m_progress = 1;
    handle.m_isDone = true;  // also when its load throws
    if (handle.m_type) {
        auto held = std::ranges::find_if(
            m_held, [&](const Held& one) { return one.type == handle.m_type && one.address == handle.m_address; });
        if (held == m_held.end()) {
            if (std::shared_ptr<const void> asset = handle.m_type->load(handle.m_address)) {
                m_held.push_back({handle.m_address, std::move(asset), handle.m_type});
                held = m_held.end() - 1;
            }
        }
        if (held != m_held.end()) {
            handle.m_asset = held->asset;
            handle.m_hold = held->hold;
        }
    }
} catch (...) {
    handle.m_error = std::current_exception();
}

std::shared_ptr<PackageHandle> Package::Load(const std::string& address, const AssetType* type) {
    const auto handle = MakeHandle(type ? PackageHandle::Kind::Asset : PackageHandle::Kind::RawFile, address, type);
    Fill(*handle);
    return handle;
}

std::shared_ptr<PackageHandle> Package::LoadAsync(const std::string& address, const AssetType* type,
                                                  std::uint32_t priority) {
    const auto handle = MakeHandle(type ? PackageHandle::Kind::Asset : PackageHandle::Kind::RawFile, address, type);
    AssetQueue::Add(*this, handle, priority);
    return handle;
}

std::shared_ptr<PackageHandle> Package::LoadScene(const std::string& address, SceneLoad how) {
    const auto handle = MakeHandle(PackageHandle::Kind::Scene, address, nullptr);
    handle->m_scene = Scenes::LoadNow(address, how);
    handle->m_progress = 1;
    handle->m_isDone = true;
    return handle;
}

std::shared_ptr<PackageHandle> Package::LoadSceneAsync(const std::string& address, SceneLoad how, bool suspended) {
    const auto handle = MakeHandle(PackageHandle::Kind::Scene, address, nullptr);
    handle->m_isSuspended = suspended;
    engine::Forget(LoadSceneInto(handle, how), "the loading of " + address);
    return handle;
}

Task<> Package::LoadSceneInto(std::shared_ptr<PackageHandle> handle, SceneLoad how) {
    handle->m_progress = 0.9F;
    co_await Until([handle] { return !handle->m_isSuspended; });
    handle->m_scene = co_await Scenes::Load(handle->m_address, how);
    handle->m_progress = 1;
    handle->m_isDone = true;
}

void Package::Forget(const Held& held) {
    if (held.type->forget) held.type->forget(held.address);
}

void Package::UnloadUnused(std::string_view address) {
    std::erase_if(m_held, [&](const Held& held) {
        if (held.hold.use_count() > 1 || (!address.empty() && held.address != address)) return false;
        Forget(held);
        return true;
    });
}

// --- all packages

Packages::Folders& Packages::Places() {
    static Folders folders;
    return folders;
}
Package* Packages::Find(std::string_view name) {
    const auto found = g_packages.find(name);
    return found == g_packages.end() ? nullptr : found->second.get();
}
Package& Packages::GetOrCreate(const std::string& name) {
    static const bool resets = Runtime::AddResetWork(&Packages::Shutdown);
    static_cast<void>(resets);
    auto& package = g_packages[name];
    if (!package) package = std::make_unique<Package>(name);
    return *package;
}
std::vector<Package*> Packages::All() {
    std::vector<Package*> all;
    for (const auto& [name, package] : g_packages) all.push_back(package.get());
    return all;
}
void Packages::Shutdown() {
    AssetQueue::Drop(nullptr);
    g_packages.clear();
}

}  // namespace engine

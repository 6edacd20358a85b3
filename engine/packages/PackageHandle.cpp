#include "engine/packages/PackageHandle.h"

#include "engine/storage/Content.h"
#include "engine/storage/Files.h"

namespace engine {

bool PackageHandle::IsValid() const { return !m_isReleased && (m_kind != Kind::Scene || !m_isDone || m_scene); }

bool PackageHandle::HasLoaded() const {
    if (m_error) std::rethrow_exception(m_error);
    if (!m_isDone || !IsValid()) return false;
    return m_kind == Kind::Asset   ? m_asset != nullptr
           : m_kind == Kind::Scene ? m_scene.Get() != nullptr
                                   : Content::Has(m_address);
}

void PackageHandle::Release() {
    m_isReleased = true;
    m_asset.reset();
    m_hold.reset();
}

std::optional<std::string> PackageHandle::Bytes() const {
    return m_kind == Kind::RawFile && IsValid() ? Content::Read(m_address) : std::nullopt;
}

std::string PackageHandle::LocalPath() const {
    if (m_kind != Kind::RawFile || !IsValid()) return {};
    if (const std::string path = Content::DiskPath(m_address); !path.empty()) return path;
    const std::optional<std::string> content = Content::Read(m_address);
    const std::string copy = m_copyFolder + "/" + Content::Resolve(m_address).value_or("");
    return content && Files::WriteAtomic(copy, *content) ? copy : std::string();
}

bool PackageHandle::Unsuspend() {
    if (m_kind != Kind::Scene || !IsValid()) return false;
    m_isSuspended = false;
    return true;
}

void PackageHandle::UnloadScene() {
    if (Scene()) Scenes::UnloadNow(m_scene);
    Release();
}

}  // namespace engine

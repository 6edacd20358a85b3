#include "engine/storage/BackedFile.h"

#include <exception>
#include <optional>

#include "engine/core/Log.h"
#include "engine/storage/Files.h"

namespace engine {

BackedFile::Found BackedFile::Load(const std::function<void(const std::string&)>& take) const {
    // A lone empty file only holds the place of one to come.
    if (Files::Size(m_path) == 0 && !Files::Exists(m_copyPath)) return Found::Nothing;
    for (const std::string& path : {m_path, m_copyPath}) {
        if (!Files::Exists(path)) continue;
        const std::optional<std::string> content = Files::Read(path);
        if (!content || content->empty()) {
            Files::SetAside(path, content ? "it is empty" : "it can't be read");
            continue;
        }
        try {
            take(*content);
        } catch (const std::exception& error) {
            Files::SetAside(path, error.what());
            continue;
        }
        if (path != m_path) LogWarning("{} was restored from its backup", m_path);
        // Taking it may have saved a newer state already.
        if (path != m_path ? Files::Read(m_copyPath) == content : Files::Size(m_copyPath) == 0) Write(*content);
        return Found::Yes;
    }
    Losses().push_back(m_path);
    return Found::Lost;
}

bool BackedFile::Write(std::string_view content) const {
    bool isWritten = false;
    {
        const Files::Together together;
        isWritten = Files::WriteAtomic(m_path, content) && Files::WriteAtomic(m_copyPath, content);
    }
    return isWritten && !Files::SaveError();
}

void BackedFile::Remove() const {
    const Files::Together together;
    Files::Remove(m_copyPath);
    Files::Remove(m_path);
}

std::vector<std::string>& BackedFile::Losses() {
    static std::vector<std::string> paths;
    return paths;
}

}  // namespace engine

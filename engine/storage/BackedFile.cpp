#include "engine/storage/BackedFile.h"

#include <exception>
#include <optional>

#include "engine/core/Failure.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"

namespace engine {
namespace {

// Beside each folder lies a list of the files that were written there, a name a line: else one that has gone with its
// copy, or with its folder, would pass for one that never was.
std::string ListOf(const std::string& folder) {
    return folder == Files::DataFolder() ? folder + "/Written" : folder + ".written";
}

struct Listed {
    explicit Listed(const std::string& path)
        : list(ListOf(path.substr(0, path.rfind('/')))),
          names(Files::Read(list).value_or("\n")),
          line("\n" + path.substr(path.rfind('/') + 1) + "\n") {}
    bool IsThere() const { return names.contains(line); }
    void Set(bool isThere) {
        if (isThere == IsThere()) return;
        isThere ? names += line.substr(1) : names.erase(names.find(line), line.size() - 1);
        Files::WriteAtomic(list, names);
    }
    std::string list, names, line;
};

// Never a folder of that name.
void RemoveFile(const std::string& path) {
    if (Files::Exists(path)) Files::Remove(path);
}

// "Botas.txt" for "Botas.txt_bkp.damaged-2".
std::string_view NameOfFile(std::string_view name) {
    for (const std::string_view ending : {"_bkp", ".bkp", ".damaged-", ".replaced-"})
        name = name.substr(0, name.find(ending));
    return name;
}

}  // namespace

BackedFile::Found BackedFile::Load(const std::function<void(const std::string&)>& take) const {
    // A lone empty file only holds the place of one to come.
    if (Files::Size(m_path) == 0 && !Files::Exists(m_copyPath) && !Listed(m_path).IsThere()) return Found::Nothing;
    for (const std::string& path : {m_path, m_copyPath}) {
        if (!Files::Exists(path)) continue;
        const std::optional<std::string> content = Files::Read(path);
        if (!content || content->empty()) {
            Files::SetAside(path, content ? "it is empty" : "it can't be read");
            continue;
        }
        try {
            take(*content);
        } catch (const AbsentError&) {
            throw;  // a screen that heard of it lacks a part: the file is sound
        } catch (const std::exception& error) {
            Files::SetAside(path, error.what());
            continue;
        }
        if (path != m_path) LogWarning("{} was restored from its backup", m_path);
        // Taking it may have saved a newer state already.
        if (path != m_path ? Files::Read(m_copyPath) == content : Files::Size(m_copyPath) == 0) Write(*content);
        return Found::Yes;
    }
    Listed(m_path).Set(false);
    Losses().push_back(m_path);
    return Found::Lost;
}

bool BackedFile::Write(std::string_view content) const {
    bool isWritten = false;
    {
        const Files::Together together;
        isWritten = Files::WriteAtomic(m_path, content) && Files::WriteAtomic(m_copyPath, content);
        Listed(m_path).Set(true);
    }
    return isWritten && !Files::SaveError();
}

void BackedFile::Remove() const {
    const Files::Together together;
    for (const std::string& path : {m_copyPath, m_path}) RemoveFile(path);
    Listed(m_path).Set(false);
}

bool BackedFile::WasWritten() const { return Listed(m_path).IsThere(); }

void BackedFile::RemoveAll(const std::string& folder, const std::function<bool(std::string_view)>& isOwn) {
    const Files::Together together;
    for (const std::string& path : Files::List(folder))
        if (isOwn(NameOfFile(std::string_view(path).substr(folder.size() + 1)))) Files::Remove(path);
    RemoveFile(ListOf(folder));
}

std::vector<std::string>& BackedFile::Losses() {
    static std::vector<std::string> paths;
    return paths;
}

}  // namespace engine

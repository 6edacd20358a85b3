#include "engine/storage/BackedFile.h"

#include <exception>
#include <optional>

#include "engine/core/Failure.h"
#include "engine/core/Log.h"
#include "engine/storage/Disk.h"
#include "engine/storage/Files.h"

namespace engine {

namespace {

// Beside each folder of the player's data, and in the data folder itself, lies a list of the files written there, a
// name a line: else one that has gone together with its copy, or with its folder, would pass for one that never was.
std::string ListOf(const std::string& folder) {
    return folder == Files::DataFolder() ? folder + disk::OwnList : folder + std::string(disk::ListEnding);
}

class Written {
public:
    explicit Written(const std::string& path) {
        const std::size_t slash = path.rfind('/');
        if (!path.starts_with(Files::DataFolder() + "/")) return;
        m_path = ListOf(path.substr(0, slash));
        m_line = "\n" + path.substr(slash + 1) + "\n";
        constexpr long long Largest = 64 << 10;  // far more than the game's names take: it is read for each file
        if (Files::Size(m_path) > Largest) return;
        if (const std::optional<std::string> list = Files::Read(m_path))
            m_list = *list;
        else if (Files::Exists(m_path))
            m_path.clear();  // a new one would lack the others' names
    }
    bool Has() const { return !m_path.empty() && m_list.contains(m_line); }
    void Add() const {
        if (!m_path.empty() && !Has())
            Files::WriteAtomic(m_path, m_list + m_line.substr(m_list.ends_with('\n') ? 1 : 0));
    }
    void Drop() {
        if (Has()) Files::WriteAtomic(m_path, m_list.erase(m_list.find(m_line), m_line.size() - 1));
    }

private:
    std::string m_path, m_line, m_list = "\n";
};

// In a folder that somebody sent, a whole tree may bear its name: it stays until a file belongs there.
void RemoveFile(const std::string& path) {
    if (Files::Exists(path)) Files::Remove(path);
}

// "Botas.txt" for "Botas.txt_bkp.damaged-2". What somebody else calls "Botas.txt.old" is no file of the game.
std::string_view NameOfFile(std::string_view name) {
    const std::string_view start = name.substr(0, name.find_last_not_of("0123456789") + 1);
    for (const std::string_view ending : {".damaged-", ".replaced-"})
        if (start != name && start.ends_with(ending)) name = start.substr(0, start.size() - ending.size());
    for (const std::string_view ending : {"_bkp", ".bkp"})
        if (name.ends_with(ending)) return name.substr(0, name.size() - ending.size());
    return name;
}

}  // namespace

BackedFile::Found BackedFile::Load(const std::function<void(const std::string&)>& take) const {
    const disk::Patience patience;
    // A lone empty file only holds the place of one to come.
    if (Files::Size(m_path) == 0 && !Files::Exists(m_copyPath) && !Written(m_path).Has()) return Found::Nothing;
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
    Written(m_path).Drop();
    Losses().push_back(m_path);
    return Found::Lost;
}

bool BackedFile::Write(std::string_view content) const {
    bool isWritten = false;
    {
        const Files::Together together;
        isWritten = Files::WriteAtomic(m_path, content) && Files::WriteAtomic(m_copyPath, content);
        Written(m_path).Add();
    }
    return isWritten && !Files::SaveError();
}

void BackedFile::Remove() const {
    const Files::Together together;
    for (const std::string& path : {m_copyPath, m_path}) RemoveFile(path);
    Written(m_path).Drop();
}

bool BackedFile::HasWrittenIn(const std::string& folder) { return Files::Exists(ListOf(folder)); }

void BackedFile::RemoveAll(const std::string& folder, const std::function<bool(std::string_view)>& isOwn) {
    const disk::Patience patience;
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

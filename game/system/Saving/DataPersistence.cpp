#include "game/system/Saving/DataPersistence.h"

#include <map>
#include <mutex>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Waits.h"
#include "game/system/Saving/FileIOSystem.h"
#include "game/system/Saving/PersistentDataPathSystem.h"
#include "game/system/Saving/SavableData.h"

namespace kickvane {
namespace {

std::mutex g_writing;
std::map<std::string, long long> g_written;  // by path, the number of the newest write that is on disk
long long g_writes = 0;

void WriteInOrder(const std::string& path, const std::string& bytes, long long number) {
    const std::lock_guard lock(g_writing);
    if (g_written[path] > number) return;
    g_written[path] = number;
    if (!engine::BackedFile(path).Write(bytes)) throw std::system_error(engine::Files::SaveError(), path);
}

void RefuseBlank(std::string_view path, const char* reason) {
    if (engine::Trim(path).empty()) throw std::invalid_argument(reason);
}

}  // namespace

std::string DataPersistence::CombinePersistentPath(std::string_view relativePath) const {
    RefuseBlank(relativePath, "relativePath 不能为空");
    // A server's template may name any, also a career's.
    if (!engine::Files::StaysBelow(relativePath) ||
        !relativePath.starts_with(engine::format("{}/", SavableDefaults::Folder)))
        throw std::invalid_argument(engine::format("{} is no place for a record", relativePath));
    return engine::format("{}/{}", PersistentDataPathSystem::GetPersistentDataPath(), relativePath);
}
bool DataPersistence::Exists(const std::string& path) const { return FileIOSystem::Instance().IsFileExists(path); }
void DataPersistence::Delete(const std::string& path) const { engine::BackedFile(path).Remove(); }

void DataPersistence::Save(const std::string& path, const engine::Record* record) const {
    RefuseBlank(path, "filePath 不能为空");
    WriteInOrder(path, engine::WriteBinary(record), ++g_writes);
}

engine::Task<> DataPersistence::SaveAsync(std::string path, const engine::Record* record) const {
    RefuseBlank(path, "filePath 不能为空");
    const std::string bytes = engine::WriteBinary(record);
    const long long number = ++g_writes;
    co_await engine::OnWorker([=] { WriteInOrder(path, bytes, number); });
}

DataPersistence::LoadResult DataPersistence::TryLoad(const std::string& path, engine::Record& into) const {
    LoadResult result = LoadResult::Failed;
    const auto found = engine::BackedFile(path).Load([&](const std::string& bytes) {
        result = TryDeserialize(path, bytes, into);
        if (result == LoadResult::Failed) throw std::runtime_error("it is no record");
    });
    return found == engine::BackedFile::Found::Nothing ? LoadResult::Missing : result;
}

engine::Task<DataPersistence::LoadResult> DataPersistence::TryLoadAsync(std::string path, engine::Record& into) const {
    if (Exists(path)) {
        const auto [isRead, bytes] = co_await FileIOSystem::Instance().TryReadAllBytesAsync(path);
        const LoadResult result = isRead && !bytes.empty() ? TryDeserialize(path, bytes, into) : LoadResult::Failed;
        if (result != LoadResult::Failed) co_return result;
    }
    co_return TryLoad(path, into);  // which knows the copy
}

DataPersistence::LoadResult DataPersistence::TryDeserialize(const std::string& path, std::string_view bytes,
                                                            engine::Record& into) {
    try {
        return engine::ReadBinary(bytes, into) ? LoadResult::Loaded : LoadResult::Absent;
    } catch (const std::exception& error) {
        engine::LogError("[DataPersistence] 反序列化失败: {}\n{}", path, error.what());
        return LoadResult::Failed;
    }
}

}  // namespace kickvane

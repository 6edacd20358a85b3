#pragma once

#include <string>
#include <string_view>

#include "engine/storage/BinaryRecord.h"
#include "game/system/Services/Entity.h"

namespace kickvane {

// Keeps records as binary files below the data folder. Their bytes are taken when a write starts; of two writes of one
// file the later one counts, whichever thread they run on.
class DataPersistence : public Entity, public ISingleton {
public:
    static constexpr const char* DefaultExtension = ".mpack";

    // A blank path raises std::invalid_argument, here and in Save.
    std::string CombinePersistentPath(std::string_view relativePath) const;
    bool Exists(const std::string& path) const;
    void Delete(const std::string& path) const;

    void Save(const std::string& path, const engine::Record* record) const;
    engine::Task<> SaveAsync(std::string path, const engine::Record* record) const;

    enum class LoadResult {
        Loaded,
        Missing,  // no such file
        Absent,   // it says that there is no record
        Failed,   // neither it nor its copy can be read; they are set aside
    };
    // Reads into a fresh record.
    LoadResult TryLoad(const std::string& path, engine::Record& into) const;
    engine::Task<LoadResult> TryLoadAsync(std::string path, engine::Record& into) const;
    // A fresh record where none can be read.
    template <typename T>
    T LoadOrCreate(const std::string& path) const {
        T record;
        return TryLoad(path, record) == LoadResult::Loaded ? record : T();
    }
    template <typename T>
    engine::Task<T> LoadOrCreateAsync(std::string path) const {
        T record;
        const LoadResult result = co_await TryLoadAsync(std::move(path), record);
        co_return result == LoadResult::Loaded ? record : T();
    }

private:
    static LoadResult TryDeserialize(const std::string& path, std::string_view bytes, engine::Record& into);
};

}  // namespace kickvane

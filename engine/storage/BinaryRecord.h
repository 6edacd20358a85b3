#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/DateTime.h"

namespace engine {

class Json;
class RecordMembers;

// Plain data that names its stored members once, in their order; that serves the binary and the JSON form.
//   void DescribeMembers(RecordMembers& members) override { members.Add("Version", Version); members.Add("Ids", Ids); }
class Record {
public:
    virtual ~Record() = default;
    virtual void DescribeMembers(RecordMembers& members) = 0;
    // Called once all members are read.
    virtual void OnRead() {}
};

// What a record tells its members to; readers set them, writers read them.
class RecordMembers {
public:
    virtual void Add(const char* name, bool& value) = 0;
    virtual void Add(const char* name, std::int32_t& value) = 0;
    virtual void Add(const char* name, std::int64_t& value) = 0;
    virtual void Add(const char* name, float& value) = 0;
    virtual void Add(const char* name, double& value) = 0;
    virtual void Add(const char* name, std::string& value) = 0;
    virtual void Add(const char* name, Record& value) = 0;
    void Add(const char* name, DateTime& value) { AddDate(name, value, false); }
    void AddUtc(const char* name, DateTime& value) { AddDate(name, value, true); }  // marked as UTC in the bytes
    template <typename T>
        requires std::is_enum_v<T>
    void Add(const char* name, T& value) {
        auto number = static_cast<std::int32_t>(value);
        Add(name, number);
        value = static_cast<T>(number);
    }
    template <typename T>
    void Add(const char* name, std::vector<T>& values) {
        values.resize(BeginList(name, values.size()));
        for (std::size_t i = 0; i < values.size(); ++i) {
            T value = std::move(values[i]);
            Add("", value);
            values[i] = std::move(value);
        }
        EndList();
    }

protected:
    ~RecordMembers() = default;
    virtual void AddDate(const char* name, DateTime& value, bool isUtc) = 0;
    // Takes the number of elements there are, returns the number that there are to be.
    virtual std::size_t BeginList(const char* name, std::size_t count) = 0;
    virtual void EndList() = 0;
};

// Every object is stored with the number of its members. Members that the bytes lack become 0, false or empty; more
// members than the record has are an error.
std::string WriteBinary(const Record* record);  // none is stored as a mark of its own
// False when the bytes hold that mark; raises std::runtime_error when they are damaged.
bool ReadBinary(std::string_view bytes, Record& record);

// The same members by name.
Json WriteJson(const Record& record);
void ReadJson(const Json& json, Record& record);

}  // namespace engine

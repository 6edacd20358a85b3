#include "engine/storage/BinaryRecord.h"

#define MSGPACK_NO_BOOST
#include <msgpack.hpp>

#include "engine/core/Text.h"
#include "engine/storage/Json.h"

namespace engine {
namespace {

// The number of members stands before them, so they are packed apart first.
class BinaryWriter final : public RecordMembers {
public:
    using RecordMembers::Add;
    void Add(const char*, bool& value) override { Pack(value); }
    void Add(const char*, std::int32_t& value) override { Pack(value); }
    void Add(const char*, std::int64_t& value) override { Pack(value); }
    void Add(const char*, float& value) override { Pack(value); }
    void Add(const char*, double& value) override { Pack(value); }
    void Add(const char*, std::string& value) override { Pack(value); }
    void Add(const char*, DateTime& value) override { Pack(value.ticks); }
    void Add(const char*, Record& value) override {
        const std::string bytes = Write(value);
        m_buffer.write(bytes.data(), bytes.size());
        Count();
    }
    static std::string Write(Record& record) {
        BinaryWriter members;
        record.DescribeMembers(members);
        msgpack::sbuffer whole;
        msgpack::packer(whole).pack_array(members.m_count);
        whole.write(members.m_buffer.data(), members.m_buffer.size());
        return {whole.data(), whole.size()};
    }

private:
    std::size_t BeginList(const char*, std::size_t count) override {
        m_packer.pack_array(static_cast<std::uint32_t>(count));
        ++m_lists;
        return count;
    }
    void EndList() override {
        --m_lists;
        Count();
    }
    template <typename T>
    void Pack(const T& value) {
        m_packer.pack(value);
        Count();
    }
    void Count() { m_count += m_lists == 0 ? 1 : 0; }

    msgpack::sbuffer m_buffer;
    msgpack::packer<msgpack::sbuffer> m_packer{m_buffer};
    std::uint32_t m_count = 0;
    int m_lists = 0;
};

class BinaryReader final : public RecordMembers {
public:
    using RecordMembers::Add;
    explicit BinaryReader(msgpack::object_array values) { m_open.push_back({values, 0}); }
    void Add(const char*, bool& value) override { Take(value); }
    void Add(const char*, std::int32_t& value) override { Take(value); }
    void Add(const char*, std::int64_t& value) override { Take(value); }
    void Add(const char*, float& value) override { Take(value); }
    void Add(const char*, double& value) override { Take(value); }
    void Add(const char*, std::string& value) override { Take(value); }
    void Add(const char*, DateTime& value) override { Take(value.ticks); }
    void Add(const char*, Record& value) override {
        const msgpack::object* stored = Next();
        Read(stored ? ArrayOf(*stored) : msgpack::object_array{0, nullptr}, value);
    }
    static void Read(msgpack::object_array values, Record& record) {
        BinaryReader members(values);
        record.DescribeMembers(members);
        if (members.m_open.back().next < values.size)
            throw std::runtime_error(
                format("{} members are stored, but the record has {}", values.size, members.m_open.back().next));
        record.OnRead();
    }
    static msgpack::object_array ArrayOf(const msgpack::object& value) {
        if (value.type != msgpack::type::ARRAY) throw std::runtime_error("a list or record was expected");
        return value.via.array;
    }

private:
    struct Level {
        msgpack::object_array values;
        std::uint32_t next;
    };
    std::size_t BeginList(const char*, std::size_t) override {
        const msgpack::object* stored = Next();
        m_open.push_back({stored ? ArrayOf(*stored) : msgpack::object_array{0, nullptr}, 0});
        return m_open.back().values.size;
    }
    void EndList() override { m_open.pop_back(); }
    const msgpack::object* Next() {
        Level& level = m_open.back();
        return level.next < level.values.size ? &level.values.ptr[level.next++] : nullptr;
    }
    template <typename T>
    void Take(T& value) {
        const msgpack::object* stored = Next();
        value = stored ? stored->as<T>() : T();
    }

    std::vector<Level> m_open;
};

class JsonWriter final : public RecordMembers {
public:
    using RecordMembers::Add;
    void Add(const char* name, bool& value) override { Put(name, value); }
    void Add(const char* name, std::int32_t& value) override { Put(name, value); }
    void Add(const char* name, std::int64_t& value) override { Put(name, Json(static_cast<long long>(value))); }
    void Add(const char* name, float& value) override { Put(name, value); }
    void Add(const char* name, double& value) override { Put(name, value); }
    void Add(const char* name, std::string& value) override { Put(name, value); }
    void Add(const char* name, DateTime& value) override { Put(name, value.Text(true)); }
    void Add(const char* name, Record& value) override { Put(name, WriteJson(value)); }
    Json Result() { return std::move(m_open.front().value); }

private:
    struct Level {
        std::string name;
        Json value;
    };
    std::size_t BeginList(const char* name, std::size_t count) override {
        m_open.push_back({name, Json::List()});
        return count;
    }
    void EndList() override {
        Level done = std::move(m_open.back());
        m_open.pop_back();
        Put(done.name, std::move(done.value));
    }
    void Put(std::string_view name, Json value) {
        Json& open = m_open.back().value;
        if (open.IsList())
            open.Add(std::move(value));
        else
            open.Set(name, std::move(value));
    }

    std::vector<Level> m_open{{"", Json::Object()}};
};

class JsonMemberReader final : public RecordMembers {
public:
    using RecordMembers::Add;
    explicit JsonMemberReader(const Json& json) { m_open.push_back({&json, 0}); }
    void Add(const char* name, bool& value) override { value = Next(name).Flag(); }
    void Add(const char* name, std::int32_t& value) override { value = Next(name).Int(); }
    void Add(const char* name, std::int64_t& value) override { value = Next(name).Long(); }
    void Add(const char* name, float& value) override { value = Next(name).Float(); }
    void Add(const char* name, double& value) override { value = Next(name).Double(); }
    void Add(const char* name, std::string& value) override { value = Next(name).Text(); }
    void Add(const char* name, DateTime& value) override {
        value = DateTime::Parse(Next(name).Text()).value_or(DateTime());
    }
    void Add(const char* name, Record& value) override { ReadJson(Next(name), value); }

private:
    struct Level {
        const Json* json;
        int next;
    };
    std::size_t BeginList(const char* name, std::size_t) override {
        m_open.push_back({&Next(name), 0});
        return static_cast<std::size_t>(m_open.back().json->Count());
    }
    void EndList() override { m_open.pop_back(); }
    const Json& Next(const char* name) {
        Level& level = m_open.back();
        return level.json->IsList() ? (*level.json)[level.next++] : (*level.json)[name];
    }

    std::vector<Level> m_open;
};

}  // namespace

std::string WriteBinary(const Record* record) {
    // Members are told by reference for readers' sake; a writer leaves them as they are.
    return record ? BinaryWriter::Write(const_cast<Record&>(*record)) : std::string(1, '\xC0');
}

bool ReadBinary(std::string_view bytes, Record& record) {
    std::size_t end = 0;
    const msgpack::object_handle whole = msgpack::unpack(bytes.data(), bytes.size(), end);
    if (end != bytes.size()) throw std::runtime_error("there are bytes behind the record");
    if (whole->is_nil()) return false;
    BinaryReader::Read(BinaryReader::ArrayOf(*whole), record);
    return true;
}

Json WriteJson(const Record& record) {
    JsonWriter members;
    const_cast<Record&>(record).DescribeMembers(members);
    return members.Result();
}

void ReadJson(const Json& json, Record& record) {
    JsonMemberReader members(json);
    record.DescribeMembers(members);
    record.OnRead();
}

}  // namespace engine

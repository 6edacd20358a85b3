#include "engine/storage/BinaryRecord.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>
#include <utility>

#include "engine/core/Text.h"
#include "engine/storage/Json.h"

namespace engine {
namespace {

// The layout: numbers as they lie in memory, lowest byte first; a record begins with the number of its members in one
// byte, a list with that of its elements in four. A text has the complement of its length in bytes, its length in
// UTF-16 units, and the bytes; an empty one just a zero.
constexpr unsigned char AbsentRecord = 255;
constexpr int UtcBit = 62;

class BinaryWriter final : public RecordMembers {
public:
    using RecordMembers::Add;
    void Add(const char*, bool& value) override { Put(static_cast<std::uint8_t>(value)); }
    void Add(const char*, std::int32_t& value) override { Put(value); }
    void Add(const char*, std::int64_t& value) override { Put(value); }
    void Add(const char*, float& value) override { Put(value); }
    void Add(const char*, double& value) override { Put(value); }
    void Add(const char*, std::string& value) override {
        if (value.empty()) return Put(std::int32_t(0));
        Append(~static_cast<std::int32_t>(value.size()));
        Append(static_cast<std::int32_t>(TextLength(value)));
        m_bytes += value;
        Count();
    }
    void AddDate(const char*, DateTime& value, bool isUtc) override {
        Put(value.ticks | static_cast<std::int64_t>(isUtc) << UtcBit);
    }
    void Add(const char*, Record& value) override {
        m_bytes += Write(value);
        Count();
    }
    static std::string Write(Record& record) {
        BinaryWriter members;
        record.DescribeMembers(members);
        return static_cast<char>(members.m_count) + members.m_bytes;
    }

private:
    std::size_t BeginList(const char*, std::size_t count) override {
        Append(static_cast<std::int32_t>(count));
        ++m_lists;
        return count;
    }
    void EndList() override {
        --m_lists;
        Count();
    }
    template <typename T>
    void Append(T value) {
        m_bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
    template <typename T>
    void Put(T value) {
        Append(value);
        Count();
    }
    void Count() { m_count += m_lists == 0 ? 1 : 0; }

    std::string m_bytes;
    int m_count = 0;
    int m_lists = 0;
};

class BinaryReader final : public RecordMembers {
public:
    using RecordMembers::Add;
    explicit BinaryReader(std::string_view bytes) : m_bytes(bytes) {}
    void Add(const char*, bool& value) override { value = Get<std::uint8_t>() != 0; }
    void Add(const char*, std::int32_t& value) override { value = Get<std::int32_t>(); }
    void Add(const char*, std::int64_t& value) override { value = Get<std::int64_t>(); }
    void Add(const char*, float& value) override { value = Get<float>(); }
    void Add(const char*, double& value) override { value = Get<double>(); }
    void Add(const char*, std::string& value) override { value = IsStored() ? TakeText() : std::string(); }
    void AddDate(const char*, DateTime& value, bool) override {
        value.ticks = Get<std::int64_t>() & ((std::int64_t(1) << UtcBit) - 1);
    }
    void Add(const char*, Record& value) override {
        if (IsStored())
            ReadRecord(value);
        else
            Clear(value);
    }

    // False for the mark of an absent record.
    bool ReadRecord(Record& record) {
        const int stored = Take<std::uint8_t>();
        if (stored == AbsentRecord) return Clear(record), false;
        const Level outer = std::exchange(m_level, {stored, 0, 0});
        record.DescribeMembers(*this);
        if (m_level.asked < stored)
            throw std::runtime_error(format("{} members are stored, but the record has {}", stored, m_level.asked));
        m_level = outer;
        record.OnRead();
        return true;
    }
    bool IsAtEnd() const { return m_bytes.empty(); }

private:
    struct Level {
        int stored = 0, asked = 0;
        int lists = 0;  // open around the current place
    };

    // Members that the bytes lack get the zero value of their type.
    void Clear(Record& record) {
        const Level outer = std::exchange(m_level, {});
        record.DescribeMembers(*this);
        m_level = outer;
    }
    bool IsStored() { return m_level.lists > 0 || m_level.asked++ < m_level.stored; }
    std::string_view TakeBytes(std::size_t count) {
        if (count > m_bytes.size()) throw std::runtime_error("the bytes end inside the record");
        const std::string_view taken = m_bytes.substr(0, count);
        m_bytes.remove_prefix(count);
        return taken;
    }
    template <typename T>
    T Take() {
        T value;
        std::memcpy(&value, TakeBytes(sizeof value).data(), sizeof value);
        return value;
    }
    template <typename T>
    T Get() {
        return IsStored() ? Take<T>() : T();
    }
    std::string TakeText() {
        const auto head = Take<std::int32_t>();
        if (head == 0 || head == -1) return {};
        if (head < 0) {
            Take<std::int32_t>();
            return std::string(TakeBytes(static_cast<std::size_t>(~head)));
        }
        std::u32string points;
        const std::string_view units = TakeBytes(static_cast<std::size_t>(head) * 2);
        for (std::size_t i = 0; i < units.size(); i += 2) {
            char16_t unit;
            std::memcpy(&unit, units.data() + i, 2);
            if (!points.empty() && (unit & 0xFC00) == 0xDC00 && (points.back() & 0xFFFFFC00) == 0xD800)
                points.back() = 0x10000 + ((points.back() & 0x3FF) << 10 | (unit & 0x3FF));
            else
                points += unit;
        }
        return FromCodePoints(points);
    }
    std::size_t BeginList(const char*, std::size_t) override {
        const auto count = static_cast<std::size_t>(std::max(0, IsStored() ? Take<std::int32_t>() : 0));
        ++m_level.lists;
        if (count > m_bytes.size()) throw std::runtime_error("a list is longer than the bytes");
        if (count > m_elementsLeft) throw std::runtime_error("the lists have more elements than a record needs");
        m_elementsLeft -= count;
        return count;
    }
    void EndList() override { --m_level.lists; }

    std::string_view m_bytes;
    Level m_level;
    std::size_t m_elementsLeft = Json::MostValues;  // each takes many times its bytes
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
    void AddDate(const char* name, DateTime& value, bool) override { Put(name, value.Text(true)); }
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
    void AddDate(const char* name, DateTime& value, bool) override {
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
    return record ? BinaryWriter::Write(const_cast<Record&>(*record)) : std::string(1, static_cast<char>(AbsentRecord));
}

bool ReadBinary(std::string_view bytes, Record& record) {
    BinaryReader reader(bytes);
    const bool isThere = reader.ReadRecord(record);
    if (!reader.IsAtEnd()) throw std::runtime_error("there are bytes behind the record");
    return isThere;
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

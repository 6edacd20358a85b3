#pragma once

#include <initializer_list>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

namespace engine {

// A map that is walked in the order of insertion. Changing the value of a key keeps its place.
template <typename Key, typename Value>
class OrderedMap {
public:
    using Entry = std::pair<Key, Value>;
    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> entries) {
        for (auto& entry : entries) (*this)[entry.first] = entry.second;
    }

    Value& operator[](const Key& key) {
        const auto [place, added] = m_places.try_emplace(key, m_entries.size());
        if (added) m_entries.emplace_back(key, Value());
        return m_entries[place->second].second;
    }
    Value* Find(const Key& key) {
        const auto place = m_places.find(key);
        return place == m_places.end() ? nullptr : &m_entries[place->second].second;
    }
    const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    // The value of a key that must be there.
    Value& At(const Key& key) {
        if (Value* value = Find(key)) return *value;
        throw std::out_of_range("OrderedMap has no such key");
    }
    const Value& At(const Key& key) const { return const_cast<OrderedMap*>(this)->At(key); }
    // A copy; an empty one (0, none) without the key.
    Value Get(const Key& key) const {
        const Value* value = Find(key);
        return value ? *value : Value();
    }
    bool Has(const Key& key) const { return m_places.contains(key); }

    // Keeps the order of the others; takes time that grows with their number.
    bool Erase(const Key& key) {
        const auto place = m_places.find(key);
        if (place == m_places.end()) return false;
        m_entries.erase(m_entries.begin() + static_cast<std::ptrdiff_t>(place->second));
        m_places.clear();
        for (std::size_t i = 0; i < m_entries.size(); ++i) m_places[m_entries[i].first] = i;
        return true;
    }
    void Clear() {
        m_entries.clear();
        m_places.clear();
    }
    void Reserve(std::size_t count) {
        m_entries.reserve(count);
        m_places.reserve(count);
    }

    int Size() const { return static_cast<int>(m_entries.size()); }
    bool IsEmpty() const { return m_entries.empty(); }
    auto begin() { return m_entries.begin(); }
    auto end() { return m_entries.end(); }
    auto begin() const { return m_entries.begin(); }
    auto end() const { return m_entries.end(); }

private:
    std::vector<Entry> m_entries;
    std::unordered_map<Key, std::size_t> m_places;
};

}  // namespace engine

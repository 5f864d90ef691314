#pragma once

#include <algorithm>
#include <span>
#include <stdexcept>
#include <unordered_map>
#include <vector>

// Values by key, of which the first one added stands for all wherever one is asked for. Keys keep the order in which
// they were added.
template <class Key, class Value>
class MultiMap
{
public:
    // A key may be added any number of times.
    void Add(const Key& key, const Value& value)
    {
        const auto [place, isNew] = places.try_emplace(key, entries.size());
        if (isNew)
            entries.push_back({key, {}});
        entries[place->second].values.push_back(value);
    }

    // The first value, or none.
    const Value* TryGetValue(const Key& key) const
    {
        const auto place = places.find(key);
        return place == places.end() ? nullptr : &entries[place->second].values.front();
    }

    // The first value; fails for a missing key.
    const Value& operator[](const Key& key) const
    {
        if (const Value* value = TryGetValue(key))
            return *value;
        throw std::out_of_range("The map has no such key");
    }

    // Replaces the first value and leaves the others.
    void Set(const Key& key, const Value& value)
    {
        if (const auto place = places.find(key); place != places.end())
            entries[place->second].values.front() = value;
        else
            Add(key, value);
    }

    bool ContainsKey(const Key& key) const { return places.contains(key); }

    // Whether the value is any of those of the key.
    bool Contains(const Key& key, const Value& value) const { return std::ranges::count(ValuesByKey(key), value) > 0; }

    // Number of keys.
    int Count() const { return static_cast<int>(entries.size()); }

    // In the order in which they were added. Valid until the map changes.
    std::span<const Value> ValuesByKey(const Key& key) const
    {
        const auto place = places.find(key);
        return place == places.end() ? std::span<const Value>() : entries[place->second].values;
    }

    // Removes the value that was added last. False when there was none.
    bool Remove(const Key& key)
    {
        const auto place = places.find(key);
        if (place == places.end())
            return false;
        const size_t index = place->second;
        entries[index].values.pop_back();
        if (entries[index].values.empty())
        {
            entries.erase(entries.begin() + index);
            places.erase(place);
            for (auto& [other, otherIndex] : places)
                otherIndex -= otherIndex > index;
        }
        return true;
    }

    void Clear()
    {
        entries.clear();
        places.clear();
    }

    // Over `{key, values}`.
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

private:
    struct Entry
    {
        Key key;
        std::vector<Value> values; // never empty
    };
    std::vector<Entry> entries;
    std::unordered_map<Key, size_t> places;
};

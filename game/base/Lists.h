#pragma once

#include "engine/base/Values.h"

#include <algorithm>
#include <initializer_list>
#include <type_traits>
#include <vector>

template <class Value>
bool isAmong(const Value& value, std::initializer_list<std::type_identity_t<Value>> values) {
    return std::ranges::find(values, value) != values.end();
}

/// What a map holds at a key; null for nothing.
template <class Map>
auto* findIn(Map& records, const typename Map::key_type& key) {
    auto found = records.find(key);
    return found == records.end() ? nullptr : &found->second;
}

/// The object that a map holds at a key, where its values keep objects; null for nothing.
template <class Map>
auto* findObjectIn(Map& records, const typename Map::key_type& key) {
    auto* found = findIn(records, key);
    return found ? found->get() : nullptr;
}

template <class Entry>
engine::Array* listOfOne(const Entry& entry) {
    auto* list = engine::Array::create();
    list->add(entry);
    return list;
}

/// A list of its own with the same entries: what is added to it does not grow the other.
inline engine::Array* copyOf(const engine::Array* list) {
    auto* copy = engine::Array::create();
    for (auto& entry : *list) copy->add(entry.get());
    return copy;
}

/// The dictionaries of a list, without what else it holds. Null is an empty list.
inline std::vector<const engine::Dictionary*> recordsOf(const engine::Array* list) {
    std::vector<const engine::Dictionary*> records;
    for (size_t i = 0; list && i < list->size(); ++i)
        if (auto* record = list->as<engine::Dictionary>(i)) records.push_back(record);
    return records;
}
/// The rows of a table.
inline std::vector<const engine::Dictionary*> recordsOf(const engine::Dictionary* table) {
    std::vector<const engine::Dictionary*> records;
    for (auto& [id, row] : *table)
        if (auto* record = dynamic_cast<const engine::Dictionary*>(row.get())) records.push_back(record);
    return records;
}

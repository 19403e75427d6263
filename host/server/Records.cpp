/*
 * Small helpers for building, merging and searching the dictionaries and lists in which the server
 * keeps its data. recordAt() and listAt() create what is missing, so callers can write to a path
 * without checking it first. The last two functions work with a start time stored in a record.
 */
#include "host/server/Records.h"

#include "host/server/ServerTime.h"

using namespace engine;

Dictionary* recordOf(std::initializer_list<RecordField> fields) {
    auto* record = Dictionary::create();
    for (auto& field : fields) record->set(field.key, field.value);
    return record;
}

Array* listOf(std::initializer_list<Object*> entries) {
    auto* list = Array::create();
    for (auto* entry : entries) list->add(entry);
    return list;
}

Dictionary* copyOf(const Dictionary& record) { return static_cast<Dictionary*>(record.clone()); }

Dictionary* copyOf(const Dictionary& record, std::initializer_list<std::string_view> keys) {
    auto* copy = Dictionary::create();
    for (auto key : keys)
        if (auto* value = record.as<Value>(key)) copy->set(key, value->clone());
    return copy;
}

void update(Dictionary& record, const Dictionary& changes) {
    // Values are replaced whole, not merged, and handed over without cloning; callers that must
    // not share them copy first.
    for (auto& [key, value] : changes) record.set(key, value.get());
}

Dictionary& recordAt(Dictionary& parent, const DictionaryKey& key) {
    // A value of another type under this key counts as missing and is replaced.
    if (!parent.as<Dictionary>(key)) parent.set(key, Dictionary::create());
    return *parent.dictionary(key);
}

Array& listAt(Dictionary& parent, const DictionaryKey& key) {
    if (!parent.as<Array>(key)) parent.set(key, Array::create());
    return *parent.array(key);
}

void addNewest(Array& list, Object* entry, size_t most) {
    list.insert(0, entry);
    while (list.size() > most) list.removeAt(most);
}

int64_t addTo(Dictionary& record, const DictionaryKey& key, int64_t amount) {
    int64_t sum = 0;
    if (__builtin_add_overflow(record.integer64(key), amount, &sum)) sum = amount;  // a damaged number counts as none
    record.set(key, sum);
    return sum;
}

std::vector<Ref<Dictionary>> recordsIn(const Array& list) {
    // The references keep the records alive, and callers may change the list while they walk
    // through the result.
    std::vector<Ref<Dictionary>> records;
    for (auto& object : list)
        if (auto* record = dynamic_cast<Dictionary*>(object.get())) records.emplace_back(record);
    return records;
}

std::vector<Ref<Dictionary>> recordsIn(const Dictionary& byKey) {
    std::vector<Ref<Dictionary>> records;
    for (auto& [key, object] : byKey)
        if (auto* record = dynamic_cast<Dictionary*>(object.get())) records.emplace_back(record);
    return records;
}

Dictionary* findRecord(const Array& list, const DictionaryKey& key, const DictionaryKey& value) {
    return findRecord(list, [&](const Dictionary& record) { return record.text(key) == value.text(); });
}

int64_t takePeriods(Dictionary& record, const DictionaryKey& key, int64_t milliseconds) {
    // The first call only starts the clock and yields 0.
    if (record.integer64(key) <= 0) record.set(key, ServerTime::now());
    int64_t periods = milliseconds > 0 ? (ServerTime::now() - record.integer64(key)) / milliseconds : 0;
    if (periods <= 0) return 0;
    // The start moves by whole periods, not to the present, so the rest is not lost: after 25
    // minutes with periods of 10, it returns 2 and 5 minutes count towards the next.
    addTo(record, key, periods * milliseconds);
    return periods;
}

int64_t endOfPeriod(const Dictionary& record, const DictionaryKey& key, int64_t milliseconds) {
    int64_t begun = record.integer64(key);
    // The start is capped before the addition, so the sum cannot exceed `ServerTime::never` or
    // overflow. Without a start, the period counts as ending now.
    return begun > 0 ? std::min(begun, ServerTime::never - milliseconds) + milliseconds : ServerTime::now();
}

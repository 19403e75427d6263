#pragma once

#include "engine/base/Values.h"

#include <initializer_list>
#include <string_view>
#include <vector>

// All that the practice server knows and says is dictionaries and lists of them. These make and search them.

struct RecordField {
    template <class T>
    RecordField(std::string_view key, const T& value) : key(key), value(engine::boxed(value)) {}

    std::string_view key;
    engine::Object* value;
};

/// `recordOf({{"uid", uid}, {"level", 3}})`
engine::Dictionary* recordOf(std::initializer_list<RecordField> fields);
engine::Array* listOf(std::initializer_list<engine::Object*> entries);
engine::Dictionary* copyOf(const engine::Dictionary& record);
/// A copy with only these keys.
engine::Dictionary* copyOf(const engine::Dictionary& record, std::initializer_list<std::string_view> keys);
/// Writes all that `changes` has into a record.
void update(engine::Dictionary& record, const engine::Dictionary& changes);

/// What stands at a key, put there if need be. What is written to a missing `dictionary(key)` or `array(key)` is lost.
engine::Dictionary& recordAt(engine::Dictionary& parent, const engine::DictionaryKey& key);
engine::Array& listAt(engine::Dictionary& parent, const engine::DictionaryKey& key);
/// Puts an entry in front of a list of the newest, which keeps only so many.
void addNewest(engine::Array& list, engine::Object* entry, size_t most);
/// Returns the new number.
int64_t addTo(engine::Dictionary& record, const engine::DictionaryKey& key, int64_t amount);

/// The records in a list or dictionary, which may change while they are walked.
std::vector<engine::Ref<engine::Dictionary>> recordsIn(const engine::Array& list);
std::vector<engine::Ref<engine::Dictionary>> recordsIn(const engine::Dictionary& byKey);

/// The first record of a list that fits; null for none.
template <class Fits>
engine::Dictionary* findRecord(const engine::Array& list, Fits fits) {
    for (auto& object : list) {
        auto* record = dynamic_cast<engine::Dictionary*>(object.get());
        if (record && fits(*record)) return record;
    }
    return nullptr;
}
/// The first record of a list that has this text or number at a key; null for none.
engine::Dictionary* findRecord(const engine::Array& list, const engine::DictionaryKey& key, const engine::DictionaryKey& value);

/// How many whole periods have passed since the time at a key, which moves on by as many. A missing time begins now.
int64_t takePeriods(engine::Dictionary& record, const engine::DictionaryKey& key, int64_t milliseconds);
/// When a whole period will have passed since the time at a key.
int64_t endOfPeriod(const engine::Dictionary& record, const engine::DictionaryKey& key, int64_t milliseconds);

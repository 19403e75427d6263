/*
 * Gives the practice server habits drawn from a seed and rewrites its messages accordingly. The
 * constructor draws the habits and hooks into the log-in; worded() then rebuilds a message from
 * the inside out, with dictionaries and lists calling each other through the overload for Object.
 * The containers are new, so the server's own data keep their order and keys.
 */
#include "tests/game/storm/Manners.h"

#include "game/base/LocalController.h"
#include "game/models/ServerClock.h"
#include "game/texts/Scenes.h"
#include "host/server/PracticeServer.h"

#include <fmt/ranges.h>

using namespace engine;

namespace {

// In the order of the Manner enum, since description() looks them up by its values; the assertion
// below checks only the number.
constexpr const char* descriptions[] = {
    "writes large numbers as doubles",   "sends keys in any order",
    "lists records in any order",        "adds keys of later versions",
    "tells of things of later versions", "refuses with codes that no text explains",
    "does not say what it refuses",      "has a word for those who log in",
    "sends news ahead of the reply",     "sends news late",
    "lives in another time zone",
};
static_assert(std::size(descriptions) == Manners::count);

/// Each is a server of its own: most are a little strange, none is strange in everything.
constexpr int chanceOfEach = 25;

/// What the game's tables describe, unlike a place, a queue, a player or his call for help.
bool isThing(const Dictionary& record) {
    // Known means that the key is there and its value names a row that is not empty.
    auto isKnown = [&](const char* key) { return record.has(key) && !rowFor(record.text(key))->empty(); };
    return (isKnown("itemId") || isKnown("id")) && !record.has("pos") && !record.has("qid") && !record.has("senderId");
}

// Replaces the ids that are present, the unique ones too, so that the copy does not pass for the
// record it was made from.
Dictionary* unknownLike(const Dictionary& thing) {
    auto* unknown = static_cast<Dictionary*>(thing.clone());
    for (auto* key : {"id", "itemId", "uid", "uuid"})
        if (unknown->has(key)) unknown->set(key, Manners::unknownId);
    return unknown;
}

}  // namespace

Manners::Manners(PracticeServer& server, unsigned seed) : m_dice(seed) {
    // One roll for each manner in the order of the enum, whether it is used or not, so a seed
    // gives the same server each time. A manner put in the middle shifts what the seeds after it
    // mean.
    for (size_t manner = 0; manner < count; ++manner) m_has[manner] = m_dice.percent(chanceOfEach);
    if (has(NumbersAsDoubles)) m_doubles.emplace();
    if (has(OtherTimeZone)) {
        // below(25) gives 0 to 24, so the zone lies between -11 and 13 hours.
        int hours = m_dice.below(25) - 11;
        server.onLogIn([hours](PracticeServer&, Dictionary& data) { data.set(timeZoneKey, hours); });
    }
}

Dictionary* Manners::worded(const std::string& name, const Dictionary& params) {
    auto* message = worded(has(TerseRefusals) && params.has("errorCode") ? *copyOf(params, {"errorCode"}) : params);
    // A log-in that already has an errorMessage keeps it, so a real refusal is not covered by the
    // welcome.
    if (has(WordsAtLogIn) && name == "login" && !message->has("errorMessage"))
        update(*message, *recordOf({{"errorMessage", "welcome"}, {"serverVersion", "1.0"}}));
    return message;
}

const char* Manners::errorCode() const { return has(UnknownErrorCodes) ? "E987654" : Text::connectionWasLost; }

std::string Manners::description() const {
    std::vector<std::string_view> all;
    for (size_t manner = 0; manner < count; ++manner)
        if (m_has[manner]) all.push_back(descriptions[manner]);
    return fmt::format("THE SERVER {}", all.empty() ? "speaks plainly" : fmt::to_string(fmt::join(all, ", ")));
}

Object* Manners::worded(Object* value) {
    if (auto* record = dynamic_cast<Dictionary*>(value)) return worded(*record);
    if (auto* list = dynamic_cast<Array*>(value)) return worded(*list);
    // Plain values are not copied: the new message shares them with the old one.
    return value;
}

Dictionary* Manners::worded(const Dictionary& record) {
    // Pointers to the entries are shuffled rather than the entries, as the record itself is const.
    std::vector<const Dictionary::Entry*> entries;
    for (auto& entry : record) entries.push_back(&entry);
    if (has(KeysInAnyOrder)) m_dice.shuffle(entries);

    auto* result = Dictionary::create();
    for (auto* entry : entries) result->set(entry->key, worded(entry->value.get()));
    // addUnknownKey() looks at the first entry, so the record must have one.
    if (!result->empty()) addUnknownKey(*result);
    return result;
}

/// A record gets one more field; a table by the ids of things gets one more thing.
void Manners::addUnknownKey(Dictionary& record) {
    // The first key alone decides which kind of record this is: a positive number makes it a table
    // by ids, anything else a record with fields. In a table, the new thing borrows the value of
    // that first one.
    auto& [key, value] = *record.begin();
    bool isById = integerOf(key) > 0;
    if (!isById && has(KeysOfLaterVersions)) record.set(unknownId, "1");
    // The Ref holds the value on its own, because `value` refers into the very record that set()
    // changes.
    if (isById && has(ThingsOfLaterVersions) && !rowFor(key)->empty()) record.set(unknownId, Ref<Object>(value).get());
}

Array* Manners::worded(const Array& list) {
    std::vector<Object*> entries;
    for (auto& entry : list) entries.push_back(worded(entry.get()));
    auto* first = entries.empty() ? nullptr : dynamic_cast<Dictionary*>(entries.front());
    // The first entry speaks for the whole list. Lists of anything else keep their order and
    // length, as the game may rely on them.
    if (first && isThing(*first)) {
        // Added before the shuffle, so that with both manners the unknown thing can turn up at any
        // place.
        if (has(ThingsOfLaterVersions)) entries.push_back(unknownLike(*first));
        if (has(RecordsInAnyOrder)) m_dice.shuffle(entries);
    }

    auto* result = Array::create();
    for (auto* entry : entries) result->add(entry);
    return result;
}

/*
 * Records named events with their data and answers questions about them: what came, how often and
 * with which content. News posted while a Newsreader lives runs through its listener into add,
 * which appends to one ordered list. The queries read that list and leave it as it is, while take
 * empties it.
 */
#include "tests/game/app/Journal.h"

#include "engine/system/Json.h"
#include "game/base/NewsListener.h"

using namespace engine;

namespace {

// What is wanted decides the comparison: dictionaries go key by key, so extra keys pass at each
// nested level, and anything else must match as written JSON. Wanted {"a":1} accepts
// {"a":1,"b":2}, but wanted [{"a":1}] refuses [{"a":1,"b":2}]. An empty wanted dictionary accepts
// even null.
bool holds(const Object* data, const Object* wanted) {
    auto* entries = dynamic_cast<const Dictionary*>(wanted);
    if (!entries) return data && writeJson(data) == writeJson(wanted);
    auto* dictionary = dynamic_cast<const Dictionary*>(data);
    for (auto& [key, value] : *entries)
        if (!dictionary || !holds(dictionary->object(key), value)) return false;
    return true;
}

}  // namespace

void Journal::add(std::string_view name, Object* data) {
    // Only data are kept: any other object must be free to die when its time has come.
    m_entries.emplace_back(name, dynamic_cast<Value*>(data));
}

Journal::Names Journal::names() const {
    Names names;
    for (auto& [name, data] : m_entries) names.push_back(name);
    return names;
}

Journal::Names Journal::take(std::initializer_list<std::string_view> wanted) {
    auto taken = names();
    // An empty list means no filter. Names that are filtered out are lost as well, since the whole
    // journal is cleared next.
    if (wanted.size() > 0) std::erase_if(taken, [&](auto& name) { return std::ranges::find(wanted, name) == wanted.end(); });
    clear();
    return taken;
}

int Journal::count(std::string_view name) const {
    return int(std::ranges::count_if(m_entries, [&](auto& entry) { return entry.first == name; }));
}

Object* Journal::last(std::string_view name) const {
    for (auto entry = m_entries.rbegin(); entry != m_entries.rend(); ++entry)
        if (entry->first == name) return entry->second;
    return nullptr;
}

testing::AssertionResult Journal::has(std::string_view name, std::string_view json) const {
    if (count(name) == 0) return testing::AssertionFailure() << name << " is not among " << testing::PrintToString(names());
    auto* wanted = parseJson(json);
    if (!wanted) return testing::AssertionFailure() << "this is no JSON: " << json;
    auto* data = last(name);
    if (holds(data, wanted)) return testing::AssertionSuccess();
    return testing::AssertionFailure() << name << " carried " << (data ? writeJson(data) : "nothing");
}

Newsreader::Newsreader() {
    setNewsListener([this](std::string_view name, Object* data) { add(name, data); });
}

Newsreader::~Newsreader() { setNewsListener(nullptr); }

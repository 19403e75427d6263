/*
 * Stores a choice of soldiers on the device as three values: a flag, the list as text and the sum.
 * The keys start with the player's uid and end with the number, so accounts and formations don't
 * mix: uid 42 gives "42forNum1".
 */
#include "game/troops/march/Formation.h"

#include "game/base/DeviceStore.h"
#include "game/base/text/Strings.h"
#include "game/models/State.h"

using namespace engine;

std::string Formation::keyOf(const char* word) const { return player().uid + word + std::to_string(m_number); }

/// One that was saved with nobody in it has been given up.
bool Formation::isSaved() const { return deviceStore().flag(keyOf("formation")) && total() > 0; }
int Formation::total() const { return deviceStore().integer(keyOf("forNum")); }

std::vector<Formation::Entry> Formation::entries() const {
    std::vector<Entry> entries;
    for (auto& entry : CCCommonUtils::splitString(deviceStore().text(keyOf("forMethod")), "|")) {
        auto parts = CCCommonUtils::splitString(entry, ",");
        // An entry that doesn't split into two parts keeps its place as damaged, so that callers
        // can see where the list breaks.
        entries.push_back(parts.size() == 2 ? Entry{parts[0], intOf(parts[1])} : Entry{.isDamaged = true});
    }
    return entries;
}

std::map<std::string, int> Formation::counts() const {
    std::map<std::string, int> counts;
    for (auto& entry : entries())
        if (!entry.isDamaged) counts[entry.soldierId] = entry.count;
    return counts;
}

void Formation::save(const std::map<std::string, int>& counts) {
    std::string text;
    int sum = 0;
    for (auto& [id, count] : counts) {
        // The counterpart of entries(): 5 of a and 3 of b become "a,5|b,3", with a sum of 8.
        text += fmt::format("{}{},{}", text.empty() ? "" : "|", id, count);
        sum += count;
    }
    auto& store = deviceStore();
    store.set(keyOf("formation"), true);
    store.set(keyOf("forMethod"), text);
    store.set(keyOf("forNum"), sum);
    store.flush();
}

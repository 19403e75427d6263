/*
 * Keeps unfinished letters in a map by subject and mirrors it to the device as JSON under a key
 * that holds the player's uid. `restore` must run once the player is known, for it sets that key;
 * until then changes stay in memory. Each change writes the whole map.
 */
#include "game/mail/letters/LetterDrafts.h"

#include "engine/system/Json.h"
#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/models/State.h"

using namespace engine;

namespace {
constexpr int64_t longestWait = 7 * 24 * 60 * 60;  // in seconds; he may never write such a letter again
}

void LetterDrafts::restore() {
    // A second call changes nothing.
    if (!m_storeKey.empty()) return;
    m_storeKey = "letter_drafts_" + player().uid;
    for (auto& [subject, entry] : *parseJsonDictionary(deviceStore().text(m_storeKey))) {
        auto* record = dynamic_cast<Dictionary*>(entry.get());
        // With the clock at 1000000, drafts kept before 395200 are passed over, as 604800 seconds
        // is the limit. They vanish from the device with the next `save`.
        if (!record || record->integer64("keptAt") < state().getTimeStamp() - longestWait) continue;
        m_drafts[subject] = {record->text("toName"), record->text("contents"), record->integer64("sentAt"),
                             record->integer64("keptAt")};
    }
}

const LetterDraft* LetterDrafts::find(const std::string& subject) const { return findIn(m_drafts, subject); }

void LetterDrafts::keep(const std::string& subject, LetterDraft draft) {
    draft.keptAt = state().getTimeStamp();
    m_drafts[subject] = std::move(draft);
    save();
}

void LetterDrafts::forget(const std::string& subject) {
    if (m_drafts.erase(subject) > 0) save();
}

void LetterDrafts::save() const {
    auto* records = Dictionary::create();
    for (auto& [subject, draft] : m_drafts) {
        auto* record = Dictionary::create();
        record->set("toName", draft.toName);
        record->set("contents", draft.contents);
        record->set("sentAt", draft.sentAt);
        record->set("keptAt", draft.keptAt);
        records->set(subject, record);
    }
    if (!m_storeKey.empty()) deviceStore().set(m_storeKey, writeJson(records));
}

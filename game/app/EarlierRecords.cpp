#include "game/app/EarlierRecords.h"

#include "engine/system/Json.h"
#include "game/base/DeviceStore.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"
#include "game/chat/KeptWords.h"
#include "game/models/State.h"
#include "game/purchase/KeptEntries.h"
#include "game/purchase/OrderCache.h"
#include "game/world/Kingdoms.h"

#include <span>

using namespace engine;

namespace {

constexpr auto visitsToStores = "ways_to_store";

std::string sentWords() { return "sent_words_" + player().uid; }
std::string unsentLines() { return "unsent_lines_" + player().uid; }
std::string ownKingdomId() { return std::to_string(nativeKingdom()); }

Array* listAt(const std::string& key) {
    auto* list = dynamic_cast<Array*>(parseJson(deviceStore().text(key)));
    return list ? list : Array::create();
}

void keepListAt(const std::string& key, const Array* list) {
    if (!list->empty()) deviceStore().set(key, writeJson(list));
}

void changeEach(const std::string& key, void (*change)(Dictionary&)) {
    auto* list = listAt(key);
    for (auto& entry : *list)
        if (auto* record = dynamic_cast<Dictionary*>(entry.get())) change(*record);
    keepListAt(key, list);
}

// The device's records, from form 0 to 1

/// Keeps the name by which the servers know the device. It was kept only as that of the last log-in, which the next one may
/// empty.
void keepNameOfDevice() {
    constexpr auto lasting = "anduid", ofLastLogIn = "device_uid";
    if (deviceStore().text(lasting).empty()) deviceStore().set(lasting, deviceStore().text(ofLastLogIn));
}

/// Gives each part of a visit to a store a field of its own. A visit was a pack, with a gift's receiver behind it, and a lord.
/// Its time stays unknown: the device's clock, which alone tells the present here, may be days off, and the lord's payment would
/// miss him.
void splitVisitsToStores() {
    auto visits = KeptEntries::read(visitsToStores);
    for (auto& visit : visits) {
        auto fields = CCCommonUtils::split(visit, KeptEntries::betweenFields);
        if (fields.size() != 2) continue;
        auto pack = CCCommonUtils::split(fields[0], OrderCache::beforeReceiver);
        pack.resize(2);
        std::array<std::string, 7> inForm1{pack[0], fields[1], "", pack[1]};
        visit = joined(inForm1, KeptEntries::betweenFields);
    }
    if (!visits.empty()) KeptEntries::write(visitsToStores, visits);
}

// A lord's records, from form 0 to 1

/// Names who was to read a line that waited for the server: only its command and the alliance told that.
void nameReaders(Dictionary& line) {
    if (line.has("readers")) return;
    auto command = line.text("command");
    auto* params = line.dictionary("params");
    auto readers = command == "al.msg"           ? WordsBox{WordsBox::Alliance, line.text("allianceId")}
                   : command == "chat.room.send" ? WordsBox{WordsBox::ChatRoom, params->text("id")}
                   : command == "mail.send"      ? WordsBox{WordsBox::Partner, params->text("targetUid")}
                                                 : WordsBox{WordsBox::Kingdom, ownKingdomId()};
    line.set("readers", readers.readers);
    line.set("id", readers.id);
}

// The states of kept words, by their numbers in form 1
constexpr int back = 1, unanswered = 3;

/// Gives kept words their state, and the kingdom that they were for. Before, only sent words were kept, and they told no more
/// than whether they had come back.
void addState(Dictionary& words) {
    if (!words.has("state")) words.set("state", words.flag("isBack") ? back : unanswered);
    if (words.integer("readers") == WordsBox::Kingdom && words.text("id").empty()) words.set("id", ownKingdomId());
}

/// Adds the letters that were begun to the kept words. Each had an entry of its own, with the time at which it was sent if nobody
/// knew whether it had arrived.
void addBegunLetters() {
    auto ofLetters = "letter_draft_" + player().uid + "/";
    auto* all = listAt(sentWords());
    for (auto& key : deviceStore().keys()) {
        if (!key.starts_with(ofLetters)) continue;
        auto* letter = parseJsonDictionary(deviceStore().text(key));
        deviceStore().remove(key);
        if (letter->empty()) continue;
        auto sentAt = letter->integer64("sentAt");
        auto* words = Dictionary::create();
        words->set("readers", +WordsBox::Letter);
        words->set("id", key.substr(ofLetters.size()));
        words->set("words", letter->text("contents"));
        words->set("toName", letter->text("toName"));
        words->set("time", sentAt > 0 ? sentAt : unixTime());
        words->set("state", sentAt > 0 ? unanswered : back);
        all->add(words);
    }
    keepListAt(sentWords(), all);
}

void bringWordsToForm1() {
    changeEach(unsentLines(), nameReaders);
    changeEach(sentWords(), addState);
    addBegunLetters();
}

// From form 1 to 2

/// Notes that the device has given a lord his lessons all along, if it knows his step in the tutorial: nothing else told that.
void noteThatLessonsAreKnown() {
    if (deviceStore().has(player().uid + "guideStep")) deviceStore().set(player().uid + "notesLessons", true);
}

// Each step leads to the next form.

using Step = void (*)();

constexpr Step stepsOfDevice[] = {[] {
    keepNameOfDevice();
    splitVisitsToStores();
}};

constexpr Step stepsOfLord[] = {bringWordsToForm1, noteThatLessonsAreKnown};

/// Keeps a copy of what a later version has left, before this one writes it anew in its own form.
void keepCopies(int form, std::initializer_list<std::string> keys) {
    for (auto& key : keys)
        if (deviceStore().has(key)) deviceStore().set(fmt::format("{}_of_form_{}", key, form), deviceStore().text(key));
}

void bringUpToDate(const std::string& formKey, std::span<const Step> steps, std::initializer_list<std::string> keys) {
    int present = int(steps.size()), form = std::max(deviceStore().integer(formKey), 0);
    if (form == present) return;
    if (form > present) keepCopies(form, keys);
    for (; form < present; ++form) steps[size_t(form)]();
    remember(formKey, present);
}

}  // namespace

void EarlierRecords::bringDeviceUpToDate() { bringUpToDate("form_of_records", stepsOfDevice, {visitsToStores}); }

void EarlierRecords::bringLordUpToDate() {
    bringUpToDate("form_of_records_" + player().uid, stepsOfLord, {sentWords(), unsentLines()});
}

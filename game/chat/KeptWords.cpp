/*
 * Keeps a list of entries, each with a box, its words and a state, from the player's typing until
 * they have arrived. take and write handle what stands in a box. send adds an entry that is
 * UnderWay, and the sender's note of arrival, refusal or silence moves it to Arrived, Back or
 * Unanswered. lookForUnanswered then compares Unanswered entries with the last lines of the place
 * they were meant for, and marks them Arrived or returns them to their box. The list is written to
 * the device store as JSON, from which the next run begins.
 */
#include "game/chat/KeptWords.h"

#include "engine/base/Unicode.h"
#include "engine/system/Json.h"
#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/chat/LastWords.h"
#include "game/chat/News.h"
#include "game/chat/rooms/ChatRoomCommands.h"
#include "game/chat/window/CommentBoard.h"
#include "game/items/ToolController.h"
#include "game/mail/News.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/texts/mail/Chat.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/text/InputFieldMultiLine.h"
#include "game/world/Kingdoms.h"

#include <set>

using namespace engine;

namespace {

std::string presentKingdom() { return std::to_string(ownKingdom()); }

/// The newest chat room of that name, or null.
const MailInfo* findRoom(const std::string& name) {
    const MailInfo* newest = nullptr;
    for (auto& [id, mail] : state().mailList)
        if (mail->type == MailType::ChatRoom && mail->oldName == name && (!newest || mail->createTime > newest->createTime))
            newest = mail;
    return newest;
}

/// Whether the line broke before the answer came: with the next fresh data the game asks again. A server that stays silent is not
/// asked for ever.
bool isLineBroken(const NetResult& answer) {
    // A ConnectionLost while the transport is connected counts as a failed answer, not as a broken
    // line, so the callers go on and settle the words.
    return answer.getErrorCode() == NetResult::ConnectionLost && !transport().isConnected();
}

// With 5 wrappings before sending, 4 now mean that the gift has gone, and 5 that it has not.
bool hasGone(const LetterTrace& gift) { return toolOf(gift.wrapping).getCNT() < gift.wrappings; }

/// Whether a letter would be found if it had arrived. The older part of the mailbox is read only when the player looks there.
bool wouldBeFound(const WrittenWords& letter) {
    return !letter.toName.empty() && MailStore::getCountByType(MailTab::Personal) >= state().mailCountObj.perT;
}

/// Tells that words have come back to a box. The screen that shows it takes them over if the field is empty.
void postChange(const WordsBox& box) { post(box.readers >= WordsBox::Partner ? News::conversationChanged : News::chatChanged); }

}  // namespace

// The id is that of the player's kingdom or alliance at this moment, so that isWithinReach can
// later tell whether he is still there. A list that is neither the board nor Country counts as the
// alliance's.
WordsBox WordsBox::ofList(int list, const std::string& boardAllianceId) {
    if (list == CommentBoard::list) return {Board, boardAllianceId};
    return list == ChatChannel::Country ? WordsBox{Kingdom, presentKingdom()} : WordsBox{Alliance, player().getAllianceId()};
}

WordsBox WordsBox::ofConversation(const std::string& partnerUid, int type) {
    return {MailType::isModerators(type) ? Moderator : Partner, partnerUid};
}

WordsBox WordsBox::ofMail(const MailInfo& mail) {
    return mail.type == MailType::ChatRoom ? WordsBox{ChatRoom, mail.chatRoomId} : ofConversation(mail.fromUid, mail.type);
}

// Words for kingdom 12 are out of reach while the player is in 13. Only kingdom and alliance boxes
// can be out of reach.
bool WordsBox::isWithinReach() const {
    if (readers == Kingdom) return id == presentKingdom();
    return readers != Alliance || id == player().getAllianceId();
}

KeptWords* KeptWords::getInstance() { return PlayerObjects::get<KeptWords>(); }

// The key holds the player's uid, so players who share a device don't get each other's words. It
// must be set before restore reads from it.
KeptWords::KeptWords() : m_storeKey("sent_words_" + player().uid) { restore(); }

/// Where words can be found once they have arrived. A letter joins the conversation with its receiver, or begins it.
WordsBox KeptWords::placeOf(const Entry& entry) {
    auto& [receiverUid, room, wrapping, wrappings] = entry.trace;
    // A wrapped gift stays with its own box even if a conversation exists, because hasGone judges
    // it by the count of its wrapping.
    if (entry.box.readers != WordsBox::Letter || wrapping > 0) return entry.box;
    auto* conversation = !room.empty()          ? findRoom(room)
                         : !receiverUid.empty() ? MailConversations::findConversation(receiverUid, MailType::Player)
                                                : MailConversations::findNamed(trimmed(entry.written.toName));
    return conversation ? WordsBox::ofMail(*conversation) : entry.box;
}

// Finds an entry only while it is UnderWay. This is why the first outcome counts: after
// noteArrival, a late noteSilence gets null and changes nothing.
KeptWords::Entry* KeptWords::findUnderWay(int number) {
    auto found = std::ranges::find_if(m_entries, [=](auto& entry) { return entry.number == number && entry.state == UnderWay; });
    return found == m_entries.end() ? nullptr : &*found;
}

KeptWords::Entry* KeptWords::findIn(const WordsBox& box, State state) {
    auto found = std::ranges::find_if(m_entries, [&](auto& entry) { return entry.box == box && entry.state == state; });
    return found == m_entries.end() ? nullptr : &*found;
}

// In their box

WrittenWords KeptWords::take(const WordsBox& box) {
    auto* entry = findIn(box, InBox);
    // Words that came back are handed out one at a time, the oldest first, and only when nothing
    // begun stands in the box. Such an entry becomes InBox, so that the next write changes it and
    // doesn't add a second one.
    if (!entry) entry = findIn(box, Back);
    if (!entry) return {};
    entry->state = InBox;
    save();
    return entry->written;
}

void KeptWords::write(const WordsBox& box, const WrittenWords& written) {
    auto* entry = findIn(box, InBox);
    // Emptying a box erases its InBox entry. Entries that are Back stay, and come up at the next
    // take.
    if (written.empty()) return entry ? giveUp(entry->number) : void();
    if (!entry) entry = &m_entries.emplace_back(Entry{.number = ++m_lastNumber, .box = box, .state = InBox});
    entry->written = written;
    entry->time = unixTime();
    save();
}

void KeptWords::follow(InputFieldMultiLine* field, const WordsBox& box, const std::string& opening) {
    // The earlier callback goes first, so that filling the field for this box can't write into the
    // box it followed before.
    field->onWritten({});
    if (field->getText().empty()) {
        auto begun = take(box).words;
        field->setText(begun.empty() ? opening : begun);
    }
    field->onWritten([field, box, opening] {
        auto words = field->getText();
        // An untouched opening text counts as nothing written. Otherwise it would be kept as the
        // player's own words, and stand in place of a newer opening.
        keptWords().write(box, {words == opening ? "" : words});
    });
}

void KeptWords::leave(InputFieldMultiLine* field) {
    // The callback must go before the text: an empty text written to the box would erase the words
    // that are to wait there.
    field->onWritten({});
    field->setText("");
}

void KeptWords::forget(const WordsBox& box) {
    // Words that are UnderWay or Unanswered stay, since their outcome is still open.
    auto isThere = [&](auto& entry) { return entry.box == box && (entry.state == InBox || entry.state == Back); };
    if (std::erase_if(m_entries, isThere) > 0) save();
}

// On their way

int KeptWords::send(const WordsBox& box, const WrittenWords& written, const LetterTrace& trace) {
    // Old arrivals are dropped here, before the new entry is UnderWay, because an open entry would
    // hold them in the list. The save below covers both changes.
    forgetArrived();
    m_entries.push_back({.number = ++m_lastNumber,
                         .box = box,
                         .written = written,
                         .time = unixTime(),
                         .state = UnderWay,
                         .isUnsent = true,
                         .trace = trace});
    save();
    return m_lastNumber;
}

/// Saves at once that the words have gone out: whatever ends the game from here on, they may have arrived.
void KeptWords::noteDeparture(int number) {
    auto* entry = findUnderWay(number);
    if (!entry) return;
    entry->isUnsent = false;
    save();
    deviceStore().flush();
}

void KeptWords::noteArrival(int number) {
    auto* entry = findUnderWay(number);
    if (!entry) return;
    // The entry is not erased yet. missingIn needs it to claim its own line, so that an equal line
    // sent later isn't taken for arrived.
    entry->state = Arrived;
    entry->arrivedAt = unixTime();
    save();
}

void KeptWords::noteRefusal(int number) {
    auto* entry = findUnderWay(number);
    if (!entry) return;
    // The state is changed before the news goes out, so that a screen which hears it can take the
    // words at once.
    entry->state = Back;
    save();
    postChange(WordsBox(entry->box));
}

void KeptWords::noteSilence(int number) {
    auto* entry = findUnderWay(number);
    if (!entry) return;
    // Not saved here, and it needn't be: restore turns a stored UnderWay into Unanswered anyway.
    entry->state = Unanswered;
    if (entry->isUnsent) returnUnsent();
}

void KeptWords::giveUp(int number) {
    // Erases the entry in whatever state it is. An answer that comes later finds no entry and is
    // ignored.
    if (std::erase_if(m_entries, [=](auto& entry) { return entry.number == number; }) > 0) save();
}

bool KeptWords::isWaiting(int number) const {
    // Refused words are still waiting, as Back. A number that is no longer in the list gives
    // false.
    return std::ranges::any_of(m_entries, [=](auto& entry) { return entry.number == number && entry.state != Arrived; });
}

bool KeptWords::isInDoubt(int number) const {
    auto isUnanswered = [=](auto& entry) { return entry.number == number && entry.state == Unanswered; };
    return transport().isConnected() && std::ranges::any_of(m_entries, isUnanswered);
}

void KeptWords::forgetArrived() {
    // While an entry is open, arrivals are kept however old they are, because missingIn may have
    // to tell equal lines apart. Unanswered words out of reach don't count, or they could hold the
    // list for days.
    bool areSomeOpen = std::ranges::any_of(m_entries, [](auto& entry) {
        return entry.state == UnderWay || (entry.state == Unanswered && entry.box.isWithinReach());
    });
    // The line of an arrival may be dated up to clocksDiffer after arrivedAt, and words sent now
    // accept lines from clocksDiffer before now. Only after twice that span can the two no longer
    // claim the same line.
    int64_t longAgo = unixTime() - 2 * LastWords::clocksDiffer;
    if (!areSomeOpen) std::erase_if(m_entries, [=](auto& entry) { return entry.state == Arrived && entry.arrivedAt < longAgo; });
}

// What was never answered

/// Finds out what has become of the words that nobody has answered. For those in chat rooms the server is first asked for its
/// list of rooms: it tells which one is new, and the newest line of each.
void KeptWords::lookForUnanswered() {
    // Unsent words can't have arrived, so they go back without a question to the server.
    returnUnsent();
    // This must capture nothing, since returnAll takes a plain function pointer.
    auto isForRoom = [](const Entry& entry) { return entry.box.readers == WordsBox::ChatRoom || !entry.trace.room.empty(); };
    bool isRoomMissed = std::ranges::any_of(m_entries,
                                            [=](auto& entry) { return entry.state == Unanswered && isForRoom(entry); });
    if (!isRoomMissed) return lookInPlaces();
    sendAndHear(new GetChatRoomListCommand, this, [=, this](NetResult* rooms) {
        if (isLineBroken(*rooms)) return;
        // Without the list of rooms nothing can be proven about these words, so they go back with
        // the weaker notice. The other places are still looked through.
        if (!rooms->isSuccess()) returnAll(isForRoom, Text::wordsMayHaveArrived);
        lookInPlaces();
    });
}

void KeptWords::lookInPlaces() {
    // A set, so that several entries for one place cause a single question. Two lost lines in the
    // alliance chat are looked for in the same pages.
    std::set<WordsBox> places;
    for (auto& entry : m_entries)
        if (entry.state == Unanswered && entry.box.isWithinReach()) places.insert(placeOf(entry));
    for (auto& place : places) {
        LastWords last(place);
        bool isUnheardOf = place.readers == WordsBox::Letter;  // no conversation has begun with it
        if (isUnheardOf) returnMissing(last);
        else askFurther(last);
    }
}

/// Puts words back into their boxes that have never gone out, and no longer wait for a line.
void KeptWords::returnUnsent() {
    returnAll([](const Entry& entry) { return entry.isUnsent; }, Text::wordsDidNotArrive);
}

void KeptWords::returnAll(bool (*areThese)(const Entry&), std::string_view notice) {
    std::set<WordsBox> boxes;
    for (auto& entry : m_entries) {
        // Words out of reach stay Unanswered until the player is in that kingdom or alliance
        // again.
        if (entry.state != Unanswered || !areThese(entry) || !entry.box.isWithinReach()) continue;
        entry.state = Back;
        boxes.insert(entry.box);
    }
    if (boxes.empty()) return;
    save();
    CCCommonUtils::flyWarning(textFor(notice));
    // The news goes out after the loop over the entries, since a listener that calls take or write
    // may change the list.
    for (auto& box : boxes) postChange(box);
}

void KeptWords::askFurther(const LastWords& last) {
    sendAndHear(last.askForPage(), this, [this, last](NetResult* answer) {
        // The entries stay Unanswered, so the next call of lookForUnanswered begins again with the
        // first page.
        if (isLineBroken(*answer)) return;
        auto more = last;
        more.addPage(*answer);
        auto missing = missingIn(more);
        // If nothing is missing this is true at once, and no further page is asked for. Otherwise
        // the pages must reach back beyond the time of each missing entry.
        bool isClear = std::ranges::all_of(missing, [&](auto* entry) { return more.reachBackTo(entry->time); });
        if (isClear || more.areAll()) returnMissing(more);
        else askFurther(more);
    });
}

/// The words that are not among the last ones. Of two equal lines that were sent, one may have arrived.
std::vector<KeptWords::Entry*> KeptWords::missingIn(LastWords last) {
    std::vector<Entry*> missing;
    // Arrived entries strike out their lines first. If "ok" was sent twice, the first was answered
    // and the page shows one "ok", that line goes to the first, and the second is missing. The
    // lines are struck from a copy, so the caller's stay whole.
    for (State state : {Arrived, Unanswered}) {
        for (auto& entry : m_entries) {
            if (entry.state != state || placeOf(entry) != last.place()) continue;
            bool isThere = entry.trace.wrapping > 0 ? hasGone(entry.trace)
                                                    : last.strikeOut(entry.written.words, entry.time, entry.arrivedAt);
            if (state == Unanswered && !isThere) missing.push_back(&entry);
        }
    }
    return missing;
}

void KeptWords::returnMissing(const LastWords& last) {
    std::set<WordsBox> boxes;
    // This comes before the loop because missingIn goes by the states that the loop changes. Its
    // pointers hold only while no entry is added or erased.
    auto missing = missingIn(last);
    for (auto& entry : m_entries) {
        if (entry.state != Unanswered || placeOf(entry) != last.place()) continue;
        bool isMissing = std::ranges::find(missing, &entry) != missing.end();
        entry.state = isMissing ? Back : Arrived;
        if (!isMissing) entry.arrivedAt = unixTime();
        // The boxes of words that did arrive get the news too, since isWaiting and isInDoubt now
        // answer differently for them.
        boxes.insert(entry.box);
    }
    save();
    // This only chooses the notice. Missing words go back to their box whether or not their loss
    // is proven.
    bool isProven = std::ranges::all_of(missing, [&](auto* entry) {
        if (last.place().readers == WordsBox::Letter) return entry->trace.wrapping > 0 || wouldBeFound(entry->written);
        return last.proveSilenceAt(entry->time);
    });
    if (!missing.empty()) CCCommonUtils::flyWarning(textFor(isProven ? Text::wordsDidNotArrive : Text::wordsMayHaveArrived));
    for (auto& box : boxes) postChange(box);
}

// What the device keeps

void KeptWords::save() const {
    auto* list = Array::create();
    for (auto& entry : m_entries) {
        auto* record = Dictionary::create();
        record->set("readers", entry.box.readers);
        record->set("id", entry.box.id);
        record->set("words", entry.written.words);
        record->set("toName", entry.written.toName);
        record->set("time", entry.time);
        // State and readers are stored as plain numbers, so a new order of either enum would
        // misread what devices have kept.
        record->set("state", int(entry.state));
        record->set("isUnsent", entry.isUnsent);
        record->set("arrivedAt", entry.arrivedAt);
        record->set("receiverUid", entry.trace.receiverUid);
        record->set("room", entry.trace.room);
        record->set("wrapping", entry.trace.wrapping);
        record->set("wrappings", entry.trace.wrappings);
        list->add(record);
    }
    if (list->empty()) deviceStore().remove(m_storeKey);
    else deviceStore().set(m_storeKey, writeJson(list));
}

/// Reads what the device has kept, except what is old: the player may never look into a box again.
void KeptWords::restore() {
    constexpr int64_t longestWait = 7 * 24 * 60 * 60;  // in seconds
    Ref<Object> list = parseJson(deviceStore().text(m_storeKey));
    for (auto* record : recordsOf(dynamic_cast<Array*>(list.get()))) {
        // Numbers are not stored but given anew, so a number from send is valid only within the
        // same run.
        Entry entry{.number = ++m_lastNumber,
                    .box = {record->integer("readers"), record->text("id")},
                    .written = {record->text("words"), record->text("toName")},
                    .time = record->integer64("time"),
                    .state = State(record->integer("state")),
                    .isUnsent = record->flag("isUnsent"),
                    .arrivedAt = record->integer64("arrivedAt"),
                    .trace = {record->text("receiverUid"), record->text("room"), record->integer("wrapping"),
                              record->integer("wrappings")}};
        // The command that would have brought the answer ended with the last run.
        if (entry.state == UnderWay) entry.state = Unanswered;
        if (entry.time > unixTime() - longestWait) m_entries.push_back(entry);
    }
}

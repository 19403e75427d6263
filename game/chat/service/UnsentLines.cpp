/*
 * Keeps the player's unsent lines as records of a command's name, its parameters, its readers and
 * a time, and mirrors them as one JSON list in the device store. hold() adds a record and
 * release() or giveUp() takes it out by its number. What the constructor finds in the store waits
 * apart in m_ofLastTime until sendThoseOfLastTime() repeats it through the ordinary sending calls.
 * These changes end in save(), so the store follows both lists.
 */
#include "game/chat/service/UnsentLines.h"

#include "engine/system/Json.h"
#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/PlayerObjects.h"
#include "game/chat/ChatController.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/WordsCommand.h"
#include "game/mail/MailRequests.h"
#include "game/models/mail/MailTypes.h"
#include "game/models/State.h"
#include "game/texts/mail/Chat.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

/// Speaks as the service's screens do.
void sendAgain(const std::string& command, const Dictionary& params) {
    // The sendLocalTime of the first attempt goes along with the words; no new one is made.
    auto words = params.text("msg"), sendLocalTime = params.text("sendLocalTime");
    if (command == "chat.country") {
        chat().say(ChatChannel::Country, {.text = words, .sendLocalTime = sendLocalTime});
    } else if (command == "al.msg") {
        chat().say(ChatChannel::Alliance, {.text = words, .sendLocalTime = sendLocalTime});
    } else if (command == "chat.notice") {
        chat().sendNotice(words, params.integer("itemId"), params.integer("usePoint") != 0, sendLocalTime);
    } else if (command == "chat.room.send") {
        ChatRooms::sendChatRoomMsg(words, params.text("id"), sendLocalTime);
    } else if (command == "mail.send") {
        MailRequests::sendMail({.targetUid = params.text("targetUid"),
                                .toName = params.text("name"),
                                .title = params.text("title"),
                                .contents = params.text("contents"),
                                .allianceId = params.text("allianceId"),
                                .getUnread = params.integer("getUnread") != 0,
                                .type = params.has("type") ? params.integer("type") : +MailType::Player,
                                .sendLocalTime = sendLocalTime});
    }
}

// A line must pass both tests: its readers can be reached now, and it is younger than longestWait.
// One that is exactly that old is already too late.
bool isStillMeant(const Dictionary& record) {
    WordsBox readers{record.integer("readers"), record.text("id")};
    return readers.isWithinReach() && record.integer64("time") > unixTime() - WordsCommand::longestWait;
}

void tellThatLinesAreNotSent() { CCCommonUtils::flyWarning(textFor(Text::chatLinesWereNotSent)); }

}  // namespace

UnsentLines* UnsentLines::getInstance() { return PlayerObjects::get<UnsentLines>(); }

// The uid goes into the key once, here, so the player must be known before the first
// getInstance().
UnsentLines::UnsentLines() : m_storeKey("unsent_lines_" + player().uid) {
    Ref<Object> list = parseJson(deviceStore().text(m_storeKey));
    for (auto* record : recordsOf(dynamic_cast<Array*>(list.get())))
        m_ofLastTime.emplace_back(static_cast<Dictionary*>(record->clone()));
}

// Clones the parameters, so that the record stays as it is whatever becomes of the command.
int UnsentLines::hold(const CommandBase& command, const WordsBox& readers) {
    auto* record = Dictionary::create();
    record->set("command", command.getCommand());
    record->set("params", command.getData()->clone());
    record->set("readers", readers.readers);
    record->set("id", readers.id);
    record->set("time", unixTime());
    // Numbers start at 1 and rise, so none is used twice in a run. They are not saved: records of
    // the last time have none and can't be released by number.
    m_lines.push_back({++m_lastNumber, record});
    save();
    return m_lastNumber;
}

// An unknown number, such as that of a line released before, changes nothing and spares the device
// a write.
void UnsentLines::release(int number) {
    if (std::erase_if(m_lines, [=](auto& line) { return line.number == number; }) > 0) save();
}

void UnsentLines::giveUp(int number) {
    release(number);
    tellThatLinesAreNotSent();
}

void UnsentLines::sendThoseOfLastTime() {
    bool areAllSent = true;
    // The list is emptied before anything is sent. Sending may lead back to hold(), which saves
    // both lists: a record still in the old one would then be stored a second time.
    for (auto& record : std::exchange(m_ofLastTime, {})) {
        if (isStillMeant(*record)) sendAgain(record->text("command"), *record->dictionary("params"));
        else areAllSent = false;
    }
    // Takes the old records off the device even if no line was held anew.
    save();
    if (!areAllSent) tellThatLinesAreNotSent();
}

/// Saves all lines at once. The game lies in the background while the player chats: the phone may end it at any time.
void UnsentLines::save() const {
    auto* list = Array::create();
    // The lines of the last time come first, so the list stays in the order of writing.
    for (auto& record : m_ofLastTime) list->add(record.get());
    for (auto& line : m_lines) list->add(line.record.get());
    if (list->empty()) deviceStore().remove(m_storeKey);
    else deviceStore().set(m_storeKey, writeJson(list));
    deviceStore().flush();
}

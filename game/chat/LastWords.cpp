/*
 * Reads the last lines of one place page by page, and tells whether words of the player are among
 * them. askForPage builds the next question from the lines and pages counted so far, and addPage
 * takes in the answer, so the two must alternate. strikeOut matches sent words with the player's
 * own lines. reachBackTo and areAll tell the caller when to stop, and proveSilenceAt whether words
 * that were not found are surely lost.
 */
#include "game/chat/LastWords.h"

#include "engine/base/Unicode.h"
#include "engine/system/Json.h"
#include "game/alliance/commands/HomeCommands.h"
#include "game/base/java/CCDevice.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/chat/rooms/RoomMessage.h"
#include "game/mail/commands/MailReadCommands.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"

using namespace engine;

namespace {

constexpr int pageSize = MailList::pageSize;
constexpr int mostPages = 50;

// The questions are plain commands: those of chats, mailbox and rooms would add what is answered to their screens.

CommandBase* questionAboutChat(int type, int first) {
    auto* question = new CommandBase("chat.get");
    question->putParam("type", type);
    question->putParam("start", first);
    question->putParam("end", first + pageSize - 1);
    question->putParam("lang", CCDevice::getLanguage());
    return question;
}

CommandBase* questionAboutConversation(const std::string& partnerUid, bool isModerators, int first) {
    auto* question = new CommandBase("mread.chat");
    if (isModerators) question->putParam("type", MailDialogReadBatchCommand::moderatorsList);
    question->putParam("num", first);
    question->putParam("offset", pageSize);
    question->putParam("fromUser", partnerUid);
    return question;
}

CommandBase* questionAboutRoom(const std::string& roomId, int lastSeqId) {
    // Rooms are asked by the lowest seqId of the page. If pageSize were 20, a last seqId of 35
    // would give 16 to 35, and then 15 would give 1 to 15. The count is at least 1, even when
    // lastSeqId is 0.
    int first = std::max(lastSeqId - pageSize + 1, 1);
    auto* question = new CommandBase("chat.room.msg");
    question->putParam("id", roomId);
    question->putParam("seqId", std::to_string(first));
    question->putParam("count", std::max(lastSeqId - first + 1, 1));
    return question;
}

}  // namespace

LastWords::LastWords(const WordsBox& place) : m_place(place) {
    auto* room = place.readers == WordsBox::ChatRoom ? MailStore::findMail(place.id) : nullptr;
    // The seqId of the last stored line is where the pages begin, and isRoomWhole also takes it
    // for the number of lines in the room.
    if (room && !room->dialogs.empty()) m_newest = room->dialogs.back()->seqId;
}

/// Every kind of place tells its lines in pages, the newest first.
CommandBase* LastWords::askForPage() const {
    switch (m_place.readers) {
        case WordsBox::Kingdom: return questionAboutChat(ChatChannel::Country, m_lines);
        case WordsBox::Alliance: return questionAboutChat(ChatChannel::Alliance, m_lines);
        case WordsBox::Board:
            return new GetAllianceCommentsCommand(m_place.id, m_pages + 1, localization().getLanguageFileName());
        case WordsBox::ChatRoom: return questionAboutRoom(m_place.id, m_newest - m_lines);
        default: return questionAboutConversation(m_place.id, m_place.readers == WordsBox::Moderator, m_lines);
    }
}

void LastWords::addPage(const NetResult& answer) {
    auto lines = linesIn(answer.getParams());
    m_isUnanswered = !answer.isSuccess();
    m_lines += int(lines.size());
    // isRoomWhole compares m_lines, so the new lines must be counted before this.
    m_isAtEnd = lines.empty() || isRoomWhole();
    ++m_pages;
    for (auto& line : lines) {
        // Lines of other players count here too: they show how far back the pages reach.
        m_oldest = std::min(m_oldest, line.time);
        if (line.isOwn) m_own.push_back(std::move(line));
    }
    // Oldest first, so that strikeOut takes the earliest line that fits.
    std::ranges::stable_sort(m_own, {}, &Line::time);
}

std::vector<LastWords::Line> LastWords::linesIn(const Dictionary* answer) const {
    std::vector<Line> lines;
    auto addChat = [&](const char* key) {
        for (auto* element : recordsOf(answer->array(key))) {
            ChatInfo line(element);
            lines.push_back({line.msg, line.time, line.uid == player().uid});
        }
    };
    auto addRoom = [&](const Array* page) {
        for (size_t i = 0; i < page->size(); ++i) {
            // An element of the page may be a dictionary or a JSON text of one.
            auto* data = page->as<Dictionary>(i) ? page->dictionary(i) : parseJsonDictionary(page->text(i));
            RoomMessage line(data);
            lines.push_back({line.text, data->integer64("time"), line.senderIsSelf && line.kind == RoomMessage::Said});
        }
    };
    auto addConversation = [&](const Array* page) {
        for (auto* element : recordsOf(page)) {
            auto* line = MailDialogInfo::create();
            line->parse(element);
            lines.push_back({line->contents, line->createTime, MailType::isOwnMessage(line->type)});
        }
    };
    switch (m_place.readers) {
        case WordsBox::Kingdom:
        case WordsBox::Alliance: addChat("msg"); break;
        case WordsBox::Board: addChat("list"); break;
        case WordsBox::ChatRoom: addRoom(answer->array("msg")); break;
        default: addConversation(answer->array("result"));
    }
    return lines;
}

bool LastWords::strikeOut(const std::string& words, int64_t sentAt, int64_t arrivedAt) {
    // An arrivedAt of 0 means that no arrival is known, so there is no upper limit. If
    // clocksDiffer were 60, words sent at 1000 and arrived at 1010 would match lines from 940 to
    // 1070.
    int64_t earliest = sentAt - clocksDiffer, latest = arrivedAt > 0 ? arrivedAt + clocksDiffer : INT64_MAX;
    auto line = std::ranges::find_if(
        m_own, [&](auto& said) { return said.time >= earliest && said.time <= latest && trimmed(said.words) == trimmed(words); });
    if (line == m_own.end()) return false;
    // A line is used up by its match, so it can't stand for two entries.
    m_own.erase(line);
    return true;
}

bool LastWords::reachBackTo(int64_t time) const { return m_oldest < time - clocksDiffer; }

bool LastWords::isRoomWhole() const { return m_place.readers == WordsBox::ChatRoom && m_newest > 0 && m_lines >= m_newest; }

// The limit on pages ends the search in a busy place, where the end might be far away.
bool LastWords::areAll() const { return m_isAtEnd || m_pages == mostPages; }

bool LastWords::proveSilenceAt(int64_t time) const {
    bool isConversation = m_place.readers == WordsBox::Partner || m_place.readers == WordsBox::Moderator;
    // An empty page proves the end only for a conversation, for a room read whole, or where there
    // was no line at all. For a chat or board that showed some lines it proves nothing, and
    // neither does a failed answer.
    return reachBackTo(time) || (m_isAtEnd && !m_isUnanswered && (isConversation || isRoomWhole() || m_lines == 0));
}

/*
 * Follows what the player has written from sending to its end: it arrives and is forgotten, or it
 * is refused and waits to be taken back into its box. Words without an answer are marked as
 * unanswered. When fresh data come, the server is asked for the last words in each place
 * concerned, and the player's own lines there are compared with the entries. What is found has
 * arrived, the rest comes back. Nearly each change is saved at once, so that the entries outlive
 * the game's process.
 */
#include "game/chat/SentWords.h"

#include "engine/base/Unicode.h"
#include "engine/system/Json.h"
#include "game/alliance/commands/HomeCommands.h"
#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/chat/ChatCommands.h"
#include "game/chat/rooms/RoomMessage.h"
#include "game/chat/window/CommentBoard.h"
#include "game/mail/commands/MailReadCommands.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/texts/mail/Chat.h"
#include "game/ui/hints/Hints.h"

#include <set>

using namespace engine;

namespace {

// Asking what was last said. Pages of mail and rooms would be taken for older messages if their own commands fetched them.

CommandBase* questionAboutConversation(const WordsBox& box) {
    auto* question = new CommandBase("mread.chat");
    if (box.readers == WordsBox::Moderator) question->putParam("type", MailDialogReadBatchCommand::moderatorsList);
    question->putParam("num", 0);
    question->putParam("offset", MailList::pageSize);
    question->putParam("fromUser", box.id);
    return question;
}

/// The server counts a room's lines from 1. Some may have been missed.
CommandBase* questionAboutRoom(const std::string& roomId) {
    // 0 where the room is unknown or holds no lines yet.
    auto* room = MailStore::findMail(roomId);
    int newest = room && !room->dialogs.empty() ? room->dialogs.back()->seqId : 0;
    auto* question = new CommandBase("chat.room.msg");
    question->putParam("id", roomId);
    // Begins a page before the newest line held here and asks for two pages. If a page were 20
    // lines and the newest number 100, it would ask for 40 lines with 80 as `seqId`; with no lines
    // held, with 1.
    question->putParam("seqId", std::to_string(std::max(newest - MailList::pageSize, 1)));
    question->putParam("count", 2 * MailList::pageSize);
    return question;
}

CommandBase* questionAbout(const WordsBox& box) {
    switch (box.readers) {
        case WordsBox::Kingdom: return new GetChatCommand(ChatChannel::Country, 0);
        case WordsBox::Alliance: return new GetChatCommand(ChatChannel::Alliance, 0);
        case WordsBox::Board: return new GetAllianceCommentsCommand(box.id, 1, localization().getLanguageFileName());
        case WordsBox::ChatRoom: return questionAboutRoom(box.id);
        // Partners and moderators are both asked about as conversations by mail.
        default: return questionAboutConversation(box);
    }
}

// Understanding the answer

/// Something that the player has said, as the server tells it.
struct SaidWords {
    std::string words;
    int64_t time;
};

// Chat and an alliance's board share this form of line. The player's own are known by his uid.
void addOwnLines(std::vector<SaidWords>& said, const Array* lines) {
    for (auto* element : recordsOf(lines))
        if (ChatInfo line(element); line.uid == player().uid) said.push_back({line.msg, line.time});
}

void addOwnMessages(std::vector<SaidWords>& said, const Array* messages) {
    for (auto* element : recordsOf(messages)) {
        auto* message = MailDialogInfo::create();
        message->parse(element);
        // Here the message's type tells who wrote it, not a uid.
        if (MailType::isOwnMessage(message->type)) said.push_back({message->contents, message->createTime});
    }
}

void addOwnRoomLines(std::vector<SaidWords>& said, const Array* lines) {
    for (size_t i = 0; i < lines->size(); ++i) {
        // An element may be a dictionary or a JSON text that holds one; both are read alike.
        auto* data = lines->as<Dictionary>(i) ? lines->dictionary(i) : parseJsonDictionary(lines->text(i));
        RoomMessage message(data);
        // Only what was really said counts, not the other kinds of room message, whose text could
        // match by chance.
        if (message.senderIsSelf && message.kind == RoomMessage::Said) said.push_back({message.text, data->integer64("time")});
    }
}

std::vector<SaidWords> ownWordsIn(const WordsBox& box, const Dictionary* answer) {
    std::vector<SaidWords> said;
    switch (box.readers) {
        case WordsBox::Kingdom:
        // Each kind of answer has its lines under a key of its own.
        case WordsBox::Alliance: addOwnLines(said, answer->array("msg")); break;
        case WordsBox::Board: addOwnLines(said, answer->array("list")); break;
        case WordsBox::ChatRoom: addOwnRoomLines(said, answer->array("msg")); break;
        default: addOwnMessages(said, answer->array("result"));
    }
    return said;
}

/// The player may have said the same before.
bool areAmong(const std::vector<SaidWords>& said, const std::string& words, int64_t sentAt) {
    constexpr int64_t clocksDiffer = 10;  // in seconds; the game's from the server's, at most
    // Words sent at 1000 match a line from 990 or later, but not one from 989. Spaces around the
    // words are ignored on both sides.
    return std::ranges::any_of(
        said, [&](auto& line) { return line.time >= sentAt - clocksDiffer && trimmed(line.words) == trimmed(words); });
}

/// What is meant for allies waits for these alone.
bool mayAskAbout(const WordsBox& box) { return box.readers != WordsBox::Alliance || box.id == player().getAllianceId(); }

/// The screen takes them over if its box is empty.
void tellBack(const WordsBox& box) { post(box.readers >= WordsBox::Partner ? "mailPerson_Chat_Change" : "chat_update"); }

}  // namespace

WordsBox WordsBox::ofList(int list, const std::string& boardAllianceId) {
    if (list == CommentBoard::list) return {Board, boardAllianceId};
    // Any other list is taken for the chat of the alliance that the player is in now. Its id is
    // kept, so that the words are not asked about while he is in another.
    return list == ChatChannel::Country ? WordsBox{Kingdom} : WordsBox{Alliance, player().getAllianceId()};
}

WordsBox WordsBox::ofConversation(const std::string& partnerUid, int type) {
    return {MailType::isModerators(type) ? Moderator : Partner, partnerUid};
}

WordsBox WordsBox::ofMail(const MailInfo& mail) {
    return mail.type == MailType::ChatRoom ? WordsBox{ChatRoom, mail.chatRoomId} : ofConversation(mail.fromUid, mail.type);
}

SentWords* SentWords::getInstance() { return PlayerObjects::get<SentWords>(); }

// The uid in the key keeps the words of several players on one device apart. `restore` needs the
// key, so it runs after it is set.
SentWords::SentWords() : m_storeKey("sent_words_" + player().uid) { restore(); }

// Numbers begin at 1, so 0 never names an entry. The words are saved before any answer can come,
// as `UnderWay`.
int SentWords::keep(const WordsBox& box, const std::string& words) {
    m_entries.push_back({++m_lastNumber, box, words, unixTime()});
    save();
    return m_lastNumber;
}

// The pointer leads into the vector and holds only until entries are added or erased.
SentWords::Entry* SentWords::find(int number) {
    auto found = std::ranges::find(m_entries, number, &Entry::number);
    return found == m_entries.end() ? nullptr : &*found;
}

void SentWords::noteArrival(int number) {
    // A number that is unknown, such as 0, changes nothing and spares the writing.
    if (std::erase_if(m_entries, [=](auto& entry) { return entry.number == number; }) > 0) save();
}

void SentWords::noteRefusal(int number) {
    auto* entry = find(number);
    if (!entry) return;
    entry->state = Back;
    save();
    tellBack(entry->box);
}

void SentWords::noteSilence(int number) {
    // Needs no saving: the device's record tells only whether words are back, and `restore` takes
    // all others for unanswered.
    if (auto* entry = find(number)) entry->state = Unanswered;
}

void SentWords::lookForUnanswered() {
    // A set, so that several entries for one place lead to a single question.
    std::set<WordsBox> boxes;
    for (auto& entry : m_entries)
        if (entry.state == Unanswered && mayAskAbout(entry.box)) boxes.insert(entry.box);
    for (auto& box : boxes)
        sendAndHear(questionAbout(box), this, [this, box](NetResult* answer) { hearLastWords(box, *answer); });
}

void SentWords::hearLastWords(const WordsBox& box, const NetResult& answer) {
    bool isLineBroken = answer.getErrorCode() == NetResult::ConnectionLost && !transport().isConnected();
    if (isLineBroken) return;  // the next fresh data ask again; a server that stays silent is not asked for ever
    auto said = ownWordsIn(box, answer.getParams());
    auto isMeant = [&](auto& entry) { return entry.state == Unanswered && entry.box == box; };
    // What has arrived must go first, for the loop below sends back all that is left. Entries
    // still under way are not touched, as their own command may yet be answered.
    std::erase_if(m_entries, [&](auto& entry) { return isMeant(entry) && areAmong(said, entry.words, entry.time); });
    bool areBack = false;
    for (auto& entry : m_entries) {
        if (!isMeant(entry)) continue;
        entry.state = Back;
        areBack = true;
    }
    // Needed even if nothing came back, since entries may have been erased above.
    save();
    if (!areBack) return;
    tellBack(box);
    CCCommonUtils::flyWarning(textFor(Text::wordsDidNotArrive));
}

std::string SentWords::takeBack(const WordsBox& box) {
    auto isBack = [&](auto& entry) { return entry.state == Back && entry.box == box; };
    // The entries stand oldest first, so words come back in the order in which they were written,
    // one for each call.
    auto next = std::ranges::find_if(m_entries, isBack);
    if (next == m_entries.end()) return "";
    // The words are moved out before the entry is destroyed. From then on the caller has the only
    // copy.
    auto words = std::move(next->words);
    m_entries.erase(next);
    save();
    return words;
}

// What the device keeps

void SentWords::save() const {
    auto* list = Array::create();
    for (auto& entry : m_entries) {
        auto* record = Dictionary::create();
        record->set("readers", entry.box.readers);
        record->set("id", entry.box.id);
        record->set("words", entry.words);
        record->set("time", entry.time);
        // Words under way and unanswered ones are written alike: after a restart the command that
        // would have told their end is gone.
        record->set("isBack", entry.state == Back);
        list->add(record);
    }
    // Without entries the key itself is removed, rather than an empty list stored.
    if (list->empty()) deviceStore().remove(m_storeKey);
    else deviceStore().set(m_storeKey, writeJson(list));
}

/// The player may never look into a box again.
void SentWords::restore() {
    constexpr int64_t longestWait = 7 * 24 * 60 * 60;  // in seconds
    Ref<Object> list = parseJson(deviceStore().text(m_storeKey));
    for (auto* record : recordsOf(dynamic_cast<Array*>(list.get()))) {
        WordsBox box{record->integer("readers"), record->text("id")};
        int64_t time = record->integer64("time");
        // Entries a week old or older are left out, and the next save drops them from the device
        // too. The others get new numbers, as the old ones were known only to commands of the
        // earlier run.
        if (time > unixTime() - longestWait)
            m_entries.push_back({++m_lastNumber, box, record->text("words"), time, record->flag("isBack") ? Back : Unanswered});
    }
}

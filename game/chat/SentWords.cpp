#include "game/chat/SentWords.h"

#include "engine/base/Unicode.h"
#include "engine/system/Json.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/CCDevice.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/chat/ChatController.h"
#include "game/chat/rooms/RoomMessage.h"
#include "game/chat/window/CommentBoard.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/texts/mail/Chat.h"
#include "game/ui/hints/Hints.h"

#include <set>

using namespace engine;

/// Something that the player has said, as the server tells it.
struct SaidWords {
    std::string words;
    int64_t time = 0;
};

namespace {

constexpr int pageSize = 20;
constexpr int mostQuestions = 3;
// In seconds
constexpr int64_t clocksDiffer = 60;               // the server's from the game's, at most
constexpr int64_t longestWait = 7 * 24 * 60 * 60;  // for a player who never looks into the box again

// Asking what was last said

CommandBase* questionAboutChat(int type) {
    auto* question = new CommandBase("chat.get");
    question->putParam("type", type);
    question->putParam("start", 0);
    question->putParam("end", pageSize - 1);
    question->putParam("lang", CCDevice::getLanguage());
    return question;
}

CommandBase* questionAboutBoard(const std::string& allianceId) {
    auto* question = new CommandBase("al.commentview");
    question->putParam("allianceId", allianceId);
    question->putParam("page", 1);
    question->putParam("lang", localization().getLanguageFileName());
    return question;
}

CommandBase* questionAboutConversation(const std::string& partnerUid, bool isModerators) {
    constexpr int moderatorsList = 9;
    auto* question = new CommandBase("mread.chat");
    if (isModerators) question->putParam("type", moderatorsList);
    question->putParam("num", 0);
    question->putParam("offset", pageSize);
    question->putParam("fromUser", partnerUid);
    return question;
}

/// The server counts a room's lines from 1. Some may have been missed.
CommandBase* questionAboutRoom(const std::string& roomId) {
    auto* room = MailStore::findMail(roomId);
    int newest = room && !room->dialogs.empty() ? room->dialogs.back()->seqId : 0;
    auto* question = new CommandBase("chat.room.msg");
    question->putParam("id", roomId);
    question->putParam("seqId", std::to_string(std::max(newest - pageSize, 1)));
    question->putParam("count", 2 * pageSize);
    return question;
}

CommandBase* questionAbout(const WordsBox& box) {
    switch (box.readers) {
        case WordsBox::Kingdom: return questionAboutChat(ChatChannel::Country);
        case WordsBox::Alliance: return questionAboutChat(ChatChannel::Alliance);
        case WordsBox::Board: return questionAboutBoard(box.id);
        case WordsBox::ChatRoom: return questionAboutRoom(box.id);
        default: return questionAboutConversation(box.id, box.readers == WordsBox::Moderator);
    }
}

// Understanding the answer

void addOwnLines(std::vector<SaidWords>& said, const Array* lines) {
    for (auto* element : recordsOf(lines))
        if (ChatInfo line(element); line.uid == player().uid) said.push_back({line.msg, line.time});
}

void addOwnMessages(std::vector<SaidWords>& said, const Array* messages) {
    for (auto* element : recordsOf(messages)) {
        auto* message = MailDialogInfo::create();
        message->parse(element);
        if (MailType::isOwnMessage(message->type)) said.push_back({message->contents, message->createTime});
    }
}

void addOwnRoomLines(std::vector<SaidWords>& said, const Array* lines) {
    for (size_t i = 0; i < lines->size(); ++i) {
        auto* data = lines->as<Dictionary>(i) ? lines->dictionary(i) : parseJsonDictionary(lines->text(i));
        RoomMessage message(data);
        if (message.senderIsSelf && message.kind == RoomMessage::Said) said.push_back({message.text, data->integer64("time")});
    }
}

std::vector<SaidWords> ownWordsIn(const WordsBox& box, const Dictionary* answer) {
    std::vector<SaidWords> said;
    switch (box.readers) {
        case WordsBox::Kingdom:
        case WordsBox::Alliance: addOwnLines(said, answer->array("msg")); break;
        case WordsBox::Board: addOwnLines(said, answer->array("list")); break;
        case WordsBox::ChatRoom: addOwnRoomLines(said, answer->array("msg")); break;
        default: addOwnMessages(said, answer->array("result"));
    }
    return said;
}

/// What is meant for allies waits for these alone.
bool mayAskAbout(const WordsBox& box) { return box.readers != WordsBox::Alliance || box.id == player().getAllianceId(); }

}  // namespace

WordsBox WordsBox::ofList(int list, const std::string& allianceId) {
    if (list == CommentBoard::list) return {Board, allianceId};
    if (list == ChatChannel::Country) return {Kingdom};
    return {Alliance, allianceId.empty() ? player().getAllianceId() : allianceId};
}

WordsBox WordsBox::ofConversation(const std::string& partnerUid, int type) {
    return {MailType::isModerators(type) ? Moderator : Partner, partnerUid};
}

WordsBox WordsBox::ofMail(const MailInfo& mail) {
    return mail.type == MailType::ChatRoom ? WordsBox{ChatRoom, mail.chatRoomId} : ofConversation(mail.fromUid, mail.type);
}

SentWords* SentWords::getInstance() { return PlayerObjects::get<SentWords>(); }

SentWords::SentWords() : m_storeKey("sent_words_" + player().uid) { restore(); }

int SentWords::keep(const WordsBox& box, const std::string& words, CommandBase* command) {
    int64_t now = state().getTimeStamp();
    std::erase_if(m_entries, [=](auto& entry) { return entry.state == Arrived && entry.time < now - 2 * clocksDiffer; });
    m_entries.push_back({++m_lastNumber, box, words, now, UnderWay, command});
    save();
    return m_lastNumber;
}

SentWords::Entry* SentWords::find(int number) {
    auto found = std::ranges::find(m_entries, number, &Entry::number);
    return found == m_entries.end() ? nullptr : &*found;
}

/// They are remembered for a while: the same words may be sent again, and be lost.
void SentWords::noteArrival(int number) {
    auto* entry = find(number);
    if (!entry) return;
    entry->state = Arrived;
    entry->time = state().getTimeStamp();
    entry->command = nullptr;
    save();
}

void SentWords::noteRefusal(int number) {
    auto* entry = find(number);
    if (!entry) return;
    if (!entry->command) return returnWords(*entry);
    std::erase_if(m_entries, [=](auto& each) { return each.number == number; });  // the chat service sees it for itself
}

void SentWords::noteSilence(int number) {
    if (auto* entry = find(number)) entry->state = Unanswered;
}

void SentWords::lookForUnanswered() {
    std::set<WordsBox> boxes;
    for (auto& entry : m_entries) {
        if (entry.state != Unanswered || !mayAskAbout(entry.box)) continue;
        entry.state = AskedFor;
        ++entry.timesAskedFor;
        boxes.insert(entry.box);
    }
    for (auto& box : boxes)
        sendAndHear(questionAbout(box), this, [this, box](NetResult* answer) { hearLastWords(box, *answer); });
}

void SentWords::hearLastWords(const WordsBox& box, const NetResult& answer) {
    bool isAnswered = answer.getErrorCode() != NetResult::ConnectionLost;
    auto said = ownWordsIn(box, answer.getParams());
    std::vector<int> lost;
    for (auto& entry : m_entries) {
        if (entry.state != AskedFor || entry.box != box) continue;
        if (haveArrived(entry, said)) noteArrival(entry.number);
        else if (isAnswered || entry.timesAskedFor == mostQuestions) lost.push_back(entry.number);
        else entry.state = Unanswered;  // the next fresh data ask again
    }
    bool areBack = false;
    for (int number : lost) areBack |= sendAgainOrReturn(number);
    if (areBack) CCCommonUtils::flyWarning(textFor(Text::wordsDidNotArrive));
}

/// The player may have said the same before: each line stands for one entry.
bool SentWords::haveArrived(const Entry& sent, const std::vector<SaidWords>& said) const {
    int64_t earliest = sent.time - clocksDiffer;
    auto isSame = [&](auto& line) { return line.time >= earliest && trimmed(line.words) == trimmed(sent.words); };
    auto isAccountedFor = [&](auto& other) {
        return other.state == Arrived && other.box == sent.box && other.time >= earliest && other.words == sent.words;
    };
    return std::ranges::count_if(said, isSame) > std::ranges::count_if(m_entries, isAccountedFor);
}

/// Returns whether they are back with the player.
bool SentWords::sendAgainOrReturn(int number) {
    auto& entry = *find(number);
    auto command = std::exchange(entry.command, nullptr);
    if (!command) return returnWords(entry), true;
    noteArrival(number);  // as far as it can be known: a command notes no second silence
    command->send();
    return false;
}

/// The screens take them over if their box is empty.
void SentWords::returnWords(Entry& entry) {
    entry.state = Back;
    save();
    bool isMail = entry.box.readers >= WordsBox::Partner;
    post(isMail ? "mailPerson_Chat_Change" : "chat_update");
}

std::string SentWords::takeBack(const WordsBox& box) {
    auto isBack = [&](auto& entry) { return entry.state == Back && entry.box == box; };
    auto next = std::ranges::find_if(m_entries, isBack);
    if (next == m_entries.end()) return "";
    auto words = std::move(next->words);
    m_entries.erase(next);
    save();
    return words;
}

void SentWords::keepDrafts() {
    auto keepDraft = [this](const WordsBox& box, const std::string& words) {
        if (!trimmed(words).empty())
            m_entries.insert(m_entries.begin(), {++m_lastNumber, box, words, state().getTimeStamp(), Back});
    };
    for (auto& [place, words] : chat().m_inputDraft) keepDraft(WordsBox::ofList(place.first, place.second), words);
    for (auto& [key, mail] : state().mailList) keepDraft(WordsBox::ofMail(*mail), mail->dialogContent);
    save();
}

// What the device keeps

void SentWords::save() const {
    auto* list = Array::create();
    for (auto& entry : m_entries) {
        if (entry.state == Arrived || entry.command) continue;
        auto* record = Dictionary::create();
        record->set("readers", entry.box.readers);
        record->set("id", entry.box.id);
        record->set("words", entry.words);
        record->set("time", entry.time);
        record->set("isBack", entry.state == Back);
        list->add(record);
    }
    if (list->empty()) deviceStore().remove(m_storeKey);
    else deviceStore().set(m_storeKey, writeJson(list));
}

void SentWords::restore() {
    Ref<Object> list = parseJson(deviceStore().text(m_storeKey));
    for (auto* record : recordsOf(dynamic_cast<Array*>(list.get()))) {
        Entry entry{
            ++m_lastNumber, {record->integer("readers"), record->text("id")}, record->text("words"), record->integer64("time")};
        entry.state = record->flag("isBack") ? Back : Unanswered;
        if (entry.time > state().getTimeStamp() - longestWait) m_entries.push_back(entry);
    }
}

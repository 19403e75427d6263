#pragma once

#include "game/base/CCSafeObject.h"

#include <cstdint>
#include <string>
#include <vector>

class CommandBase;
class MailInfo;
class NetResult;

/// A box in which the player writes to others, named by its readers.
struct WordsBox {
    enum Readers : int { Kingdom, Alliance, Board, Partner, Moderator, ChatRoom };

    /// Of a `ChatChannel`, or of an alliance's board. Allies are those of today unless others are named.
    static WordsBox ofList(int list, const std::string& allianceId = {});
    /// Of a conversation by mail, whose `type` tells whether it is a moderator's.
    static WordsBox ofConversation(const std::string& partnerUid, int type);
    /// The same, or that of a chat room.
    static WordsBox ofMail(const MailInfo& mail);

    auto operator<=>(const WordsBox&) const = default;

    int readers = Kingdom;
    std::string id = {};  // of the alliance, the partner or the room
};

/// Keeps what the player has written to others until it has reached them.
///
/// What the server refuses stands in its box again. So does what it has never answered, unless it turns out to have arrived: with
/// the next fresh data the game asks for what was last said there. Words that were under way when the player logged out or ended
/// the app wait for him until he is back.
class SentWords : public engine::Object {
public:
    static SentWords* getInstance();
    SentWords();

    /// Returns a number by which their command knows them. The chat service has a box of its own: for its words, the `command` is
    /// sent once more where they would else come back.
    int keep(const WordsBox& box, const std::string& words, CommandBase* command = nullptr);
    // Their command calls one of these.
    void noteArrival(int number);
    void noteRefusal(int number);
    void noteSilence(int number);

    /// Takes the next words that have come back to a box; empty for none.
    std::string takeBack(const WordsBox& box);
    /// Fresh data have come.
    void lookForUnanswered();
    /// The player leaves: what he has begun to write waits for him, too.
    void keepDrafts();

private:
    enum State : int { UnderWay, Unanswered, AskedFor, Arrived, Back };
    struct Entry {
        int number;
        WordsBox box;
        std::string words;
        int64_t time;  // when they were sent, or have arrived
        State state = UnderWay;
        CCSafeObject<CommandBase> command = nullptr;
        int timesAskedFor = 0;
    };

    Entry* find(int number);
    void hearLastWords(const WordsBox& box, const NetResult& answer);
    bool haveArrived(const Entry& sent, const std::vector<struct SaidWords>& said) const;
    bool sendAgainOrReturn(int number);
    void returnWords(Entry& entry);
    void restore();
    void save() const;

    std::vector<Entry> m_entries;  // the oldest first
    int m_lastNumber = 0;
    std::string m_storeKey;
};

inline SentWords& sentWords() { return *SentWords::getInstance(); }

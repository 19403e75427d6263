#pragma once

#include "game/base/CCSafeObject.h"

#include <cstdint>
#include <string>
#include <vector>

class MailInfo;
class NetResult;

/// A box in which the player writes to others, named by its readers.
struct WordsBox {
    enum Readers : int { Kingdom, Alliance, Board, Partner, Moderator, ChatRoom };

    /// Of a `ChatChannel`, or of an alliance's board.
    static WordsBox ofList(int list, const std::string& boardAllianceId = {});
    /// Of a conversation by mail, whose `type` tells whether it is a moderator's.
    static WordsBox ofConversation(const std::string& partnerUid, int type);
    /// The same, or that of a chat room.
    static WordsBox ofMail(const MailInfo& mail);

    auto operator<=>(const WordsBox&) const = default;

    int readers = Kingdom;
    std::string id = {};  // of the alliance, the partner or the room
};

/// Keeps what the player has written to others until its command is answered.
///
/// What the server refuses stands in its box again. So does what it has never answered, unless it turns out to have arrived: with
/// the next fresh data the game asks for what was last said there. The device keeps these words too: whoever is away for long is
/// logged in anew.
class SentWords : public engine::Object {
public:
    static SentWords* getInstance();
    SentWords();

    /// Returns a number by which their command knows them.
    int keep(const WordsBox& box, const std::string& words);
    // Their command calls one of these.
    void noteArrival(int number);
    void noteRefusal(int number);
    void noteSilence(int number);

    /// Takes the next words that have come back to a box; empty for none.
    std::string takeBack(const WordsBox& box);
    /// Fresh data have come.
    void lookForUnanswered();

private:
    enum State : int { UnderWay, Unanswered, Back };
    struct Entry {
        int number;
        WordsBox box;
        std::string words;
        int64_t time;  // when they were sent
        State state = UnderWay;
    };

    Entry* find(int number);
    void hearLastWords(const WordsBox& box, const NetResult& answer);
    void restore();
    void save() const;

    std::vector<Entry> m_entries;  // the oldest first
    int m_lastNumber = 0;
    std::string m_storeKey;
};

inline SentWords& sentWords() { return *SentWords::getInstance(); }

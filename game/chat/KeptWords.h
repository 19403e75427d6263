#pragma once

#include "game/base/CCSafeObject.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

class InputFieldMultiLine;
class LastWords;
class MailInfo;

/// A box in which the player writes, named by its readers or by what it is for.
struct WordsBox {
    enum Readers : int { Kingdom, Alliance, Board, Partner, Moderator, ChatRoom, Letter, Form };

    /// The box of a `ChatChannel`, or of an alliance's board.
    static WordsBox ofList(int list, const std::string& boardAllianceId = {});
    /// The box of a conversation by mail, whose `type` tells whether it is a moderator's.
    static WordsBox ofConversation(const std::string& partnerUid, int type);
    /// The box of the conversation or the chat room that a mail stands for.
    static WordsBox ofMail(const MailInfo& mail);
    /// The box of a form that asks for words, such as an application.
    static WordsBox ofForm(const std::string& name) { return {Form, name}; }
    /// The box of a text that others may change, too. What was begun from an earlier one stands there no more: saved, it would
    /// replace words that the player doesn't know.
    static WordsBox ofSharedText(const std::string& name, const std::string& text) { return {Form, name + "/" + text}; }

    /// Whether the player can write to these readers now: his kingdom and his alliance may be others by then.
    bool isWithinReach() const;

    auto operator<=>(const WordsBox&) const = default;

    int readers = Kingdom;
    std::string id = {};  // of the kingdom, the alliance, the partner or the room; what a letter or a form is about
};

struct WrittenWords {
    bool empty() const { return words.empty() && toName.empty(); }
    bool operator==(const WrittenWords&) const = default;

    std::string words = {};
    std::string toName = {};  // of a new letter: its receiver, as he has typed him
};

/// What shows in fresh data that a letter has gone. Without any of this it is looked for in the conversation with whoever bears
/// the typed name.
struct LetterTrace {
    std::string receiverUid = {};  // whom it thanks: the conversation is with him
    std::string room = {};         // the name of the chat room that the letter opens
    int wrapping = 0;              // the item in which its gift was wrapped
    int wrappings = 0;             // how many of these the player had before
};

/// Keeps what the player writes until it has reached its readers.
///
/// What the player has begun waits for him in its box, and what he has sent until its command is answered. What the server
/// refuses stands in its box again. So does what the server has never answered, unless it turns out to have arrived: with the
/// next fresh data the game asks for what was last said there.
///
/// What the player writes for one kingdom or alliance waits until he is there again.
///
/// The device keeps all of it for a week, and follows each change: a phone ends a game that lies in the background without a
/// word.
class KeptWords : public engine::Object {
public:
    static KeptWords* getInstance();
    KeptWords();

    // In their box
    /// What is to stand in an empty box: what was begun there, else the next words that have come back to it.
    WrittenWords take(const WordsBox& box);
    /// Keeps what stands in a box now.
    void write(const WordsBox& box, const WrittenWords& written);
    /// Fills an empty field with what waits for it, or else with an opening text, and keeps from now on what is written there.
    void follow(InputFieldMultiLine* field, const WordsBox& box, const std::string& opening = {});
    /// Empties the field. Its words wait for the player.
    static void leave(InputFieldMultiLine* field);
    /// Forgets what waits in the box of a conversation that the player has deleted.
    void forget(const WordsBox& box);

    // On their way
    /// Keeps sent words, and returns a number by which their sender knows them. What stands in the box is another matter.
    int send(const WordsBox& box, const WrittenWords& written, const LetterTrace& trace = {});
    /// Notes that the words have gone out. Until then they wait for a line, and nobody can have read them.
    void noteDeparture(int number);
    // In the end the sender calls one of these. Only the first counts.
    void noteArrival(int number);
    void noteRefusal(int number);
    void noteSilence(int number);
    /// Forgets words that the player no longer wants to be read.
    void giveUp(int number);
    /// Whether the words have neither arrived nor been given up.
    bool isWaiting(int number) const;
    /// Whether the words may have arrived, and the server is being asked about that.
    bool isInDoubt(int number) const;

    /// Finds out, when fresh data have come, which of the words that nobody has answered have arrived. The others go back to
    /// their boxes.
    void lookForUnanswered();

private:
    /// Words that have arrived are remembered for a moment: they may be said again, and be lost.
    enum State : int { InBox, Back, UnderWay, Unanswered, Arrived };
    struct Entry {
        int number;
        WordsBox box;
        WrittenWords written = {};
        int64_t time = 0;  // when they were written or sent
        State state;
        bool isUnsent = false;  // they wait for a line, or did so to the end
        int64_t arrivedAt = 0;
        LetterTrace trace = {};
    };

    static WordsBox placeOf(const Entry& entry);
    Entry* findUnderWay(int number);
    Entry* findIn(const WordsBox& box, State state);
    void forgetArrived();
    void returnUnsent();
    /// Puts those back into their boxes that wait in vain for an answer.
    void returnAll(bool (*areThese)(const Entry&), std::string_view notice);
    void lookInPlaces();
    void askFurther(const LastWords& last);
    std::vector<Entry*> missingIn(LastWords last);
    void returnMissing(const LastWords& last);
    void restore();
    void save() const;

    std::vector<Entry> m_entries;  // the oldest first
    int m_lastNumber = 0;
    std::string m_storeKey;
};

inline KeptWords& keptWords() { return *KeptWords::getInstance(); }

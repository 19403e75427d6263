#pragma once

#include "game/chat/KeptWords.h"
#include "game/net/PatientCommand.h"

/// Says or writes something to others. What the player has typed in a box of the game is not lost on the way, see `KeptWords`.
/// Java's chat service keeps what he has typed there, but leaves the sending to the game, see `UnsentLines`.
///
/// Without a line it waits for one, but not for long: what he has typed is meant for that moment, and for those who are there.
class WordsCommand : public PatientCommand {
public:
    static constexpr int64_t longestWait = 5 * 60;  // in seconds

    /// Tells `KeptWords` what becomes of the words that it knows by this number.
    void carry(int words);
    /// Keeps the words from going out if they still wait for a line: the player has given them up.
    void withdraw() { m_isWithdrawn = true; }

    void send() override;
    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    WordsCommand(std::string_view name, const WordsBox& readers);

    /// Has `KeptWords` look after words that the player has typed in the game's box for these readers.
    void carry(const std::string& words);

    void handleRefusal(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    bool hasGoneOut() const { return getTimeSended() > 0; }
    bool isFromService() const { return !getData()->text("sendLocalTime").empty(); }
    bool hasLostItsMoment() const;
    void giveUp();
    void keepForService();

    WordsBox m_readers;
    int64_t m_writtenAt;
    int m_words = 0, m_unsent = 0;  // the numbers by which `KeptWords` and `UnsentLines` know the words; 0 for none
    bool m_isWithdrawn = false;
};

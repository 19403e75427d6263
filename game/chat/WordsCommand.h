#pragma once

#include "game/net/PatientCommand.h"

struct WordsBox;

/// Says or writes something to others. What the player has typed in a box of the game is not lost on the way, see `KeptWords`.
/// Java's chat service keeps what he has typed there, but leaves the sending to the game, see `UnsentLines`.
class WordsCommand : public PatientCommand {
public:
    /// Tells `KeptWords` what becomes of the words that it knows by this number.
    void carry(int words);
    /// The player has given it up. It no longer goes out if it still waits for a line.
    void withdraw() { m_isWithdrawn = true; }

    void send() override;
    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    using PatientCommand::PatientCommand;

    void carry(const std::string& words, const WordsBox& box);

    void handleRefusal(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    bool hasGoneOut() const { return getTimeSended() > 0; }
    void keepForService();

    int m_words = 0, m_unsent = 0;
    bool m_isWithdrawn = false;
};

#pragma once

#include "game/net/PatientCommand.h"

struct WordsBox;

/// Says or writes something to others. What the player has typed is not lost on the way, see `SentWords`.
class WordsCommand : public PatientCommand {
public:
    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    using PatientCommand::PatientCommand;

    /// `sendLocalTime` is empty for what was typed in a box of the game. The chat service names a time.
    void carry(const std::string& words, const WordsBox& box, const std::string& sendLocalTime = {});

    void handleRefusal(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    int m_words = 0;
};

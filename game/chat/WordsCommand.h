#pragma once

#include "game/net/PatientCommand.h"

struct WordsBox;

/// Says or writes something to others. What the player has typed in a box of the game is not lost on the way, see `SentWords`;
/// the Java part keeps what he has typed there.
class WordsCommand : public PatientCommand {
public:
    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    using PatientCommand::PatientCommand;

    void carry(const std::string& words, const WordsBox& box);

    void handleRefusal(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    int m_words = 0;
};

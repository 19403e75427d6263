#include "game/chat/WordsCommand.h"

#include "game/chat/SentWords.h"

using namespace engine;

void WordsCommand::carry(const std::string& words, const WordsBox& box) { m_words = sentWords().keep(box, words); }

bool WordsCommand::handleRecieve(Dictionary* reply) {
    if (!PatientCommand::handleRecieve(reply)) return false;
    sentWords().noteArrival(std::exchange(m_words, 0));
    return true;
}

void WordsCommand::handleRefusal(Dictionary*) { sentWords().noteRefusal(std::exchange(m_words, 0)); }

/// After a refusal nothing is left to note.
void WordsCommand::handleFailure() { sentWords().noteSilence(std::exchange(m_words, 0)); }

#include "game/chat/WordsCommand.h"

#include "game/chat/KeptWords.h"
#include "game/chat/service/UnsentLines.h"

using namespace engine;

void WordsCommand::send() {
    if (m_isWithdrawn) return endWaiting();
    PatientCommand::send();
    if (hasGoneOut()) keptWords().noteDeparture(m_words);
    if (!getData()->text("sendLocalTime").empty()) keepForService();
}

void WordsCommand::keepForService() {
    if (!hasGoneOut() && m_unsent == 0) m_unsent = UnsentLines::getInstance()->hold(*this);
    if (hasGoneOut() && m_unsent > 0) UnsentLines::getInstance()->release(std::exchange(m_unsent, 0));
}

void WordsCommand::carry(const std::string& words, const WordsBox& box) { carry(keptWords().send(box, {words})); }

void WordsCommand::carry(int words) {
    m_words = words;
    if (hasGoneOut()) keptWords().noteDeparture(m_words);
}

bool WordsCommand::handleRecieve(Dictionary* reply) {
    if (!PatientCommand::handleRecieve(reply)) return false;
    keptWords().noteArrival(std::exchange(m_words, 0));
    return true;
}

void WordsCommand::handleRefusal(Dictionary*) { keptWords().noteRefusal(std::exchange(m_words, 0)); }

/// After a refusal nothing is left to note.
void WordsCommand::handleFailure() { keptWords().noteSilence(std::exchange(m_words, 0)); }

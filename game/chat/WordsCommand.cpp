#include "game/chat/WordsCommand.h"

#include "game/base/DeviceTime.h"
#include "game/chat/service/UnsentLines.h"
#include "game/net/NetResult.h"

using namespace engine;

WordsCommand::WordsCommand(std::string_view name, const WordsBox& readers)
    : PatientCommand(name), m_readers(readers), m_writtenAt(deviceTime()) {}

void WordsCommand::send() {
    if (m_isWithdrawn) return endWaiting();
    if (hasLostItsMoment()) return giveUp();
    PatientCommand::send();
    if (hasGoneOut()) keptWords().noteDeparture(m_words);
    if (isFromService()) keepForService();
}

/// Whether it is too late to send the words. What the game says by itself, or the player has only tapped, may come late.
bool WordsCommand::hasLostItsMoment() const {
    bool isTyped = m_words > 0 || isFromService();
    return !m_readers.isWithinReach() || (isTyped && secondsSince(m_writtenAt) > longestWait);
}

/// Ends the command without a notice: `KeptWords` tells the player what has become of his words.
void WordsCommand::giveUp() {
    endWaiting();
    callFail(NetResult::create(NetResult::ConnectionLost));
}

void WordsCommand::keepForService() {
    if (!hasGoneOut() && m_unsent == 0) m_unsent = UnsentLines::getInstance()->hold(*this, m_readers);
    if (hasGoneOut() && m_unsent > 0) UnsentLines::getInstance()->release(std::exchange(m_unsent, 0));
}

void WordsCommand::carry(const std::string& words) { carry(keptWords().send(m_readers, {words})); }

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

/// Notes that the words have had no answer. After a refusal nothing is left to note.
void WordsCommand::handleFailure() {
    keptWords().noteSilence(std::exchange(m_words, 0));
    if (m_unsent > 0) UnsentLines::getInstance()->giveUp(std::exchange(m_unsent, 0));
}

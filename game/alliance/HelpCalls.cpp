#include "game/alliance/HelpCalls.h"

#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"

HelpCalls* HelpCalls::getInstance() { return PlayerObjects::get<HelpCalls>(); }

HelpCalls::HelpCalls() { observe(this, freshState, &HelpCalls::doubtAnswers); }

void HelpCalls::answerAll() {
    m_open.clear();
    m_isOnlyOpenLeft = true;
}

bool HelpCalls::end(const std::string& id) {
    bool isOpen = m_open.erase(id) > 0, isAnswered = m_answered.erase(id) > 0;
    return !isAnswered && (isOpen || !m_isOnlyOpenLeft);
}

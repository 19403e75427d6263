#include "game/alliance/HelpCalls.h"

#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/State.h"

HelpCalls* HelpCalls::getInstance() { return PlayerObjects::get<HelpCalls>(); }

HelpCalls::HelpCalls() { observe(this, News::freshState, &HelpCalls::compareNumber); }

void HelpCalls::answer(const std::string& id) {
    m_open.erase(id);
    m_settled.insert(id);
}

void HelpCalls::answerAll() { m_settled.merge(std::exchange(m_open, {})); }

bool HelpCalls::end(const std::string& id) {
    if (id.empty()) return true;  // a server may not say which
    if (!m_settled.insert(id).second) return false;
    bool mayBeEarlier = ownAlliance().helpcount > int(m_open.size());  // of calls before this session only the number is known
    return m_open.erase(id) > 0 || mayBeEarlier;
}

/// Forgets the open calls when fresh data count another number of them: some have come or ended unheard.
void HelpCalls::compareNumber() {
    if (int(m_open.size()) != ownAlliance().helpcount) forgetOpen();
}

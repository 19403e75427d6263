#include "game/chat/ChatController.h"

#include "game/app/PlayerObjects.h"

ChatController* ChatController::getInstance() { return PlayerObjects::get<ChatController>(); }

void ChatController::forgetAllianceMessages() {
    m_allianceMsgs.clear();
    m_lastAllianceMsg.seqId = 0;
}

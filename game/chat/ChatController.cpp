#include "game/chat/ChatController.h"

ChatController* ChatController::getInstance() {
    static ChatController controller;
    return &controller;
}

void ChatController::forgetAllianceMessages() {
    m_allianceMsgs.clear();
    m_lastAllianceMsg.seqId = 0;
}

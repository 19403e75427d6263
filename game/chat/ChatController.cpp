#include "game/chat/ChatController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

ChatController* ChatController::getInstance() { return PlayerObjects::get<ChatController>(); }

void ChatController::getNewMsg(std::string_view) { notBuilt("ask for the newest messages of the chat"); }
void ChatController::setDisableTranslateLang() { notBuilt("tell the chat which languages not to translate"); }

void ChatController::forgetAllianceMessages() {
    m_allianceMsgs.clear();
    m_lastAllianceMsg.seqId = 0;
}

bool ChatController::sendCountryChat(const std::string&, int, int, const std::string&, const std::string&, engine::Array*) {
    return notBuilt("say something in a chat");
}

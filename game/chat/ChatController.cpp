#include "game/chat/ChatController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/mail/commands/NewMessagesCommands.h"
#include "game/mail/MailController.h"

ChatController* ChatController::getInstance() { return PlayerObjects::get<ChatController>(); }

void ChatController::getNewMsg(std::string_view channels) {
    if (MailController::getInstance()->getIsNewMailListEnable())
        (new GetNewMailMsgCommand(channels, ChatServiceVantor::getMailLastUpdateTime()))->sendAndRelease();
    else (new GetNewMsgCommand(channels))->sendAndRelease();
}

void ChatController::notifyMsgToAndroid(const engine::Array*, int, const std::string&, const std::string&, bool) {
    notBuilt("hand messages to the Java chat");
}
void ChatController::setDisableTranslateLang() { notBuilt("tell the chat which languages not to translate"); }

void ChatController::forgetAllianceMessages() {
    m_allianceMsgs.clear();
    m_lastAllianceMsg.seqId = 0;
}

bool ChatController::sendCountryChat(const std::string&, int, int, const std::string&, const std::string&, engine::Array*) {
    return notBuilt("say something in a chat");
}

#include "game/chat/ChatController.h"

ChatController* ChatController::getInstance() {
    static ChatController controller;
    return &controller;
}

void ChatController::forgetAllianceMessages() {
    allianceMessages.clear();
    newestAllianceMessage = 0;
}

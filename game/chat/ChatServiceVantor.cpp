#include "game/chat/ChatServiceVantor.h"

#include "game/app/NotBuilt.h"

void ChatServiceVantor::disableChatInputView() { notBuilt("hide the chat's input line"); }
void ChatServiceVantor::goBackToNewMailList() { notBuilt("go back to the list of system mails"); }

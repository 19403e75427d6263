#include "game/chat/ChatServiceVantor.h"

#include "game/app/NotBuilt.h"

void ChatServiceVantor::disableChatInputView() { notBuilt("hide the chat's input line"); }
void ChatServiceVantor::goBackToNewMailList() { notBuilt("go back to the list of system mails"); }
void ChatServiceVantor::resetPlayerFirstJoinAlliance() { notBuilt("tell the chat that the player is in no alliance"); }
void ChatServiceVantor::showChatActivityFromGame(int) { notBuilt("open the chat of the app's Java part"); }
void ChatServiceVantor::postUIShow() { notBuilt("tell the chat that the game is in front"); }

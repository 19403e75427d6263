#include "game/chat/ChatServiceVantor.h"

#include "game/app/NotBuilt.h"

void ChatServiceVantor::exitChatActivityFromGame() { notBuilt("close the Java chat"); }
void ChatServiceVantor::flyHint(std::string_view, std::string_view, std::string_view text, float, float, bool) {
    notBuilt(fmt::format("show a hint in the Java chat: {}", text));
}
void ChatServiceVantor::disableChatInputView() { notBuilt("hide the chat's input line"); }
void ChatServiceVantor::goBackToNewMailList() { notBuilt("go back to the list of system mails"); }
void ChatServiceVantor::resetPlayerFirstJoinAlliance() { notBuilt("tell the chat that the player is in no alliance"); }
void ChatServiceVantor::notifyUserUids(std::string_view, std::string_view) { notBuilt("tell the chat which players it may show"); }
